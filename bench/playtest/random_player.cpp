/*
 * Plays the game by weighted chance and checks it after every press. A turn settles open dialogs,
 * may add goods, may let the sensible player move, then makes random presses until the turn can be
 * ended. Each press goes through PressAnything, which answers the dialogs that follow and checks
 * the realm before the next one. The choices made here come from one seeded generator, so adding,
 * dropping or reordering a roll changes the rest of a seed's game. Journal notes are written
 * before the act they describe, so the last note names the act under way when something fails.
 */
#include "playtest/random_player.h"

#include "combat/combat_controller.h"
#include "core/base/game_text.h"
#include "core/game_controller.h"
#include "core/settings/config.h"
#include "core/settings/localization_manager.h"
#include "events/engine/globals.h"
#include "events/engine/interface/icons_context.h"
#include "events/progress/technologies/endless_upgrade.h"
#include "events/societies/gods/cult_actions.h"
#include "playtest/checks.h"
#include "tasks/framework/abilities.h"
#include "tasks/framework/orders.h"
#include "tasks/improvements/wonders/wonder_plan.h"
#include "tasks/improvements/wonders/wonder_project.h"

namespace {

// Used as an exclusive limit: Below(12) gives 0 to 11 presses.
constexpr std::size_t MostPressesInATurn = 12;
/// A lesson or a dialog that outlasts so many presses has no way out.
constexpr int PressesToUnlockTheTurn = 5000, AnswersInARow = 1000;

/// Without the events, which are made when something asks for their words.
std::string StateOf(GameModel game)
{
    // The model came by value, so clearing these members leaves the running game alone.
    game.AllEvents = nullptr;
    game.RandomState = {}; // only noted when the game is written
    return ToGameText(game);
}

bool IsAnyCell(const CellContext&)
{
    return true;
}

bool HasWorkers(const CellContext& cell)
{
    return cell.WorkersCount() > 0;
}

}

// The rolls in this list work because _dice is declared before _sensibleTurnsInTen and
// _isShowered, and members are initialised in the order of declaration. A roll of 1 in Below(4)
// picks 7, so the sensible player is let in on seven turns of ten. He is also handed the random
// Answer for the dialogs his moves bring up.
RandomPlayer::RandomPlayer(GameDriver& driver, unsigned seed, Journal& journal)
    : _driver(driver), _journal(journal), _dice(seed), _sensible(driver, [this] { Answer(); }),
      _sensibleTurnsInTen(std::array{2, 7, 9, 10}[Below(4)]), _isShowered(OneIn(2))
{
    // These hooks are shared by the whole program and hold this object, so two random players at
    // once would overwrite each other's.
    GameController::OnExit = GameController::OnNewGame = [this] { _hasLeft = true; };
}

// OnExit and OnNewGame hold this object, and OnRest may still hold a local of PressAnything, so
// none of them may stay behind.
RandomPlayer::~RandomPlayer()
{
    GameController::OnExit = GameController::OnNewGame = GameController::OnRest = nullptr;
}

std::vector<std::string> RandomPlayer::DrawChoices(unsigned seed, std::vector<std::string> choices)
{
    GameDriver::Device();
    // The inverted seed keeps these draws apart from those of the player, whose own dice start
    // from the plain seed.
    std::mt19937 dice(~seed);
    for (const char* table : {"bonuses", "game_params"}) {
        std::map<int, std::vector<std::string>> columns;
        for (const auto& card : Config::Load<StartBonus>(table))
            columns[card->Column].push_back(card->ID);
        for (const auto& [column, ids] : columns) {
            // Drawn even for a column that is already settled, so the cards of the later columns
            // do not depend on which choices were given. A column exists only once a card was put
            // in it, so the list is never empty.
            const std::string& drawn = ids[dice() % ids.size()];
            // True when none of the column's cards is among the choices yet.
            if (std::ranges::find_first_of(ids, choices) == ids.end())
                choices.push_back(drawn);
        }
    }
    return choices;
}

bool RandomPlayer::IsOver() const
{
    // A finished game is known by the label its turn button then carries, and the realm may still
    // be on screen.
    return _hasLeft || Buttons().TurnButtonKey == "general_gameover_end_turn";
}

