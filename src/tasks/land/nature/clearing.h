#pragma once

#include "tasks/framework/effect.h"

/// Starts the clearing of a nature task: another task comes to the cell, and removes it when it is
/// done.
class ExterminateTaskEffect : public Effect {
public:
    explicit ExterminateTaskEffect(std::string taskName) : _taskName(std::move(taskName)) {}

protected:
    void ResolveEffect() override;

private:
    std::string _taskName;
};
