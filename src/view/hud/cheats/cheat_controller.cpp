/*
 * Holds the table of fixed cheats and the two ways to choose a cheat panel, by keys and by touch.
 * Step turns the table into rows while panel 1 is on show, and press finds the entry again by the
 * tooltip key that the row carries. The key filter sets the index on the action panel itself,
 * whereas MobileCheatModeController only emits it and leaves the setting to whoever listens.
 */
#include "view/hud/cheats/cheat_controller.h"

#include "core/rules/global.h"
#include "core/settings/global_state.h"
#include "events/world/cheats/cheats.h"
#include "shell/common/qt_text.h"

#include <QCoreApplication>
#include <QKeyEvent>

namespace {

using Events::Cheats;
using Flags = Global::Flags;

// An entry without Holds is a plain deed, and an Amount of 0 means that its tooltip takes no
// number. If both are given, Holds decides the tooltip.
struct FixedCheat {
    const char* Tooltip; // also tells it from the others
    const char* Icon;
    std::function<void(Cheats&)> Press;
    int Amount = 0;                   // in the tooltip
    std::function<bool()> Holds = {}; // of a switch: what the tooltip says is so
};

// Makes a switch out of one flag. The lambdas capture by value, as they outlive the call. With
// holdsWhen false, Holds is true while the flag is off.
FixedCheat Toggle(const char* tooltip, const char* icon, bool Flags::*flag, bool holdsWhen = true)
{
    return {tooltip, icon, [=](Cheats&) { Global::Switches().*flag ^= true; }, 0,
            [=] { return Global::Switches().*flag == holdsWhen; }};
}

// Serves its cheat twice: as the state in the tooltip, and as the new value to set. If dragging
// with the joystick is off, this is true, and setting true turns it on.
bool IsJoystickHidden()
{
    return !GlobalState::Instance().DragWithJoystick();
}

// The order here is the order of the buttons. Tooltips must differ, since press runs every entry
// that matches.
const FixedCheat FixedCheats[]{
    {"cheat_explore_all_tooltip", "icon_world", &Cheats::ExploreAll},
    {"cheat_add_resources_tooltip", "icon_offering", &Cheats::AddResources, Cheats::ResourcesAdded},
    {"cheat_explore_all_techs_tooltip", "icon_tech", &Cheats::ExploreAllTechs},
    {"cheat_instant_building", "icon_hammer", &Cheats::SwitchBuildingMode, 0,
     [] { return !Global::Switches().InstantBuildingModeEnabled; }},
    {"cheat_build_all_random", "icon_multistory_house", &Cheats::BuildAllRandom},
    {"cheat_time_back", "icon_forefather", &Cheats::RewindTurnBack, Cheats::TurnsBack},
    {"cheat_time_forward", "icon_timer", &Cheats::RewindTurnForward, Cheats::TurnsForward},
    {"cheat_show_all_pyramids", "icon_pyramids", &Cheats::ShowPyramids},
    {"cheat_remove_societies", "icon_fist", &Cheats::RemoveSocietiesFromCity},
    {"cheat_disable_animations", "icon_varnuian_stand", &Cheats::DisableAnimations, 0,
     [] { return Global::Switches().AnimationDisabled; }},
    Toggle("cheat_disable_clouds", "icon_wedjat_blue", &Flags::CloudsDisabled),
    Toggle("cheat_disable_river", "icon_water", &Flags::RiverDisabled),
    Toggle("cheat_disable_main_terrain", "icon_land_floodplain", &Flags::MainTerrianDisabled),
    Toggle("cheat_disable_border_terrian", "icon_land_mountains", &Flags::BorderTerrianDisabled),
    {"cheat_disable_joystick_mode", "icon_legs",
     [](Cheats&) { GlobalState::Instance().SetDragWithJoystick(IsJoystickHidden()); }, 0, IsJoystickHidden},
    Toggle("cheat_enable_alternative_fog", "icon_sand", &Flags::AlternativeClouds, false),
    {"cheat_add_workers", "icon_varnuian_plus", &Cheats::CreateWorkers},
    {"cheat_remove_production_1", "icon_demolish", [](Cheats& cheats) { cheats.AddProduction(-1); }},
    {"cheat_add_production_1", "icon_bricks", [](Cheats& cheats) { cheats.AddProduction(1); }},
    {"cheat_add_decentralization", "icon_noble", [](Cheats& cheats) { cheats.AddDecentralization(1); }},
    {"cheat_change_cult", "icons_cult", &Cheats::ChangeSelectedMainCult},
    {"cheat_decrease_maat_consumption", "icon_maat", &Cheats::DecreaseMaatConsumption},
};

std::string TooltipOf(const FixedCheat& cheat)
{
    // The state is put into the tooltip as an argument, and all switches share the same two words
    // for it.
    if (cheat.Holds)
        return LM(cheat.Tooltip,
                  LM(cheat.Holds() ? "cheat_instant_building_enabled" : "cheat_instant_building_disabled"));
    return cheat.Amount ? LM(cheat.Tooltip, cheat.Amount) : LM(cheat.Tooltip);
}

}

CheatController::CheatController(QObject* parent) : ContextView(parent)
{
    // A filter on the application sees the keys whichever object has the focus.
    QCoreApplication::instance()->installEventFilter(this);
}

void CheatController::press(const QString& key)
{
    for (const FixedCheat& cheat : FixedCheats)
        if (key == cheat.Tooltip)
            cheat.Press(*GameContext::Current().GetEvent<Cheats>());
}

/// Nothing tells when a switch is flipped.
void CheatController::Step(double)
{
    // Stays empty for any other panel, which clears the buttons.
    QList<ActionButtonView> rows;
    if (_panel->CheatPanelIndex() == 1)
        for (const FixedCheat& cheat : FixedCheats)
            rows << ActionButtonView{.key = cheat.Tooltip, .iconId = cheat.Icon, .words = ToQt(TooltipOf(cheat))};
    _buttons.SetRows(rows);
}

bool CheatController::eventFilter(QObject* receiver, QEvent* event)
{
    // Qt delivers a key to the window and then to the item in focus. Taking it at the window alone
    // counts it once; a second count would switch the panel back.
    if (event->type() != QEvent::KeyRelease || !receiver->isWindowType())
        return false;
    const auto& key = static_cast<QKeyEvent&>(*event);
    // Key 0 gives 1, the fixed cheats, and key 3 gives 4; key 4 gives 5 and is refused below.
    const int index = key.key() - Qt::Key_0 + 1;
    const bool areHeld = key.modifiers().testFlags(Qt::ControlModifier | Qt::AltModifier);
    // A held key sends repeated releases, which would flicker the panel. The same key pressed
    // again returns to 0.
    if (areHeld && !key.isAutoRepeat() && index >= 1 && index <= MobileCheatModeController::CheatsCount)
        _panel->SetCheatPanelIndex(_panel->CheatPanelIndex() == index ? 0 : index);
    // The event still goes on to its receiver.
    return false;
}

void MobileCheatModeController::pointerDown()
{
    _pressTime = RoutineRunner::Instance().Now();
}

void MobileCheatModeController::pointerUp()
{
    // Once enabled it stays so, and short taps are enough.
    _isEnabled |= RoutineRunner::Instance().Now() - _pressTime >= HoldTime;
    if (!_isEnabled)
        return;
    // The long press itself already shows set 1; the taps after it give 2, 3, 4, then 0 for none,
    // then 1 again.
    _index = (_index + 1) % (CheatsCount + 1);
    emit stepped(_index);
}
