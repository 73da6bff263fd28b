/*
 * Brings a wild animal to the city map, in steps shared by five kinds. CanWeStart gathers the ids
 * of fitting cells, Begin picks one and puts the animal there as a task, and the dialog's button
 * moves the camera to it. CanWeStart must therefore have found a cell before Begin runs. A derived
 * class supplies the texts, the candidate cells, the task template and the animal's
 * characteristics; its Good() settles the sounds, the colour, and whether a cell set beforehand is
 * used.
 */
#include "events/engine/event.h"
#include "tasks/land/animals/animals.h"
#include "tasks/land/animals/herds.h"
#include "tasks/land/animals/predators.h"
#include "tasks/land/hazards/fire.h"

namespace Events {

/// A wild animal comes to a cell of the city map, and stays for some turns.
class RandomAnimalsBase : public CountedEvent {
public:
    bool CanWeStart() final;
    void Begin() final;

    void ShowDialog();
    void MoveCameraTo();

protected:
    using Cells = std::vector<CellContext*>;
    // Plain pointers, so they must point to text that lasts as long as the event, as string
    // literals do.
    struct Arrival {
        const char *Title, *Text, *Fresco, *Icon;
    };

    explicit RandomAnimalsBase(Arrival arrival) : _arrival(arrival) {}

    /// Where it may come. A predator that is sent to a cell goes there whatever it finds.
    virtual Cells Candidates() = 0;
    virtual std::shared_ptr<TaskTemplateSource> NewKind() = 0;
    /// Sets what this one is like.
    virtual void Shape(CharacteristicCollection& animal, const CellContext& cell) = 0;

    /// Known land on which nobody lives or builds, nothing burns, and no such animal is.
    static bool IsOpenTo(std::string_view animal, const CellContext& cell);
    static bool IsInland(const CellContext& cell);
    // Takes a pointer so that it can also serve as the projection over a list of cells in
    // RandomHyenas.
    static float FoodOf(const CellContext* cell) { return cell->Resource("food").Productivity(); }
    /// It trusts nobody, and its danger is 10 up to that.
    static void MakeFierce(CharacteristicCollection& animal, int maxDanger);

private:
    // The constructor of the derived class sets it anew, so it isn't among the described members.
    Arrival _arrival; // not saved
    std::vector<std::string> _cells;
    std::string _cellId;

    BOOST_DESCRIBE_CLASS(RandomAnimalsBase, (CountedEvent), (ShowDialog, MoveCameraTo), (), (_cells, _cellId))
};

bool RandomAnimalsBase::CanWeStart()
{
    // Starts afresh, so that a second check doesn't add to the cells of the first.
    _cells.clear();
    // For an animal that isn't good, a current cell becomes the one candidate and Candidates() is
    // not asked. A good one ignores the current cell. Ids are kept rather than pointers, and Begin
    // looks the cell up again.
    for (const CellContext* cell : CurrentCell() && !Good() ? Cells{CurrentCell()} : Candidates())
        _cells.push_back(cell->ID());
    return !_cells.empty();
}

void RandomAnimalsBase::Begin()
{
    // The event itself is short; the animal on the map is the task, which is given to the cell
    // below.
    Duration = 1;
    _cellId = RandomElement(_cells);
    CellContext& cell = GC().GetCell(_cellId);
    FadeInTask(NewKind(), cell, Good() ? EventSoundType::TaskPositive : EventSoundType::TaskNegative,
               [&](CellTask& task) {
                   // Complexity is drawn in the same way for the five kinds, while Shape sets what
                   // differs between them.
                   task.Complexity = AnimalsTaskTemplateHelper::GetRandomComplexity();
                   Shape(task.Characteristics, cell);
               });
    Announce({.Icon = _arrival.Icon,
              .Background = Good() ? "menu_green" : "menu_red",
              .Method = "ShowDialog",
              .Tooltip = _arrival.Title},
             Good() ? EventSoundType::Popup : EventSoundType::Negative);
}

void RandomAnimalsBase::ShowDialog()
{
    UI().ShowDialog(
        {.Header = _arrival.Title,
         .Message = _arrival.Text,
         .Fresco = _arrival.Fresco,
         .Buttons = {
             {.Text = "ui_random_animal_find", .Tooltip = "ui_random_animal_find_tooltop", .Method = "MoveCameraTo"}}});
}

void RandomAnimalsBase::MoveCameraTo()
{
    // Nothing happens if the cell isn't found or isn't explored.
    if (const CellContext* cell = GC().FindCell(_cellId); cell && cell->IsExplored())
        UI().MoveCameraTo(*cell);
}

bool RandomAnimalsBase::IsOpenTo(std::string_view animal, const CellContext& cell)
{
    // Of the animals, only one of the same kind bars the way, so antelopes may come to a cell
    // where lions already are.
    return cell.IsExplored() && !cell.HasSociety() && !cell.HasTask(animal) && !cell.HasTask(FireTaskTemplate::TaskName)
           && !cell.HasBuildedImprovementsOrInprogress();
}

bool RandomAnimalsBase::IsInland(const CellContext& cell)
{
    using Landscape = Consts::LandscapeType;
    return IsOneOf(cell.LandscapeId(),
                   {Landscape::Highlands, Landscape::Wadi, Landscape::Floodplain, Landscape::Hills});
}

void RandomAnimalsBase::MakeFierce(CharacteristicCollection& animal, int maxDanger)
{
    // The upper bounds are not drawn: Relationship is 0 to 10, and with a maxDanger of 30 the
    // danger is 10 to 30.
    animal.Set(CharacteristicType::Relationship, Global::Random(0, 11));
    animal.Set(CharacteristicType::Danger, Global::Random(10, maxDanger + 1));
}

// Antelopes come to open inland cells, whether or not anybody works there.
class RandomAntelopeMagration : public RandomAnimalsBase {
public:
    RandomAntelopeMagration()
        : RandomAnimalsBase(
            {"random_antelope_title", "random_antelope_text", "animals_antelopes", AntelopeTaskTemplate::IconId})
    {
    }

