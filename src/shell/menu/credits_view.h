/*
 * Joins the credits to QML: the properties show the controller's state, the invokable methods pass
 * on what the player does, and RunFrame drives the scrolling. QML writes the two heights and
 * RunFrame reads them, so the layout decides where the credits end.
 */
#pragma once

#include "shell/menu/authors_controller.h"
#include "shell/common/frame_view.h"

#include <QVariantList>
#include <QtQml/qqmlregistration.h>

/// The credits as QML sees them.
class CreditsView : public FrameView {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("made by Program")
    Q_PROPERTY(bool shown READ shown NOTIFY changed)
    Q_PROPERTY(double position READ position NOTIFY changed)
    Q_PROPERTY(double columnHeight MEMBER _columnHeight)
    Q_PROPERTY(double screenHeight MEMBER _screenHeight)
public:
    bool shown() const { return _credits.IsRunning(); }
    double position() const { return _credits.Position(); }

    /// The rows with their type and value.
    Q_INVOKABLE QVariantList rows() const
    {
        // Each call reads and filters the table again, so the list fits the language at that
        // moment.
        QVariantList rows;
        for (const AuthorsElement& row : AuthorsController::Rows())
            rows << QVariantMap{{"type", QString::fromStdString(row.type)},
                                {"value", QString::fromStdString(row.value)}};
        return rows;
    }
    Q_INVOKABLE void show() { _credits.Show(); }
    Q_INVOKABLE void hide() { _credits.Hide(); }
    Q_INVOKABLE void press() { _credits.Press(); }

    void RunFrame(double seconds)
    {
        _credits.RunFrame(float(seconds), float(_columnHeight), float(_screenHeight));
        Update();
    }

private:
    AuthorsController _credits;
    // QML must write these before the credits run: while both are 0, the first step forward
    // already passes the end and hides the credits.
    double _columnHeight = 0, _screenHeight = 0;
};
