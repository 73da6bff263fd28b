/*
 * Offers the journeys that start from a cell and lets one follow another. TravelsTaskTemplate
 * makes a button for each travel with the right origin, and a button puts a
 * TravelProgressTaskTemplate on the cell. At the end that task pays the reward, marks the travel
 * completed and queues TravelOn, which looks for the next one. The travels in GameContext are the
 * shared state; the tasks keep ids and look them up.
 */
#include "tasks/land/exploring/travels.h"

#include "events/engine/interface/user_interface_provider.h"
#include "publisher/steam_wrapper.h"
#include "tasks/task_kind.h"

template const ClassInfo& ClassOf<TravelsTaskTemplate>();
template const ClassInfo& ClassOf<TravelProgressTaskTemplate>();

namespace {

TravelContext& TravelOf(std::string_view id)
{
    // The id must be known, for the result of the search is used unchecked. The buttons take
    // theirs from Travels itself.
    return *FindIn(GameContext::Current().Travels, id);
}

/// Of several rewards only the first counts.
ResourceAmount RewardOf(const TravelContext& travel)
{
    // An empty reward has no first element to read, so it yields a default amount instead.
    if (travel.Reward().empty())
        return {};
    const auto& [resourceId, amount] = *travel.Reward().begin();
    return {resourceId, amount};
}

std::string DescribeTravel(TravelContext& travel)
{
    // The requirement is looked up only for a travel that cannot start yet. If no such travel is
    // found, the text simply leaves the hint out.
    TravelContext* missing =
        travel.CanActivate() ? nullptr : FindIn(GameContext::Current().Travels, travel.Requirement());
    const auto [resourceId, amount] = RewardOf(travel);
    return LM("ability_travel_text", travel.Name(), MathUtility::ToShortText(amount),
              Consts::Resource::ResourceToIcon(resourceId), travel.Duration(),
              missing ? LM("ability_travel_requirement", missing->Name()) : "");
}

void SetOut(const TravelContext& travel, CellContext& cell)
{
    TaskTemplate::CreateTaskFrom(std::make_shared<TravelProgressTaskTemplate>(travel), cell);
}

ActivatedAbilityParameters TravelButton(const std::string& id)
{
    // The id is captured by value, because the callbacks outlive the loop that makes the buttons.
    // Each call looks the travel up again and so sees its present state.
    const auto canSetOut = [id](CellContext& cell) {
        return TravelOf(id).CanActivate() && !cell.HasTask(TravelProgressTaskTemplate::TaskName);
    };
    return {.Name = "ability_travel_name",
            .DynamicText = [id](auto&) { return DescribeTravel(TravelOf(id)); },
            .Condition = canSetOut,
            .VisibleCondition = [id](CellContext&) { return !TravelOf(id).Completed(); },
            .Effect = ActionOnResolveEffect([id](CellContext& cell) { SetOut(TravelOf(id), cell); })};
}

void TravelOn(const std::string& originCell)
{
    const GameContext& game = GameContext::Current();
    // The return ends the loop at the first travel that fits, so at most one sets out, in the
    // order of Travels.
    for (const auto& [id, travel] : game.Travels)
        if (travel->OriginCell() == originCell && !travel->Completed() && travel->CanActivate())
            return SetOut(*travel, game.GetCell(originCell));
}

}

TaskTemplate TravelsTaskTemplate::CreateTemplate()
{
    // The set of buttons is fixed when the template is made. Completed travels get one as well,
    // and its visible condition hides it.
    std::vector<ActivatedAbilityParameters> buttons;
    for (const auto& [id, travel] : GameContext::Current().Travels)
        if (travel->OriginCell() == _originCell)
            buttons.push_back(TravelButton(id));

    return TaskTemplate()
        .Name(TaskName)
        .Text(LM("task_travels_text"))
        .WithParameters({.Endless = true, .TaskIconId = "icon_wedjat_blue", .TaskBackgroundId = "work_green"})
        .AssignRule({.WorkerRequired = false})
        .ActivatedAbilityForEach(std::move(buttons));
}

TravelProgressTaskTemplate::TravelProgressTaskTemplate(const TravelContext& travel) : _travelId(travel.Id())
{
    // The reward is copied when the journey starts, so the text under way and the payment at the
    // end agree.
    const auto [resourceId, amount] = RewardOf(travel);
    _bonusValue = amount;
    _bonusIcon = Consts::Resource::ResourceToIcon(resourceId);
    _bonusId = resourceId;
}

TravelContext* TravelProgressTaskTemplate::FindTravel() const
{
    // Null for an id the game does not know. CanRestore rests on that, and the methods below use
    // the result unchecked.
    return FindIn(GameContext::Current().Travels, _travelId);
}

TaskTemplate TravelProgressTaskTemplate::CreateTemplate()
{
    const auto text = [kind = Shared(this)](CellTaskContext& task, CellContext&) {
        return LM("task_travel_progress_text", kind->FindTravel()->Name(), MathUtility::ToShortText(kind->_bonusValue),
                  kind->_bonusIcon, task.TurnsLeft());
    };
    const auto comeHome = [kind = Shared(this)](CellContext& cell) { kind->ComeHome(cell); };

    return TaskTemplate()
        .Name(TaskName)
        .DynamicText(text)
        .Complexity(FindTravel()->Duration())
        .WithParameters({.CancelableWhenEmpty = true,
                         .TaskIconId = "icon_world",
                         .TaskBackgroundId = "work_gold",
                         .WorkerAnimationId = "work_man_exploring"})
        .AssignRule()
        .TriggeredAbility({.Effect = ActionOnResolveEffect(comeHome)});
}

void TravelProgressTaskTemplate::ComeHome(const CellContext& cell) const
{
    GameContext& game = GameContext::Current();
    TravelContext& travel = *FindTravel();
    UserInterfaceProvider::AddNotification(
        cell, "icon_world", "menu_gray",
        LM("task_travel_progress_completed", travel.Name(), MathUtility::ToShortText(_bonusValue), _bonusIcon));
    // A journey without a reward has no resource to add to, and its empty id must not be used as a
    // key.
    if (!_bonusId.empty())
        game.ResourcesContext[_bonusId].Add(_bonusValue);
    // Must come before the check below and before the queued TravelOn: otherwise this travel would
    // count as open, and could be chosen again as the next.
    travel.SetCompleted(true);

    if (_travelId == "gaul")
        SteamWrapper::SetAchievement("EXPLORE_GERMANY");
    // Both must hold: each travel completed and each cell of the map explored. The last homecoming
    // alone does not raise the event while a cell is still unknown.
    if (std::ranges::all_of(game.Travels, [](const auto& each) { return each.second->Completed(); })
        && std::ranges::all_of(game.Varnu->GetAllCells(), &CellContext::IsExplored))
        game.RunEvent("AllWorldExplored");
    // This journey leaves the cell only at the end of the turn.
    EffectQueue::Instance().AddAction([id = cell.ID()] { TravelOn(id); });
}
