/*
 * Counts down turns and draws an event when the interval is over, or earlier when a bad one is
 * forced. Candidates offers either events of the wonder or common ones, and chances for fire and
 * corruption may narrow them. SelectEventId then keeps those that fit the dynasty and picks one,
 * with extra tries for rare rows. A bad event can still be cancelled by a charge of Seth's
 * protection; otherwise Queue hands it to the controller and remembers it for the next draw.
 */
#include "events/engine/schedulers/random_event_manager.h"

#include "events/engine/event.h"
#include "events/random/realm/temple_lands_request.h"

template const ClassInfo& ClassOf<Events::RandomEventManager>();

namespace Events {

namespace {

using Ids = std::vector<std::string_view>;

/// The dynasties under which an event may be drawn; 0 is the time before the first rulers.
struct Reigns {
    // Both ends count: {.First = 2, .Except = 8} holds for 2 to 7 and for 9. The default -1
    // excepts nothing, as no dynasty has that number.
    int First = 0, Last = 9, Except = -1;

    bool Hold(int dynasty) const { return dynasty >= First && dynasty <= Last && dynasty != Except; }
};

// Bits that a row joins with |, so each needs a power of two of its own: Animal | NotEndless is 32
// + 4 = 36.
enum Trait {
    OfWonder = 1, // befalls the wonder under construction, and is drawn only among such
    Twice = 2,    // stands twice in the draw
    NotEndless = 4,
    // Called by what the realm lacks
    Fire = 8,
    Corruption = 16,
    // Drawn before the others, the highest first; the animals count as one
    Animal = 32,
    Priority2 = 64,
    Priority3 = 128,
    Priority4 = 256,
};

struct RandomEventRow {
    std::string_view Id;
    Reigns When{};
    int Traits = 0;
};

// What a row leaves out takes its default: RandomDrought may come under dynasties 0 to 9 and has
// no traits, {1} means 1 to 9, and {0, 1} means 0 and 1. The ids are literals, so views of them
// stay valid wherever they are passed.
constexpr RandomEventRow RandomEvents[] = {
    {"RandomBadOmen"},
    {"RandomCaravan", {1}, Twice},
    {"RandomDrought"},
    {"RandomExpedition", {2, 3}, Priority4 | NotEndless},
    {"RandomGoldenAge", {4, 8}, Priority3},
    {"RandomGoodWaterflood"},
    {"RandomHardTime", {2, 3}, Priority4 | NotEndless},
    {"RandomNomads"},
    {"RandomPharaohBirthday", {.First = 2, .Except = 8}, Priority2},
    {"RandomPharaohTravel", {2}, Priority2},
    {"RandomPharaonHunt", {0, 1}, Priority2 | NotEndless},
    {"RandomReforms", {2}, Priority2},
    {"RandomSandstorm"},
    {"RandomWaterflood"},
    {"RandomBastetRage", {}, Priority2},
    {"RandomRaidsInDelta"},
    {"RandomHapiGifts"},
    {"RandomNatureExpansion", {1}, NotEndless},
    {"RandomSaharaRains"},
    {"RandomCriminals", {2}},
    {"RandomHyenas", {}, Animal | NotEndless},
    {"RandomCrocodileAttack", {}, Animal | NotEndless},
    {"RandomLionsAttacks", {}, Animal | NotEndless},
    {"RandomHippo", {}, Animal | NotEndless},
    {"RandomAntelopeMagration", {}, Animal | NotEndless},
    {"RandomEpidemic", {1}},
    {"RandomEarthquake", {1}},
    {"RandomGreatHuman", {1}},
    {"RandomCorruption", {2}, Priority2 | Corruption},
    {"RandomLocust", {1}},
    {"RandomFire", {1}, Fire},
    {"RandomImprovementUpgrade", {1}, Priority3},
    {"RandomImprovementRuined", {1}, Fire},
    {"RandomTempleLands", {.First = 2, .Except = 8}, Priority2},
    {"RandomUnrest", {2}, Priority2 | Corruption},
    {"RandomGoodPlan", {}, OfWonder},
    {"RandomRockfall", {}, OfWonder},
    {"RandomFlowage", {}, OfWonder},
    {"RandomNewApproach", {}, OfWonder},
    {"RandomWonderGoodOmen", {}, OfWonder},
    {"RandomWonderBadOmen", {}, OfWonder},
    {"RandomArchitect", {}, OfWonder},
    {"RandomPharaohDeath", {}, OfWonder},
};

constexpr int WonderEventChance = 50, ArchitectEventChance = 50, EvilWonderEventChance = 75;

/// One without traits for an event that is never drawn here.
RandomEventRow RandomEvent(std::string_view id)
{
    const auto row = std::ranges::find(RandomEvents, id, &RandomEventRow::Id);
    return row == std::end(RandomEvents) ? RandomEventRow{id} : *row;
}

/// Those of the ids that pass, each once.
Ids OnlyOnce(const Ids& ids, auto passes)
{
    // SelectEventId also calls this with a test that passes everything, just to drop doubles.
    Ids left;
    for (const std::string_view id : ids)
        if (passes(id))
            AddUniq(left, id);
    return left;
}

// Going through OnlyOnce, this also removes the second entry of a Twice event.
Ids Without(const Ids& ids, int traits)
{
    return OnlyOnce(ids, [&](std::string_view id) { return !(RandomEvent(id).Traits & traits); });
}

/// With any of the traits.
Ids Within(const Ids& ids, int traits)
{
    return OnlyOnce(ids, [&](std::string_view id) { return RandomEvent(id).Traits & traits; });
}

bool Happens(float chance)
{
    // What adds to a chance is kept apart, so the sum may lie outside.
    chance = std::clamp(chance, 0.0f, 1.0f);
    // A chance of zero fails even if the draw would be 0, and takes no number from the generator.
    return chance > 0 && chance >= Random::Instance().Rules.Value();
}

bool HappensPercent(int chance)
{
    // A chance of 50 passes on a draw of 50 and fails on 51; zero or less never passes, since
    // draws start at 1.
    return chance >= Global::Random(1, 100);
}

bool IsGood(std::string_view id)
{
    // Dereferences without a test, which holds because the ids that come here have passed Accepts.
    return GameEventController::Instance().GetEvent(id)->Good();
}

/// Want and neglect call their own disasters.
void NarrowByChances(Ids& ids)
{
    // A trait that nobody in the list has leaves the list whole, so narrowing never empties it.
    // Fire is tried first, and no row has both traits: once the list holds only fires, the try for
    // corruption changes nothing.
    const auto narrow = [&](float chance, Trait trait) {
        if (!Happens(chance))
            return;
        if (Ids narrowed = Within(ids, trait); !narrowed.empty())
            ids = std::move(narrowed);
    };
    narrow(Global::GlobalsEvent().ExtraChanceToRunFire, Fire);
    narrow(Global::GlobalsEvent().ExtraChanceToRunCorruption, Corruption);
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
        // Renewed on each blocked step, so that a whole interval passes after the block is lifted
        // instead of an event falling at once.
        _turnToActive = NextInterval();
        return;
    }
    --_turnToActive;
    // The tutorial has no draws up to turn 6. On that turn its own animal event runs and the
    // interval starts afresh, whatever the count had reached.
    if (globals.tutorial_mode && GC().Turn() <= 6) {
        if (GC().Turn() == 6) {
            _turnToActive = NextInterval();
            GC().RunEvent("Tutorial6Animals");
        }
        return;
    }

