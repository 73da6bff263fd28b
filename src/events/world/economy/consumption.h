#pragma once

#include "events/engine/game_event.h"

namespace Events {

/// What the people cost every turn: food, luxury, the upkeep of the army, and the maat that the ancestors claim.
/// That duty follows what the realm earns, and never falls.
class Consumption : public GameEvent {
public:
    static constexpr int MaatConsumptionPeriod = 10; // turns between two reckonings of the duty

    void Begin() override;
    void Update() override;
    void Step() override;
    bool IsEnded() override { return false; }

    /// The line of the duty; null before the event has begun.
    SourceContext* MaatConsumption() const;
    float GetMaatConsumption();
    /// What the next reckoning would set if the realm went on as it has since the last.
    float GetNextMaatConsumption();
    void ShowAncestralDutyDialog();

    float CheatMaatConsumBonus = 0; // not saved

private:
    void Consume(std::string_view resourceId, float amount);
    void RecordIncome();
    void RecalculateMaatConsumption();

    // Sums since the last reckoning
    float _maatProductionBuffer = 0;
    OrderedMap<std::string, float> _maatIncomeBuffer;
    float _previousMaatConsumption = -1;

    BOOST_DESCRIBE_CLASS(Consumption, (GameEvent),
                         (GetMaatConsumption, GetNextMaatConsumption, ShowAncestralDutyDialog), (),
                         (_maatProductionBuffer, _maatIncomeBuffer, _previousMaatConsumption))
};

/// A share of what is stored spoils every turn.
class Rot : public GameEvent {
public:
    static constexpr float RotValue = 0.05f;

    void Begin() override;
    void Update() override;
    bool IsEnded() override { return false; }

    /// The story makes it better or worse by the factors of these lines. Null before the event has begun.
    SourceContext* FoodConsumption() const { return Line("food"); }
    SourceContext* LuxuryConsumption() const { return Line("luxury"); }
    SourceContext* ProductionConsumption() const { return Line("production"); }
    /// Adds to all three factors.
    void ChangeBy(int percent);

    BOOST_DESCRIBE_CLASS(Rot, (GameEvent), (), (), ())
};

}
