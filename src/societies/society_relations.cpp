/*
 * Keeps the level of a society's relationships, finds the band for each level and carries out what
 * follows when the player's standing changes. SetLevel stores the value through SetLevelSilent,
 * which also renews the band and tells subscribers. If the target is the player, the owner is then
 * called back: it updates its tasks, announces a threshold, may grant an achievement and may leave
 * the enemy union. The remaining methods turn the current band into texts and background ids.
 */
#include "core/base/consts.h"
#include "core/base/log.h"
#include "core/base/math_utility.h"
#include "core/rules/global.h"
#include "core/settings/localization_manager.h"
#include "events/engine/interface/user_interface_provider.h"
#include "societies/society_controller.h"
#include "world/task_names.h"
#include "publisher/steam_wrapper.h"

namespace {

using Bands = Consts::SocietyRelationship;

// Levels at which the player is told of a change; the bands themselves come from the game's data.
constexpr float NeutralLevel = 34, GoodLevel = 66, BestLevel = SocietyRelationshipContext::MaxLevel;

// The tolerance lets a level that float sums have left a hair below 34 still count as 34.
bool IsAtLeast(float level, float threshold)
{
    return level > threshold || MathUtility::Approximately(level, threshold);
}

/// French would say "people" twice.
std::string WithoutDoubledPeople(std::string text)
{
    // Each replacement shortens the text and the search starts anew, so the loop ends once no
    // doubling is left.
    constexpr std::string_view Doubled = "Peuple du peuple de";
    if (LocalizationManager::CurrentLanguage() == "fr_fr")
        for (auto at = text.find(Doubled); at != text.npos; at = text.find(Doubled))
            text.replace(at, Doubled.size(), "Peuple de");
    return text;
}

}

SocietyRelationshipContext::SocietyRelationshipContext(std::shared_ptr<SocietyRelationship> relationship,
                                                       SocietyContext& owner)
    : _relationship(std::move(relationship)), _owner(owner)
{
    // Sets the band pointer at once, since Band() dereferences it without a check. The record must
    // therefore hold its level already.
    ChangeRelationshipInfo();
}

void SocietyRelationshipContext::SetLevel(float value)
{
    // Must be read before the level is stored, or the callback could not tell which thresholds
    // were crossed. The callback gets Level() rather than value because of the clamp: 120 arrives
    // as 100.
    const float previous = Level();
    SetLevelSilent(value);
    if (TargetSocietyId() == SocietyContext::PlayerId)
        _owner.OnPlayerRelationshipLevelChanged(previous, Level());
}

// Skips the owner's callback, so no announcement or union change follows; subscribers are still
// told, even if the level stays the same.
void SocietyRelationshipContext::SetLevelSilent(float value)
{
    _relationship->Value = std::clamp(value, 0.0f, MaxLevel);
    // The lower bound belongs to the band below, as it does when a saved game is loaded.
    if (Level() <= static_cast<float>(Band().MinValue) || Level() > static_cast<float>(Band().MaxValue))
        ChangeRelationshipInfo();
    NotifySubscribers();
}

void SocietyRelationshipContext::ChangeRelationshipInfo()
{
    static const SocietyRelationshipInfo none;
    const auto& bands = GameContext::Current().SocietyRelationships;
    // The lower bound is excluded, so level 0 finds a band only if one starts below 0.
    for (const auto& [id, band] : bands)
        if (Level() > static_cast<float>(band->MinValue) && Level() <= static_cast<float>(band->MaxValue)) {
            // Borrowed from the game's table, which must outlive this pointer.
            _relationshipInfo = band.get();
            return;
        }
    LogError("NRE _relationshipInfo: " + MathUtility::ToPlainText(Level()));
    // With no match the first band stands in, or an empty static one if there are none, so the
    // pointer is not left null.
    _relationshipInfo = bands.empty() ? &none : bands.begin()->second.get();
}

bool SocietyRelationshipContext::IsHostile() const
{
    return RelationshipId() == Bands::Hostile;
}

bool SocietyRelationshipContext::IsNeutral() const
{
    return RelationshipId() == Bands::Neutral;
}

bool SocietyRelationshipContext::IsFriendly() const
{
    return RelationshipId() == Bands::Friendly;
}

SocietyRelationshipContext* SocietyContext::FindRelationship(std::string_view targetSocietyId) const
{
    const auto found = std::ranges::find(_relationships, targetSocietyId, &SocietyRelationshipContext::TargetSocietyId);
    return found == _relationships.end() ? nullptr : found->get();
}