    // Because of this, Candidates() is asked even when there is a current cell.
    bool Good() override { return true; }

private:
    Cells Candidates() override
    {
        // With this bonus, a value below 0.3 means that no antelopes come. Without the bonus no
        // value is drawn.
        if (Global::BonusSelected("start_land_paradise") && Random::Instance().Rules.Value() < 0.3f)
            return {};
        return GC().City->CellsWhere(
            [](CellContext& cell) { return IsOpenTo(AntelopeTaskTemplate::TaskName, cell) && IsInland(cell); });
    }
    std::shared_ptr<TaskTemplateSource> NewKind() override { return std::make_shared<AntelopeTaskTemplate>(); }
    void Shape(CharacteristicCollection& animal, const CellContext&) override
    {
        // From 20 to 80, where the other kinds get 0 to 10. No danger is set here.
        animal.Set(CharacteristicType::Relationship, Global::Random(20, 81));
    }

    BOOST_DESCRIBE_CLASS(RandomAntelopeMagration, (RandomAnimalsBase), (), (), ())
};

/// It lies where the fishing is best.
class RandomCrocodileAttack : public RandomAnimalsBase {
public:
    RandomCrocodileAttack()
        : RandomAnimalsBase(
            {"random_crocodile_title", "random_crocodile_text", "animals_crocodile", CrocodileTaskTemplate::IconId})
    {
    }

private:
    Cells Candidates() override
    {
        Cells cells = GC().City->CellsWhere([](CellContext& cell) {
            return cell.WorkersCount() > 0 && IsOpenTo(CrocodileTaskTemplate::TaskName, cell) && Habitat::IsRiver(cell);
        });
        double total = 0; // in floats the average of equal yields can lie above them all
        for (const CellContext* cell : cells)
            total += FoodOf(cell);
        // Keeps the cells with at least the average food, multiplying instead of dividing. With
        // yields of 2, 4 and 6 the total is 12: 2 * 3 = 6 is less and goes, while 4 * 3 = 12 and 6
        // * 3 = 18 stay. The count is captured before the erasing starts, so it holds the first
        // size throughout. An empty list stays empty.
        std::erase_if(
            cells, [&, count = double(cells.size())](const CellContext* cell) { return FoodOf(cell) * count < total; });
        return cells;
    }
    std::shared_ptr<TaskTemplateSource> NewKind() override { return std::make_shared<CrocodileTaskTemplate>(); }
    void Shape(CharacteristicCollection& animal, const CellContext&) override { MakeFierce(animal, 30); }

