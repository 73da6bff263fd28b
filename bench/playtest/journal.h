#pragma once

#include <cstdio>
#include <deque>
#include <string>

/// The last things that were pressed, to tell how a game came to its fault.
class Journal {
public:
    /// Before the press, which may never return.
    void Note(int turn, const std::string& press)
    {
        _turn = turn;
        _lines.push_back("turn " + std::to_string(turn) + ": " + press);
        if (_lines.size() > Length)
            _lines.pop_front();
    }
    int Turn() const { return _turn; }
    void Print() const
    {
        for (const std::string& line : _lines)
            std::printf("    %s\n", line.c_str());
    }

private:
    static constexpr std::size_t Length = 15;

    std::deque<std::string> _lines;
    int _turn = 0;
};
