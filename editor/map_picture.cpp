/*
 * Keeps a picture of the map up to date through a camera callback, cuts it out for saving, and
 * zooms it around a pointer. Changes of the ground merely set a flag, which LateUpdate turns into
 * one drawing.
 */
#include "editor/map_picture.h"

#include <algorithm>
#include <cmath>
#include <utility>

bool FakeMapScript::LateUpdate()
{
    if (!_dirty)
        return false;
    Render();
    return true;
}

void FakeMapScript::Render()
{
    // Cleared before the drawing, so a change reported during it leads to another one next frame.
    _dirty = false;
    _picture = _camera();
}

MapPicture FakeMapScript::SaveRender()
{
    constexpr std::uint32_t Colour = 0xffffff;
    Render();
    int left = _picture.Columns, right = -1, top = _picture.Rows, bottom = -1;
    for (int row = 0; row < _picture.Rows; ++row)
        for (int column = 0; column < _picture.Columns; ++column)
            if (_picture.At(row, column) != _picture.At(0, 0)) {
                left = std::min(left, column);
                right = std::max(right, column);
                top = std::min(top, row);
                bottom = row;
            }
    if (bottom < 0)
        return {};

    const std::uint32_t mask = _picture.At(0, 0) & Colour;
    MapPicture cut(bottom - top + 1, right - left + 1);
    for (int row = 0; row < cut.Rows; ++row)
        for (int column = 0; column < cut.Columns; ++column) {
            const std::uint32_t colour = _picture.At(top + row, left + column) & Colour;
            // With a mask of 0x102030, 0xff102030 becomes 0x00102030 and 0x80405060 becomes
            // 0xff405060.
            cut.At(row, column) = colour == mask ? colour : colour | ~Colour;
        }
    return cut;
}

void FakeMapZoomer::Pinch(Place zeroTouch, Place oneTouch)
{
    const float distance = std::hypot(oneTouch.X - zeroTouch.X, oneTouch.Y - zeroTouch.Y);
    // The first call after EndPinch just records the distance. From 100 to 110 at scale 1, the
    // step is 0.1.
    if (const float before = std::exchange(_lastDistance, distance); before > 0 && distance > 0)
        Zoom(Scale * (distance / before - 1), {(zeroTouch.X + oneTouch.X) / 2, (zeroTouch.Y + oneTouch.Y) / 2});
}

void FakeMapZoomer::Zoom(float step, Place pointer)
{
    const float scale = std::clamp(Scale + step, MinZoom, MaxZoom);
    if (std::abs(scale - Scale) < 1e-6f * scale)
        return;
    // By the step that is really taken, and at the present scale: so the point under the pointer stays.
    const float share = (scale - Scale) / Scale;
    // From scale 1 to 1.1 with the pointer at 30, a position of 50 moves to 52.
    Position = {Position.X + share * (Position.X - pointer.X), Position.Y + share * (Position.Y - pointer.Y)};
    Scale = scale;
}
