/*
 * Defines the tomb quests of the dynasties and a few side projects as lists of wonders and cells
 * handed to WonderQuest, which does the building from site to site. The classes override only what
 * differs: how many turns there are, when the quest may start, what is counted for the trial of
 * the pyramids, or how it ends. Quests with no such difference are declared as single rows at the
 * bottom. The third dynasty's quest waits for the second's to finish, and the fourth's for the
 * third's.
 */
#include "events/campaign/wonders/pyramid_quests.h"

#include "events/engine/event.h"
#include "events/story/late_trials/pyramids_age.h"

namespace Events {

namespace {

using Place = Global::WonderPlace;

// The order of a list is the order of building, since WonderQuest picks places by index.
// Neighbours that share a cell also matter: here work on Tomb_Djer can begin as soon as Tomb_Aha
// is counted, because both lie on MS02.
constexpr Place FirstTombs[] = {{"Tomb_Aha", "MS02"},       {"Tomb_Djer", "MS02"}, {"Tomb_Djet", "MS02"},
                                {"Tomb_Merneith", "MS02"},  {"Tomb_Den", "MS02"},  {"Tomb_Anedjib", "MS02"},
                                {"Tomb_Semerkhet", "MS02"}, {"Tomb_Qaa", "MS02"}};
constexpr Place SecondTombs[] = {{"Tomb_Hotepsekhemwy", "MS04"},
                                 {"Tomb_Raneb", "MS04"},
                                 {"Tomb_Nynetjer", "MS04"},
                                 {"Tomb_Senedj", "MS04"},
                                 {"Tomb_Weneg", "MS04"}};
// Between the second and third tomb the cell changes from MS04 to ED03, so Tomb_Khaba is only
// offered as a new site and its work is not begun at once.
constexpr Place ThirdTombs[] = {
    {"joser", "MS04"}, {"Tomb_Sekhemkhet", "MS04"}, {"Tomb_Khaba", "ED03"}, {"Tomb_Huni", "ED03"}};
// The size is fixed by the class constant. An extra entry would not compile, but a missing one
// would leave an empty place at the end of the list, so change both together.
constexpr Place ForthTombs[ForthDynastyPyramids::PyramidsCount] = {
    {"Tomb_Sneferu_1", "ED03"}, {"Tomb_Sneferu_2", "ED03"}, {"Tomb_Sneferu_3", "ED03"}, {"Tomb_Cheops", "ED03"},
    {"Tomb_Djedefre", "ED03"},  {"Tomb_Baka", "ED03"},      {"Tomb_Khafra", "ED03"},    {"Sphinx", "ED03"},
    {"Tomb_Menkaure", "ED03"},  {"Tomb_Shepseskaf", "MS09"}};
constexpr Place TombsLeftByVisitors[] = {{"Tomb_Baka", "ED03"}, {"Tomb_Shepseskaf", "MS09"}};
constexpr Place FifthTombs[] = {{"Tomb_Userkaf", "MS04"},     {"Temple_Userkaf", "ED03"}, {"Tomb_Sahure", "ED03"},
                                {"Tomb_Neferirkare", "ED03"}, {"Tomb_Neferefre", "ED03"}, {"Temple_Nyuserre", "ED03"},
                                {"Tomb_Nyuserre", "ED03"},    {"Tomb_Djedkare", "MS07"},  {"Tomb_Unas", "MS04"}};
constexpr Place SixthTombs[] = {
    {"Tomb_Teti", "MS04"}, {"Tomb_Pepi_1", "MS07"}, {"Tomb_Merenre", "MS07"}, {"Tomb_Pepi_2", "MS09"}};
constexpr Place SneferuHouses[SnofruPlaces::PyramidsCount] = {
    {"Sneferu_House_1", "ED04"}, {"Sneferu_House_2", "ED02"}, {"Sneferu_House_3", "ED05"}, {"Sneferu_House_4", "ED07"},
    {"Sneferu_House_5", "ED08"}, {"Sneferu_House_6", "ED09"}, {"Sneferu_House_7", "ED09"}, {"Sneferu_House_8", "ED10"}};
constexpr Place IbiTomb[] = {{IbiPyramid::WonderId, "MS09"}};
constexpr Place Enclosure[] = {{"great_enclosure", "MS05"}};

bool IsRunning(std::string_view eventId)
{
    return GameEventController::Instance().IsEventActive(eventId);
}

}

class FirstDynastyPyramids : public WonderQuest {
public:
    FirstDynastyPyramids()
        : WonderQuest({"event_wonder_first_dynasty_pyramid_title", "event_wonder_first_dynasty", FirstTombs})
    {
    }

private:
    static constexpr int LastTurn = 169;
    // The budget shrinks the later the quest begins: a start on turn 120 leaves 169 - 120 = 49
    // turns.
    int Budget() const override { return LastTurn - GC().Turn(); }

