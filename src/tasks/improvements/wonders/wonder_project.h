#pragma once

#include "tasks/framework/effect.h"
#include "tasks/improvements/wonders/wonder_kind.h"

/// The marked site of a wonder, from the day it is ordered until it stands. Its buttons begin the work, change the
/// plan and hurry it.
class CreateWonderTaskTemplate : public WonderKind {
public:
    static constexpr auto TaskName = "task_create_wonder";
    /// What a wonder built in haste adds to the chance of bad events, in percent.
    static constexpr int EvilEventChances = 40;
    /// Going all out costs the price of so many turns.
    static constexpr float GoAllOutModifier = 4;

    using WonderKind::WonderKind;
    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(CreateWonderTaskTemplate, (WonderKind), (), (), ())
};

/// Lets the player design the wonder.
class CustomizeWonderEffect : public Effect {
public:
    explicit CustomizeWonderEffect(std::shared_ptr<Wonder> wonder) : _wonder(std::move(wonder)) {}

    /// Takes over the four options of the design. Work that has been ordered is ordered anew, at the new price.
    static void BuildWonder(CellContext& cell, const std::shared_ptr<Wonder>& wonder, const Wonder& design);

protected:
    void ResolveEffect() override;

private:
    std::shared_ptr<Wonder> _wonder;
};