void RandomPlayer::PlayTurn()
{
    Answer();
    if (_isShowered && OneIn(4))
        FillStores();
    // With _sensibleTurnsInTen at 7, rolls of 0 to 6 let him move and 7 to 9 do not. A locked turn
    // button leaves the turn to chance alone.
    if (!Buttons().TurnButtonLocked && Below(10) < _sensibleTurnsInTen) {
        _journal.Note(Game().Turn(), "the sensible moves");
        _sensible.Move();
    }
    for (std::size_t left = Below(MostPressesInATurn); left > 0; --left)
        PressAnything();
    // Whatever holds the lock has to be found by chance, hence the generous limit. Leaving the
    // game also ends the wait.
    for (int presses = 0; Buttons().TurnButtonLocked && !IsOver(); ++presses) {
        Require(presses < PressesToUnlockTheTurn, "the turn button stays locked: " + Buttons().TurnButtonTooltip);
        PressAnything();
    }
    // A press above may have ended the game, and then there is no turn left to end.
    if (IsOver())
        return;
    CheckScreen(Game());
    _journal.Note(Game().Turn(), "end the turn");
    _driver.EndTurn();
    Answer();
    Check();
}

void RandomPlayer::PressAnything()
{
    static constexpr std::pair<void (RandomPlayer::*)(), std::size_t> Weights[] = {
        {&RandomPlayer::GiveOrder, 24},    {&RandomPlayer::CancelOrder, 2},
        {&RandomPlayer::ImproveRegion, 6}, {&RandomPlayer::DesignWonder, 3},
        {&RandomPlayer::PlaceWorker, 16},  {&RandomPlayer::TakeWorker, 6},
        {&RandomPlayer::SelectCell, 3},    {&RandomPlayer::Hire, 3},
        {&RandomPlayer::Dismiss, 1},       {&RandomPlayer::PressIcon, 18},
        {&RandomPlayer::Learn, 5},         {&RandomPlayer::Worship, 4},
        {&RandomPlayer::ServeGod, 4},      {&RandomPlayer::BuyEndlessUpgrade, 2},
        {&RandomPlayer::SwitchMap, 6},     {&RandomPlayer::SaveAndLoad, 2}};
    if (IsOver())
        return;
    // The weights are shares of their sum, at present 105, so GiveOrder comes up 24 times in 105
    // and a new entry makes the others rarer.
    std::size_t total = 0;
    for (const auto& [press, weight] : Weights)
        total += weight;
    auto drawn = std::begin(Weights);
    // Walks the table, taking off each weight passed. A roll of 25 loses GiveOrder's 24, and the
    // remaining 1 is below CancelOrder's 2, so CancelOrder is drawn. The roll is less than the
    // total, so the walk stops inside the table.
    for (std::size_t roll = Below(total); roll >= drawn->second; ++drawn)
        roll -= drawn->second;
    const bool isWatched = ++_presses % 10 == 0; // it takes time
    std::string remembered = isWatched ? StateOf(Game().Model()) : "";
    // Each rest replaces the remembered state, so in the end it holds the last one. If the game
    // never reports a rest, the state from before the press stands, and the press must then have
    // changed nothing.
    if (isWatched)
        GameController::OnRest = [&] { remembered = StateOf(Game().Model()); };
    (this->*drawn->first)();
    Answer();
    // The hook refers to the local string above and must be gone before this function returns.
    GameController::OnRest = nullptr;
    Check();
    Require(!isWatched || IsOver() || remembered == StateOf(Game().Model()),
            "who left in the middle of the next press would lose this one");
}

// Dialogs

void RandomPlayer::Answer()
{
    // Settles before each look, because an answer can bring up another dialog. The loop ends with
    // no dialog shown or the game left, which is what the callers rely on before they press on.
    for (int answers = 0;; ++answers) {
        _driver.Settle();
        CheckLog();
        Require(!_hasLeft || !_wasEscape, "Escape would have thrown the game away");
        const EventDialog* dialog = EventDialogController::Instance().Shown();
        if (!dialog || _hasLeft)
            return;
        Require(answers < AnswersInARow, dialog->Header() + " asks again and again");
        CheckDialog(*dialog);
        // In a battle seven answers of eight go to the fight, with a number from 0 to 79; the
        // eighth treats the dialog like any other, so its buttons get pressed as well.
        if (CombatController::Instance().IsFighting() && !OneIn(8))
            _driver.Fight(int(Below(80)));
        else
            AnswerOnce(*dialog);
    }
}

