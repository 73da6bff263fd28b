#pragma once

#include <QPointF>

#include <string_view>

/// How the head sits on the frames of one animation.
struct WorkerAnimation {
    std::string_view Key;
    QPointF Neck{70, 88};
    qreal Bow = 0;
    bool CanReplaceHead = true;
    bool IsWoman = false;
};

/// All animations of workers, by id.
class WorkerAnimationController {
public:
    /// Null for an id that names none.
    static const WorkerAnimation* GetSkeletonData(std::string_view animationId);
};
