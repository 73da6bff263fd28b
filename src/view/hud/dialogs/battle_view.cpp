/*
 * Shows a battle from two sources: the base class takes texts and answers from the event dialog,
 * and WarLayout gives the armies, their features and the pictures. UpdateState copies both, then
 * emits battleChanged, and after it roundFought if a round was added.
 */
#include "view/hud/dialogs/battle_view.h"

#include "combat/war_layout.h"
#include "shell/common/qt_text.h"

bool BattleView::IsMine(const EventDialog& dialog) const
{
    return dialog.Layout == "battle";
}

// The base calls this for a battle dialog only, and a WarLayout must be on show by then.
void BattleView::ChoosePictures(const EventDialog&)
{
    _fresco = FrescoNamed(WarLayout::Shown()->Fresc);
    _figures = FrescoNamed(WarLayout::Shown()->ForegroundFresc);
}

void BattleView::UpdateState()
{
    EventDialogView::UpdateState();
    const WarLayout* battle = WarLayout::Shown();
    // Without a battle the last values stay and no signal goes out.
    if (!battle)
        return;
    // One scale for both sides: armies that began with 200 and 100 and now have 150 and 100 get
    // the sizes 0.75 and 0.5.
    const float larger = std::max(battle->Player.StartStrength, battle->Enemy.StartStrength);
    const auto describe = [&](const WarLayout::Side& side) {
        return BattleSide{.name = ToQt(side.Name),
                          .iconId = ToQt(side.IconId),
                          .warriors = FrescoNamed(side.FrescoId),
                          .figure = side.Figure,
                          .size = side.Strength / larger,
                          .isWaving = side.Bearing.IsWaving,
                          .isFleeing = side.Bearing.IsFleeing,
                          .isGeneralDead = side.Bearing.IsGeneralDead,
                          .dealtHeavyBlow = side.Bearing.DealtHeavyBlow};
    };
    _player = describe(battle->Player);
    _enemy = describe(battle->Enemy);
    _isFighting = battle->ShownPage == WarLayout::Page::Combat;
    _isOver = battle->ShownPage == WarLayout::Page::Result;
    _balance = battle->ChanceMeter;
    _balanceLabel = ToQt(battle->ChanceLabel);
    _isAttacking = battle->IsAttacking;
    _isNewsBad = battle->IsNewsBad;
    _crossOutcome = ToQt(EventDialogController::Instance().Shown()->Buttons.back().Tooltip());

    QList<CombatFeatureView> features;
    for (const CombatFeature& feature : battle->Features)
        features << CombatFeatureView{int(features.size()), ToQt(feature.IconId), ToQt(feature.BackgroundId),
                                      ToQt(feature.Description)};
    _features.SetRows(features);

    // Only a rise counts: 1 to 2 is a new round, while a repeated update or a fall to a later
    // battle's first round is not.
    const bool isNewRound = std::exchange(_round, battle->Round) < battle->Round;
    emit battleChanged();
    if (isNewRound && _isFighting)
        emit roundFought();
}