void RandomPlayer::AnswerOnce(const EventDialog& dialog)
{
    const std::string name = (dialog.Event ? dialog.Event->ID : "") + " \"" + dialog.Header() + "\": ";
    std::vector<std::size_t> open;
    for (std::size_t i = 0; i < dialog.Buttons.size(); ++i)
        // Else hardly a game would see the later lessons.
        if (!dialog.Buttons[i].IsLocked() && (dialog.Buttons[i].Method != "DisableTutorial" || OneIn(12)))
            open.push_back(i);
    // A dialog with every button locked must at least let itself be closed.
    Require(!open.empty() || !dialog.LockCloseButton, name + "nothing can be pressed");

    _wasEscape = EventDialogController::Instance().HearsEscape() && OneIn(6);
    if (_wasEscape) {
        _journal.Note(Game().Turn(), name + "Escape");
        return EventDialogController::Instance().PressEscape();
    }
    // With three open buttons the dialog is closed once in seven, which leaves each button two in
    // seven, twice as likely as closing. With none open it is closed without a roll, so AnyOf
    // below never meets an empty list.
    if (open.empty() || (!dialog.LockCloseButton && OneIn(2 * open.size() + 1))) {
        // The red cross is the only way when there is no close button; otherwise a coin decides
        // between them.
        const bool isCross = !dialog.HasCloseButton || OneIn(2);
        _journal.Note(Game().Turn(), name + (isCross ? "the red cross" : "close"));
        return isCross ? EventDialogController::Instance().PressRedCross()
                       : EventDialogController::Instance().PressCloseButton();
    }
    const std::size_t button = AnyOf(open);
    // The texts are read before the press, after which this dialog may no longer be the one shown.
    _journal.Note(Game().Turn(), name + '"' + dialog.Buttons[button].Text() + "\" " + dialog.Buttons[button].Method);
    EventDialogController::Instance().Press(button);
}

void RandomPlayer::PressIcon()
{
    IconsContext& column = OneIn(3) ? Game().NotificationIcons() : Game().EventIcons();
    column.Actualize();
    if (column.Icons().empty())
        return;
    // A copy of the handle, so it stays good when pressing or dismissing changes the column it
    // came from.
    const auto icon = AnyOf(column.Icons());
    const EventIcon& record = *icon->Record();
    const bool dismisses = record.IsNotification && OneIn(5);
    _journal.Note(Game().Turn(), (dismisses ? "dismiss the icon of " : "press the icon of ") + record.EventId + ' '
                                     + record.CellId + ' ' + record.Callback);
    dismisses ? column.Dismiss(icon) : column.Press(icon);
}

// The map

CellContext* RandomPlayer::AnyCell(const std::function<bool(const CellContext&)>& fits)
{
    // The list is a copy, so thinning it leaves the map as it is. The pointer handed back relies
    // on the map to keep the cell.
    auto cells = Game().GetCurrentMapContext().GetVisibleCells();
    std::erase_if(cells, [&](const auto& cell) { return !fits(*cell); });
    return cells.empty() ? nullptr : AnyOf(cells).get();
}

void RandomPlayer::GiveOrder()
{
    // By name first: the few orders of a raid or a wonder would drown among those that every cell offers.
    std::map<std::string, std::vector<std::shared_ptr<ActivatedAbility>>> orders;
    for (const auto& cell : Game().GetCurrentMapContext().GetVisibleCells())
        if (cell->IsExplored())
            for (const auto& ability : cell->ActivatedAbilities())
                if (ability->CanShow() && Orders::IsOffered(*cell, *ability->Task()))
                    orders[ability->Task()->Name + ' ' + ability->Name()].push_back(ability);
    if (orders.empty())
        return;
    // Chance picks a name, then a cell. If thirty cells offer one order and a single cell offers
    // another, each order still has an even chance.
    const auto& [name, namesakes] = AnyOf(orders);
    const auto order = AnyOf(namesakes);
    CellContext& cell = *order->Cell();
    // Four of five demolitions are dropped, or the realm would be torn down about as fast as it is
    // built.
    if (order->Name().starts_with("ability_demolish") && !OneIn(5))
        return;
    _journal.Note(Game().Turn(), "order " + name + " on " + cell.ID());
    CheckText(order->DynamicText(), name);
    // The order is pressed only when somebody stands on the cell, and the cell is selected only
    // when the press succeeded.
    if (SendWorker(cell) && order->Press())
        Game().SetSelectedCell(&cell);
}

