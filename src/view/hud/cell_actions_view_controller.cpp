/*
 * Builds the two rows of the action panel and runs what is pressed in them. Any change of the
 * context marks the view dirty, and UpdateState then makes both rows anew from the context and the
 * panel index. A press comes back with the key of its row, which is looked up again in the
 * context, so a key that is no longer there does nothing.
 */
#include "view/hud/cell_actions_view_controller.h"

#include "core/rules/global.h"
#include "core/saved_game/cheat_button.h"
#include "events/engine/globals.h"
#include "events/progress/technologies/endless_upgrade.h"
#include "events/societies/gods/cult_actions.h"
#include "events/world/cheats/cheats.h"
#include "shell/common/map_pointer.h"
#include "shell/common/qt_text.h"

namespace {

// The panel indices 2 to 4 show the groups 1 to 3, so this group is left to the endless game.
constexpr int EndlessGroup = 4;

bool AreCultActionsLocked()
{
    return GameContext::Current().UIState().State().CultActionButtonsLocked;
}

// Null when the button's event is not an EndlessUpgrade; callers must check.
std::shared_ptr<Events::EndlessUpgrade> UpgradeOf(const CheatButton& button)
{
    return std::dynamic_pointer_cast<Events::EndlessUpgrade>(GameContext::Current().FindEvent(button.EventId));
}

}

CellActionsViewController::CellActionsViewController(QObject* parent) : ContextView(parent)
{
    // The buttons follow the stores, the locks, and the events that they run.
    On(Context::AnyChanged(), [this] { MarkDirty(); });
}

void CellActionsViewController::SetCheatPanelIndex(int index)
{
    _cheatPanelIndex = index;
    MarkDirty();
}

void CellActionsViewController::InitializeSelectedCultActions()
{
    // The id is stored even when the cult has no main actions; the former actions then stay in the
    // row.
    _cultId = Global::GlobalsEvent().SelectedStartBonusCult;
    if (auto actions = MainCultActions(); !actions.empty())
        _actions = std::move(actions);
}

void CellActionsViewController::UpdateState()
{
    if (_cultId != Global::GlobalsEvent().SelectedStartBonusCult)
        InitializeSelectedCultActions();
    _cultActions.SetRows(CultActionRows());
    _tableButtons.SetRows(TableRows());
}

QList<ActionButtonView> CellActionsViewController::CultActionRows() const
{
    // Added to each tooltip while the lock that covers all cult actions is on.
    const std::string lock = AreCultActionsLocked() ? LM("ui_can_not_be_done") : "";
    QList<ActionButtonView> rows;
    for (const CultActionContext* action : _actions)
        rows << ActionButtonView{.key = ToQt(action->Id()),
                                 .iconId = ToQt(action->IconId()),
                                 .words = ToQt(action->Tooltip() + action->ExtraTooltip() + lock),
                                 .canPress = action->CanExecute() && !AreCultActionsLocked()};
    return rows;
}

QList<ActionButtonView> CellActionsViewController::TableRows() const
{
    // Index 0 shows the endless works if they are enabled, otherwise nothing. Index 1 leaves the
    // row empty too, since the fixed cheats have buttons of their own.
    const bool isEndless = _cheatPanelIndex == 0 && Global::GlobalsEvent().EndlessActionsEnabled;
    if (!isEndless && _cheatPanelIndex < 2)
        return {};
    QList<ActionButtonView> rows;
    for (const auto& [id, button] : GameContext::Current().CheatButtons) {
        // Index 3, for example, shows the buttons of group 2.
        if (button->PanelGroup != (isEndless ? EndlessGroup : _cheatPanelIndex - 1))
            continue;
        // An endless button starts without words and cannot be pressed; it stays so if its upgrade
        // is not found.
        ActionButtonView row{.key = ToQt(id), .iconId = ToQt(button->IconId), .words = {}, .canPress = !isEndless};
        if (!isEndless) {
            row.words = ToQt("<color=blue>" + LM(button->NameId) + "</color>");
        } else if (const auto upgrade = UpgradeOf(*button)) {
            row.words = ToQt(upgrade->GetTooltipText());
            row.canPress = upgrade->CanActivate();
        }
        rows << row;
    }
    return rows;
}

void CellActionsViewController::execute(const QString& actionId)
{
    CultActionContext* action = FindIn(GameContext::Current().CultActions, actionId.toStdString());
    // Checked again at the press, because the row may be older than the present state.
    if (!action || !action->CanExecute() || AreCultActionsLocked())
        return;
    action->Execute();
    MapPointer::Instance().HideAllTooltips();
}

void CellActionsViewController::press(const QString& buttonId)
{
    const CheatButton* button = FindIn(GameContext::Current().CheatButtons, buttonId.toStdString());
    if (!button)
        return;
    // The group of the button decides, not the panel on show: cheats go by their event id through
    // one Cheats event, upgrades activate themselves.
    if (button->PanelGroup != EndlessGroup) {
        GameContext::Current().GetEvent<Events::Cheats>()->RunEvent(button->EventId);
    } else if (const auto upgrade = UpgradeOf(*button)) {
        upgrade->Activate();
    }
    // The rows are made anew whether or not the event has reported a change.
    MarkDirty();
}
