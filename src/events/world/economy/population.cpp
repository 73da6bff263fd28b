/*
 * Ties culture and the population limit to the people and buildings of the realm, and celebrates
 * large totals. Two events feed their own culture lines, one from idlers and one from palaces. The
 * other two go through the land map with IsRuled, one to adjust the limit and one to add up the
 * people.
 */
#include "events/world/economy/population.h"

#include "events/engine/event.h"
#include "societies/society_context.h"

namespace Events {

namespace {

/// The people of the cell depend on the player or obey.
bool IsRuled(const CellContext& cell)
{
    // The society is tested for first, since the control type is read through it.
    return cell.HasSociety() && cell.SocietyContext()->ControlType() != SocietyControlType::Independent;
}

}

/// Idle hands make culture.
class PopCulture : public GameEvent {
public:
    void Begin() override { AddLine("culture", "pop"); }

    void Update() override
    {
        if (SourceContext* line = Line("culture"); line && Resource("culture").IsUnlocked())
            line->SetProduction(GC().CultureFromIdlers());
    }

    bool IsEnded() override { return false; }

    BOOST_DESCRIBE_CLASS(PopCulture, (GameEvent), (), (), ())
};

/// Each palace raises all culture by a percent.
class PalaceCultureBuff : public GameEvent {
public:
    void Begin() override
    {
        AddLine("culture", "builds");
        // The percentage is read once and kept for Update. The palace must have a bonus, as at(0)
        // throws on an empty list.
        buff = FindIn(GC().Improvements, "palace")->Bonus.at(0).Amount;
    }

    void Update() override
    {
        const float palaces =
            std::ranges::count_if(GC().City->GetAllCells(), [](const auto& cell) { return cell->HasTask("palace"); });
        const TaskPriceModifiers kind =
            ImprovementModifiers::Of("palace").GetResourceModifierFor("culture", ImprovementModifiersType::Bonus);
        // With a buff of 5, an addition of 0 and both multipliers at 1, two palaces give 0.05 * 2
        // + 1 = 1.1. Without a palace the factor is 1 and changes nothing.
        const float factor =
            kind.MultiplyModifier * ((buff + kind.AddModifier) * 0.01f) * palaces * GC().TempleBonusModifier() + 1;
        if (SourceContext* line = Line("culture"); line && line->GlobalProdBuff() != factor)
            line->SetGlobalProdBuff(factor);
    }

    bool IsEnded() override { return false; }

private:
    float buff = 0;

    BOOST_DESCRIBE_CLASS(PalaceCultureBuff, (GameEvent), (), (), (buff))
};

void PopulationLimitFromRegions::Update()
{
    const auto counts = [](const auto& cell) { return IsRuled(*cell) && cell->ID() != Consts::Cells::Capital; };
    const int limit = BonusToLimit * std::ranges::count_if(GC().Varnu->GetAllCells(), counts);
    // Other rules change the same limit, so only the difference is applied: going from 3 regions
    // to 5 adds 2, and falling back to 4 takes 1 away.
    if (limit != _oldLimit)
        GC().SetPopulationLimit(GC().PopulationLimit() + limit - std::exchange(_oldLimit, limit));
}

/// Celebrates when the people of the ruled regions pass a round number, one number a turn.
class PopulationRecord : public GameEvent {
public:
    void Begin() override { _index = 0; }

    void Step() override
    {
        // The table is in thousands, so its first row stands for 1,000,000 people, a number that
        // must be exceeded and not just reached.
        const int record = 1000 * RowOf(_limits, _index);
        if (GetPopulation() <= record)
            return;
        PlaySoundInQueue(EventSoundType::Positive, true);
        UI().ShowDialog({.Header = "event_population_record_title",
                         .Message = LM("event_population_record_text", record),
                         .Fresco = "village_varnuian"});
        // People who pass two numbers at once bring two dialogs, one step apart. After the last
        // row IsEnded holds.
        ++_index;
    }

    bool IsEnded() override { return _index >= std::ssize(_limits); }

private:
    static constexpr int _limits[] = {1000, 1500, 2000, 2500, 3000, 4000, 5000, 6000, 7000, 8000, 9000, 10000};

    std::int64_t GetPopulation() const
    {
        std::int64_t people = 0;
        // Unexplored regions are left out here, although they do count towards the limit above.
        for (const auto& cell : GC().Varnu->GetAllCells())
            if (cell->IsExplored() && IsRuled(*cell))
                people += cell->Population();
        return people;
    }

    int _index = 0;

    BOOST_DESCRIBE_CLASS(PopulationRecord, (GameEvent), (), (), (_index))
};

}

template const ClassInfo& ClassOf<Events::PopCulture>();
template const ClassInfo& ClassOf<Events::PalaceCultureBuff>();
template const ClassInfo& ClassOf<Events::PopulationLimitFromRegions>();
template const ClassInfo& ClassOf<Events::PopulationRecord>();
