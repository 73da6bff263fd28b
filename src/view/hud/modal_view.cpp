/*
 * Keeps whether a modal screen is open, and marks the view dirty whenever Show or Hide sets that.
 */
#include "view/hud/modal_view.h"

#include "view/map/map_pointer.h"

void ModalView::ShowInQueue()
{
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
