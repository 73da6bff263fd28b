/*
 * Defines GameModel's constructor and the class descriptions of GameModel and CheatButton in a
 * place where the types that the header merely declares are complete.
 */
#include "core/saved_game/game_model.h"

#include "core/saved_game/cheat_button.h"
#include "core/base/describe.h"
#include "core/saved_game/start_bonus.h"
#include "core/saved_game/ui_model.h"
#include "events/engine/interface/icons_context.h"
#include "events/engine/lazy_event_dictionary.h"
#include "societies/society.h"
#include "tasks/framework/cell_task.h"
#include "world/building.h"
#include "world/cult.h"
#include "world/definitions.h"
#include "world/gallery_concept.h"
#include "world/improvement.h"
#include "world/map.h"
#include "world/strategic_improvement.h"
#include "world/tech.h"
#include "world/travel.h"
#include "world/wonder.h"

template const ClassInfo& ClassOf<CheatButton>();
template const ClassInfo& ClassOf<GameModel>();

// These two exist from the start. The other pointers, such as City and Varnu, stay null until a
// game is set up or read.
GameModel::GameModel() : AllEvents(std::make_shared<LazyEventDictionary>()), UIState(std::make_shared<UIModel>())
{
}
