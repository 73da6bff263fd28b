#pragma once

#include <array>

/// What a renderer is asked for. Every start begins with the least of all, whatever is stored. The painted map
/// needs none of it, so players are not offered these choices.
struct QualitySettings {
    int Level = 0;
    int VSyncCount = 0;
    int TextureLimit = 0;     // how often their sides are halved
    int Shadows = 0;          // none, hard ones only, all
    int ShadowResolution = 0; // low, medium, high
    int AntiAliasing = 0;     // samples
    int Anisotropic = 0;      // the least level, up to 16; 0 is off
    bool IsFxaaOn = false;
    int FxaaPreset = 0; // from the fastest to 4, the best
};

/// The choices of the graphics page. Each acts and is stored at once; lists give the index of their entry.
class GraphicsSettings {
public:
    static constexpr std::array _aliasing{0, 2, 4, 8};
    static constexpr std::array _anisotropic{0, 2, 4, 8, 16};

    const QualitySettings& Quality() const { return _quality; }
    int AntiAliasingIndex() const;
    int AnisotropicIndex() const;

    /// A preset sets all the others.
    void OnQualityChanged(int index);
    void OnAntiAliasingChanged(int index);
    void OnAnisotropicChanged(int index);
    void OnTextureResChanged(int index);
    void OnShadowQualityChanged(int index);
    void OnShadowResolutionChanged(int index);
    void VSyncChanged(bool on);

private:
    void ApplyAnisotropic(int level);

    QualitySettings _quality;
};
