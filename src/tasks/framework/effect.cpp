/*
 * Runs effects: a creator makes one, it is initialized with its source and target function, then
 * resolved or restored. Use wraps both paths alike, so a standard exception is logged and does not
 * reach the caller. A compound effect builds its children during Initialize and resolves them in
 * that order. CellSource lets a cell itself be the source.
 */
#include "tasks/framework/effect.h"

#include "core/game_context.h"
#include "core/base/log.h"

namespace {

void Use(const Effect::Create& create, const EffectParameters& parameters, void (Effect::*use)())
{
    try {
        if (const auto effect = create()) {
            effect->Initialize(parameters);
            (*effect.*use)();
        }
    } catch (const std::exception& error) {
        // The task may be gone by now; then the source's name stands in the log.
        const auto task = parameters.Source->Task();
        LogError((task ? task->Name : parameters.Source->Name()) + ": " + error.what());
    }
}

}

void Effect::Initialize(const EffectParameters& parameters)
{
    _source = parameters.Source;
    _targets = parameters.Targets;
}

std::vector<CellContext*> Effect::Targets() const
{
    return _targets ? _targets() : std::vector<CellContext*>();
}

CellContext* Effect::Target() const
{
    // Called once and kept, since each call of Targets runs the selection again.
    const auto targets = Targets();
    return targets.empty() ? nullptr : targets.front();
}

void Effect::Create::Resolve(const EffectParameters& parameters) const
{
    Use(*this, parameters, &Effect::Resolve);
}

void Effect::Create::Restore(const EffectParameters& parameters) const
{
    Use(*this, parameters, &Effect::RestoreEffect);
}

void CompoundEffect::Initialize(const EffectParameters& parameters)
{
    Effect::Initialize(parameters);
    for (const Create& create : _effects)
        if (const auto effect = create()) {
            effect->Initialize(parameters);
            _childEffects.push_back(effect);
        }
}

void CompoundEffect::ResolveEffect()
{
    for (const auto& effect : _childEffects)
        effect->Resolve();
}

namespace Events {

CellSource::CellSource(const CellContext& cell) : _cellId(cell.ID())
{
}

CellContext* CellSource::Cell() const
{
    return GameContext::Current().FindCell(_cellId);
}

void CellSource::Resolve(const CellContext& cell, const Effect::Create& effect)
{
    // No target function is given, so Targets is empty for such an effect.
    effect.Resolve({std::make_shared<CellSource>(cell)});
}

}
