#include "playtest/player.h"

#include "tasks/framework/abilities.h"
#include "tasks/framework/orders.h"
#include "world/task_names.h"

namespace {

constexpr std::string_view Goods[] = {"food", "production", "luxury", "authority", "culture", "army"};
/// What is built when there is room for all, in turn.
constexpr std::string_view Buildings[] = {
    "pasture", "field_grain", "workshop", "cemetery",           "field_flax",       "temple",
    "barraks", "palace",      "garden",   "jewellery_workshop", "advanced_planning"};
constexpr int TurnsBetweenDemolitions = 70;
/// Up to this size a people must grow to get anywhere, whatever it risks.
constexpr int SmallTribe = 20;
/// The share of the harvest that must be to spare, with the worst drought in mind.
constexpr float SpareHarvest = 0.3f;

/// Somebody has been given a piece of work here, or is about to be.
bool HasOrder(const CellContext& cell)
{
    return cell.ActiveEffectTask() || cell.ImprovementInProgress();
}

auto Mentions(std::string_view word)
{
    return [word](const std::string& ability) { return ability.find(word) != std::string::npos; };
}

auto Builds(std::string_view id)
{
    return [name = Improvement::ToAbilityName(std::string(id))](const std::string& ability) { return ability == name; };
}

}

void Player::Move()
{
    Learn();
    Worship();
    SendGatherersHome();
    Feed();
    Hire();
    Explore();
    Build();
    TendTheLand();
    Gather();
    _driver.Settle();
    _answer();
}

void Player::Learn()
{
    for (const auto& [id, tech] : Game().Techs)
        if (tech->CanBeExplored() && _driver.Research(id))
            Did("learn");
}

void Player::Worship()
{
    const auto& cults = Game().Cults;
    const auto& id = std::next(cults.begin(), Game().Turn() % cults.size())->first;
    if (Outlook("authority", 5) > 10 && _driver.Worship(id))
        Did("worship");
}

void Player::Hire()
{
    if (!Orders::CanAddWorker() || Outlook("food", 2) <= Game().WorkerFoodCost() + 2
        || Game().Population() >= Game().PopulationLimit())
        return;
    if (!CanFeedOneMore())
        return;
    Game().CreateWorker();
    Did("hire");
}

bool Player::CanFeedOneMore()
{
    // Tries what all hands together could bring in.
    const ResourceContext& food = Stock("food");
    while (PlaceBest([&] { return food.Production(); })) {
    }
    const bool lacksHands = Idle() == 0 && Game().Population() < SmallTribe;
    const bool canFeed = lacksHands || food.Production() > SpareHarvest * food.PositiveProduction();
    SendGatherersHome();
    Feed();
    return canFeed;
}

void Player::SendGatherersHome()
{
    const bool isHungry = Stock("food").Count() < Game().Population();
    for (const auto& cell : Game().City->GetAllCells())
        if (!HasOrder(*cell) || (isHungry && Outlook("food", 2) < 0))
            cell->RemoveWorkers();
}

void Player::Feed()
{
    const auto food = [this] { return Stock("food").Production(); };
    while (Outlook("food", 6) < Game().Population() && PlaceBest(food)) {
    }
}

void Player::Explore()
{
    const auto& cells = Game().City->GetAllCells();
    const auto isUnknown = [](const auto& cell) { return cell->IsVisible() && cell->HasTask(TaskNames::Explore); };
    if (std::ranges::any_of(cells, [&](const auto& cell) { return isUnknown(cell) && cell->WorkersCount() > 0; }))
        return;
    for (const auto& cell : cells)
        if (isUnknown(cell) && Idle() > 0 && _driver.PlaceWorker(*cell) && Did("explore"))
            return;
}

void Player::Build()
{
    const auto& cells = Game().City->GetAllCells();
    for (const auto& cell : cells)
        if (cell->ImprovementInProgress()) {
            cell->AddWorker();
            return;
        }
    if (Outlook("production", 4) < 8)
        return;
    if (Game().Population() >= Game().PopulationLimit() && Order("build", Builds("houses")))
        return;
    for (std::size_t i = 0; i < std::size(Buildings); ++i)
        if (Order("build", Builds(Buildings[(_deeds["build"] + i) % std::size(Buildings)])))
            return;
}

void Player::TendTheLand()
{
    constexpr std::pair<std::string_view, std::string_view> Chores[] = {
        {"hunt", "attack"}, {"clear", "clear"}, {"repair", "ability_fix"}, {"tame", "domestic"}, {"honour", "worship"}};
    const auto& [deed, word] = Chores[Game().Turn() % std::size(Chores)];
    if (Game().Turn() % TurnsBetweenDemolitions == 0 && Game().Population() >= SmallTribe)
        Order("demolish", Mentions("demolish"));
    if (Game().BusyWorkers() < Game().Population() * 2 / 3 + 1)
        Order(deed, Mentions(word));
}

void Player::Gather()
{
    const auto wealth = [this] {
        float sum = 0;
        for (const std::string_view id : Goods) // the less there is of something, the more it is worth
            sum += Stock(id).Production() / (Stock(id).Count() + 5) * (id == "culture" ? 0.2f : 1);
        return sum;
    };
    while (PlaceBest(wealth)) {
    }
}

bool Player::PlaceBest(const std::function<float()>& value)
{
    CellContext* best = nullptr;
    float highest = value();
    for (const auto& cell : Game().City->GetAllCells()) {
        if (Idle() == 0 || !cell->IsExplored() || HasOrder(*cell) || !Orders::PlaceWorker(*cell))
            continue;
        if (value() > highest) {
            highest = value();
            best = cell.get();
        }
        cell->RemoveWorker();
    }
    return best && best->AddWorker();
}

bool Player::Order(std::string_view deed, const std::function<bool(const std::string& ability)>& isWanted)
{
    for (const auto& cell : Game().City->GetAllCells()) {
        if (!cell->IsExplored() || HasOrder(*cell) || Idle() == 0)
            continue;
        for (const auto& ability : cell->ActivatedAbilities()) {
            if (!isWanted(ability->Name()) || !ability->CanShow())
                continue;
            const bool isSent = Orders::PlaceWorker(*cell); // orders are only taken where somebody stands
            if (ability->Press()) {
                _driver.PlaceWorker(*cell);
                return Did(deed);
            }
            if (isSent)
                cell->RemoveWorker();
        }
    }
    return false;
}

bool Player::Did(std::string_view deed)
{
    ++_deeds[std::string(deed)];
    _driver.Settle();
    _answer();
    return true;
}
