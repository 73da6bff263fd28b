/*
 * Runs the countdown of a society's march on a cell and turns it into a battle or a cancellation.
 * The constructor keeps the attacker and the outcome as an ID and a name, and both are looked up
 * again when needed. CreateTemplate ties everything to the task: the attacker's figure appears on
 * assignment and is put back if it vanishes, a senseless attack is called off during the march,
 * and StartCombat takes over at the end. Two buttons let the player scare or find the attacker
 * meanwhile.
 */
#include "societies/attacks/cell_under_society_attack.h"

#include "combat/combat_controller.h"
#include "core/base/log.h"
#include "core/base/random.h"
#include "events/engine/globals.h"
#include "societies/diplomacy/society_effects.h"
#include "societies/society_controller.h"
#include "societies/troubles/seth_powers.h"
#include "tasks/task_kind.h"

template const ClassInfo& ClassOf<CellUnderSocietyAttack>();

CellUnderSocietyAttack::CellUnderSocietyAttack(const SocietyContext& societyAttacker, const CellContext& cell,
                                               AiAbilities::Starter outcome, std::string ifLostText,
                                               std::string_view attackReason, std::string_view cancelledIconId,
                                               std::string descriptionText)
    : _societyAttackerId(societyAttacker.SocietyId()), _methodName(AiAbilities::NameOf(outcome)),
      _ifLostText(std::move(ifLostText)), _attackReason(attackReason), _descriptionText(std::move(descriptionText)),
      _cancelledIconId(cancelledIconId), _attackedCellId(cell.ID())
{
    // A starter without a known name is only logged; the task is still built, and StartCombat has
    // nothing but this name to find the starter by.
    if (_methodName.empty())
        LogError("You can use only static methods!");
    const bool isUnion = societyAttacker.EnemyUnion();
    // A description from the caller is kept as it is. Only an empty one is replaced, with a text
    // that differs for a member of the enemy union.
    if (_descriptionText.empty())
        _descriptionText = LM(isUnion ? "task_cell_under_society_union_attack_description"
                                      : "task_cell_under_society_attack_description",
                              societyAttacker.GetCultName(!isUnion, CultNameContext::Map));
}

// Attacker() dereferences the society without a check, so a task whose attacker no longer exists
// must not be restored.
bool CellUnderSocietyAttack::CanRestore() const
{
    return GameContext::Current().FindSociety(_societyAttackerId);
}

// Requires that the society still exists. The lookup by ID on each call means that no pointer to
// it is kept between turns.
SocietyContext& CellUnderSocietyAttack::Attacker() const
{
    return *GameContext::Current().FindSociety(_societyAttackerId);
}

// Gives null without such a task, when its countdown has reached 0, when the task is of another
// kind, or when the attacker can no longer be found.
const SocietyContext* CellUnderSocietyAttack::MarchingOn(const CellContext& cell)
{
    const auto task = cell.FindTask(TaskName);
    const auto march = task && task->TurnsLeft() > 0 ? task->Task().Kind.As<CellUnderSocietyAttack>() : nullptr;
    return march ? GameContext::Current().FindSociety(march->_societyAttackerId) : nullptr;
}

TaskTemplate CellUnderSocietyAttack::CreateTemplate()
{
    // The lambdas below capture this handle instead of the bare object, since the template keeps
    // them after this method has returned.
    const auto kind = Shared(this);
    // Once the countdown is over, the rest is up to the battle.
    const auto isMarching = [](CellContext& cell) { return cell.FindTask(TaskName)->TurnsLeft() > 0; };
    // The figure was removed while the march goes on, so the appear effect has to set it again.
    const auto isOutOfSight = [=](CellContext& cell) { return isMarching(cell) && cell.NpcAmount() == 0; };
    // The march is tested first, so an attack whose countdown is over is no longer called off
    // here, even if its reason has gone by then.
    const auto isSenseless = [=](CellContext& cell) {
        return isMarching(cell)
               && SocietyController::ShouldSocietyCancelAttack(kind->Attacker(), kind->_attackReason, cell);
    };
    // Runs on assignment and again whenever the figure is missing, so it has to bear repetition:
    // the cell is listed once among the attacked ones, and the amount is set to 1 rather than
    // raised.
    const ActionOnResolveEffect appear([kind](CellContext& cell) {
        AddUniq(kind->Attacker().Record()->AttackedCells, cell.ID());
        cell.SetNpcAmount(1);
    });

    // The countdown is 5 unless the creator sets another Complexity, and it needs no worker. The
    // last triggered ability has neither a timing rule nor a condition of its own and leads to the
    // battle, while the ones before it act during the march.
    return TaskTemplate()
        .Name(TaskName)
        .DynamicText([kind](CellTaskContext& task, CellContext& cell) { return kind->Text(task, cell); })
        .Complexity(Countdown)
        .WithParameters({.TaskIconId = "icon_fist", .TaskBackgroundId = "work_red"})
        .AssignRule({.WorkerRequired = false})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(), .Effect = appear})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnSourceChanged(), .Condition = isOutOfSight, .Effect = appear})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnSourceChanged(),
                           .Condition = isSenseless,
                           .Effect = ActionOnResolveEffect([kind](CellContext& cell) { kind->CancelAttack(cell); })})
        .TriggeredAbility({.Effect = ActionOnResolveEffect([kind](CellContext& cell) { kind->StartCombat(cell); })})
        .ActivatedAbility(ScareButton())
        .ActivatedAbility(FindButton());
}