    const bool isEvilForced = Happens(globals.ExtraChanceToRunEvilEvents);
    // Tried only if the general chance failed, so at most one of the two flags is true and the
    // notification about Bastet appears only for her own doing.
    const bool isForcedByBastet = !isEvilForced && GameEventController::Instance().IsEventActive("RandomBastetRage")
                                  && Happens(globals.ExtraChanceToRunEvilEventsFromBastet);
    // Only a regular draw renews the interval. A forced event between two of them leaves the count
    // as it is and so comes in addition.
    const bool isRegular = _turnToActive <= 0;
    if (isRegular)
        _turnToActive = NextInterval();
    else if (!isEvilForced && !isForcedByBastet)
        return;

    Ids candidates = Candidates(isRegular);
    if (globals.EndlessModeEnabled)
        candidates = Without(candidates, NotEndless);

    if (isEvilForced || isForcedByBastet) {
        // A separate list, because the regular draw below still needs all candidates if no bad
        // event fits the dynasty.
        Ids evil;
        std::ranges::copy_if(candidates, std::back_inserter(evil), std::not_fn(IsGood));
        if (!evil.empty()) {
            NarrowByChances(evil);
            // Leaves the whole step, so a regular draw due on the same turn is dropped as well,
            // with its interval already renewed.
            if (SethTurnsAway(UI()))
                return;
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
    // The order matters: Seth is asked only about a bad event, so a good one costs no charge.
    if (IsGood(picked) || !SethTurnsAway(UI()))
        Queue(picked);
}

// Accepts is asked once for each entry, so RandomCaravan can stand in the result twice.
RandomEventManager::Ids RandomEventManager::Accepted(bool ofWonder)
{
    Ids accepted;
    for (const RandomEventRow& row : RandomEvents)
        if (static_cast<bool>(row.Traits & OfWonder) == ofWonder)
            for (int times = row.Traits & Twice ? 2 : 1; times > 0; --times)
                if (Accepts(row.Id))
                    accepted.push_back(row.Id);
    return accepted;
}

RandomEventManager::Ids RandomEventManager::Candidates(bool isRegular)
{
    // Returned alone, it is sure to be picked. If its 50 percent fail, it can still come up
    // through WonderCandidates while a wonder is being built.
    if (isRegular && Accepts("RandomArchitect") && HappensPercent(ArchitectEventChance))
        return {"RandomArchitect"};
    Ids candidates;
    // Forced draws between intervals skip the wonder and use common events. An empty answer from
    // WonderCandidates leads there too.
    if (isRegular && !Global::GlobalsEvent().InProgressWonderQuestId.empty())
        candidates = WonderCandidates();
    return candidates.empty() ? Accepted(false) : candidates;
}

RandomEventManager::Ids RandomEventManager::WonderCandidates()
{
    // Compared with CurrentDynasty, so it uses the same count as Reigns, where 0 is the time
    // before the first rulers, and not the ordinal in its name.
    constexpr int FifthDynasty = 6;
    const Ids accepted = Accepted(true);
    Ids good, evil;
    if (GC().CurrentDynasty() == FifthDynasty && IsOneOf("RandomPharaohDeath", accepted)
        && HappensPercent(WonderEventChance))
        return {"RandomPharaohDeath"};
    std::ranges::partition_copy(accepted, std::back_inserter(good), std::back_inserter(evil), IsGood);
    // A modifier of 1 gives 75 percent; 0.5 gives 37.5, rounded to 38. At 75, with bad events at
    // hand, good ones get about half of the remaining quarter, and the last eighth falls to common
    // events.
    const float evilChance = EvilWonderEventChance * Global::GlobalsEvent().EvilRandomWonderEventsModifier;
    if (!evil.empty() && HappensPercent(MathUtility::RoundHalfToEven(evilChance)))
        return evil;
    return HappensPercent(WonderEventChance) ? good : Ids();
}

std::string_view RandomEventManager::SelectEventId(Ids ids)
{
    const int dynasty = GC().CurrentDynasty();
    std::erase_if(ids, [dynasty](std::string_view id) { return !RandomEvent(id).When.Hold(dynasty); });
    if (dynasty != 2 && dynasty != 3) // only under these does standing twice count
        ids = OnlyOnce(ids, [](std::string_view) { return true; });
    if (ids.empty())
        return {};

    // Rare news come before the draw among all.
    RandomState& random = Random::Instance().Rules;
    // With 20 candidates each early try has a chance of 0.05; with a single one it is 1. Doubles
    // kept under dynasties 2 and 3 count here and so lower it.
    const float chance = 1.0f / ids.size();
    // The number is drawn before the list is tested for being empty. Swapping the two would shift
    // all later draws of this generator.
    if (const Ids rarest = Within(ids, Priority4); random.Value() < chance && !rarest.empty())
        return RandomElement(rarest);
    // Takes in the highest rank again, so under dynasty 2 RandomExpedition gets a second try here,
    // beside RandomImprovementUpgrade.
    if (const Ids rare = Within(ids, Priority3 | Priority4); random.Value() < chance && !rare.empty())
        return RandomElement(rare);
    if (random.Value() < chance) {
        constexpr std::string_view AnyAnimal = "animals"; // stands for all of them
        const Ids animals = Within(ids, Animal);
        Ids rare = Within(ids, Priority2 | Priority3 | Priority4);
        // One shared entry keeps the animals from crowding out the rest: five of them beside three
        // rare events hold one place in four, not five in eight.
        if (!animals.empty())
            rare.push_back(AnyAnimal);
        if (!rare.empty() && RandomElement(rare) == AnyAnimal) {
            if (Happens(dynasty < 4 ? 0.7f : 0.1f))
                return RandomElement(animals);
            // The marker was added last, so this removes exactly it, and it can never be returned
            // as the id of an event.
            rare.pop_back();
            if (!rare.empty())
                return RandomElement(rare);
        }
    }
    const std::string_view picked = RandomElement(ids);
    // With a WaterfloodChance of 0.3, a draw of 0.5 discards the flood and picks again. The second
    // pick is from the same list and is not tested.
    const bool isFloodHeldBack =
        picked == "RandomWaterflood" && Global::GlobalsEvent().WaterfloodChance < random.Value();
    return isFloodHeldBack ? RandomElement(ids) : picked;
}

/// Temple lands are asked for only after a disaster that is over.
bool RandomEventManager::MayFollow(std::string_view eventId)
{
    return eventId != "RandomTempleLands"
           || (IsOneOf(_lastEventId, RandomTempleLands::EventRequirements)
               && !GameEventController::Instance().IsEventActive(_lastEventId));
}

// Treats an event from elsewhere like one drawn here: it is not repeated next, and its being good
// or bad counts for the rule. An unknown id only renews the interval.
void RandomEventManager::ExpeditionEventExecuted(std::string eventId)
{
    if (const auto event = GameEventController::Instance().GetEvent(eventId))
        Remember(*event);
    _turnToActive = NextInterval();
}

// SethTurnsAway queues this by its name as a string, so the name must stay the same there and in
// the class description.
void RandomEventManager::ActivateSethProtection()
{
    ShowSethProtection(UI());
}

bool SethTurnsAway(UIProxy ui)
{
    if (GameContext::Current().SethProtectAmount() < 1)
        return false;
    Global::AddSethProtects(-1); // at once: the same turn may bring another evil
    ui.ExecuteInQueue("ActivateSethProtection");
    return true;
}

// When this runs from the queue, the charge is already spent, so the text gives what is left: 2
// after one of 3 was used.
void ShowSethProtection(UIProxy ui)
{
    ui.ExecuteInQueue([] { SoundSystem::PlayInQueue(EventSoundType::Positive, true); });
    ui.ShowDialog({.Header = "cult_seth_event_protect_activated_title",
                   .Message = LM("cult_seth_event_protect_activated_text", GameContext::Current().SethProtectAmount()),
                   .Fresco = "cult_seth",
                   .Layout = "left"});
}

}
