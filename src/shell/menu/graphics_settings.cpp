/*
 * Turns the choices of the graphics page into quality values, and writes each to GlobalState and
 * to the settings behind Quality(). A preset runs through the same handlers as single choices, so
 * all its parts are stored too. The two index getters go the other way, from a value to its place
 * in the list.
 */
#include "shell/menu/graphics_settings.h"

#include "core/settings/global_state.h"

#include <algorithm>

namespace {

// The table below fills these by position, so their order matters. The last two are places in the
// lists, not values: the fifth preset's 3 and 2 mean level 8 and 4 samples.
struct QualityPreset {
    bool VSync;
    int TextureLimit, Shadows, ShadowResolution, AnisotropicIndex, AntiAliasingIndex;
};

constexpr std::array<QualityPreset, 6> QualityPresets{{
    {false, 3, 0, 0, 0, 0},
    {false, 2, 0, 0, 0, 0},
    {false, 1, 0, 0, 1, 0},
    {false, 0, 1, 1, 2, 1},
    {true, 0, 1, 1, 3, 2},
    {true, 0, 2, 2, 4, 3},
}};

}

int GraphicsSettings::AntiAliasingIndex() const
{
    // The value was taken from this same list or is its first entry, so it is found: 4 samples
    // give index 2.
    return int(std::ranges::find(_aliasing, _quality.AntiAliasing) - _aliasing.begin());
}

int GraphicsSettings::AnisotropicIndex() const
{
    return int(std::ranges::find(_anisotropic, _quality.Anisotropic) - _anisotropic.begin());
}

void GraphicsSettings::OnQualityChanged(int index)
{
    GlobalState::Instance().SetGraphicsQuality(_quality.Level = index);
    // A level without a preset is still stored, but the other settings stay as they are.
    if (index < 0 || index >= int(QualityPresets.size()))
        return;
    const QualityPreset& preset = QualityPresets[index];
    VSyncChanged(preset.VSync);
    OnTextureResChanged(preset.TextureLimit);
    OnShadowQualityChanged(preset.Shadows);
    OnShadowResolutionChanged(preset.ShadowResolution);
    OnAnisotropicChanged(preset.AnisotropicIndex);
    OnAntiAliasingChanged(preset.AntiAliasingIndex);
}

void GraphicsSettings::OnAntiAliasingChanged(int index)
{
    // An index outside the list throws here, before anything is stored.
    GlobalState::Instance().SetAntiAliasing(_quality.AntiAliasing = _aliasing.at(index));
    _quality.IsFxaaOn = index > 0;
    // 2, 4 and 8 samples give the presets 1, 2 and 4. When smoothing is off, the former preset
    // stays but IsFxaaOn is false.
    if (_quality.IsFxaaOn)
        _quality.FxaaPreset = _quality.AntiAliasing / 2;
}

void GraphicsSettings::OnAnisotropicChanged(int index)
{
    // The level is stored and not the index: index 3 stores 8.
    GlobalState::Instance().SetAnisotropic(_anisotropic.at(index));
    ApplyAnisotropic(_anisotropic.at(index));
}

void GraphicsSettings::ApplyAnisotropic(int level)
{
    _quality.Anisotropic = std::max(level, 0);
}

void GraphicsSettings::OnTextureResChanged(int index)
{
    GlobalState::Instance().SetTextureRes(_quality.TextureLimit = index);
}

void GraphicsSettings::OnShadowQualityChanged(int index)
{
    GlobalState::Instance().SetShadowQuality(_quality.Shadows = index);
}

void GraphicsSettings::OnShadowResolutionChanged(int index)
{
    GlobalState::Instance().SetShadowResolution(_quality.ShadowResolution = index);
}

void GraphicsSettings::VSyncChanged(bool on)
{
    // The bool becomes a count of 0 or 1.
    GlobalState::Instance().SetVSyncCount(_quality.VSyncCount = on);
}
