/*
 * Works out what one worker gains of one resource on one cell, and books the cell's total in the
 * ledger of that resource. The record keeps a base yield, an addend and a factor, the last two
 * rebuilt by UpdateProductivity from the modifier lists held here. SetProductivity stores a new
 * base and writes yield times workers to the line, while Productivity answers for one worker and
 * leaves the line alone.
 */
#include "world/cell_resource_context.h"

#include "core/game_context.h"
#include "core/base/math_utility.h"

// The members are initialised in the order of their declaration, so _cellResource must stay
// declared before _resource and _source, which read it.
CellResourceContext::CellResourceContext(std::shared_ptr<CellResource> resource, CellContext& cell)
    : _cellResource(std::move(resource)), _cell(cell),
      _resource(GameContext::Current().ResourcesContext[_cellResource->ResourceId]),
      _source(_resource.Sources().FindItem(ModelID()))
{
    // A loaded game brings the line with it, of the type that the cell's owner has given it.
    if (_source)
        return;
    _source = SourceContext::Create(*_cellResource, "cells");
    _resource.AddSource(_source);
}

float CellResourceContext::YieldOf(float baseYield) const
{
    // With base 2, addend 0.5, factor 1.5 and a cell modifier of 1 this gives 3.75, cut to 3.7.
    const float modified = _cell.ProductivityModifier()
                           * (_cellResource->PercentageModifier * (baseYield + _cellResource->ProductivityModifier));
    return MathUtility::UnsignedToFloor(modified, 10);
}

void CellResourceContext::HoldModifierAbove(float baseYield) const
{
    // Base 2 with addend -3 sets the addend to -2, so the sum is 0. A negative base is left as it
    // is.
    if (baseYield >= 0 && baseYield + _cellResource->ProductivityModifier < 0)
        _cellResource->ProductivityModifier = -baseYield;
}

float CellResourceContext::Productivity() const
{
    // A modifier may ask for the yield that it is changing.
    if (!_lockProductivity)
        UpdateProductivity();
    HoldModifierAbove(BaseProductivity());
    return YieldOf(BaseProductivity());
}

void CellResourceContext::SetProductivity(float value)
{
    _cellResource->Productivity = std::max(value, 0.0f);
    // A cell with tasks or a resource not yet unlocked books nothing, but the base yield above is
    // kept.
    if (_cell.TasksCount() > 0 || !_resource.IsUnlocked()) {
        _source->SetProduction(0);
    } else {
        HoldModifierAbove(value);
        _source->SetProduction(YieldOf(value) * _cell.WorkersCount());
    }
    NotifySubscribers();
}

void CellResourceContext::UpdateProductivity() const
{
    // While this is set, a modifier that calls Productivity gets the values as far as they are
    // worked out, instead of starting this method again without end.
    _lockProductivity = true;
    // A reference into the record, so each step is visible there at once.
    float& addend = _cellResource->ProductivityModifier = 0;
    for (const auto& modifier : _productivityModifiers)
        addend = modifier->Apply(addend);
    float& factor = _cellResource->PercentageModifier = 1;
    for (const auto& modifier : _percentageModifiers)
        factor = modifier->Apply(factor);
    _lockProductivity = false;
}

void CellResourceContext::AddProductivityModifier(std::shared_ptr<PropertyModifier<float>> modifier)
{
    ModifiersLike(*modifier).push_back(std::move(modifier));
    UpdateProductivity();
}

void CellResourceContext::RemoveProductivityModifier(const PropertyModifier<float>& modifier)
{
    Modifiers& modifiers = ModifiersLike(modifier);
    // Sought by address, so it must be the very object that was added; one that is not in the list
    // is passed over. The erase may destroy the modifier, so don't use it afterwards.
    if (const auto found = std::ranges::find(modifiers, &modifier, &Modifiers::value_type::get);
        found != modifiers.end())
        modifiers.erase(found);
    UpdateProductivity();
}

CellResourceContext::Modifiers& CellResourceContext::ModifiersLike(const PropertyModifier<float>& modifier)
{
    // The type alone picks the list, so adding and removing agree. Whatever is not a Percetnage
    // counts as an addend.
    return dynamic_cast<const Percetnage*>(&modifier) ? _percentageModifiers : _productivityModifiers;
}

bool CellResourceContext::SwitchSourceId(std::string_view typeId)
{
    if (typeId.empty() || typeId == _source->Record()->SourceTypeId)
        return false;
    // The old line leaves before the new one enters, as both stand for the same cell resource. A
    // reference taken from Source() earlier no longer means the current line.
    _resource.RemoveSource(*_cellResource);
    _source = SourceContext::Create(*_cellResource, typeId);
    _resource.AddSource(_source);
    return true;
}
