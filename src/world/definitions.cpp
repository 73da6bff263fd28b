/*
 * Instantiates the class descriptions of Race, Region and Direction.
 */
#include "world/definitions.h"

#include "core/base/describe.h"

template const ClassInfo& ClassOf<Race>();
template const ClassInfo& ClassOf<Region>();
template const ClassInfo& ClassOf<Direction>();
