#pragma once

#include "events/engine/interface/modal_screens.h"
#include "shell/common/context_view.h"

/// Base of the C++ side of a screen that takes the whole attention; ModalScreen.qml is its frame. Buttons and
/// events find it by its name. Who overrides Show or Hide calls these too.
class ModalView : public ContextView, public IDialog {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("a base")
    Q_PROPERTY(bool isOpen READ IsActive NOTIFY changed)
public:
    /// The name must outlive the view, as a literal does.
    explicit ModalView(std::string_view name, QObject* parent = nullptr) : ContextView(parent), IDialog(name) {}

    /// Opens it when the effect queue gets there; the queue then waits until it closes.
    Q_INVOKABLE virtual void ShowInQueue();
    Q_INVOKABLE void close() { Hide(); }

    void Show() override;
    void Hide() override;
    bool IsActive() const override { return _isOpen; }

private:
    bool _isOpen = false;
};