    BOOST_DESCRIBE_CLASS(FirstDynastyPyramids, (WonderQuest), (), (), ())
};

class ThirdDynastyPyramid : public WonderQuest {
public:
    ThirdDynastyPyramid()
        : WonderQuest({"event_wonder_third_dynasty_pyramid_title", "event_wonder_third_dynasty", ThirdTombs})
    {
    }
    /// The tombs of the second dynasty may outlast the third.
    bool CanWeStart() override { return !IsRunning("SecondDynastyPyramids") && Budget() > 1; }

private:
    // Read from the era's own event, which therefore has to exist. WonderQuest::Begin copies the
    // value into this quest's Duration.
    int Budget() const override { return GC().FindEvent("ThirdDynasty")->Duration; }

    BOOST_DESCRIBE_CLASS(ThirdDynastyPyramid, (WonderQuest), (), (), ())
};

// With no intro key, WonderQuest::Begin places the first site without an icon or a dialog, and its
// End gives neither reward nor verdict.
ForthDynastyPyramids::ForthDynastyPyramids() : WonderQuest({"event_wonder_forth_dynasty_pyramid_title"})
{
}

bool ForthDynastyPyramids::CanWeStart()
{
    return !IsRunning("ThirdDynastyPyramid");
}

// Chosen by game parameter, so the list cannot be fixed in the constructor like those of the other
// quests. With the visitors in play only two tombs are left to build.
WonderQuest::Places ForthDynastyPyramids::Pyramids() const
{
    return Global::GameParamSelected("mode_ufo") ? Places(TombsLeftByVisitors) : Places(ForthTombs);
}

int ForthDynastyPyramids::Budget() const
{
    return GC().FindEvent("ForthDynasty")->Duration;
}

// Runs as soon as a tomb is built, before the queued completion, so the trial's count does not
// wait for dialogs.
void ForthDynastyPyramids::OnWonderBuilt()
{
    ++GC().GetEvent<PyramidsAgeTrial>()->PyramidCompletedCount;
}

// Being aside, this quest leaves InProgressWonderQuestId to the main one and can run next to it.
// The class also replaces CreatePyramidTask with a plain PlaceSite, so no design is carried over
// and the seventh house has to be begun by hand although it shares ED09 with the sixth.
SnofruPlaces::SnofruPlaces()
    : WonderQuest({.TitleKey = "event_wonder_snofru_title", .Wonders = SneferuHouses, .Turns = 30, .IsAside = true})
{
}

void SnofruPlaces::OnWonderBuilt()
{
    ++GC().GetEvent<PyramidsAgeTrial>()->SneferuCompletedCount;
}

IbiPyramid::IbiPyramid() : WonderQuest({"event_wonder_ibi_title", "event_wonder_ibi", IbiTomb, 9})
{
    sortingOrder = 200;
}

// Added to the reward text only while the period of chaos is active. ChaosRelief is 10 and is
// shown as -10.
std::string IbiPyramid::RewardPostscript() const
{
    return IsRunning("FirstIntermediatePeriod") ? LM("event_wonder_chaos_power", "green", -ChaosRelief) : "";
}

KhasekhemwyProject::KhasekhemwyProject()
    : WonderQuest({.TitleKey = "event_wonder_khasekhemwy_project_title",
                   .IntroKey = "event_wonder_khasekhemwy_project",
                   .Wonders = Enclosure,
                   .Turns = 7,
                   .IsAside = true})
{
}

// Leaves out the judging of the design and the notice that the base class gives. The wonder is
// counted before its final event runs, and CurrentWonder still returns it afterwards because
// counting does not remove it from the list.
void KhasekhemwyProject::CompleteCurrentWonder(bool)
{
    CountCurrentWonder();
    RunFinalEvent(*CurrentWonder());
}

void KhasekhemwyProject::End()
{
    // Work that has reached its full cost by now must be counted first, or IsFulfilled would miss
    // it.
    CountLastMinuteWonder();
    if (!IsFulfilled()) {
        // Unlike the base class, this takes the site away without leaving a part-built monument.
        // With one wonder in the list there is no partial success either.
        RemoveSite();
        return EndFail();
    }
    // This project is aside and never writes its own id there, so the id tells which main quest is
    // running alongside it.
    if (Global::GlobalsEvent().InProgressWonderQuestId == "SecondDynastyPyramids")
        RewardAchieve("BUILD_KHASEKHEMWY");
    EndSuccess();
}

}

ROW_EVENT(SecondDynastyPyramids, WonderQuest,
          {"event_wonder_second_dynasty_pyramid_title", "event_wonder_second_dynasty", SecondTombs, 35});
ROW_EVENT(FifthDynastyPyramids, WonderQuest,
          {"event_wonder_fifth_dynasty_pyramid_title", "event_wonder_fifth_dynasty", FifthTombs, 19});
ROW_EVENT(SixthDynastyPyramids, WonderQuest,
          {"event_wonder_sixth_dynasty_pyramid_title", "event_wonder_sixth_dynasty", SixthTombs, 21, 20});
template const ClassInfo& ClassOf<Events::FirstDynastyPyramids>();
template const ClassInfo& ClassOf<Events::ThirdDynastyPyramid>();
template const ClassInfo& ClassOf<Events::ForthDynastyPyramids>();
template const ClassInfo& ClassOf<Events::SnofruPlaces>();
template const ClassInfo& ClassOf<Events::IbiPyramid>();
template const ClassInfo& ClassOf<Events::KhasekhemwyProject>();
