#pragma once

#include "shell/common/context_view.h"

/// For developers: the events that are in memory, and what keeps them there.
class FPSDisplay : public ContextView {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString text MEMBER _text NOTIFY changed)
public:
    using ContextView::ContextView;

private:
    void Step(double seconds) override;

    QString _text;
};
