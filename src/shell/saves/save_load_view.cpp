/*
 * Turns the state of the controller into rows and texts for QML. Update rebuilds all rows from the
 * slots and then announces the change; it runs after each action of the player and when the
 * controller reports refreshed slots.
 */
#include "shell/saves/save_load_view.h"

#include "core/saved_game/game_model.h"
#include "shell/common/qt_text.h"

static QStringList ChoiceIconsOf(const Save& slot)
{
    // Always eight entries, bonuses before rules; empty ones keep their place.
    QStringList list;
    for (const auto& icons : {slot.BonusIcons(), slot.RuleIcons()})
        for (const std::string& icon : icons)
            list << ToQt(icon);
    return list;
}

SaveLoadView::SaveLoadView(QObject* parent) : QObject(parent)
{
    // Comes in the midst of the action, thus before the Update that follows it.
    _screen.OnSaved = [this] { emit saved(); };
    _screen.OnRefreshed = [this] { Update(); };
}

QString SaveLoadView::Asked(bool hasAnswer) const
{
    const auto& asked = _screen.Asked();
    return asked && bool(asked->Yes) == hasAnswer ? ToQt(asked->Message) : QString();
}

void SaveLoadView::Update()
{
    // The empty slot has an empty key, so comparing names alone could not tell it from no choice
    // at all.
    const auto& selected = _screen.SelectedSave();
    QList<SlotRow> rows;
    for (const Save& slot : _screen.Slots())
        rows << SlotRow{.key = ToQt(slot.Filename),
                        .isUsed = slot.IsUsed,
                        .isSelected = selected && selected->Filename == slot.Filename,
                        .name = ToQt(SaveLoadController::NameLabel(slot)),
                        .date = slot.Date().toString("dd.MM.yyyy\nHH:mm"),
                        .turn = QString::number(slot.Turn),
                        .population = QString::number(slot.Population * GameModel::PeopleOfAWorker),
                        .socialIcon = ToQt(slot.SocialIconID),
                        .choiceIcons = ChoiceIconsOf(slot),
                        .tooltip = ToQt(_screen.TooltipText(slot))};
    _saves.SetRows(rows);
    emit changed();
}
