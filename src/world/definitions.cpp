#include "world/definitions.h"

#include "core/describe.h"

template const ClassInfo& ClassOf<Race>();
template const ClassInfo& ClassOf<Region>();
template const ClassInfo& ClassOf<Direction>();
