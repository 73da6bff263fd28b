#include "shell/common/modal_view.h"

#include "shell/common/map_pointer.h"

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
