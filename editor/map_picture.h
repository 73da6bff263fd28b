#pragma once

#include "view/map/terrain/terrain_patch.h"

#include <cstdint>
#include <functional>

/// Pixels as 0xAARRGGBB.
using MapPicture = SampleGrid<std::uint32_t>;

/// The whole map as a picture. It is drawn when the ground has changed, and at most once a frame.
class FakeMapScript {
public:
    explicit FakeMapScript(std::function<MapPicture()> camera) : _camera(std::move(camera)) {}

    const MapPicture& Picture() const { return _picture; }
    void OnTerrainUpdated() { _dirty = true; }
    /// At the end of a frame; true when there is a new picture.
    bool LateUpdate();
    void Render();
    /// A fresh picture, cut down to what differs from its first pixel, whose colour becomes clear. Empty when nothing
    /// differs.
    MapPicture SaveRender();

private:
    std::function<MapPicture()> _camera;
    MapPicture _picture;
    bool _dirty = true;
};

/// Zooms a picture around the pointer.
class FakeMapZoomer {
public:
    struct Place {
        float X = 0, Y = 0;
    };
    static constexpr float MinZoom = 0.8f, MaxZoom = 1.4f;

    Place Position;
    float Scale = 1;

    void Wheel(float notches, Place pointer) { Zoom(notches * 0.1f, pointer); }
    /// With each move of two fingers, until EndPinch.
    void Pinch(Place zeroTouch, Place oneTouch);
    void EndPinch() { _lastDistance = 0; }

private:
    void Zoom(float step, Place pointer);

    float _lastDistance = 0;
};
