/*
 * Copies the event dialog on screen into properties and hands the presses back to
 * EventDialogController. A change there marks the view dirty; UpdateState then asks IsMine whether
 * the layout belongs to this view and lets ChoosePictures set the paintings, and subclasses
 * override both. All presses pass IsPressMeant first, which relies on the time when the last
 * dialog was hidden.
 */
#include "view/hud/dialogs/event_dialog_view.h"

#include "events/engine/interface/event_dialog.h"
#include "shell/common/glance.h"
#include "shell/common/sprite_providers.h"
#include "shell/common/map_pointer.h"
#include "shell/common/qt_text.h"

#include <QImageReader>

namespace {

/// That of the paintings made to stand over a text.
constexpr qreal WideShape = 1200.0 / 560;

EventDialogController& Dialogs()
{
    return EventDialogController::Instance();
}

qreal ShapeOf(const QUrl& picture)
{
    // The reader takes the size without decoding the whole picture. No picture, or one that cannot
    // be read, gives 0.
    const QSizeF size = picture.isEmpty() ? QSize() : QImageReader(picture.toLocalFile()).size();
    return size.isEmpty() ? 0 : size.width() / size.height();
}

}

EventDialogView::EventDialogView(QObject* parent) : ContextView(parent)
{
    On(Dialogs().OnChanged, [this] {
        MarkDirty();
        if (Dialogs().Shown())
            return;
        // Forgotten, so that a later dialog at the same address still counts as new.
        _page = nullptr;
        _hiddenAt = RoutineRunner::Instance().Now();
        emit hidden();
    });
}

QUrl EventDialogView::FrescoNamed(const std::string& name)
{
    if (name.empty())
        return {};
    const QString file = FrescProvider::GetIcon(ToQt(name));
    // A name unknown to the first provider is looked up among the tech frescoes.
    return QUrl::fromLocalFile(file.isEmpty() ? TechFrescProvider::GetIcon(ToQt(name)) : file);
}

bool EventDialogView::IsMine(const EventDialog& dialog) const
{
    return dialog.Layout != "battle" && dialog.Layout != "scores";
}

void EventDialogView::UpdateState()
{
    const EventDialog* dialog = Dialogs().Shown();
    _isShown = dialog && IsMine(*dialog);
    // The texts and pictures keep their last values while hidden.
    if (!_isShown)
        return;
    // Tooltips go only when another dialog comes, not when the same one is updated.
    if (std::exchange(_page, dialog) != dialog)
        MapPointer::Instance().HideAllTooltips();
    _header = ToQt(dialog->Header());
    _message = ToQt(dialog->Message());
    ChoosePictures(*dialog);
    QList<AnswerRow> answers;
    // The key is the place in Buttons, the number that answer passes on to Press.
    for (const DialogButton& button : dialog->Buttons)
        answers << AnswerRow{int(answers.size()), ToQt(button.Text()), ToQt(button.Tooltip()), button.IsLocked()};
    _answers.SetRows(answers);
    _hasCloseButton = dialog->HasCloseButton;
    _canClose = !dialog->LockCloseButton;
}

void EventDialogView::ChoosePictures(const EventDialog& dialog)
{
    // Cleared first, since not every layout sets all four.
    _fresco = _figures = _leftSide = _rightSide = QUrl();
    if (dialog.Layout == "raid") { // its "foreground" is the land on which the two sides meet
        _fresco = FrescoNamed(dialog.Foreground);
        _leftSide = FrescoNamed(dialog.Fresco);
        _rightSide = FrescoNamed(dialog.RightFresco);
    } else if (dialog.Layout != "no_fresc") {
        _fresco = FrescoNamed(dialog.Fresco);
        _figures = FrescoNamed(dialog.Foreground);
    }
    // Without a fresco the figures give the shape. A picture of 600 by 800 gives 0.75, which is
    // below 1 and so goes beside the text.
    _frescoShape = dialog.Layout == "raid" ? WideShape : ShapeOf(_fresco.isEmpty() ? _figures : _fresco);
    // An upright picture over the text would be a stamp.
    _isFrescoBeside = _frescoShape > 0 && (dialog.Layout == "left" || dialog.Layout == "tech" || _frescoShape < 1);
}

bool EventDialogView::IsPressMeant() const
{
    return RoutineRunner::Instance().Now() >= _hiddenAt + Glance::DoubleClick;
}

void EventDialogView::answer(int index)
{
    if (!IsPressMeant())
        return;
    // Sent before Press, while the answered dialog is still the current one.
    emit answering();
    Dialogs().Press(std::size_t(index));
}

void EventDialogView::pressClose()
{
    if (IsPressMeant())
        Dialogs().PressCloseButton();
}

void EventDialogView::pressRedCross()
{
    if (IsPressMeant())
        Dialogs().PressRedCross();
}

void EventDialogView::pressEscape()
{
    if (IsPressMeant())
        Dialogs().PressEscape();
}
