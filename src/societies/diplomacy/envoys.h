#pragma once

#include "tasks/framework/abilities.h"
#include "tasks/framework/task_template_source.h"

class SocietyContext;
struct TaskParameters;

/// What the tasks have in common in which a worker courts a society with luxury.
namespace Envoys {

/// Puts the task on the cell, with what it costs each turn.
void Send(std::shared_ptr<TaskTemplateSource> kind, CellContext& cell, float luxuryCost);
/// That cost: the society may have grown since, and a new task be dearer.
float AgreedCost(const CellTaskContext& task);
/// It lasts for as long as its worker stays.
TaskParameters Parameters(std::string iconId, std::string backgroundId);

/// What remains of a success with a member of the hostile union; 1 with the others.
float UnionFactor(const SocietyContext& society);

/// The luxury of this turn was there.
bool ArePaid(const CellContext& cell, std::string_view taskName);
/// Tells the player when it will not be there in the next.
TriggeredAbilityParameters WarnOfShortage();
/// The same beside what the envoys promise.
std::string ShortageText();
/// The last ability of a task: the next turn may be paid again.
TriggeredAbilityParameters ForgetShortage(std::string_view taskName);

}
