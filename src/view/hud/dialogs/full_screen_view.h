/*
 * Lets QML read the picture that FullScreenController holds at the moment, and dismiss it. The
 * getters keep no copy but ask the controller each time; a change there takes down the tooltips
 * and marks this view dirty.
 */
#pragma once

#include "events/engine/interface/modal_screens.h"
#include "shell/common/context_view.h"
#include "shell/common/map_pointer.h"
#include "shell/common/qt_text.h"

/// The picture that an event shows over the whole screen.
class FullScreenView : public ContextView {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool isShown READ IsShown NOTIFY changed)
    Q_PROPERTY(QString image READ Image NOTIFY changed)
    Q_PROPERTY(QString caption READ Caption NOTIFY changed)
public:
    explicit FullScreenView(QObject* parent = nullptr) : ContextView(parent)
    {
        On(_controller.OnChanged, [this] {
            MapPointer::Instance().HideAllTooltips();
            MarkDirty();
        });
    }

    bool IsShown() const { return _controller.Shown(); }
    // Shown() is tested first because the picture is read through it; with nothing shown the text
    // is empty.
    QString Image() const { return IsShown() ? ToQt(_controller.Shown()->Image) : QString(); }
    QString Caption() const { return IsShown() ? ToQt(_controller.Shown()->Caption) : QString(); }
    Q_INVOKABLE void close() { _controller.Hide(); }

private:
    FullScreenController& _controller = FullScreenController::Instance();
};
