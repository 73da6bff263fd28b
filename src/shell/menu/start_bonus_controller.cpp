/*
 * Runs the two pages on which a new game is set up. SetState picks a page and rebuilds its cards
 * from the current game's records; selecting a card then marks it there. Play on the first page
 * leads to the second, and there it takes the name, hides the screen and calls OnPlay. A name that
 * was typed outlives the change of page, while the shown column goes back to the first.
 */
#include "shell/menu/start_bonus_controller.h"

#include "core/saved_game/game_model_provider.h"
#include "core/settings/global_state.h"
#include "core/settings/localization_manager.h"
#include "core/base/log.h"

#include <QString>

#include <algorithm>
#include <cmath>

namespace {

struct Page {
    // A pointer to a member, so that a page can name its list of records without a game at hand.
    // The game is supplied in Prepare.
    Records<StartBonus> GameModel::*Cards;
    const char *Header, *PlayButton;
    const char* ColumnHeaders[StartBonusController::ColumnCount];
};

// The order must be that of MenuState, because PageOf uses the state as an index.
constexpr Page Pages[]{
    {&GameModel::GameParams,
     "ui_game_parameters_title",
     "ui_next",
     {"game_parameters_header_game_mode", "game_parameters_header_company_mode", "game_parameters_header_management",
      "game_parameters_header_gods_role"}},
    {&GameModel::Bonuses,
     "ui_bonus_title",
     "ui_play",
     {"ui_how_we_got_here", "ui_how_much_generous_gods", "ui_what_choice_here", "ui_who_god_in_Memphis"}},
};

const Page& PageOf(StartBonusController::MenuState state)
{
    return Pages[int(state)];
}

bool HasColumn(const StartBonusContext& card)
{
    return card.Column() >= 1 && card.Column() <= StartBonusController::ColumnCount;
}

}

void StartBonusController::SetState(MenuState state)
{
    _state = state;
    Prepare();
}

void StartBonusController::Prepare()
{
    // The cards wrap records of the game that is current now, so they have to be made anew when
    // the game or the page changes.
    _cards.clear();
    for (const auto& record : GameModelProvider::GetGameModel().*PageOf(_state).Cards)
        _cards.push_back(std::make_shared<StartBonusContext>(record));
    // The sort is stable, so cards with the same Row keep the order of the records.
    std::ranges::stable_sort(_cards, {}, [](const Card& card) { return card->Bonus().Row; });
    _column = 1;

    GlobalState& options = GlobalState::Instance();
    if (options.LastUsername().empty())
        options.SetLastUsername(LM("quiz_narmer"));
    // A name typed by the player but not yet stored must not be overwritten when the page changes.
    if (!_nameChanged)
        _username = options.LastUsername();
}

void StartBonusController::PressPlayButton()
{
    if (_state == MenuState::GameParams)
        SetState(MenuState::Bonus);
    else
        Play();
}

void StartBonusController::PressBackButton()
{
    if (_state == MenuState::Bonus)
        SetState(MenuState::GameParams);
    else
        Show(false);
}

std::string StartBonusController::DialogHeader() const
{
    return LM(PageOf(_state).Header);
}

std::string StartBonusController::PlayButtonText() const
{
    return LM(PageOf(_state).PlayButton);
}

std::string StartBonusController::ColumnHeader(int column) const
{
    // Columns count from 1 and the array from 0, so column must lie between 1 and ColumnCount.
    return LM(PageOf(_state).ColumnHeaders[column - 1]);
}

std::vector<StartBonusController::Card> StartBonusController::CardsOf(int column) const
{
    std::vector<Card> cards;
    // A card whose column is out of range is listed in the last one, so that it still appears:
    // with four columns, 0 and 7 both end up in column 4.
    std::ranges::copy_if(_cards, std::back_inserter(cards),
                         [=](const Card& card) { return column == (HasColumn(*card) ? card->Column() : ColumnCount); });
    return cards;
}

std::string StartBonusController::DescriptionOf(const StartBonus& card)
{
    // Only the descriptions of these cards have numbers to fill in. The others are looked up as
    // they are.
    static const std::map<std::string, LocalizationManager::Arguments> numbers{
        {"almighty_gods", {50, 10}}, {"no_gods", {50, 14}}, {"mode_mummy", {4}}, {"mode_ufo", {2}}};
    const auto found = numbers.find(card.ID);
    return found == numbers.end() ? LM(card.Description)
                                  : LocalizationManager::GetFormatted(card.Description, found->second);
}

void StartBonusController::Selected(StartBonusContext& card)
{
    if (HasColumn(card)) {
        // The whole column is cleared first and the card marked after it, so pressing the chosen
        // card again leaves it chosen.
        for (const Card& other : CardsOf(card.Column()))
            other->SetSelected(false);
    } else {
        LogError("Wrong column in started bonus " + card.ID());
    }
    card.SetSelected(true);
}

void StartBonusController::OnUserNameChanged(std::string value)
{
    // Typing the stored name again counts as no change, and Prepare may then refresh it.
    _nameChanged = value != GlobalState::Instance().LastUsername();
    _username = std::move(value);
}

float StartBonusController::Reminder() const
{
    constexpr double Speed = 5, Pulses = 3;
    const double t = _remindedAt ? (_runner.Now() - *_remindedAt) * Speed : 0;
    // A triangle wave: t = 0 gives 0, 0.5 gives 0.5, 1 gives 1 and 2 is back at 0. After three
    // such pulses, at t = 6 or 1.2 units of the runner's clock, it stays at 0. Without a reminder
    // t is 0, and so is the result.
    return t < 2 * Pulses ? float(1 - std::abs(std::fmod(t, 2) - 1)) : 0;
}

void StartBonusController::Play()
{
    // An empty name stops here, before the configs are reloaded, and starts the reminder. A name
    // of blanks alone gets past this test, is replaced by the "ui_noname" text and is not
    // remembered.
    if (_username.empty()) {
        _remindedAt = _runner.Now();
        return;
    }
    GameModel& game = GameModelProvider::ReloadConfigsByGameParams();
    // Qt also knows the wide blank of Chinese keyboards.
    const std::string trimmed = QString::fromStdString(_username).trimmed().toStdString();
    game.Username = trimmed.empty() ? LM("ui_noname") : _username;
    if (!trimmed.empty())
        GlobalState::Instance().SetLastUsername(trimmed);
    Show(false);
    // OnPlay must have been set by now, since calling an empty std::function throws. The screen is
    // hidden before it, so what follows does not appear beneath the cards.
    OnPlay();
}
