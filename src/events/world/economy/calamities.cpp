/*
 * Runs three troubles that work by adding consumption lines to resources and taking them away at
 * the end. The wrath drains a fixed amount of maat for a set time, while the two kinds of
 * overpopulation recompute their loss in Update from how far a count exceeds its limit, and end
 * once the people fit again. The dialogs of the general overpopulation use the same formula as the
 * loss itself, so the figure shown follows the figure applied.
 */
#include "events/world/economy/calamities.h"

#include "events/engine/event.h"

namespace Events {

namespace {

/// By what share a count is above its limit.
float Excess(int count, int limit)
{
    // The cast comes before the division, so 23 people with a limit of 20 give 0.15 and not 0.
    // Below the limit the result is negative, which callers clamp.
    return limit == 0 ? 0 : static_cast<float>(count - limit) / limit;
}

}

float GeneralWrathOfGods::GetMaatDebuff()
{
    return std::floor(0.2f * GameContext::Current().GetMaxMaatCultCost());
}

void GeneralWrathOfGods::Provoke(float maatDebuff)
{
    // When no run comes back, the size of a wrath already on stays as it is.
    if (const auto run = GameContext::Current().RunEvent<GeneralWrathOfGods>())
        run->MaatDebuff = maatDebuff;
}

void GeneralWrathOfGods::Begin()
{
    const auto hasHouses = [](const auto& cell) { return cell->HasTask("houses"); };
    Duration = DebuffDuration;
    _frescoHappy = std::ranges::any_of(GC().City->GetAllCells(), hasHouses) ? "happy-4" : "happy-5";
    // The dialogs read this copy. End resets MaatDebuff, yet the result dialog opened from its
    // notification still has to name the amount.
    _maatDebuff = MaatDebuff;
    AddLine("authority", "events").SetConsumption(_maatDebuff);
    UI().AddEffect({.Icon = "icon_maat",
                    .Background = "menu_red",
                    .Method = "ShowEffect",
                    .Tooltip = "general_wrath_of_gods_title"});
}

void GeneralWrathOfGods::End()
{
    MaatDebuff = 0;
    Resource("authority").RemoveSource(*this);
    UI().AddNotification({.Icon = "icon_maat",
                          .Background = "menu_green",
                          .Method = "ShowResult",
                          .Tooltip = "general_wrath_of_gods_title"});
}

void GeneralWrathOfGods::ShowEffect()
{
    UI().ShowDialog({.Header = "general_wrath_of_gods_title",
                     .Message = LM("general_wrath_of_gods_text", MathUtility::ToShortText(_maatDebuff), Duration),
                     .Fresco = std::string(Global::GetUnhappyFresco())});
}

void GeneralWrathOfGods::ShowResult()
{
    UI().ShowDialog({.Header = "general_wrath_of_gods_title",
                     .Message = LM("general_wrath_of_gods_completed", MathUtility::ToShortText(_maatDebuff)),
                     .Fresco = _frescoHappy});
}

bool GeneralOverpopulation::CanWeStart()
{
    // The shared flag is raised in Begin and lowered in End, so a second run cannot start beside
    // the first.
    return !IsEnded() && !Global::GlobalsEvent().overpopulation;
}

void GeneralOverpopulation::Begin()
{
    UI().AddEffect({.Icon = "icon_hut",
                    .Background = "menu_red",
                    .Method = "ShowEffect",
                    .Tooltip = "general_overpopulation_title"});
    for (const auto& resource : GC().ResourcesContext.Resources())
        AddLine(resource->ID(), "overpopulation");
    Global::GlobalsEvent().overpopulation = true;
}

void GeneralOverpopulation::Update()
{
    for (const auto& resource : GC().ResourcesContext.Resources())
        if (SourceContext* line = Line(resource->ID()))
            line->SetConsumption(GetEffect() * resource->PositiveProduction());
}

bool GeneralOverpopulation::IsEnded()
{
    return GC().Population() <= GC().PopulationLimit();
}

void GeneralOverpopulation::End()
{
    Global::GlobalsEvent().overpopulation = false;
    for (const auto& resource : GC().ResourcesContext.Resources())
        resource->RemoveSource(*this);
    UI().DeleteEffect();
}

void GeneralOverpopulation::ShowEffect()
{
    UI().ShowDialog({.Header = "general_overpopulation_title",
                     .Message = LM("general_overpopulation_descr", GetPercentLost()),
                     .Fresco = "village_varnuian"});
}

float GeneralOverpopulation::GetEffect(int newcomers)
{
    const GameContext& game = GameContext::Current();
    // Any overcrowding costs at least a tenth, and the loss stops growing at half, reached when
    // the excess is 40 percent. With 23 people and room for 20 it is 0.15 + 0.1 = 0.25.
    return std::clamp(Excess(game.Population() + newcomers, game.PopulationLimit()) + 0.1f, 0.1f, 0.5f);
}

int GeneralOverpopulation::GetPercentLost(int newcomers)
{
    const GameContext& game = GameContext::Current();
    // GetEffect never falls below 0.1, even with room to spare, so that case must be answered
    // here.
    if (game.Population() + newcomers <= game.PopulationLimit())
        return 0;
    constexpr float rounding = 0.001f; // a sum of 0.23 may lie a little below it
    return MathUtility::Floor(GetEffect(newcomers) * 100 + rounding);
}

/// The same for one cell with more workers than it holds.
class CellOverpopulation : public GameEvent {
public:
    bool CanWeStart() override { return !IsEnded(); }

    void Begin() override
    {
        // The ids are kept because the cell may be gone by the time the lines have to be removed.
        _resources.clear();
        CurrentCell()->CellResources().ForEach([this](const CellResourceContext& yield) {
            AddLine(_resources.emplace_back(yield.ResourceId()), "overpopulation");
        });
    }

    void Update() override
    {
        const CellContext* cell = CurrentCell();
        if (!cell)
            return;
        // Unlike the general case there is no base loss: 6 workers on a cell for 4 lose half of
        // its productivity, and 8 or more lose all of it.
        const float effect = std::clamp(Excess(cell->WorkersCount(), cell->Capacity()), 0.0f, 1.0f);
        for (const std::string& resourceId : _resources)
            if (SourceContext* line = Line(resourceId))
                line->SetConsumption(effect * cell->Resource(resourceId).Productivity());
    }

    bool IsEnded() override { return !CurrentCell() || CurrentCell()->WorkersCount() <= CurrentCell()->Capacity(); }

    void End() override
    {
        // The exchange empties the member while the loop walks the old list, so a second End would
        // find nothing to remove.
        for (const std::string& resourceId : std::exchange(_resources, {}))
            Resource(resourceId).RemoveSource(*this);
    }

private:
    std::vector<std::string> _resources;

    BOOST_DESCRIBE_CLASS(CellOverpopulation, (GameEvent), (), (), (_resources))
};

}

template const ClassInfo& ClassOf<Events::GeneralWrathOfGods>();
template const ClassInfo& ClassOf<Events::GeneralOverpopulation>();
template const ClassInfo& ClassOf<Events::CellOverpopulation>();
