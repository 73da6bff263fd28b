#include "events/engine/globals.h"

#include "core/describe.h"

template const ClassInfo& ClassOf<Events::Globals>();
