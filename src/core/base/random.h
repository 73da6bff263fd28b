#pragma once

#include "core/base/game_session.h"
#include "core/base/random_state.h"

#include <algorithm>
#include <vector>

/// The three sources of chance. The rules' own is saved with the game; shuffles have theirs,
/// so that they do not move it; what is only seen or heard has the third, so that a muted
/// game plays on exactly alike.
class Random : public SessionPart<Random> {
public:
    Random();

    RandomState Rules;
    RandomState Shuffles;
    RandomState Presentation;

    /// Starts all three anew, as at each start of a game scene.
    void Reseed(std::uint32_t seed);
};

/// A random element of a list that is not empty, by one draw of the rules' generator.
template <class List>
auto& RandomElement(List& list)
{
    return list[Random::Instance().Rules.Range(0, static_cast<int>(std::size(list)))];
}

/// Puts the list into a random order without touching the rules' generator.
template <class T>
void Shuffle(std::vector<T>& list)
{
    for (std::size_t rest = list.size(); rest > 1; --rest)
        std::swap(list[rest - 1], list[Random::Instance().Shuffles.Range(0, static_cast<int>(rest))]);
}

/// Adds the item unless the list has it.
template <class T>
void AddUniq(std::vector<T>& list, const T& item)
{
    if (std::find(list.begin(), list.end(), item) == list.end())
        list.push_back(item);
}
