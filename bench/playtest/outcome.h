#pragma once

#include <array>
#include <cstdio>
#include <set>
#include <span>
#include <string>
#include <vector>

/// What came of one game.
struct Outcome {
    std::string Ending; // "won", "lost", or "open" when the turns were up first
    int Turn = 0, People = 0;
    std::array<std::string, 8> Medals; // empty for a trial that was not held
    int Tombs = 0;
    std::set<std::string> Seen; // the classes of events and tasks

    /// Takes note of what goes on in the running game.
    void Watch();
    /// The running game as it stands.
    void Conclude();

    /// From the process that played the game to the one that counts.
    void Write(std::FILE* file) const;
    static Outcome Read(std::FILE* file);

    void Print(unsigned seed) const;
};

/// How the campaigns went, taken together.
void PrintTable(std::span<const Outcome> games);
/// The events and task kinds that none of the games has seen.
void PrintUnseen(std::span<const Outcome> games);
