/*
 * Titles a concept by its id, and writes its unlocking and year to both the record and
 * GlobalState.
 */
#include "world/gallery_concept.h"

#include "core/base/describe.h"
#include "core/settings/global_state.h"
#include "core/settings/localization_manager.h"

template const ClassInfo& ClassOf<GalleryConcept>();

std::string GalleryConceptContext::Title() const
{
    return LM("wonder_title_" + Id());
}

void GalleryConceptContext::SetUnlocked(bool value)
{
    // Both places are written before subscribers hear of it.
    _concept->Unlocked = value;
    GlobalState::Instance().SetConcept(Id(), value);
    NotifySubscribers();
}

void GalleryConceptContext::SetYear(int value)
{
    _concept->Year = value;
    GlobalState::Instance().SetConceptYear(Id(), value);
    NotifySubscribers();
}
