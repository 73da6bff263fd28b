/*
 * Offers a choice of two builders while a wonder quest runs, and turns the traits of the one hired
 * into global modifiers. Begin draws the pair and announces it; a dialog button, or Step if none
 * was pressed, leads to Hire or ChoiceDefault. Hire puts both traits in force and End takes the
 * same amounts out again, so the percents in _architects must not change in between. CanWeStart
 * has to hold before Begin, which uses the quest at once and draws from lists that must not run
 * empty.
 */
#include "events/campaign/wonders/wonder_quest.h"
#include "events/engine/event.h"
#include "tasks/improvements/wonders/wonder_construction.h"

namespace Events {

// Id leads both to the texts in ArchitectFeatures and to the effect in TraitEffects. Percent is
// the drawn strength; its direction comes from the Sign there.
struct ArchitectTrait {
    std::string Id;
    int Percent = 0;

    BOOST_DESCRIBE_CLASS(ArchitectTrait, (), (Id, Percent), (), ())
};

struct Architect {
    std::string Name, Biography; // keys of texts
    ArchitectTrait Virtue, Fault;

    BOOST_DESCRIBE_CLASS(Architect, (), (Name, Biography, Virtue, Fault), (), ())
};

namespace {

using Features = std::vector<const ArchitectFeature*>;

constexpr int Candidates = 2;
constexpr std::string_view Biographies[] = {"architect_biography_1", "architect_biography_2", "architect_biography_3",
                                            "architect_biography_4"};

// Sign turns a trait's percent into the change of the modifier: "expensive" at 10 puts -10 on the
// discount, "quick" at 10 puts -10 on the duration. A trait whose Id has no row here would still
// be shown to the player but change nothing.
constexpr struct {
    std::string_view Id;
    const Global::Modifier* Modifier; // none for the chance of mishaps
    int Sign;
} TraitEffects[] = {
    {"economical", &Global::WonderDiscountModifier, 1},
    {"expensive", &Global::WonderDiscountModifier, -1},
    {"qualitative", &Global::WonderBonusModifier, 1},
    {"cobbler", &Global::WonderBonusModifier, -1},
    {"careful", nullptr, -1},
    {"risky", nullptr, 1},
    {"quick", &Global::WonderDurationModifier, -1},
    {"slowly", &Global::WonderDurationModifier, 1},
};

// Adds to shared modifiers instead of setting them, so each call with true needs one with false
// and the same percent.
void SetInForce(const ArchitectTrait& trait, bool isInForce)
{
    for (const auto& [id, modifier, sign] : TraitEffects) {
        if (id != trait.Id)
            continue;
        // The mishap modifier counts in fractions: "risky" at 15 adds 0.15 to it and "careful" at
        // 15 takes 0.15 off, while the other modifiers get the whole percent.
        const auto percent = static_cast<float>(sign * trait.Percent);
        if (modifier)
            (isInForce ? Global::AddModifier : Global::RemoveModifier)(*modifier, percent);
        else
            Global::GlobalsEvent().EvilRandomWonderEventsModifier += (isInForce ? percent : -percent) / 100;
    }
}

// The pointers belong to ArchitectFeatures and must not outlive its entries.
Features FeaturesThatAre(bool positive)
{
    Features features;
    for (const auto& [id, feature] : GameContext::Current().ArchitectFeatures)
        if (feature->IsPositive == positive)
            features.push_back(feature.get());
    return features;
}

/// Nobody is both thrifty and wasteful.
Features FaultsBeside(const ArchitectFeature& virtue, Features faults)
{
    std::erase_if(faults, [&](const ArchitectFeature* fault) { return fault->Group == virtue.Group; });
    return faults;
}

bool AreThereEnoughTraits()
{
    // Two fitting faults for every virtue are enough: the first builder takes one fault out of the
    // list, so the second still finds at least one, whichever virtue he draws.
    const Features virtues = FeaturesThatAre(true), faults = FeaturesThatAre(false);
    return std::ssize(virtues) >= Candidates && std::ranges::all_of(virtues, [&](const ArchitectFeature* virtue) {
               return std::ssize(FaultsBeside(*virtue, faults)) >= Candidates;
           });
}

ArchitectTrait DrawStrength(const ArchitectFeature& feature)
{
    constexpr int Step = 5;
    // Drawing in steps of 5 keeps the percent a multiple of 5. The + 1 counts on Random leaving
    // out its upper bound: 10 to 20 becomes Random(2, 5), which gives 10, 15 or 20.
    return {feature.Id, Step * Global::Random(feature.Min / Step, feature.Max / Step + 1)};
}

/// Removes it from the list.
std::string DrawKey(std::vector<std::string_view>& keys)
{
    // The view is copied before the erase shifts the elements. The list must not be empty.
    const std::string_view key = RandomElement(keys);
    std::erase(keys, key);
    return std::string(key);
}

std::string ToFeatureDescription(const ArchitectTrait& trait)
{
    return LM(GetIn(GameContext::Current().ArchitectFeatures, trait.Id).Description, trait.Percent);
}

std::string ToFeatureTooltip(const ArchitectTrait& trait)
{
    return LM("architect_feature_tooltip", LM(GetIn(GameContext::Current().ArchitectFeatures, trait.Id).Name),
              ToFeatureDescription(trait));
}

}

/// Two master builders offer themselves, each with a virtue and a fault. The one who is taken stays until the
/// dynasty's quest ends.
class RandomArchitect : public GameEventWithUtils {
public:
    bool CanWeStart() override
    {
        const auto quest = WonderQuest::InProgress();
        return quest && quest->Duration > 1 && !_started && AreThereEnoughTraits();
    }

