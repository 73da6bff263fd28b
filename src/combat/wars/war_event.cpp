/*
 * Runs a war between the player and one hostile society. CanWeStart picks the enemy, Begin clears
 * the state and draws a reason that decides between toll and land, and Step then either handles
 * peace or sends an attack. Update watches for an enemy that is beaten by other means. The endings
 * meet in _isWarOver, which also keeps a second ending from paying out or taking again. The enemy
 * is held by id and looked up at each use, because it can disappear.
 */
#include "combat/wars/war_event.h"

#include "combat/wars/tribute_payment.h"
#include "core/base/log.h"
#include "events/engine/event.h"
#include "events/societies/wars/society_attack.h"
#include "societies/society_controller.h"

namespace Events {

namespace {

constexpr int TurnsBetweenWars = 20, TurnsBetweenAttacks = 5, TurnsUntilOfferPeace = 15;
constexpr float OfferPeaceChanceInit = 0.04f, OfferPeaceChanceIncrement = 0.01f;
constexpr int LandsToAnnexateCount = 2;

// The society must lie outside the city map, be independent and have an explored origin and a
// relationship below 33. Its army must exceed four fifths of the player's: against 1000 it needs
// more than 800.
bool WantsWar(const SocietyContext& society)
{
    if (society.IsOnCityMap() || society.PlayerSociety() || !society.IsOrdinary() || !society.IsIndependent())
        return false;
    const CellContext* origin = society.GetSocietyOriginCell();
    return origin && origin->IsExplored() && society.PlayerRelationship().Level() < 33
           && GameContext::Current().Army() * 0.8f < society.GetArmyForAttackCount();
}

// Land without a society counts as the player's once explored. Land with one counts if that
// society is not independent and the cell is not a city cell.
bool IsPlayerCell(const CellContext& cell)
{
    return cell.IsExplored() && !cell.IsOpenWater()
           && (!cell.HasSociety() || (!cell.CityCell() && !cell.SocietyContext()->IsIndependent()));
}

bool IsInTheValley(const CellContext* cell)
{
    return IsOneOf(cell->LandTypeId(), {Consts::LandType::VarnuFloodplain, Consts::LandType::VarnuFloodplainLower});
}

}

// _warReason is an index into this table, and ForLoot points at the last row, so a change of order
// must move ForLoot too.
const WarEvent::WarReason WarEvent::WarReasons[] = {
    {"event_war_godDesecreation_reason", "event_war_godDesecreation_reason_description",
     Consts::SocietyAttackType::Raid, Requrements::Toll},
    {"event_war_accusationOfCorruption_reason", "event_war_accusationOfCorruption_reason_description",
     Consts::SocietyAttackType::Raid, Requrements::Toll},
    {"event_war_tribeExpansion_reason", "event_war_tribeExpansion_reason_description",
     Consts::SocietyAttackType::Annexation, Requrements::Lands},
    {"event_war_landsUnion_reason", "event_war_landsUnion_reason_description", Consts::SocietyAttackType::Annexation,
     Requrements::Lands},
    {"event_war_predatoryWar_reason", "event_war_predatoryWar_reason_description", Consts::SocietyAttackType::Raid,
     Requrements::Toll},
};

const WarEvent::WarReason& WarEvent::Reason() const
{
    return RowOf(WarReasons, _warReason);
}

SocietyContext* WarEvent::Enemy() const
{
    return GC().FindSociety(_enemyId);
}

int WarEvent::GetEnemyArmy() const
{
    return Enemy() ? Enemy()->GetArmyForAttackCount() : 0;
}

bool WarEvent::IsEnemyLose() const
{
    // Looks among the present societies, whereas Enemy also finds removed ones. A removed enemy
    // therefore counts as beaten even while Enemy still returns it.
    const SocietyContext* enemy = GC().Societies().Find(_enemyId);
    return !enemy || !enemy->IsIndependent() || enemy->PlayerRelationship().IsFriendly();
}

bool WarEvent::MayAskForPeaceOn(int step)
{
    return step >= TurnsUntilOfferPeace;
}

// Needs an existing enemy, whose place decides which map is searched.
std::vector<CellContext*> WarEvent::LandsToTake() const
{
    return (Enemy()->IsOnCityMap() ? GC().City : GC().Varnu)->CellsWhere([](const CellContext& cell) {
        return IsPlayerCell(cell) && cell.ID() != Consts::Cells::Capital;
    });
}

bool WarEvent::SettleForLoot()
{
    if (!IsForLands() || Enemy()->IsOnCityMap() || !IsPlayerCell(GC().GetCell(Consts::Cells::Capital))
        || !LandsToTake().empty())
        return false;
    // The new reason asks for a toll, so a second call returns false and Update cancels the
    // attacks only once.
    _warReason = ForLoot;
    return true;
}

bool WarEvent::CanWeStart()
{
    // Zero means that no war has ended yet. After a war that ended on turn 100, the next can start
    // on turn 120.
    if (GC().LastWarEndedTurn() != 0 && GC().Turn() - GC().LastWarEndedTurn() < TurnsBetweenWars)
        return false;
    if (GameEventController::Instance().IsEventActive("CultureUnion") || !Global::GlobalsEvent().is_hierakonpolis_united
        || !GC().WasEventEnded("MenesProjects"))
        return false;
    const auto candidates = SocietyController::FindSocieties(WantsWar);
    if (candidates.empty())
        return false;
    const SocietyContext* drawn = RandomElement(candidates);
    // If the drawn society belongs to the union, the war is fought against the union's leader.
    _enemyId = (drawn->EnemyUnion() ? SocietyController::Instance().GetEnemyUnionLeader() : drawn)->SocietyId();
    return true;
}

void WarEvent::Begin()
{
    _stepCount = _annexatedLandsCount = _landsToAnnexate = _lastShownAnnexatedCell = 0;
    _attackedCells.clear();
    _annexatedCells.clear();
    _lastAnnexatedCell.clear();
    SocietyIdToAttack.clear();
    _offerPeace = false;
    _peaceOfferedOnStep = -1;
    // The enemy may have been lost since it was chosen; the war is then over without a dialog.
    _isWarOver = IsEnemyLose();
    if (_isWarOver)
        return;

    PeaceAuthorityBonus = MathUtility::Ceiling(0.1f * GC().GetMaxMaatCultCost());
    _offerPeaceChance = OfferPeaceChanceInit;
    _warReason = Global::Random(0, std::size(WarReasons));
    // Comes before the lands are counted, so a player with only the capital faces a war for loot
    // and not the early end below.
    SettleForLoot();
    if (IsForLands()) {
        const int lands = std::ssize(LandsToTake());
        if (lands == 0 && !Enemy()->IsOnCityMap()) {
            _isWarOver = true;
            return LogWarning("No cells to annexate at varnu map");
        }
        // Five lands give a goal of 2 and one gives 1. None, possible with an enemy on the city
        // map, still gives 1.
        _landsToAnnexate = std::clamp(lands, 1, LandsToAnnexateCount);
    }

    AddWarIcon();
    ShowWarDeclarationDialog();
}

void WarEvent::Step()
{
    ++_stepCount;
    if (_isWarOver || IsEnemyLose())
        return;

    const float ours = GC().Army(), theirs = GetEnemyArmy();
    // From step 15 peace comes by chance or when the enemy has less than 40 percent of the
    // player's army. The chance starts at 0.04 and grows by 0.01 a step while the enemy has more
    // than 20 percent.
    if (MayAskForPeaceOn(_stepCount)) {
        if (Random::Instance().Rules.Value() < _offerPeaceChance || ours * 0.4f > theirs)
            OfferPeace();
        if (ours * 0.2f < theirs)
            _offerPeaceChance += OfferPeaceChanceIncrement;
    }
    // Holds on any step: against an army of 1000, an enemy below 200 asks for peace at once.
    if (ours * 0.2f > theirs)
        OfferPeace();

    // A standing offer holds back attacks and lapses when the enemy grows stronger than the
    // player. The step on which it lapses brings no attack either, so after step 20 the next is
    // due on step 25.
    if (_offerPeace)
        _offerPeace = theirs <= ours;
    else if (_stepCount % TurnsBetweenAttacks == 0)
        EnemyAttack();
}

void WarEvent::Update()
{
    // Beating the enemy by other means ends the war on the player's terms. This may be reached
    // again, but the call then returns at once.
    if (IsEnemyLose())
        OnAcceptPeaceClick();
    else if (!_isWarOver && SettleForLoot())
        Enemy()->CancelAllAttacks({}, true); // they may be marching on the capital, to keep it
}

void WarEvent::End()
{
    if (SocietyContext* enemy = Enemy())
        enemy->CancelAllAttacks({}, true);
    // CanWeStart measures the pause between wars from this turn.
    GC().SetLastWarEndedTurn(GC().Turn());
}

void WarEvent::OfferPeace()
{
    // An offer that already stands is not announced again.
    if (std::exchange(_offerPeace, true))
        return;
    _peaceOfferedOnStep = _stepCount;
    ShowPeaceAcceptedDialog();
}

void WarEvent::EnemyAttack()
{
    const CellContext* cell = PickCellForAttack();
    if (!cell)
        return LogWarning("Failed to find cell for attack (war event)");
    // Noted before the armies are compared, so an attack that is dropped still uses up its cell.
    // Against an army of 1000 an attack by fewer than 300 is dropped.
    _attackedCells.push_back(cell->ID());
    if (GC().Army() * 0.3f > Enemy()->GetAttackArmyCount(false, Reason().AttackType, *cell))
        return LogWarning("Player army is too strong");

    // Must be set before the event is run, because the attack takes its society from here.
    SocietyIdToAttack = _enemyId;
    const bool isAnnexation = Reason().AttackType == Consts::SocietyAttackType::Annexation;
    GC().RunClonedEvent(isAnnexation ? "SocietyAnnexationPlayer" : "SocietyRaidPlayer", cell);
}

const CellContext* WarEvent::PickCellForAttack() const
{
    const SocietyContext& enemy = *Enemy();
    const auto isUntouched = [this](const std::string& id) { return !IsOneOf(id, _attackedCells); };
    if (const CellContext* cell = enemy.FindCellForAttack(true, isUntouched))
        return cell;

    // Nothing is left on their own map: they march on the city.
    auto candidates = GC().City->CellsWhere(
        [](const CellContext& cell) { return !cell.HasSociety() && SocietyContext::CellCanBeAttacked(cell); });
    // An enemy from outside may strike any open cell of the city again. One that lives on the city
    // map goes for the nearest cell it has not yet tried.
    if (!SocietyController::Instance().IsSocietyOnCityMap(_enemyId))
        return candidates.empty() ? nullptr : RandomElement(candidates);
    std::erase_if(candidates, [&](const CellContext* cell) { return !isUntouched(cell->ID()); });
    return candidates.empty() ? nullptr : std::ranges::min(candidates, {}, DistanceFromSociety(enemy));
}

void WarEvent::OnAcceptPeaceClick()
{
    if (std::exchange(_isWarOver, true))
        return;
    // The achievement is withheld if the enemy still holds a cell on the floodplain.
    if (!Enemy() || std::ranges::none_of(Enemy()->GetSocietyCells(), IsInTheValley))
        RewardAchieve("EVENT_WAR");
    ShowWarOverOnPlayerTermsDialog();
    Resource("authority").Add(PeaceAuthorityBonus);
}

void WarEvent::OnGiveUpClick()
{
    // The order matters: with a beaten enemy _isWarOver stays unset, so Update can still end the
    // war as a victory.
    if (IsEnemyLose() || std::exchange(_isWarOver, true))
        return;
    if (IsForLands())
        HandOverLands();
    else
        TributePayment::PayTo(_enemyId);
}

std::vector<CellContext*> WarEvent::LandsToHandOver() const
{
    if (!Enemy())
        return {};
    std::vector<CellContext*> lands = LandsToTake();
    std::ranges::stable_sort(lands, {}, DistanceFromSociety(*Enemy()));
    // Keeps the nearest cells still owed: with a goal of 2 and one already lost, one remains. The
    // limit also covers a player who holds fewer than that.
    lands.resize(std::clamp<int>(_landsToAnnexate - _annexatedLandsCount, 0, std::ssize(lands)));
    return lands;
}

void WarEvent::HandOverLands()
{
    SocietyContext& enemy = *Enemy();
    // The list is made once, before the first cell changes hands, so the rising count does not
    // shorten it.
    for (CellContext* closest : LandsToHandOver()) {
        SocietyController::Instance().AddCellToSociety(*closest, enemy);
        enemy.Turn();
        _annexatedCells.push_back(closest->ID());
        CountLandLost("ShowAnnexatedCell");
    }
    ShowWarOverOnEnemyLandsTermsDialog();
}

void WarEvent::OnAnnexationSucceed(const SocietyContext& society, const CellContext& cell)
{
    // Losses to other societies, in a war for loot or after the end do not count towards the goal.
    if (_isWarOver || !IsForLands() || society.SocietyId() != _enemyId)
        return;
    // Only the latest cell is kept, so older notifications of battle losses lead there too.
    _lastAnnexatedCell = cell.ID();
    CountLandLost("MoveCameraToLostCell");
    if (_annexatedLandsCount < _landsToAnnexate)
        return;
    ShowWarOverOnEnemyLandsTermsDialog();
    _isWarOver = true;
}

void WarEvent::CountLandLost(const char* method)
{
    ++_annexatedLandsCount;
    UI().AddNotification({.Icon = "icon_fist",
                          .Background = "menu_red",
                          .Method = method,
                          .Tooltip = "event_war_notification_landLost"});
}

void WarEvent::OnShowEnemyClick()
{
    if (const CellContext* origin = Enemy() ? Enemy()->GetSocietyOriginCell() : nullptr)
        UI().MoveCameraTo(*origin);
}

void WarEvent::ShowAnnexatedCell()
{
    if (_lastShownAnnexatedCell < 0 || _lastShownAnnexatedCell >= std::ssize(_annexatedCells))
        return;
    // Each click moves on to the next cell handed over, whichever notification was clicked; after
    // the last one clicks do nothing.
    if (const CellContext* cell = GC().FindCell(_annexatedCells[_lastShownAnnexatedCell++]))
        UI().MoveCameraTo(*cell);
}

void WarEvent::MoveCameraToLostCell()
{
    if (const CellContext* cell = GC().FindCell(_lastAnnexatedCell); cell && cell->IsExplored())
        UI().MoveCameraTo(*cell);
}

}
