/*
 * Prices, adds and removes workers, and reports which dynasty rules. The prices draw on population
 * and on modifiers in the shared globals, and AddWorker charges what they return. In endless mode
 * it also raises a counter that feeds back into the food price.
 */
#include "events/engine/functions.h"

#include "events/engine/event.h"
#include "publisher/publisher.h"
#include "tasks/framework/orders.h"

template const ClassInfo& ClassOf<Events::Functions>();

namespace Events {

float Functions::WorkerFoodCost()
{
    const auto& globals = Global::GlobalsEvent();
    // With 20 people and both factors at 1 this gives 19.5; with nobody it gives 9.5, which the
    // floor below lifts to 10.
    float cost = GC().Population() * 0.5f + 10 - 0.5f;
    if (globals.EndlessModeEnabled)
        cost += globals.EndlessModeWorkersCreated;
    return std::max(cost * globals.workersdDiscountMod * globals.WorkersFoodDiscountMod, 10.0f);
}

float Functions::WorkerLuxuryCost()
{
    return Global::GlobalsEvent().workersdDiscountMod;
}

void Functions::AddWorker()
{
    auto& globals = Global::GlobalsEvent();
    if (Orders::CanAddWorker()) {
        // Both prices are read before anything changes, since the food price depends on
        // population.
        const float food = WorkerFoodCost(), luxury = WorkerLuxuryCost();
        Resource("food").Add(-food);
        Resource("luxury").Add(-luxury);
        GC().SetPopulation(GC().Population() + 1);
        SoundController::Play("order_invite_click6");
        globals.WorkerCreated = true;
    }
    // A refused request raises the price too.
    if (globals.EndlessModeEnabled)
        ++globals.EndlessModeWorkersCreated;
}

void Functions::KillWorker()
{
    if (GC().Population() > 0)
        GC().SetPopulation(GC().Population() - 1);
}

int Functions::GetCurrentDynasty()
{
    static constexpr std::string_view Dynasties[] = {"EighthDynasty", "SeventhDynasty", "SixthDynasty",
                                                     "FifthDynasty",  "ForthDynasty",   "ThirdDynasty",
                                                     "SecondDynasty", "FirstDynasty",   "ProtoDynasty"};
    const auto ruling = std::ranges::find_if(
        Dynasties, [](std::string_view id) { return GameEventController::Instance().IsEventActive(id); });
    // The table runs from the latest dynasty back: EighthDynasty gives 9 - 0 = 9, ProtoDynasty 9 -
    // 8 = 1, and no match 0.
    return static_cast<int>(std::end(Dynasties) - ruling);
}

void Functions::QuickSaveDoneNotification()
{
    if (Publisher* publisher = Publisher::Instance())
        publisher->Tips.ShowTips(LM("ui_saved"));
}

}
