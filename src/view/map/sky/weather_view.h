#pragma once

#include "shell/common/context_view.h"
#include "view/map/camera/map_camera.h"

/// Rain, sandstorm and earthquake as the rules call for them: eases them in and out, and lets them be heard.
class WeatherView : public ContextView {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(MapCamera* camera MEMBER _camera REQUIRED)
    /// Both from 0 to 1.
    Q_PROPERTY(float rain MEMBER _rain NOTIFY changed)
    Q_PROPERTY(float sand MEMBER _sand NOTIFY changed)
    /// Seconds since something has been in the air.
    Q_PROPERTY(double time MEMBER _time NOTIFY changed)
    /// The specks of a full sandstorm, and how long each takes to cross the screen.
    Q_PROPERTY(int speckCount READ SpeckCount CONSTANT)
    Q_PROPERTY(float speckSeconds READ SpeckSeconds CONSTANT)
public:
    explicit WeatherView(QObject* parent = nullptr);
    ~WeatherView() override;

    static int SpeckCount() { return int(SandstormMax * SpeckSeconds()); }
    static float SpeckSeconds() { return 3; }

private:
    static constexpr float SandstormMax = 25; // specks a second

    void SetSandstorm(float strength);
    void RunEarthquake(float seconds);
    void Step(double seconds) override;
    void Shake(float seconds);

    MapCamera* _camera = nullptr;
    float _rain = 0, _rainTarget = 0;
    float _sand = 0, _sandTarget = 0;
    double _time = 0;
    float _quakeLeft = 0, _sinceJolt = 0; // seconds
};
