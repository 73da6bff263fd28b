#include "events/engine/event.h"
#include "tasks/improvements/buildings/improvement_kind.h"

namespace Events {

/// Houses on a flat place hold more people. It keeps the population limit in step with that.
class FlatPlaceTracker : public GameEvent {
public:
    void Update() override
    {
        const int limit = GC().GetTotalPopulationLimit(*FindIn(GC().Improvements, Consts::Builds::House));
        int room = 0;
        for (const auto& cell : GC().City->GetAllCells())
            if (cell->FlatPlaceModifier() != 0 && Improvements::GivesHousing(Consts::Builds::House, *cell))
                room += MathUtility::Floor(cell->FlatPlaceModifier() * 0.01f * limit);
        if (const int gain = room - std::exchange(_oldValue, room); gain != 0)
            GC().SetPopulationLimit(GC().PopulationLimit() + gain);
    }
    bool IsEnded() override { return false; }

private:
    int _oldValue = 0; // what the limit holds of it

    BOOST_DESCRIBE_CLASS(FlatPlaceTracker, (GameEvent), (), (), (_oldValue))
};

}

template const ClassInfo& ClassOf<Events::FlatPlaceTracker>();
