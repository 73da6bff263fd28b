/*
 * Introduces the player to the tribes of the city map, and explains what a subject region brings.
 * Both contact events take the same steps: test that the tribe is a stranger, adapt its relation
 * for the tutorial, then call Meet, which enters the tribe in the shared list of contacted
 * societies and returns the icon. Because of that list, whichever event comes second for a tribe
 * ends without news. Icons and buttons refer to methods by name, so each contact class supplies
 * its own ShowDialog and MoveCameraTo.
 */
#include "events/engine/event.h"
#include "events/world/economy/population.h"
#include "societies/society_context.h"

namespace Events {

/// Base of the two ways in which the player gets to know a tribe of the city map. Each tribe is met once.
class SocietyContact : public CountedEvent {
public:
    bool Good() override { return true; }

protected:
    bool IsStranger(const CellContext& cell) const
    {
        return cell.HasSociety() && !IsOneOf(cell.SocietyId(), GC().SocietyFirstContacted());
    }

    /// The tutorial wants somebody to trade with and to win over.
    static void SuitTutorial(SocietyRelationshipContext& relation)
    {
        Globals& globals = Global::GlobalsEvent();
        // The exchange spends the flag on the first tribe met in the tutorial, even if that tribe
        // is neutral already and keeps its level. Outside the tutorial the && stops earlier and
        // the flag stays as it was.
        if (globals.tutorial_mode && !std::exchange(globals.TutorialSocietyAsctivated, true) && !relation.IsNeutral())
            relation.SetLevel(50);
    }

    /// The result is the icon that opens the dialog.
    SideIcon Meet(const SocietyContext& society, std::string_view messageKey)
    {
        // Replaces the zero that both Begin methods start from. The caller must have set
        // _cellWithSocietyId by now, as the icon built below carries it.
        Duration = 1;
        GC().SocietyFirstContacted().push_back(society.SocietyId());
        // A size of one right after the push means that no tribe was known before, so later
        // contacts leave the recorded turn alone.
        if (GC().SocietyFirstContacted().size() == 1)
            GC().SetSocietyFirstContactedTurn(GC().Turn());

        const SocietyRelationshipContext& relation = society.PlayerRelationship();
        if (society.CultId() == "cattle" && relation.Level() == relation.MaxLevel)
            RewardAchieve("STNDRT_WRITING_BULL");

        // Composed now and stored, so a dialog opened later still describes the relation as it was
        // at the meeting.
        _message = LM(messageKey, society.CultOnlyName(), GetSocietyDescription(relation));
        return {.Icon = society.CultIconId(),
                .Background = society.EffectBackgroundId(),
                .Method = "ShowDialog",
                .Tooltip = Title(society.CultOnlyName()),
                .CellId = _cellWithSocietyId};
    }

    void CreateDialog(const std::string& cultName)
    {
        UI().ShowDialog({.Header = Title(cultName),
                         .Message = _message,
                         .Fresco = "varnuian_and_libyan_1",
                         .Buttons = {{.Text = "ui_find", .Tooltip = "button_move_tooltip", .Method = "MoveCameraTo"}}});
    }

    /// False when the player does not know the cell.
    bool LookAt(std::string_view cellId)
    {
        const CellContext* cell = GC().FindCell(cellId);
        if (cell && cell->IsExplored())
            UI().MoveCameraTo(*cell);
        return cell && cell->IsExplored();
    }

    std::string _cellWithSocietyId;

private:
    static std::string Title(const std::string& cultName) { return LM("event_society_first_contact_title", cultName); }

    static std::string GetSocietyDescription(const SocietyRelationshipContext& relation)
    {
        if (relation.IsHostile())
            return LM("event_society_first_contact_description_hostile");
        if (relation.IsNeutral())
            return LM("event_society_first_contact_description_neutral");
        // A relation that is none of the three adds no description.
        return relation.IsFriendly() ? LM("event_society_first_contact_description_friendly") : "";
    }

    std::string _message;

