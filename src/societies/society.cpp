/*
 * Instantiates ClassOf here for the society records and tables, so that each class description has
 * one explicit definition.
 */
#include "societies/society.h"

#include "core/base/describe.h"

template const ClassInfo& ClassOf<SocietyRelationship>();
template const ClassInfo& ClassOf<SocietyRelationshipInfo>();
template const ClassInfo& ClassOf<Society>();
template const ClassInfo& ClassOf<SocietyInfo>();
template const ClassInfo& ClassOf<SocietyCult>();
template const ClassInfo& ClassOf<SocietyActivity>();
