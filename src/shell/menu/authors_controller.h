#pragma once

#include <string>
#include <string_view>
#include <vector>

/// One row of the credits.
struct AuthorsElement {
    std::string type;      // "logo", "text", "header" or "empty"
    std::string value;     // the name of a picture, or the key of a text
    std::string languages; // codes with commas between them; empty: shown in all

    bool IsKnown() const { return type == "logo" || type == "text" || type == "header" || type == "empty"; }
    bool IsShownIn(std::string_view language) const;
};

/// The credits: a column that scrolls up over the whole screen until its end or the player's wish.
class AuthorsController {
public:
    /// The rows for the player's language.
    static std::vector<AuthorsElement> Rows();

    void Show();
    void Hide() { _isRunning = false; }
    /// A click pauses and goes on; on a phone any touch ends the credits.
    void Press();
    /// Moves the column, which begins and ends with an empty screen.
    void RunFrame(float seconds, float columnHeight, float screenHeight);

    bool IsRunning() const { return _isRunning; }
    float Position() const { return _position; }

    float Speed = 100;

private:
    float _position = 0;
    bool _isRunning = false;
    bool _isPaused = false;
};