// Counts both armies anew on each call, so the text follows changes during the march. Both counts
// use the same attack reason and cell, and the note on latecomers is joined to the text about a
// defeat.
std::string CellUnderSocietyAttack::Text(const CellTaskContext& task, const CellContext& cell) const
{
    const int attackers = Attacker().GetAttackArmyCount(false, _attackReason, cell);
    return LM("task_cell_under_society_attack_text", _descriptionText, attackers,
              CombatController::GetPlayerArmy(false, _attackReason, &cell),
              _ifLostText + CombatController::LatecomersText(_attackReason), Global::GetTurnsLeftString(task));
}

// Calls the march off before any battle. StartCombat falls back on the same call of the attacker,
// but with true as the last argument.
void CellUnderSocietyAttack::CancelAttack(CellContext& cell) const
{
    Attacker().CancelAttack(cell, _cancelledIconId, false);
}

// Finds the starter by its stored name and hands it the attacker and the cell. With another type
// name or an unknown method the attack is cancelled with a warning, so the march does not end
// without any result.
void CellUnderSocietyAttack::StartCombat(CellContext& cell) const
{
    if (const AiAbilities::Starter start = _typeName == "AiAbilities" ? AiAbilities::FindStarter(_methodName) : nullptr)
        return start(Attacker(), cell);
    LogWarning("There is no attack " + _typeName + "::" + _methodName);
    Attacker().CancelAttack(cell, _cancelledIconId, true);
}

// Offered only to a player whose starting cult is Seth. Pressing it creates a second task on the
// same cell, with the attacker and the reason of this one.
ActivatedAbilityParameters CellUnderSocietyAttack::ScareButton()
{
    using Scare = ScareEnemyWithSethTaskTemplate;
    return {.Name = "ability_scare_seth_society_name",
            .DynamicText =
                [](const IEffectSource& button) {
                    // The debuff is a fraction and is shown as a percentage. The turns come from
                    // the task itself, so with a complexity of 5 and a progress of 2 the text
                    // speaks of 3.
                    return LM("ability_scare_seth_society_text", Scare::EnemyArmyDebuf * 100, Scare::ScareCost(),
                              Global::GetTurnsLeftString(button.Task()->Complexity - button.Task()->Progress));
                },
            .VisibleCondition = [](CellContext&) { return Global::GlobalsEvent().SelectedStartBonusCult == "Seth"; },
            .Effect = ActionOnResolveEffect([kind = Shared(this)](CellContext& cell) {
                TaskTemplate::CreateTaskFrom(std::make_shared<Scare>(kind->Attacker(), kind->_attackReason, cell),
                                             cell);
            })};
}

// Usable only when the attacker has explored cells. The text tests the same thing as the
// condition, so a disabled button also says why; the two have to change together.
ActivatedAbilityParameters CellUnderSocietyAttack::FindButton()
{
    const auto kind = Shared(this);
    return {.Name = std::string(SocietyAbilities::FindAttacker),
            .DynamicText =
                [kind](const IEffectSource&) {
                    // Looked up when the text is built, so the button shows the attacker's present
                    // state.
                    const SocietyContext& attacker = kind->Attacker();
                    return LM("ability_find_attacker_society_text", attacker.CultOnlyName(),
                              attacker.HasExploredCells() ? "" : LM("ability_find_attacker_society_unavailable"));
                },
            .Condition = [kind](CellContext&) { return kind->Attacker().HasExploredCells(); },
            .Effect = [kind] { return SocietyActiveAbilitiesEffect(kind->Attacker(), SocietyAbilities::FindAttacker); },
            .BeginsWork = false};
}
