// Knowledge and the gods.
#include "events/societies/gods/cult_actions.h"
#include "playtest/sensible/needs.h"
#include "playtest/sensible/player.h"

namespace {

/// What the early quests and the first buildings need, in that order. After these, whatever is cheapest.
constexpr std::string_view Syllabus[] = {"tech_workshops",
                                         "tech_public_works",
                                         "tech_primitive_army",
                                         "tech_cosmetics",
                                         "tech_local_cult_development",
                                         "tech_tombs",
                                         "tech_multilingualism",
                                         "tech_concept_of_multiple_souls",
                                         "tech_proto_writing",
                                         "tech_chiefdoms"};
/// Their blessings last for good.
constexpr std::string_view LastingGods[] = {"seshat", "hathor"};
// Authority that must remain after the price is paid. A young people worshipping hapi does without
// it.
constexpr float MaatInHand = 20;

TechContext* NextToLearn(const GameContext& game)
{
    // A subject whose requirements are not met is passed over, not waited for, so a later one may
    // come first. Each id must exist among the techs.
    for (const std::string_view id : Syllabus)
        if (TechContext* tech = FindIn(game.Techs, id); !tech->Explored() && tech->AllRequirementsDone())
            return tech;
    for (const auto& [id, tech] : game.Techs)
        if (tech->CanBeExplored())
            return tech.get();
    return nullptr;
}

bool IsSpare(const OrderedMap<std::string, float>& costs)
{
    // A cost of 10 asks for more than 40 to spare, of every good in the list. A deed without costs
    // passes.
    return std::ranges::all_of(costs, [](const auto& cost) { return Needs::Spare(cost.first) > 4 * cost.second; });
}

}

void Player::Learn()
{
    // The loop ends at the first refusal, as the same tech would be chosen again. Nothing cheaper
    // is tried in its place, so the stores can grow for it.
    for (TechContext* tech;
         !Buttons().TechsButtonLocked && (tech = NextToLearn(Game())) && _driver.Research(tech->ID());)
        Did("learn");
}

void Player::Worship()
{
    const bool isYoung = Game().Population() < Needs::SmallPeople && !FindIn(Game().Cults, "hapi")->IsBlessingActive();
    // Even turns go to seshat and odd ones to hathor.
    const Id god = isYoung ? "hapi" : LastingGods[Game().Turn() % std::size(LastingGods)];
    const CultContext& cult = *FindIn(Game().Cults, god);
    const float price = cult.WorshipPrice(cult.Prices().begin()->second);
    if (!Buttons().CultsButtonLoked && Needs::Spare("authority") > price + (isYoung ? 0 : MaatInHand)
        && _driver.Worship(god))
        Did(god);

    if (Buttons().CultActionButtonsLocked)
        return;
    CultActionContext& deed = *MainCultActions().at(0);
    // A deed of horus waits until the army is smaller than the savings for a trial ask. Those of
    // other gods depend on their cost alone.
    const bool isNeeded = deed.RelatedCultId() != "horus" || Needs::Spare("army") < 0;
    if (isNeeded && IsSpare(deed.Cost()) && deed.CanExecute()) {
        deed.Execute();
        Did(deed.Id());
    }
}
