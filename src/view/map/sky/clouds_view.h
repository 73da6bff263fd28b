#pragma once

#include "view/map/sky/cloud_sheet.h"

/// How much of a piece of cloud, or of a hole in the clouds, is there.
class CloudFader {
public:
    static constexpr float FadeSpeed = 1;

    explicit CloudFader(float factor) : _factor(factor) {}

    float FadeFactor() const { return _factor; }
    void StartFadeOut() { _speed = FadeSpeed; }
    void ShowImmediately() { _factor = 1; }
    void StartHide() { _speed = -(FadeSpeed + 0.1f); }
    void HideImmediately() { _factor = 0; }
    /// Whether it has changed.
    bool Step(float seconds);

private:
    float _factor, _speed = 0;
};

/// The clouds over what is unknown: a sheet with a hole for each explored cell, and billows along its edge.
class CloudsView : public ContextView {
    Q_OBJECT
public:
    explicit CloudsView(QObject* parent = nullptr);

    /// Lifts the clouds from what was explored while the current map was not shown.
    void InitCellsFog();
    /// 1 when the cell lies open.
    float Clearness(const CellContext& cell) const;

    CloudCover Cover(const MapContext& map);
    /// The height of each is that over the ground.
    QList<Sprite> Billows(const MapContext& map, const Bearing& bearing);

private:
    /// It hangs over one cell, or none, and shows while it looks out on another that lies open.
    struct Billow {
        Sprite Look;
        const CellContext *Over, *Beside;
    };

    void Step(double seconds) override;
    void PlayExploreEffect(CellContext& cell);
    void RemoveFogForCell(const CellContext& cell, bool animateFade);
    static std::vector<Billow> Gather(const MapContext& map, const Bearing& bearing);

    std::map<const CellContext*, CloudFader> _removers, _riverFog;
    std::map<const MapContext*, std::vector<Billow>> _billows;
    std::map<const MapContext*, CloudSheet> _sheets;
    bool _areDisabled = false;
};
