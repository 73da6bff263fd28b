#pragma once

#include <string>

class SocietyContext;

/// How a society stands to the player.
namespace Relationship {

/// 0 for those who have never heard of him.
float LevelOf(const SocietyContext& society);
/// The row of the table of relationships that the level falls into.
std::string IdOf(const SocietyContext& society);

}
