/*
 * Gives QML a read-only picture of the loading screen, worked out from the shell's scene and its
 * loader at each read, with nothing cached here. The properties share one signal, so a single
 * emission makes QML read them all again. The way back is begin, which passes the player's press
 * on to the loader.
 */
#pragma once

#include "shell/common/frame_view.h"
#include "shell/shell.h"

#include <QtQml/qqmlregistration.h>

/// The loading screen as QML sees it.
class LoadingView : public FrameView {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("made by Program")
    /// How far the first menu is, while the first scene is up.
    Q_PROPERTY(double bootValue READ bootValue NOTIFY changed)
    Q_PROPERTY(bool shown READ shown NOTIFY changed)
    Q_PROPERTY(double value READ value NOTIFY changed)
    Q_PROPERTY(QString label READ label NOTIFY changed)
    Q_PROPERTY(bool canBegin READ canBegin NOTIFY changed)
    Q_PROPERTY(QString hintTitle READ hintTitle NOTIFY changed)
    Q_PROPERTY(QString hintText READ hintText NOTIFY changed)
    Q_PROPERTY(QString fresco READ fresco NOTIFY changed)
public:
    explicit LoadingView(Shell& shell) : _shell(shell), _loader(shell.Loader()) {}

    double bootValue() const
    {
        // The cast gives null when there is no scene or it is not the boot scene, and the value is
        // then 0.
        const auto* boot = dynamic_cast<const BootScene*>(_shell.Scene());
        return boot ? boot->Progress() : 0;
    }
    bool shown() const { return _loader.IsActive(); }
    double value() const { return _loader.SliderValue(); }
    QString label() const { return QString::fromStdString(_loader.Label()); }
    bool canBegin() const { return _loader.IsButtonInteractable(); }
    QString hintTitle() const { return QString::fromStdString(_loader.Hint().Title); }
    QString hintText() const { return QString::fromStdString(_loader.Hint().Text); }
    QString fresco() const { return QString::fromStdString(_loader.Hint().FrescoId); }

    Q_INVOKABLE void begin() { _loader.Begin(); }

private:
    // Both references are borrowed: the shell and its loader must outlive this view.
    Shell& _shell;
    LoaderController& _loader;
};