void RandomPlayer::CancelOrder()
{
    CellContext* cell = AnyCell([](const CellContext& cell) { return cell.ActiveEffectTask() != nullptr; });
    if (!cell || !Orders::CancelsWithClick(cell->ActiveEffectTask()->Task()))
        return;
    _journal.Note(Game().Turn(), "cancel " + cell->ActiveEffectTask()->Name() + " on " + cell->ID());
    cell->CancelTask(cell->ActiveEffectTask(), false, true);
}

void RandomPlayer::ImproveRegion()
{
    CellContext* cell =
        AnyCell([](const CellContext& cell) { return cell.IsExplored() && cell.StrategicImprovements().size() > 0; });
    if (!cell)
        return;
    const auto work = AnyOf(cell->StrategicImprovements().Items());
    _journal.Note(Game().Turn(), "improve " + cell->ID() + " with " + work->Id());
    // Asked after the worker is sent, so the answer is about the region as it then stands. A
    // refusal leaves the worker there.
    if (SendWorker(*cell) && Orders::CanUpgrade(*cell, *work))
        work->UpgradeLevel();
}

void RandomPlayer::DesignWonder()
{
    // The pressable ability vouches for the wonder task, which is followed below without any check
    // for null.
    CellContext* cell = AnyCell([](const CellContext& cell) {
        return std::ranges::any_of(cell.ActivatedAbilities(), [](const auto& ability) {
            return ability->Name() == "ability_wonder_customize" && ability->CanPress();
        });
    });
    if (!cell)
        return;
    const auto wonder = cell->GetTask(CreateWonderTaskTemplate::TaskName)->Kind.As<WonderKind>()->GetWonder();
    _journal.Note(Game().Turn(), "design " + wonder->Id);
    WonderPlan plan(*wonder, *cell);
    for (const WonderParamGroup group : WonderPlan::Groups) {
        // Fetched inside the loop, after the earlier groups have been chosen, so options that
        // depend on those choices are up to date. Each group needs at least one.
        const auto options = plan.Options(group);
        const WonderPlan::Option& option = AnyOf(options);
        CheckText(option.Tooltip, option.Key);
        plan.Choose(group, option.Key);
    }
    CheckText(plan.CostText() + plan.RentText() + plan.BonusText(), wonder->Id);
    CustomizeWonderEffect::BuildWonder(*cell, wonder, plan.GetCurrentSettings());
}

bool RandomPlayer::SendWorker(CellContext& cell)
{
    // Two answers in one: true when somebody is there already, false when nobody is and nobody may
    // come.
    if (HasWorkers(cell) || !cell.CanPlaceWorker())
        return HasWorkers(cell);
    // With everyone busy, a worker is called away from a random cell on any map that has no active
    // task. He is not sent back if the placing below fails, and if nobody can be spared it is
    // tried all the same.
    if (Game().BusyWorkers() == Game().Population()) {
        std::vector<CellContext*> manned = Game().AllCells();
        std::erase_if(manned,
                      [](const CellContext* other) { return !HasWorkers(*other) || other->ActiveEffectTask(); });
        if (!manned.empty())
            AnyOf(manned)->RemoveWorker();
    }
    return Orders::PlaceWorker(cell);
}

void RandomPlayer::PlaceWorker()
{
    const bool explores = OneIn(2);
    CellContext* cell =
        AnyCell([&](const CellContext& cell) { return cell.CanPlaceWorker() && !(explores && cell.IsExplored()); });
    if (!cell)
        return;
    _journal.Note(Game().Turn(), "place a worker on " + cell->ID());
    // SendWorker is content with one worker and would do nothing on a manned cell, so a further
    // one is placed directly.
    HasWorkers(*cell) ? Orders::PlaceWorker(*cell) : SendWorker(*cell);
}

void RandomPlayer::TakeWorker()
{
    if (CellContext* cell = AnyCell(HasWorkers)) {
        _journal.Note(Game().Turn(), "take a worker from " + cell->ID());
        cell->RemoveWorker();
    }
}

void RandomPlayer::SelectCell()
{
    CellContext* cell = OneIn(4) ? nullptr : AnyCell(IsAnyCell);
    _journal.Note(Game().Turn(), "select " + (cell ? cell->ID() : "nothing"));
    Game().SetSelectedCell(cell);
}

// Orders and cells are drawn from the map on screen only, so without this press the other map
// would get none.
void RandomPlayer::SwitchMap()
{
    if (Buttons().MapButtonLocked)
        return;
    _journal.Note(Game().Turn(), "switch the map");
    GameController::Instance().SwitchMap();
}

