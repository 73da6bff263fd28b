#pragma once

#include <functional>
#include <string>

class Publisher;

/// The player's account with the store, and what the main menu shows of signing in. Nothing of it is stored, and
/// where the activity never answers the menu stays as it is.
class Login {
public:
    explicit Login(Publisher& publisher) : _publisher(publisher) {}

    void ClickBtnLogin();
    /// The activity's reply: a code, and after a success "/id/name/avatar".
    void TapLoginCallBack(std::string_view info);

    std::string TapObjectId, TapNickName, TapAvatar;

    /// What is shown: the window, the menu's buttons, the request to accept the privacy terms.
    bool LoginWindow = false, MainMenuContent = true, YstishiWindow = false;
    /// The terms are accepted.
    bool Ystoggle = false;
    /// After the player has signed in by the button.
    std::function<void()> OnLoginSuccess = [] {};

private:
    bool TakeAccount(std::string_view info);
    void AskToLogIn();

    Publisher& _publisher;
};
