/*
 * Runs the screen of technologies: it keeps the sorted list, refreshes the cards, learns the
 * selected technology and decides which column should be in sight. Changes mark the view dirty,
 * and UpdateState() rebuilds the cards only while the screen is active, though the badge count is
 * always renewed. Scrolling is only asked for by signals; the stored first column is set here
 * once, at the first showing.
 */
#include "view/hud/screens/tech_controller.h"

#include "core/rules/global.h"
#include "core/settings/localization_manager.h"
#include "core/sound/sound_system.h"
#include "shell/common/qt_text.h"

static bool AreScrollsGone()
{
    return Global::GameParamSelected("mode_ufo");
}

TechController::TechController(QObject* parent) : ModalView("techs", parent)
{
    for (const auto& [id, tech] : GameContext::Current().Techs)
        _techs.push_back(tech.get());
    // Columns() takes the column of the last entry as their number, and ActualColumn() takes the
    // first match, so both rely on Index rising column by column.
    std::ranges::sort(_techs, {}, &TechContext::Index);
    On(Context::AnyChanged(), [this] { MarkDirty(); });
}

void TechController::Show()
{
    // One column before the current one is left visible: column 3 opens at 2, while column 0 stays
    // at 0. Later showings keep the place the player left.
    if (std::exchange(_isFirstShow, false))
        _firstColumn = std::max(ActualColumn().value_or(0) - 1, 0);
    ModalView::Show();
}

void TechController::UpdateState()
{
    const bool isLocked = GameContext::Current().UIState().State().TechsButtonLocked;
    _available = isLocked ? 0 : int(std::ranges::count_if(_techs, &TechContext::CanBeExplored));
    if (!IsActive())
        return;
    QList<TechView> cards;
    for (const TechContext* tech : _techs)
        cards << TechView::Of(*tech);
    _cards.SetRows(cards);
    _selected = _selectedTech ? TechView::Of(*_selectedTech) : TechView();
}

void TechController::Step(double)
{
    // A technology that can be learned again is free once its event has ended, and nothing tells of that.
    if (IsActive() && _selectedTech && _selectedTech->CanBeExplored() != _selected.CanBeExplored)
        MarkDirty();
}

std::optional<int> TechController::ActualColumn() const
{
    // What can be learned now goes first, then the first technology not yet explored. The result
    // is empty once all are explored. X() counts from 1, the result from 0.
    auto found = std::ranges::find_if(_techs, &TechContext::CanBeExplored);
    if (found == _techs.end())
        found = std::ranges::find(_techs, false, &TechContext::Explored);
    return found == _techs.end() ? std::nullopt : std::optional((*found)->X() - 1);
}

void TechController::select(const QString& id)
{
    _selectedTech = FindIn(GameContext::Current().Techs, id.toStdString());
    MarkDirty();
}

QString TechController::Description() const
{
    return ToQt(_selectedTech ? TechView::TooltipText(*_selectedTech) : LM("ui_bottom_tech_short"));
}

void TechController::exploreSelected()
{
    // Research() is both the attempt and the test: when it returns false there is no sound and no
    // signal.
    if (!_selectedTech || !_selectedTech->Research())
        return;
    SoundController::PlayImmediately("ui_tech_buy");
    emit explored(ToQt(_selectedTech->ID()));
    // The check ensures that ActualColumn() has a value to dereference. It also leaves the tree
    // where it is when nothing more can be learned for now.
    if (std::ranges::any_of(_techs, &TechContext::CanBeExplored))
        emit scrollAsked(*ActualColumn());
}

bool TechController::CanShowInfo() const
{
    return _selected.IsExplored && !AreScrollsGone();
}

QString TechController::InfoTooltip() const
{
    return ToQt(LM(AreScrollsGone() ? "ui_details_tech_alternative_button_tooltip" : "ui_details_tech_button_tooltip"));
}

void TechController::showInfoSelected()
{
    if (!CanShowInfo())
        return;
    // The screen is hidden before the information opens.
    Hide();
    _selectedTech->ShowInfo();
}