    BOOST_DESCRIBE_CLASS(RandomCrocodileAttack, (RandomAnimalsBase), (), (), ())
};

// Hippos come to open river and shore cells, and no worker need be there.
class RandomHippo : public RandomAnimalsBase {
public:
    RandomHippo()
        : RandomAnimalsBase({"random_hippo_title", "random_hippo_text", "animals_hippos", HippoTaskTemplate::IconId})
    {
    }

private:
    Cells Candidates() override
    {
        // One river cell of pure water in the city is enough to let them come, but they may settle
        // on another river or shore cell.
        if (Global::FindAllCellsWithLandAndLandscapeType(*GC().City, Consts::LandType::Purewater,
                                                         Consts::LandscapeType::River)
                .empty())
            return {};
        return GC().City->CellsWhere([](CellContext& cell) {
            return IsOpenTo(HippoTaskTemplate::TaskName, cell) && (Habitat::IsRiver(cell) || Habitat::IsShore(cell));
        });
    }
    std::shared_ptr<TaskTemplateSource> NewKind() override { return std::make_shared<HippoTaskTemplate>(); }
    // The danger goes up to 50, against 30 for crocodiles and lions.
    void Shape(CharacteristicCollection& animal, const CellContext&) override { MakeFierce(animal, 50); }

    BOOST_DESCRIBE_CLASS(RandomHippo, (RandomAnimalsBase), (), (), ())
};

/// They come to the worked cell with the most food, built on or not.
class RandomHyenas : public RandomAnimalsBase {
public:
    RandomHyenas()
        : RandomAnimalsBase({"random_hyenas_title", "random_hyenas_text", "animals_hyenas", HyenasTaskTemplate::IconId})
    {
    }

private:
    Cells Candidates() override
    {
        // IsOpenTo is not used, since it would refuse cells with buildings. Fire doesn't keep
        // hyenas away either.
        const Cells cells = GC().City->CellsWhere([](CellContext& cell) {
            return cell.IsExplored() && !cell.HasSociety() && Habitat::IsDryLand(cell)
                   && !cell.HasTask(HyenasTaskTemplate::TaskName) && cell.WorkersCount() > 0 && FoodOf(&cell) > 0;
        });
        // For an empty list max_element gives the end, which must not be dereferenced. Among equal
        // yields the first cell wins.
        return cells.empty() ? cells : Cells{*std::ranges::max_element(cells, {}, FoodOf)};
    }
    std::shared_ptr<TaskTemplateSource> NewKind() override { return std::make_shared<HyenasTaskTemplate>(); }
    void Shape(CharacteristicCollection& animal, const CellContext& cell) override
    {
        // Candidates() gives explored cells, but a cell set beforehand may be unexplored, and then
        // the relationship is left as it is.
        if (cell.IsExplored()) // their danger follows from this
            animal.Set(CharacteristicType::Relationship, Global::Random(0, 11));
    }

    BOOST_DESCRIBE_CLASS(RandomHyenas, (RandomAnimalsBase), (), (), ())
};

/// They settle next to people.
class RandomLionsAttacks : public RandomAnimalsBase {
public:
    RandomLionsAttacks()
        : RandomAnimalsBase({"random_lion_title", "random_lion_text", "animals_lions", LionTaskTemplate::IconId})
    {
    }

private:
    Cells Candidates() override
    {
        // The number of workers itself serves as the condition, so one worker on a neighbouring
        // cell is enough. The lions' own cell needs none.
        return GC().City->CellsWhere([this](CellContext& cell) {
            return IsOpenTo(LionTaskTemplate::TaskName, cell) && IsInland(cell)
                   && std::ranges::any_of(GC().GetNeighbours(cell), &CellContext::WorkersCount);
        });
    }
    std::shared_ptr<TaskTemplateSource> NewKind() override { return std::make_shared<LionTaskTemplate>(); }
    void Shape(CharacteristicCollection& animal, const CellContext&) override { MakeFierce(animal, 30); }

    BOOST_DESCRIBE_CLASS(RandomLionsAttacks, (RandomAnimalsBase), (), (), ())
};

}

// The five kinds are defined in this source file alone, so their ClassOf is instantiated here for
// code elsewhere to link against.
template const ClassInfo& ClassOf<Events::RandomAntelopeMagration>();
template const ClassInfo& ClassOf<Events::RandomCrocodileAttack>();
template const ClassInfo& ClassOf<Events::RandomHippo>();
template const ClassInfo& ClassOf<Events::RandomHyenas>();
template const ClassInfo& ClassOf<Events::RandomLionsAttacks>();
