/*
 * Binds the settings screen in QML to the stored settings. A setter passes the value on and then
 * calls Update, so that QML reads back what was really stored along with the captions that depend
 * on it. The view has no copy of its own. Changes take effect in memory as they are made, and
 * store must be called afterwards to save the preferences.
 */
#pragma once

#include "core/base/platform.h"
#include "core/settings/global_state.h"
#include "shell/common/frame_view.h"
#include "shell/menu/settings_controller.h"

#include <QtQml/qqmlregistration.h>

/// The settings as QML sees them.
class SettingsView : public FrameView {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("made by Program")
    Q_PROPERTY(double sounds READ sounds WRITE SetSounds NOTIFY changed)
    Q_PROPERTY(double music READ music WRITE SetMusic NOTIFY changed)
    Q_PROPERTY(int autosave READ autosave WRITE SetAutosave NOTIFY changed)
    Q_PROPERTY(int keyboardCamera READ keyboardCamera WRITE SetKeyboardCamera NOTIFY changed)
    Q_PROPERTY(int mouseCamera READ mouseCamera WRITE SetMouseCamera NOTIFY changed)
    Q_PROPERTY(bool lighterGraphics READ lighterGraphics WRITE SetLighterGraphics NOTIFY changed)
    Q_PROPERTY(bool tutorial READ tutorial WRITE SetTutorial NOTIFY changed)
    Q_PROPERTY(bool joystickMode READ joystickMode WRITE SetJoystickMode NOTIFY changed)
    Q_PROPERTY(QStringList labels READ labels NOTIFY changed)
public:
    using Settings = SettingsController;

    // The controller works in float, so a value read back may differ slightly from the double that
    // QML set.
    double sounds() const { return Settings::SoundsVolume(); }
    double music() const { return Settings::MusicVolume(); }
    int autosave() const { return Settings::AutosaveFrequency(); }
    // This and mouseCamera are positions in the list of speeds, not speeds themselves. The speed
    // as text is found in labels.
    int keyboardCamera() const { return Settings::CameraKeyboardSensitiveIndex(); }
    int mouseCamera() const { return Settings::CameraMouseSensitiveIndex(); }
    bool lighterGraphics() const { return Settings::UseGrapicOptimization(); }
    bool tutorial() const { return Settings::TutorialEnabled(); }
    // This one goes straight to GlobalState, as SettingsController has no counterpart for it.
    bool joystickMode() const { return GlobalState::Instance().DragWithJoystick(); }

    void SetSounds(double value)
    {
        Settings::SoundsVolumeChanged(float(value));
        Update();
    }
    void SetMusic(double value)
    {
        Settings::MusicVolumeChanged(float(value));
        Update();
    }
    // Whole numbers as small as these steps pass through float unchanged, so the rounding in the
    // controller gives back the same value.
    void SetAutosave(int value)
    {
        Settings::AutosaveChanged(float(value));
        Update();
    }
    void SetKeyboardCamera(int value)
    {
        Settings::CameraKeyboardSensitiveChanged(float(value));
        Update();
    }
    void SetMouseCamera(int value)
    {
        Settings::CameraMouseSensitiveChanged(float(value));
        Update();
    }
    void SetLighterGraphics(bool on)
    {
        Settings::OnOptimizationChanged(on);
        Update();
    }
    void SetTutorial(bool on)
    {
        // During a game a real change also queues an event that a restart is required, so this is
        // more than a store.
        Settings::OnTutorialEnabledChanged(on);
        Update();
    }
    void SetJoystickMode(bool on)
    {
        GlobalState::Instance().SetDragWithJoystick(on);
        Update();
    }

    /// Volumes are heard at once, but written only by this.
    Q_INVOKABLE void store() const { Platform::Current().Preferences.Save(); }
    // A plain call and not a property, so the changed signal does not refresh it. QML has to call
    // it again when the text may differ.
    Q_INVOKABLE QString autosaveTooltip() const { return QString::fromStdString(Settings::AutosaveTooltip()); }
    /// Sounds, music, autosave, keyboard, mouse.
    QStringList labels() const
    {
        QStringList labels;
        // QML can tell the captions apart only by position, so a new one belongs at the end. The
        // list holds functions, and each is called here to get the caption for the present value.
        for (const auto label : {Settings::SoundsLabel, Settings::MusicLabel, Settings::AutosaveLabel,
                                 Settings::CameraKeyboardSensitiveLabel, Settings::CameraMouseSensitiveLabel})
            labels << QString::fromStdString(label());
        return labels;
    }
};
