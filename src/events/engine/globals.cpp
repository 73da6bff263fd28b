/*
 * Instantiates the class info of Globals, which its header defines completely.
 */
#include "events/engine/globals.h"

#include "core/base/describe.h"

template const ClassInfo& ClassOf<Events::Globals>();
