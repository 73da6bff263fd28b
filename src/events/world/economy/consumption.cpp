/*
 * Sets what the realm pays each turn: the needs of the people and the army, the duty to the
 * ancestors, spoilage, and the yield factor from the choices at the start. Each event adds its
 * lines in Begin, and later updates silently pass over a line that does not exist. Food, army and
 * luxury follow the current counts in Update, but the duty changes only at a reckoning, from sums
 * that Step collects in between.
 */
#include "events/world/economy/consumption.h"

#include "events/engine/event.h"
#include "events/world/economy/ancestors.h"

namespace Events {

namespace {

constexpr std::string_view Perishables[] = {"food", "luxury", "production"};

/// How much of each income the ancestors claim.
constexpr std::pair<std::string_view, float> Claims[] = {
    {"food", 0.15f}, {"production", 0.15f}, {"luxury", 0.3f}, {"authority", 0.15f}};

/// Of a large surplus of maat the realm keeps the threshold and a small share of the rest.
constexpr std::pair<float, float> Tapers[] = {{20, 0.005f}, {15, 0.01f}, {10, 0.02f}, {5, 0.05f}};

// Thresholds run from high to low and the first one exceeded wins, so their order matters. With
// claim 12, duty 8 and production 30 the surplus is 26, and the result is floor(30 - (10 * 0.005 +
// 20)) = 9. A surplus of 5 or less leaves the claim alone.
float Tapered(float claim, float maatProduction, float duty)
{
    const float surplus = maatProduction - std::abs(claim - duty);
    for (const auto& [threshold, share] : Tapers)
        if (surplus > threshold)
            return std::floor(maatProduction - ((maatProduction - threshold) * share + threshold));
    return claim;
}

}

void Consumption::Begin()
{
    AddLine("food", "workers");
    AddLine("army", "army");
    AddLine("luxury", "workers");
    AddLine("authority", "ancestry");
}

void Consumption::Update()
{
    const float upkeep = GC().ArmyConsumptionDiscount() * GC().EconomyArmyConsumption() * Resource("army").Count() / 25;
    Consume("food", Global::FoodPopulationConsumption * GC().Population());
    if (Resource("army").IsUnlocked())
        Consume("army", MathUtility::UnsignedToFloor(upkeep, 10));
    if (Resource("luxury").IsUnlocked())
        Consume("luxury", Global::LuxuryPopulationConsumprion * GC().Population());
}

void Consumption::Consume(std::string_view resourceId, float amount)
{
    if (SourceContext* line = Line(resourceId))
        line->SetConsumption(amount);
}

void Consumption::Step()
{
    // Recording starts on turn 11 and the first reckoning falls on turn 20, after that turn's
    // income has been added.
    if (GC().Turn() > MaatConsumptionPeriod) { // the first years are free
        RecordIncome();
        if (GC().Turn() % MaatConsumptionPeriod == 0)
            RecalculateMaatConsumption();
    }
    if (Resource("luxury").GetProductivityForSource("trading") >= 50)
        RewardAchieve("STNDRT_TRADE");
}

void Consumption::RecordIncome()
{
    const std::vector<const SourceType*> types = SourceType::GetAll({"events", "prolog"});
    for (const auto& [resourceId, share] : Claims)
        for (const SourceType* type : types)
            if (const float net = Resource(resourceId).GetProductivityForSource(*type); net >= 0)
                _maatIncomeBuffer[resourceId] += MathUtility::UnsignedToFloor(net, 10);
    _maatProductionBuffer += Resource("authority").PositiveProduction();
}

void Consumption::RecalculateMaatConsumption()
{
    // The next duty depends on the sums and on the duty in force, so it is computed before either
    // is changed.
    const float next = GetNextMaatConsumption();
    _previousMaatConsumption = GetMaatConsumption();
    Consume("authority", next);
    _maatIncomeBuffer = {};
    _maatProductionBuffer = 0;

    const float rise = next - _previousMaatConsumption;
    // A claim of 8.5 against a duty of 8 is floored to 8, so the duty can also stay as it was.
    if (rise <= 0)
        return;
    UI().AddNotification({.Icon = "icon_maat",
                          .Background = "menu_red",
                          .Method = "ShowAncestralDutyDialog",
                          .Tooltip = LM("event_ancestral_duty_maat_changed", MathUtility::ToShortText(rise))});
    if (GC().IsTutorialOn() && _previousMaatConsumption == 0)
        ShowAncestralDutyDialog();
}

SourceContext* Consumption::MaatConsumption() const
{
    return Line("authority");
}

float Consumption::GetMaatConsumption()
{
    return MaatConsumption() ? MaatConsumption()->Consumption() : 0;
}

float Consumption::GetNextMaatConsumption()
{
    const int sinceReckoning = GC().Turn() % MaatConsumptionPeriod;
    // On a reckoning turn the remainder is 0 although a full period was summed, so the period
    // stands in as divisor.
    const float turns = sinceReckoning == 0 ? MaatConsumptionPeriod : sinceReckoning;
    const float duty = GetMaatConsumption();
    // Maat won by forgetting ancestors is left out, so that it does not count as earned surplus.
    const float maatProduction = _maatProductionBuffer / turns - GC().GetEvent<AncestorsOblivion>()->GetBonus();

    float claim = 0;
    for (const auto& [resourceId, share] : Claims)
        if (const auto income = _maatIncomeBuffer.find(resourceId); income != _maatIncomeBuffer.end())
            claim += share * (income->second / turns);
    claim = Tapered(claim - 1 - CheatMaatConsumBonus, maatProduction, duty);
    if (Global::GlobalsEvent().EndlessModeEnabled)
        claim = std::min(0.4f * claim, 2 * duty);

    const bool isLastTrial = GameEventController::Instance().IsEventActive("FirstIntermediatePeriod");
    // A claim that does not exceed the duty still raises it by one: duty 8 and claim 5 give 9.
    // During the last trial the rise is one whatever the claim.
    return std::floor(claim < duty || MathUtility::Approximately(claim, duty) || isLastTrial ? duty + 1 : claim);
}

void Consumption::ShowAncestralDutyDialog()
{
    GC().RunEvent("AncestralDuty");
}

void Rot::Begin()
{
    for (const std::string_view resourceId : Perishables)
        AddLine(resourceId, "rot");
}

void Rot::ChangeBy(int percent)
{
    for (SourceContext* line : {FoodConsumption(), LuxuryConsumption(), ProductionConsumption()})
        if (line)
            line->SetConsBuff(line->ConsBuff() + static_cast<float>(percent) * 0.01f);
}

void Rot::Update()
{
    for (const std::string_view resourceId : Perishables)
        if (SourceContext* line = Line(resourceId))
            line->SetConsumption(Resource(resourceId).Count() * RotValue);
}

/// The land and the gods that the player has chosen change all yields for good.
class PrologConsumption : public GameEvent {
public:
    bool CanWeStart() override { return !Global::BonusSelected("start_land_hell"); }

    void Begin() override
    {
        float modifier = Global::BonusSelected("start_land_order")      ? 0.1f
                         : Global::BonusSelected("start_land_paradise") ? 0.2f
                                                                        : 0;
        // The gods' settings shift the same sum as the land, so a land of order with neither
        // setting gives a factor of 1.1.
        if (Global::GameParamSelected("no_gods"))
            modifier += Global::GameParamsNoGodsPrologBuff * 0.01f;
        if (Global::GameParamSelected("almighty_gods"))
            modifier -= Global::GameParamsAlmightyGodsPrologBuff * 0.01f;
        for (const std::string_view resourceId : {"authority", "production", "luxury", "food", "culture", "army"})
            AddLine(resourceId, "prolog").SetGlobalProdBuff(1 + modifier);
    }

    BOOST_DESCRIBE_CLASS(PrologConsumption, (GameEvent), (), (), ())
};

}

template const ClassInfo& ClassOf<Events::Consumption>();
template const ClassInfo& ClassOf<Events::Rot>();
template const ClassInfo& ClassOf<Events::PrologConsumption>();
