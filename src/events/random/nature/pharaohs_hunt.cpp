/*
 * Runs a hunt in which the player, or chance in his place, picks one of three ways to meet a
 * predator. CanWeStart lists the cells, and Begin settles the beast, the odds and the size of the
 * penalty, which the dialog and the outcomes then share. Hunt, Stop and Attack each call Decide
 * first. Hunt and Attack then roll against _successChance and finish in Triumph or RunWrathOfGods,
 * while Stop neither wins nor risks anything.
 */
#include "events/random/show_place.h"
#include "events/world/economy/calamities.h"
#include "tasks/land/animals/predators.h"

namespace Events {

/// The ruler goes out against a predator: to face it, or to kill it. If he fails, the gods are angry.
class RandomPharaonHunt : public CountedEvent {
public:
    bool Good() override { return true; }
    bool CanWeStart() override;
    void Begin() override;
    // A choice ends the event at once, whatever Duration still holds.
    bool IsEnded() override { return Duration < 1 || _selected; }
    /// Left alone, he makes up his own mind.
    void End() override;

    void ShowDialog();
    void Hunt();
    void Stop();
    void Attack();
    void MoveCamera();

private:
    static constexpr int _maatBuff = 10, _horusBonus = 10;
    static constexpr int AttackPenalty = 10, AttackProduction = 8;

    static bool HasHorus() { return Global::GlobalsEvent().SelectedStartBonusCult == "Horus"; }
    // Used both in the first dialog and after a triumph, so _cellId has to stay set after the
    // choice.
    DialogButton ShowGround() { return ShowPlaceButton(UI(), _cellId, "ui_random_animal_find_tooltop"); }
    void Decide();
    void Triumph(const char* textKey);
    void RunWrathOfGods();

    std::vector<std::string> _cells;
    std::string _cellId, _taskId, _frescoId;
    bool _selected = false;
    float _successChance = 0, _maatDebuff = 0;

