/*
 * Opens and closes a screen by a flag and a redraw; Show first closes whatever is open on the
 * map's cells.
 */
#include "shell/common/modal_view.h"

#include "core/game_controller.h"
#include "shell/common/map_pointer.h"

void ModalView::ShowInQueue()
{
    GameController::Instance().Rest();
    DialogCoroutine::Run(*this);
}

void ModalView::Show()
{
    MapPointer::Instance().HideAllTooltips();
    _isOpen = true;
    MarkDirty();
}

void ModalView::Hide()
{
    _isOpen = false;
    MarkDirty();
}