    BOOST_DESCRIBE_CLASS(SocietyContact, (CountedEvent), (), (_cellWithSocietyId), (_message))
};

/// The nearest tribe that the player has not met finds him.
class SocietyFirstContact : public SocietyContact {
public:
    // Besides answering, this picks the cell that Begin opens. The id is cleared first because the
    // answer depends on whether a new one was found.
    bool CanWeStart() override
    {
        _cellWithSocietyId.clear();
        const auto candidates =
            GC().City->CellsWhere([this](const CellContext& cell) { return !cell.IsExplored() && IsStranger(cell); });
        if (candidates.empty())
            return false;
        int nearest = 99;
        for (const CellContext* source :
             GC().City->CellsWhere([](const CellContext& cell) { return cell.IsExplored() && !cell.HasSociety(); })) {
            // The best ring so far is also the search radius. Once a tribe is found at ring 3,
            // later sources are searched with radius 3 and only ring 2 or less replaces it; on a
            // tie the earlier find stays.
            const auto around = GC().GetConnectedCells(source->ID(), nearest);
            for (const CellContext* candidate : candidates) {
                const auto found = std::ranges::find(around, candidate->ID(), &GameContext::ConnectedCell::Id);
                // The ring is compared again because nearest may have shrunk since around was
                // fetched. Distance and id are assigned together, so they describe the same cell.
                if (found != around.end() && found->Ring < nearest)
                    std::tie(nearest, _cellWithSocietyId) = std::tie(found->Ring, found->Id);
            }
        }
        return !_cellWithSocietyId.empty();
    }

    void Begin() override
    {
        CellContext& cell = GC().GetCell(_cellWithSocietyId);
        // With zero the event ends without news if the test below fails; otherwise Meet raises it
        // to 1.
        Duration = 0;
        if (!IsStranger(cell)) // the scouts have found them in the same moment
            return;
        SuitTutorial(cell.SocietyContext()->PlayerRelationship()); // unseen, or the change would be news
        // The find button depends on this, since LookAt moves the camera to explored cells only.
        cell.Explore();
        Announce(Meet(*cell.SocietyContext(), "event_society_first_contact_description_we_were_discovered"),
                 EventSoundType::Positive);
    }

    void ShowDialog()
    {
        if (const CellContext* cell = GC().FindCell(_cellWithSocietyId); cell && cell->HasSociety())
            CreateDialog(cell->SocietyContext()->CultOnlyName());
    }

    void MoveCameraTo() { LookAt(_cellWithSocietyId); }

    BOOST_DESCRIBE_CLASS(SocietyFirstContact, (SocietyContact), (ShowDialog, MoveCameraTo), (), ())
};

/// The player's scouts come upon a tribe, or it settles where he can see it.
class SocietyFirstContactByPlayer : public SocietyContact {
public:
    void Begin() override
    {
        // It is queued for each of their cells; all runs but the first end at once.
        Duration = 0;
        const CellContext* cell = CurrentCell();
        if (!cell || !IsStranger(*cell))
            return;
        const SocietyContext& society = *cell->SocietyContext();
        _cellWithSocietyId = cell->ID();
        _cultOnlyName = society.CultOnlyName();
        SuitTutorial(society.PlayerRelationship());
        const SideIcon icon = Meet(society, "event_society_first_contact_description_we_discovered");

        // Opened after Meet has listed the tribe, so a contact event queued for another of its
        // cells stops at IsStranger. A tribe may have no origin cell, hence the null tests.
        CellContext* origin = society.GetSocietyOriginCell();
        _originCellId = origin ? origin->ID() : "";
        if (origin && !origin->IsExplored())
            origin->Explore();
        AnnounceLater(icon);
    }

    void Step() override
    {
        --Duration;
        UI().DeleteEffect();
    }

    // Uses the name stored in Begin, so the dialog does not depend on the cell still belonging to
    // the tribe.
    void ShowDialog() { CreateDialog(_cultOnlyName); }

    void MoveCameraTo()
    {
        // The tribe's origin is preferred, and the cell of the meeting serves when the origin
        // cannot be shown.
        if (!LookAt(_originCellId))
            LookAt(_cellWithSocietyId);
    }

private:
    std::string _originCellId, _cultOnlyName;

    BOOST_DESCRIBE_CLASS(SocietyFirstContactByPlayer, (SocietyContact), (ShowDialog, MoveCameraTo), (),
                         (_originCellId, _cultOnlyName))
};

/// Tells what a subject region is good for.
class SocietyRegionInfo : public GameEvent {
public:
    void Begin() override
    {
        // If the cell has no people when the event begins, no dialog opens.
        if (const CellContext* cell = CurrentCell(); cell && cell->HasSociety())
            UI().ShowDialog({.Header = "event_society_region_info_title",
                             .Message = LM("event_society_region_info_text", PopulationLimitFromRegions::BonusToLimit),
                             .Fresco = cell->SocietyContext()->FrescoId()});
    }

    BOOST_DESCRIBE_CLASS(SocietyRegionInfo, (GameEvent), (), (), ())
};

}

template const ClassInfo& ClassOf<Events::SocietyContact>();
template const ClassInfo& ClassOf<Events::SocietyFirstContact>();
template const ClassInfo& ClassOf<Events::SocietyFirstContactByPlayer>();
template const ClassInfo& ClassOf<Events::SocietyRegionInfo>();
