#include "events/engine/schedulers/random_event_manager.h"

#include "events/engine/event.h"

template const ClassInfo& ClassOf<Events::RandomEventManager>();

namespace Events {

namespace {

using Ids = std::vector<std::string_view>;
using Group = std::span<const std::string_view>;

// An id that stands twice is drawn twice as often.
constexpr std::string_view OrdinaryEvents[] = {
    "RandomBadOmen",      "RandomCaravan",          "RandomCaravan",         "RandomDrought",
    "RandomExpedition",   "RandomGoldenAge",        "RandomGoodWaterflood",  "RandomHardTime",
    "RandomNomads",       "RandomPharaohBirthday",  "RandomPharaohTravel",   "RandomPharaonHunt",
    "RandomReforms",      "RandomSandstorm",        "RandomWaterflood",      "RandomBastetRage",
    "RandomRaidsInDelta", "RandomHapiGifts",        "RandomNatureExpansion", "RandomSaharaRains",
    "RandomCriminals",    "RandomHyenas",           "RandomCrocodileAttack", "RandomLionsAttacks",
    "RandomHippo",        "RandomAntelopeMagration"};
constexpr std::string_view EffectEvents[] = {
    "RandomEpidemic", "RandomEarthquake",         "RandomGreatHuman",        "RandomCorruption",  "RandomLocust",
    "RandomFire",     "RandomImprovementUpgrade", "RandomImprovementRuined", "RandomTempleLands", "RandomUnrest"};
constexpr std::string_view WonderEvents[] = {"RandomGoodPlan",    "RandomRockfall",       "RandomFlowage",
                                             "RandomNewApproach", "RandomWonderGoodOmen", "RandomWonderBadOmen",
                                             "RandomArchitect",   "RandomPharaohDeath"};

constexpr std::string_view FirstDynastyEvents[] = {"RandomFire",
                                                   "RandomEarthquake",
                                                   "RandomLocust",
                                                   "RandomCaravan",
                                                   "RandomImprovementRuined",
                                                   "RandomImprovementUpgrade",
                                                   "RandomNatureExpansion",
                                                   "RandomGreatHuman",
                                                   "RandomEpidemic"};
constexpr std::string_view SecondDynastyEvents[] = {"RandomCriminals",  "RandomReforms",         "RandomPharaohTravel",
                                                    "RandomCorruption", "RandomPharaohBirthday", "RandomUnrest"};
constexpr std::string_view ThirdDynastyEvents[] = {"RandomPharaohBirthday", "RandomTempleLands"};
constexpr std::string_view ForthDynastyEvents[] = {"RandomExpedition", "RandomHardTime"};

constexpr std::string_view Priority2[] = {"RandomBastetRage",  "RandomReforms",    "RandomPharaohTravel",
                                          "RandomTempleLands", "RandomUnrest",     "RandomPharaohBirthday",
                                          "RandomCorruption",  "RandomPharaonHunt"};
constexpr std::string_view Animals[] = {"RandomAntelopeMagration", "RandomCrocodileAttack", "RandomHippo",
                                        "RandomHyenas", "RandomLionsAttacks"};
constexpr std::string_view Priority3[] = {"RandomImprovementUpgrade", "RandomGoldenAge"};
constexpr std::string_view Priority4[] = {"RandomExpedition", "RandomHardTime"};

constexpr std::string_view EndlessModeExcept[] = {
    "RandomHyenas",          "RandomCrocodileAttack", "RandomLionsAttacks", "RandomHippo",   "RandomAntelopeMagration",
    "RandomNatureExpansion", "RandomPharaonHunt",     "RandomExpedition",   "RandomHardTime"};

constexpr std::string_view FireEvents[] = {"RandomFire", "RandomImprovementRuined"};
constexpr std::string_view CorruptionEvents[] = {"RandomCorruption", "RandomUnrest"};
constexpr std::string_view Disasters[] = {"RandomEpidemic", "RandomEarthquake", "RandomWaterflood", "RandomLocust",
                                          "RandomDrought",  "RandomSandstorm",  "RandomFire"};

constexpr int WonderEventChance = 50, ArchitectEventChance = 50, EvilWonderEventChance = 75;

bool Has(Group group, std::string_view id)
{
    return std::ranges::find(group, id) != group.end();
}

/// Those of the ids that pass, each once.
Ids OnlyOnce(const Ids& ids, auto passes)
{
    Ids left;
    for (const std::string_view id : ids)
        if (passes(id))
            AddUniq(left, id);
    return left;
}

Ids Without(const Ids& ids, Group group)
{
    return OnlyOnce(ids, [&](std::string_view id) { return !Has(group, id); });
}

Ids Within(const Ids& ids, std::initializer_list<Group> groups)
{
    return OnlyOnce(ids, [&](std::string_view id) {
        return std::ranges::any_of(groups, [&](Group group) { return Has(group, id); });
    });
}

bool Happens(float chance)
{
    // What adds to a chance is kept apart, so the sum may lie outside.
    chance = std::clamp(chance, 0.0f, 1.0f);
    return chance > 0 && chance >= Random::Instance().Rules.Value();
}

bool HappensPercent(int chance)
{
    return chance >= Global::Random(1, 100);
}

bool IsGood(std::string_view id)
{
    return GameEventController::Instance().GetEvent(id)->Good();
}

/// Want and neglect call their own disasters.
void NarrowByChances(Ids& ids)
{
    const auto narrow = [&](float chance, Group group) {
        if (!Happens(chance))
            return;
        if (Ids narrowed = Within(ids, {group}); !narrowed.empty())
            ids = std::move(narrowed);
    };
    narrow(Global::GlobalsEvent().ExtraChanceToRunFire, FireEvents);
    narrow(Global::GlobalsEvent().ExtraChanceToRunCorruption, CorruptionEvents);
}

}

void RandomEventManager::Begin()
{
    SetRuleForEventsStart();
    _turnToActive = NextInterval();
}

void RandomEventManager::Step()
{
    const auto& globals = Global::GlobalsEvent();
    if (globals.RandomEventsBlocked) {
        _turnToActive = NextInterval();
        return;
    }
    --_turnToActive;
    if (globals.tutorial_mode && GC().Turn() <= 6) {
        if (GC().Turn() == 6) {
            _turnToActive = NextInterval();
            GameEventController::Instance().QueueListed("Tutorial6Animals");
        }
        return;
    }

    const bool isEvilForced = Happens(globals.ExtraChanceToRunEvilEvents);
    const bool isForcedByBastet = !isEvilForced && GameEventController::Instance().IsEventActive("RandomBastetRage")
                                  && Happens(globals.ExtraChanceToRunEvilEventsFromBastet);
    const bool isRegular = _turnToActive <= 0;
    if (isRegular)
        _turnToActive = NextInterval();
    else if (!isEvilForced && !isForcedByBastet)
        return;

    Ids candidates = Candidates(isRegular);
    if (globals.EndlessModeEnabled)
        candidates = Without(candidates, EndlessModeExcept);

    if (isEvilForced || isForcedByBastet) {
        Ids evil;
        std::ranges::copy_if(candidates, std::back_inserter(evil), std::not_fn(IsGood));
        if (!evil.empty()) {
            NarrowByChances(evil);
            if (globals.SethProtectAmount > 0)
                return UI().ExecuteInQueue("ActivateSethProtection");
            if (const std::string_view picked = SelectEventId(evil); !picked.empty()) {
                if (isForcedByBastet)
                    UI().AddNotification({.Icon = "icon_sekhmet_evil",
                                          .Background = "menu_red",
                                          .Tooltip = "random_bastet_rage_activated_title"});
                return Queue(picked);
            }
        }
    }
    if (!isRegular || candidates.empty())
        return;
    NarrowByChances(candidates);
    const std::string_view picked = SelectEventId(candidates);
    if (picked.empty())
        return;
    if (globals.SethProtectAmount > 0 && !IsGood(picked))
        return UI().ExecuteInQueue("ActivateSethProtection");
    Queue(picked);
}

void RandomEventManager::AddAccepted(Ids& candidates, Group pool)
{
    std::ranges::copy_if(pool, std::back_inserter(candidates), [this](std::string_view id) { return Accepts(id); });
}

RandomEventManager::Ids RandomEventManager::Candidates(bool isRegular)
{
    if (isRegular && Accepts("RandomArchitect") && HappensPercent(ArchitectEventChance))
        return {"RandomArchitect"};
    Ids candidates;
    if (isRegular && !Global::GlobalsEvent().InProgressWonderQuestId.empty())
        candidates = WonderCandidates();
    if (candidates.empty()) {
        AddAccepted(candidates, OrdinaryEvents);
        AddAccepted(candidates, EffectEvents);
    }
    return candidates;
}

RandomEventManager::Ids RandomEventManager::WonderCandidates()
{
    constexpr int FifthDynasty = 6;
    Ids accepted, good, evil;
    AddAccepted(accepted, WonderEvents);
    if (GC().CurrentDynasty() == FifthDynasty && Has(accepted, "RandomPharaohDeath")
        && HappensPercent(WonderEventChance))
        return {"RandomPharaohDeath"};
    std::ranges::partition_copy(accepted, std::back_inserter(good), std::back_inserter(evil), IsGood);
    if (!evil.empty() && HappensPercent(EvilWonderEventChance))
        return evil;
    return HappensPercent(WonderEventChance) ? good : Ids();
}

std::string_view RandomEventManager::SelectEventId(Ids ids)
{
    const int dynasty = GC().CurrentDynasty();
    if (dynasty <= 0)
        ids = Without(ids, FirstDynastyEvents);
    if (dynasty <= 1)
        ids = Without(ids, SecondDynastyEvents);
    if (dynasty <= 1 || dynasty == 8)
        ids = Without(ids, ThirdDynastyEvents);
    if (dynasty != 2 && dynasty != 3)
        ids = Without(ids, ForthDynastyEvents);
    if (dynasty < 4 || dynasty > 8)
        std::erase(ids, "RandomGoldenAge");
    if (dynasty >= 2)
        std::erase(ids, "RandomPharaonHunt");
    if (ids.empty())
        return {};

    // Rare news come before the draw among all.
    RandomState& random = Random::Instance().Rules;
    const float chance = 1.0f / ids.size();
    if (const Ids rarest = Within(ids, {Priority4}); random.Value() < chance && !rarest.empty())
        return RandomElement(rarest);
    if (const Ids rare = Within(ids, {Priority3, Priority4}); random.Value() < chance && !rare.empty())
        return RandomElement(rare);
    if (random.Value() < chance) {
        constexpr std::string_view AnyAnimal = "animals"; // stands for all of them
        const Ids animals = Within(ids, {Animals});
        Ids rare = Within(ids, {Priority2, Priority3, Priority4});
        if (!animals.empty())
            rare.push_back(AnyAnimal);
        if (!rare.empty() && RandomElement(rare) == AnyAnimal) {
            if (Happens(dynasty < 4 ? 0.7f : 0.1f))
                return RandomElement(animals);
            rare.pop_back();
            if (!rare.empty())
                return RandomElement(rare);
        }
    }
    const std::string_view picked = RandomElement(ids);
    const bool isFloodHeldBack =
        picked == "RandomWaterflood" && Global::GlobalsEvent().WaterfloodChance < random.Value();
    return isFloodHeldBack ? RandomElement(ids) : picked;
}

/// Temple lands are asked for only after a disaster that is over.
bool RandomEventManager::MayFollow(std::string_view eventId)
{
    return eventId != "RandomTempleLands"
           || (Has(Disasters, _lastEventId) && !GameEventController::Instance().IsEventActive(_lastEventId));
}

void RandomEventManager::ExpeditionEventExecuted(std::string eventId)
{
    if (const auto event = GameEventController::Instance().GetEvent(eventId))
        Remember(*event);
    _turnToActive = NextInterval();
}

void RandomEventManager::ActivateSethProtection()
{
    Global::AddSethProtects(-1);
    PlaySoundInQueue(EventSoundType::Positive, true);
    UI().ShowDialog({.Header = "cult_seth_event_protect_activated_title",
                     .Message = LM("cult_seth_event_protect_activated_text", 1),
                     .Fresco = "cult_seth",
                     .Layout = "left"});
}

}