    void Begin() override
    {
        _started = true;
        // One turn to decide; Step counts it down and the dialog shows it.
        Duration = 1;
        _targetQuest = WonderQuest::InProgress()->QuestName;
        _selectedArchitect.clear();
        GenerateAchitects();
        Announce({.Icon = "icon_regalia", .Background = "menu_green", .Method = "ShowDialog", .Tooltip = Title});
    }

    void ShowDialog()
    {
        std::vector<DialogButton> buttons;
        for (const auto& [name, biography, virtue, fault] : _architects)
            buttons.push_back({.Text = name,
                               .Tooltip = LM("architect_description", LM(name), LM(biography), ToFeatureTooltip(virtue),
                                             ToFeatureTooltip(fault)),
                               .Method = buttons.empty() ? "Choice0" : "Choice1"});
        buttons.push_back({.Text = "random_architect_button_reject_title",
                           .Tooltip = "random_architect_button_reject_text",
                           .Method = "ChoiceDefault"});
        UI().ShowDialog({.Header = Title,
                         .Message = LM("random_event_architect_text", _targetQuest, Duration),
                         .Fresco = "nobles_men",
                         .Buttons = std::move(buttons)});
    }

    void Choice0() { Hire(_architects.at(0)); }
    void Choice1() { Hire(_architects.at(1)); }
    void ChoiceDefault()
    {
        UI().DeleteEffect();
        EndNow();
    }

    /// Who does not choose in time leaves it to the foremen.
    void Step() override
    {
        // The first Step after Begin finds 1 and draws. Hire leaves -2, which only falls further,
        // so no later turn draws again.
        if (Duration-- != 1)
            return;
        // 0 and 1 are places in _architects; 2 turns both away.
        const int choice = Global::Random(0, Candidates + 1);
        choice < Candidates ? Hire(_architects.at(choice)) : ChoiceDefault();
    }

    bool IsEnded() override { return Global::GlobalsEvent().InProgressWonderQuestId.empty(); }

    void End() override
    {
        // The two names differ, so only the one hired is matched. The list is kept, because the
        // next run reads the last biography from it.
        for (const Architect& architect : _architects)
            if (architect.Name == _selectedArchitect) {
                SetInForce(architect.Virtue, false);
                SetInForce(architect.Fault, false);
            }
        _started = false;
    }

private:
    static constexpr auto Title = "random_event_architect_title";

    void GenerateAchitects()
    {
        // Has to be read before assign wipes the former pair.
        const std::string formerSecond = _architects.empty() ? "" : _architects.back().Biography;
        _architects.assign(Candidates, {});

        std::vector<std::string_view> names(Global::ArchitectNames.begin(), Global::ArchitectNames.end());
        for (Architect& architect : _architects)
            architect.Name = DrawKey(names);

        Features virtues = FeaturesThatAre(true), faults = FeaturesThatAre(false);
        for (Architect& architect : _architects) {
            const ArchitectFeature* virtue = RandomElement(virtues);
            // Filtered anew for each builder, since the virtue decides which faults fit. The
            // erases below keep the two from sharing a trait.
            const Features fitting = FaultsBeside(*virtue, faults);
            const ArchitectFeature* fault = RandomElement(fitting);
            architect.Virtue = DrawStrength(*virtue);
            architect.Fault = DrawStrength(*fault);
            std::erase(virtues, virtue);
            std::erase(faults, fault);
        }

        std::vector<std::string_view> biographies(std::begin(Biographies), std::end(Biographies));
        _architects.front().Biography = DrawKey(biographies);
        // Struck out only after the first draw, so the second builder never repeats his
        // predecessor's story, while the first may. If that was number 3 and the first now draws
        // 1, the second gets 2 or 4.
        std::erase(biographies, formerSecond);
        _architects.back().Biography = DrawKey(biographies);
    }

    void Hire(const Architect& architect)
    {
        // A button pressed late or twice must not add the modifiers again, as End removes them
        // just once.
        if (!_started || !_selectedArchitect.empty())
            return;
        Duration = -2;
        _selectedArchitect = architect.Name;
        SetInForce(architect.Virtue, true);
        SetInForce(architect.Fault, true);
        // Comes after SetInForce, so that the new pace already includes the traits.
        UpdateCells();
        UI().DeleteEffect();
        PlaySoundInQueue(EventSoundType::Positive, true);
        UI().ShowDialog({.Header = Title,
                         .Message = LM("random_event_architect_result", _targetQuest, LM(architect.Name),
                                       ToFeatureDescription(architect.Virtue), ToFeatureDescription(architect.Fault)),
                         .Fresco = "nobles_men"});
    }

    /// Work that is under way takes on the new pace, but is not finished by it.
    void UpdateCells()
    {
        // Progress + 1 is the floor: with a complexity of 10, a progress of 7 and a new pace of 6,
        // the work gets 8 and still has a step to go. Work in its last turn is left alone.
        for (const CellContext* cell : GC().AllCells())
            if (const auto work = cell->FindTask(WonderInProgressTaskTemplate::TaskName);
                work && WonderInProgressTaskTemplate::TurnsLeft(work->Task()) > 1)
                work->SetComplexity(std::max(Wonder::AtTodaysPace(work->Task().Complexity), work->Task().Progress + 1));
    }

    std::string _targetQuest, _selectedArchitect;
    std::vector<Architect> _architects;
    bool _started = false;

    BOOST_DESCRIBE_CLASS(RandomArchitect, (GameEventWithUtils), (ShowDialog, Choice0, Choice1, ChoiceDefault), (),
                         (_targetQuest, _selectedArchitect, _architects, _started))
};

}

template const ClassInfo& ClassOf<Events::RandomArchitect>();