// The bars and the screens

void RandomPlayer::Hire()
{
    if (!Orders::CanAddWorker())
        return;
    _journal.Note(Game().Turn(), "hire a worker");
    Game().CreateWorker();
}

void RandomPlayer::Dismiss()
{
    if (!Orders::CanKillWorker())
        return;
    _journal.Note(Game().Turn(), "dismiss a worker");
    Game().DismissWorker();
}

void RandomPlayer::Learn()
{
    const bool rereads = OneIn(4);
    std::vector<TechContext*> techs;
    // One time in four it looks among the known technologies, to open their description; otherwise
    // among those that can be learned now.
    for (const auto& [id, tech] : Game().Techs)
        if (rereads ? tech->Explored() : tech->CanBeExplored())
            techs.push_back(tech.get());
    if (techs.empty() || Buttons().TechsButtonLocked)
        return;
    TechContext& tech = *AnyOf(techs);
    _journal.Note(Game().Turn(), (rereads ? "read about " : "learn ") + tech.ID());
    for (const std::string& text : {tech.Name(), tech.ShortDescription(), tech.BonusText()})
        CheckText(LM(text), tech.ID());
    if (rereads)
        tech.ShowInfo();
    else
        _driver.Research(tech.ID());
}

void RandomPlayer::Worship()
{
    // Drawn before the lock is looked at, so the roll is spent either way. There must be at least
    // one cult.
    const auto& [id, cult] = AnyOf(Game().Cults);
    if (Buttons().CultsButtonLoked)
        return;
    _journal.Note(Game().Turn(), "worship " + id);
    CheckText(LM(cult->ShortDescription()) + '\n' + Global::GetCultBonusText(id, false), id);
    _driver.Worship(id);
}

void RandomPlayer::ServeGod()
{
    const auto actions = MainCultActions();
    if (actions.empty() || Buttons().CultActionButtonsLocked)
        return;
    CultActionContext& action = *AnyOf(actions);
    _journal.Note(Game().Turn(), "the deed " + action.Id());
    CheckText(action.Tooltip() + '\n' + action.ExtraTooltip(), action.Id());
    // The words were checked even for a deed that cannot be done now; only the doing depends on
    // this.
    if (action.CanExecute())
        action.Execute();
}

void RandomPlayer::BuyEndlessUpgrade()
{
    if (!Global::GlobalsEvent().EndlessActionsEnabled)
        return;
    std::vector<std::shared_ptr<Events::EndlessUpgrade>> upgrades;
    // Upgrades run as events among the others, and the cast picks them out.
    for (const auto& running : Game().ActiveEvents())
        if (const auto upgrade = std::dynamic_pointer_cast<Events::EndlessUpgrade>(running->Event()))
            upgrades.push_back(upgrade);
    if (upgrades.empty())
        return;
    const auto upgrade = AnyOf(upgrades);
    _journal.Note(Game().Turn(), "buy " + upgrade->ID);
    CheckText(upgrade->GetTooltipText(), upgrade->ID);
    if (upgrade->CanActivate())
        upgrade->Activate();
}

void RandomPlayer::SaveAndLoad()
{
    _journal.Note(Game().Turn(), "save and load");
    const std::string saved = _driver.Save();
    // Asked before loading, since the loaded game no longer has those battles to ask about.
    const bool forgetsBattle = CombatController::Instance().IsAnyBattleInStack(); // postponed ones are not saved
    _driver.Load(saved);
    if (!forgetsBattle && !EventDialogController::Instance().Shown()) // or the game has gone on
        CheckSameSave(saved, _driver.Save());
}

void RandomPlayer::Check()
{
    CheckRealm(Game());
    const int room = RoomBesideBuildings(Game());
    // The room may grow or stay but not shrink between checks: 12 after 12 passes, 10 after 12
    // does not. The start at INT_MIN lets the first check pass.
    Require(room >= _roomBesideBuildings, "a building promises room for people that it does not give");
    _roomBesideBuildings = room;
}

void RandomPlayer::FillStores()
{
    _journal.Note(Game().Turn(), "a shower of goods");
    // The gift grows with the game: on turn 20 each store gets 0 to 49, rolled separately.
    for (const char* id : {"food", "production", "luxury", "army", "culture", "authority"})
        Game().ResourcesContext[id].Add(float(Below(10 + 2 * Game().Turn())));
    Answer(); // the rot follows the stores before the next press may save them
}