    BOOST_DESCRIBE_CLASS(RandomPharaonHunt, (CountedEvent), (ShowDialog, Hunt, Stop, Attack, MoveCamera), (),
                         (_cells, _cellId, _taskId, _frescoId, _selected, _successChance, _maatDebuff))
};

namespace {

struct Quarry {
    std::string_view TaskName;
    const char *Icon, *KilledText;
    bool ThreatensPeople; // else its danger says nothing about the hunt
};

constexpr Quarry Quarries[] = {
    {HippoTaskTemplate::TaskName, HippoTaskTemplate::IconId, "task_attack_hippo_completed_text", false},
    {LionTaskTemplate::TaskName, LionTaskTemplate::IconId, "task_attack_lion_completed_text", true},
    {HyenasTaskTemplate::TaskName, HyenasTaskTemplate::IconId, "task_attack_hyenas_completed_text", false},
    {CrocodileTaskTemplate::TaskName, CrocodileTaskTemplate::IconId, "task_attack_crocodile_completed_text", true},
};

// Returns null for a task that is not in the table, which FindEvilAnimal uses as its test for a
// predator.
const Quarry* QuarryOf(std::string_view taskName)
{
    const auto quarry = std::ranges::find(Quarries, taskName, &Quarry::TaskName);
    return quarry == std::end(Quarries) ? nullptr : quarry;
}

// Returns the first predator on the cell whose Relationship is below 67, or null. An animal at 67
// or more is not hunted.
CellContext::TaskPtr FindEvilAnimal(const CellContext& cell)
{
    for (const auto& task : cell.AssignedTasks())
        if (QuarryOf(task->Name()) && task->GetCharacteristic(CharacteristicType::Relationship) < 67)
            return task;
    return nullptr;
}

}

bool RandomPharaonHunt::CanWeStart()
{
    _cells.clear();
    for (const auto& cell : GC().City->GetAllCells())
        if (cell->IsExplored() && !cell->HasSociety() && FindEvilAnimal(*cell))
            _cells.push_back(cell->ID());
    return !_cells.empty();
}

void RandomPharaonHunt::Begin()
{
    Duration = 1;
    _selected = false;
    _cellId = RandomElement(_cells);
    // The beast is used unchecked here, because CanWeStart listed only cells where this same
    // search found one. Begin must follow it before the map changes.
    const auto beast = FindEvilAnimal(GC().GetCell(_cellId));
    _taskId = beast->Name();
    const float danger = QuarryOf(_taskId)->ThreatensPeople ? beast->GetCharacteristic(CharacteristicType::Danger)
                                                            : Global::Random(10, 31);
    // Danger counts double against him, and 20 points are given back. Danger 25 makes a defeat
    // chance of 50 and a success chance of 70; danger 10 gives 100, and from danger 50 upwards it
    // stays at 20.
    const float defeatChance = std::min(2 * danger, 100.0f);
    _successChance = std::min(100 - defeatChance + 20, 100.0f);
    _frescoId = GC().CurrentDynasty() > 0 ? "pharaoh_hunt_3" : "pharaoh_hunt_2";
    // Fetched once, so that the loss named in the dialog is the one later passed to Provoke.
    _maatDebuff = GeneralWrathOfGods::GetMaatDebuff();

    UI().AddEffect({.Icon = "icon_bow",
                    .Background = "menu_green",
                    .Method = "ShowDialog",
                    .Tooltip = "random_pharaon_hunt_title"});
    MoveCamera();
    PlaySoundInQueue(EventSoundType::Popup, true);
    ShowDialog();
}

void RandomPharaonHunt::End()
{
    // The three outcomes are drawn from directly, without a dialog for the choice. If the player
    // has already chosen, _selected stops a second outcome here.
    constexpr std::array choices{&RandomPharaonHunt::Stop, &RandomPharaonHunt::Attack, &RandomPharaonHunt::Hunt};
    if (!_selected)
        (this->*RandomElement(choices))();
}

void RandomPharaonHunt::ShowDialog()
{
    constexpr int turns = GeneralWrathOfGods::DebuffDuration;
    const std::string quarry = LM(_taskId), loss = MathUtility::ToShortText(_maatDebuff);
    // The limits belong to the better colour: 40 is already yellow and 70 already green.
    const char* color = _successChance < 40 ? "red" : _successChance < 70 ? "yellow" : "green";
    const std::string huntText = HasHorus() ? LM("random_pharaon_button_text_4", _maatBuff, loss, _horusBonus, turns)
                                            : LM("random_pharaon_button1_text", _maatBuff, loss, turns);
    // The chance shown is the one Attack tests, with the penalty taken off. The Horus bonus is not
    // part of it, as it helps Hunt alone.
    const std::string attackText =
        LM("random_pharaon_button3_text", _successChance - AttackPenalty, quarry, _maatBuff, loss, turns);

    UI().ShowDialog(
        {.Header = "random_pharaon_hunt_title",
         .Message = LM("random_pharaon_hunt_text", quarry, color, _successChance, Duration),
         .Fresco = _frescoId,
         .Buttons = {
             {.Text = "random_pharaon_button1_titlle", .Tooltip = huntText, .Method = "Hunt"},
             {.Text = "random_pharaon_button2_titlle", .Tooltip = "random_pharaon_button2_text", .Method = "Stop"},
             {.Text = "random_pharaon_button3_titlle", .Tooltip = attackText, .Method = "Attack"},
             ShowGround()}});
}

void RandomPharaonHunt::Stop()
{
    Decide();
    PlaySoundInQueue(EventSoundType::Popup, true);
    UI().ShowDialog(
        {.Header = "random_pharaon_result2_title", .Message = "random_pharaon_result2_text", .Fresco = _frescoId});
}

void RandomPharaonHunt::Hunt()
{
    Decide();
    // The roll runs from 0 to 100 and a tie wins. With a chance of 60, a roll of 65 fails, but
    // under Horus it counts as 55 and succeeds.
    if (_successChance < Global::Random(0, 101) - (HasHorus() ? _horusBonus : 0))
        return RunWrathOfGods();
    Triumph("random_pharaon_result1_text");
}

void RandomPharaonHunt::Attack()
{
    Decide();
    // A chance of 60 becomes 50 here, so a roll of 50 still wins and 51 loses.
    if (_successChance - AttackPenalty < Global::Random(0, 101))
        return RunWrathOfGods();
    Resource("production").Add(AttackProduction);
    // The beast is looked up again by cell and task name, since the event keeps ids and no
    // pointers. The reward above is paid even if the cell is not found.
    if (CellContext* ground = GC().FindCell(_cellId))
        ground->CancelTask(ground->FindTask(_taskId), true, true);
    if (const Quarry* quarry = QuarryOf(_taskId))
        UI().AddNotification({.Icon = quarry->Icon,
                              .Background = "menu_green",
                              .Method = "MoveCamera",
                              .Tooltip = LM(quarry->KilledText, AttackProduction)});
    Triumph("random_pharaon_result4_text");
}

void RandomPharaonHunt::MoveCamera()
{
    if (const CellContext* ground = GC().FindCell(_cellId))
        UI().MoveCameraTo(*ground);
}

void RandomPharaonHunt::Decide()
{
    _selected = true;
    UI().DeleteEffect();
}

void RandomPharaonHunt::Triumph(const char* textKey)
{
    Resource("authority").Add(_maatBuff);
    PlaySoundInQueue(EventSoundType::Positive, true);
    UI().ShowDialog({.Header = "random_pharaon_result1_title",
                     .Message = LM(textKey, LM(_taskId), _maatBuff),
                     .Fresco = _frescoId,
                     .Buttons = {ShowGround()}});
}

void RandomPharaonHunt::RunWrathOfGods()
{
    PlaySoundInQueue(EventSoundType::Negative, true);
    UI().ShowDialog({.Header = "random_pharaon_result3_title",
                     .Message = LM("random_pharaon_result3_text", MathUtility::ToShortText(_maatDebuff),
                                   GeneralWrathOfGods::DebuffDuration),
                     .Fresco = std::string(Global::GetUnhappyFresco())});
    // The lambda holds a copy of the number and not the event, so it does not depend on the event
    // still existing when the queue reaches it.
    UI().ExecuteInQueue([debuff = _maatDebuff] { GeneralWrathOfGods::Provoke(debuff); });
}

}

template const ClassInfo& ClassOf<Events::RandomPharaonHunt>();
