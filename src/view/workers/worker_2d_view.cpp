/*
 * Turns the ids of a figure into the picture URLs and head placement that a card reads through
 * Look(). Show settles the animation and head first, then the background, and touches the border
 * on NPC cards only. The last animation id and its skin are remembered, so showing the same figure
 * again keeps its clothes.
 */
#include "view/workers/worker_2d_view.h"

#include "core/base/random.h"
#include "shell/common/sprite_providers.h"
#include "shell/common/qt_text.h"
#include "view/workers/worker_animation_controller.h"

namespace {

constexpr std::string_view Embassador = "work_man_embassador";
constexpr std::string_view EmbassadorSkins[] = {"_Skirt1", "_Skirt2", "_Skirt3", "_Skirt4"}, LadySkin = "_Skirt4";
constexpr std::string_view WomansHead = "006", MansHead = "001";

/// A head that suits the body.
std::string_view Fitting(std::string_view headId, bool isWoman)
{
    // A woman gets "006" whatever was asked. A man gets "001" when the id is empty or "006"; other
    // ids pass through.
    if (isWoman)
        return WomansHead;
    return headId.empty() || headId == WomansHead ? MansHead : headId;
}

}

void Worker2DView::Show(const Figure& figure)
{
    SetAnimation(figure.Animation, figure.Head);
    _look.Background = QUrl::fromLocalFile(WorkerBackgroundProvider::GetSprite(ToQt(figure.Background)));
    if (_look.IsNpc)
        UpdateBorder(figure.Relation);
}

void Worker2DView::SetAnimation(const std::string& animationId, const std::string& headId)
{
    // Stores the new id while comparing it with the previous one, so a missing animation is logged
    // once and not on each Show.
    const bool isNew = std::exchange(_animationId, animationId) != animationId;
    const WorkerAnimation* animation = WorkerAnimationController::GetSkeletonData(animationId);
    // Cleared before the early return, so that no picture of the previous figure stays.
    _look.Sheet = _look.Head = QUrl();
    if (!animation) {
        if (isNew)
            LogError("Missing animation with id: '" + animationId + "'");
        return;
    }
    if (isNew)
        _skin = animationId == Embassador
                    ? EmbassadorSkins[Random::Instance().Presentation.Range(0, int(std::size(EmbassadorSkins)))]
                    : "";
    _look.Sheet = QUrl::fromLocalFile(SpriteProvider::Root + ToQt("/workers/" + animationId + _skin + ".webp"));
    _look.Neck = animation->Neck;
    _look.Bow = animation->Bow;
    // The "_Skirt4" skin takes a woman's head although the table row of its animation is not
    // marked IsWoman.
    if (animation->CanReplaceHead)
        _look.Head = QUrl::fromLocalFile(
            WorkerHeadProvider::GetIcon(ToQt(Fitting(headId, animation->IsWoman || _skin == LadySkin))));
}

void Worker2DView::UpdateBorder(std::string_view playerRelationId)
{
    const bool takesSides = playerRelationId == "friendly" || playerRelationId == "hostile";
    _look.Relation = takesSides ? ToQt(playerRelationId) : "neutral";
}
