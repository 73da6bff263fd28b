/*
 * Shows the ScoresSheet that an event dialog carries in its Extras. Having such a sheet is what
 * makes a dialog this view's own, so ChoosePictures relies on IsMine having accepted the dialog.
 */
#include "view/hud/dialogs/scores_view.h"

#include "events/engine/interface/scores_dialog.h"
#include "shell/common/qt_text.h"

static const ScoresSheet* SheetOf(const EventDialog* dialog)
{
    // The cast gives null for empty Extras as for those of another type, so callers need one test.
    return dialog ? dynamic_cast<const ScoresSheet*>(dialog->Extras.get()) : nullptr;
}

bool ScoresView::IsMine(const EventDialog& dialog) const
{
    return SheetOf(&dialog);
}

void ScoresView::ChoosePictures(const EventDialog& dialog)
{
    _fresco = FrescoNamed(SheetOf(&dialog)->FrescoBackground);
    _figures = FrescoNamed(dialog.Fresco);
}

void ScoresView::UpdateState()
{
    EventDialogView::UpdateState();
    const ScoresSheet* sheet = SheetOf(EventDialogController::Instance().Shown());
    if (!sheet)
        return;
    // A copy, since the extra card joins the others only for display. One without an icon counts
    // as absent.
    std::vector<ScoresSheet::Card> cards = sheet->Cards;
    if (!sheet->ExtraCard.IconId.empty())
        cards.push_back(sheet->ExtraCard);
    _cards.clear();
    for (const auto& card : cards)
        _cards << QVariantMap{{"icon", ToQt(card.IconId)}, {"tooltip", ToQt(card.Tooltip)}};
    _trials.clear();
    for (const auto& trial : sheet->Trials)
        _trials << QVariantMap{{"name", ToQt(trial.Name)},
                               {"status", ToQt(trial.Status)},
                               {"score", ToQt(trial.Score)},
                               {"medal", ToQt(trial.Medal)}};
    _prologueScore = ToQt(sheet->PrologueScore);
    _total = ToQt(sheet->Total);
}