// Returns the known relationship unchanged if there is one; level counts just for a new one.
SocietyRelationshipContext& SocietyContext::AddRelationship(std::string_view targetSocietyId, float level)
{
    if (SocietyRelationshipContext* known = FindRelationship(targetSocietyId))
        return *known;
    // The record is shared by the society's own list and the context built below, so a level set
    // through the context reaches the society's data. Target and value are filled in first, as the
    // constructor looks up the band from them.
    const auto record = _society->Relationships.emplace_back(MakeRecord<SocietyRelationship>());
    record->TargetSocietyId = targetSocietyId;
    record->Value = level;
    return *_relationships.emplace_back(std::make_unique<SocietyRelationshipContext>(record, *this));
}

bool SocietyContext::IsFriendOfPlayerEnemy() const
{
    return std::ranges::any_of(_relationships, [](const auto& relationship) {
        const SocietyContext* other = GameContext::Current().Societies().Find(relationship->TargetSocietyId());
        // Skips the player's society and ids that no longer lead to a society.
        return other && !other->PlayerSociety() && other->PlayerRelationship().IsHostile();
    });
}

void SocietyContext::OnPlayerRelationshipLevelChanged(float previousLevel, float newValue)
{
    // Tasks are told even for a society that is not colonized; the news, the achievement and the
    // union are not for it.
    NotifySocietyTasks();
    if (NonColonized())
        return;
    AnnounceThreshold(previousLevel, newValue);
    if (CultId() == "cattle" && IsAtLeast(newValue, BestLevel) && HasExploredCells())
        SteamWrapper::SetAchievement("STNDRT_WRITING_BULL");
    // At 66 a society no longer stays in the enemy union. A leader takes the whole union down, a
    // member just leaves it.
    if (!EnemyUnion() || !IsAtLeast(newValue, GoodLevel))
        return;
    SocietyController& societies = SocietyController::Instance();
    if (societies.GetEnemyUnionLeader() == this)
        societies.BreakEnemyUnion(SocietyController::BreakUnionReason::LeaderBecomeFriendly);
    else
        societies.RemoveSocietyFromUnion(*this);
}

void SocietyContext::AnnounceThreshold(float previousLevel, float newValue)
{
    const GameContext& game = GameContext::Current();
    // True when the level rises across the threshold and this has not been told this turn. Going
    // from 30 to 34, back to 33 and up to 34 again within one turn is news once. The turn is noted
    // only after the first two tests pass, so other changes don't touch it.
    const auto isNews = [&](float threshold, int& announcedAt) {
        return previousLevel < threshold && IsAtLeast(newValue, threshold)
               && std::exchange(announcedAt, game.Turn()) != game.Turn();
    };
    // One change brings at most one message, and the lowest threshold is tried first: a leap from
    // 20 to 70 tells of neutral.
    if (isNews(NeutralLevel, _becomeNeutral)) {
        SendRelationshipChangedNotification("notification_triber_relation_changed_neutral", CultName(), "menu_orange");
    } else if (isNews(GoodLevel, _becomeGood)) {
        SendRelationshipChangedNotification("notification_triber_relation_changed_good", CultName(), "menu_green");
    } else if (isNews(BestLevel, _becomeBest)) {
        const TechContext* chiefdoms = FindIn(game.Techs, "tech_chiefdoms");
        // The wording that speaks of joining needs both the explored technology and a society that
        // is still independent.
        if (chiefdoms && chiefdoms->Explored() && IsIndependent())
            SendRelationshipChangedNotification("notification_triber_relation_changed_best", CultName(), "menu_green");
        else
            SendRelationshipChangedNotification("notification_triber_relation_changed_best_no_join", CultOnlyName(),
                                                "menu_green");
    }
}

void SocietyContext::SendRelationshipChangedNotification(std::string_view key, const std::string& cultName,
                                                         std::string backgroundId) const
{
    const CellContext* cell = GetSocietyOriginCell();
    // The message needs a place on the map. If the origin is missing or unexplored, the cell with
    // the task to improve relations serves instead; without that too, nothing is shown.
    if (!cell || !cell->IsExplored())
        cell = GetSocietyCellWithTask(TaskNames::ImproveRelation);
    if (cell)
        UserInterfaceProvider::AddNotification(*cell, CultIconId(), std::move(backgroundId),
                                               WithoutDoubledPeople(LM(key, cultName)));
}

std::string SocietyContext::RelationToPlayerName() const
{
    const SocietyRelationshipContext& relation = PlayerRelationship();
    return LM("explore_independent_tribe_descr_relations", Global::GetColorByValue(relation.Level(), true),
              relation.Level(), LM(relation.Band().Name));
}

std::string SocietyContext::BackgroundId() const
{
    if (NonColonized())
        return "work_orange";
    const SocietyRelationshipInfo& band = PlayerRelationship().Band();
    return IsIndependent() ? band.IndependentBackgroundId : band.DependentBackgroundId;
}

std::string SocietyContext::EffectBackgroundId() const
{
    const SocietyRelationshipInfo& band = PlayerRelationship().Band();
    return IsIndependent() ? band.IndependentEffectBackgroundId : band.DependentEffectBackgroundId;
}
