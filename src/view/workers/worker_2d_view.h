#pragma once

#include "view/workers/worker_look.h"

#include <string>

/// What a card shows, by the ids of the tables.
struct Figure {
    std::string Animation, Head, Background, Relation;
};

/// The figure on one card. It finds the pictures for what it is told to show.
class Worker2DView {
public:
    explicit Worker2DView(bool isNpc = false) { _look.IsNpc = isNpc; }

    void Show(const Figure& figure);
    const WorkerLook& Look() const { return _look; }

private:
    void SetAnimation(const std::string& animationId, const std::string& headId);
    void UpdateBorder(std::string_view playerRelationId);

    std::string _animationId, _skin;
    WorkerLook _look;
};
