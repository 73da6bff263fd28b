/*
 * Raises a union of peoples against the player, reinforces it and reports its end. The first two
 * events share one course: choose members, mark their records, then call Proclaim, which needs a
 * leader to exist and copies its id and the union's army for the dialog. Their CanWeStart tests
 * exclude each other, one asking for no union and the other for an existing one. The end event
 * only hands the fields it was given to the society controller.
 */
#include "events/societies/neighbours/enemy_unions.h"

#include "core/base/log.h"
#include "events/engine/event.h"
#include "societies/attacks/ai_abilities.h"
#include "societies/troubles/enemy_union_task.h"

namespace Events {

/// Base of the news that peoples have joined the union against the player.
class EnemyUnionNews : public CountedEvent {
protected:
    using Societies = SocietyController::Societies;

    static SocietyController& Service() { return SocietyController::Instance(); }

    // Membership is a flag on each people's record and no list is kept here, so marking a member
    // twice changes nothing.
    static void Enlist(const Societies& societies)
    {
        for (const SocietyContext* society : societies)
            society->Record()->EnemyUnion = true;
    }

    /// Marks the cells of the new members, and tells the player.
    void Proclaim(const Societies& newMembers, const char* header)
    {
        // A snapshot, taken once the members are marked: the dialog goes on telling this strength
        // even if armies change while the news is up.
        _unionArmy = Service().GetTotalEnemyUnionArmy();
        _enemyUnionLeader = Service().GetEnemyUnionLeader()->SocietyId();
        for (const SocietyContext* member : newMembers)
            for (CellContext* cell : member->GetSocietyCells())
                TaskTemplate::CreateTaskFrom(EnemyUnionTaskTemplate::AtTodaysCost(), *cell);
        Announce({.Icon = "icon_weapons", .Background = "menu_red", .Method = "ShowDialog", .Tooltip = header},
                 EventSoundType::Negative);
    }

    void Show(const char* header, const char* text, int societiesCount)
    {
        // Only the id is stored, so the leader is looked up again on each opening; if it is gone,
        // no dialog appears.
        const SocietyContext* leader = GC().Societies().Find(_enemyUnionLeader);
        if (!leader)
            return;
        const std::string name = leader->CultOnlyName();
        UI().ShowDialog({.Header = header,
                         .Message = LM(text, name, societiesCount, LM("enemy_union_army_text", _unionArmy)),
                         .Fresco = "courier_varnu",
                         .Buttons = {{.Text = "random_event_enemy_union_appear_button_text",
                                      .Tooltip = LM("random_event_enemy_union_appear_button_tooltip", name),
                                      .Action = [leader] { AiAbilities::MoveCameraToSocietyOriginCell(*leader); }}}});
    }

private:
    std::string _enemyUnionLeader;
    int _unionArmy = 0;

    BOOST_DESCRIBE_CLASS(EnemyUnionNews, (CountedEvent), (), (), (_enemyUnionLeader, _unionArmy))
};

/// As many free peoples ally as it takes to match the player's army.
class EnemyUnionAppearance : public EnemyUnionNews {
public:
    bool CanWeStart() override
    {
        return Global::GlobalsEvent().is_hierakonpolis_united && !Service().IsEnemyUnionExist()
               && Service().FindSocietyWeakerThanPlayer()
               && Service().FindSocieties(&SocietyContext::CanBeAddedToUnion).size() > 1;
    }

    void Begin() override
    {
        Duration = 1;
        const Societies members = ChooseMembers();
        // Tested before Enlist, so giving up here leaves the records untouched.
        if (members.size() < 2)
            return LogWarning("Failed to find enough societies for union");
        Enlist(members);
        _unionSocitiesCount = std::ssize(members);
        Proclaim(members, Header);
    }

    void ShowDialog() { Show(Header, "random_event_enemy_union_appear_text", _unionSocitiesCount); }

private:
    static constexpr auto Header = "random_event_enemy_union_appear_header";

    Societies ChooseMembers() const
    {
        Societies members;
        int army = 0;
        // Peoples are taken from the back until their armies together reach the player's. Against
        // an army of 100, peoples of 40, 30 and 50 give 40, 70 and 120, so three join. If the list
        // runs out first, all of it joins and the union stays weaker.
        for (Societies rest = Service().GetSocietiesForUnion(); !rest.empty(); rest.pop_back()) {
            army += members.emplace_back(rest.back())->Army();
            if (army >= GC().Army())
                break;
        }
        return members;
    }

    int _unionSocitiesCount = 0;

    BOOST_DESCRIBE_CLASS(EnemyUnionAppearance, (EnemyUnionNews), (ShowDialog), (), (_unionSocitiesCount))
};

/// More peoples join the union, the unwilling last, until it is as strong as the player.
class EnemyUnionStrengthening : public EnemyUnionNews {
public:
    bool CanWeStart() override
    {
        return Service().IsEnemyUnionExist() && !Service().FindSocieties(&SocietyContext::CanBeAddedToUnion).empty();
    }

    void Begin() override
    {
        constexpr int FurtherCalls = 5;
        Duration = 1;
        // The first call is made whatever the union's strength. The repeats stop once it is no
        // longer the weaker side, so at most six calls pass true.
        Societies added = Service().AddSocietiesToUnion(true);
        const auto add = [&](const Societies& joined) { added.insert(added.end(), joined.begin(), joined.end()); };
        for (int call = 0; call < FurtherCalls && Service().IsEnemyUnionWeakerThanPlayer(); ++call)
            add(Service().AddSocietiesToUnion(true));
        if (Service().IsEnemyUnionWeakerThanPlayer())
            add(Service().AddSocietiesToUnion(false));
        // The last resort enlists everyone who can still be added, without stopping when the
        // strengths are even. They go into added as well, so the count and the marked cells
        // include them.
        if (Service().IsEnemyUnionWeakerThanPlayer()) {
            const Societies rest = Service().FindSocieties(&SocietyContext::CanBeAddedToUnion);
            Enlist(rest);
            add(rest);
        }
        _addedSocitiesCount = std::ssize(added);
        // Proclaim dereferences the leader, so the union must exist after the calls above.
        if (Service().IsEnemyUnionExist())
            Proclaim(added, Header);
    }

    void ShowDialog() { Show(Header, "random_event_enemy_union_strengthening_text", _addedSocitiesCount); }

private:
    static constexpr auto Header = "random_event_enemy_union_strengthening_header";

    int _addedSocitiesCount = 0;

    BOOST_DESCRIBE_CLASS(EnemyUnionStrengthening, (EnemyUnionNews), (ShowDialog), (), (_addedSocitiesCount))
};

// The leader's name arrives as ready text, so no society is looked up here. If Reason is left
// alone, BreakUnionTask is reported.
void EnemyUnionBroken::Begin()
{
    PlaySoundInQueue(EventSoundType::Positive, true);
    SocietyController::Instance().ShowEnemyUnionEndResult(Reason, LeaderCultName);
}

}

template const ClassInfo& ClassOf<Events::EnemyUnionNews>();
template const ClassInfo& ClassOf<Events::EnemyUnionAppearance>();
template const ClassInfo& ClassOf<Events::EnemyUnionStrengthening>();
template const ClassInfo& ClassOf<Events::EnemyUnionBroken>();
