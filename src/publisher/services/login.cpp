/*
 * Leads the player through signing in by switching the flags for what is shown. ClickBtnLogin
 * sends the request once the terms are accepted, and TapLoginCallBack sorts the reply by the code
 * before its first slash: it keeps the account, asks for a login or opens the window again. Other
 * codes change nothing.
 */
#include "publisher/services/login.h"

#include "core/settings/global_state.h"
#include "publisher/publisher.h"
#include "publisher/services/activity.h"

#include <algorithm>

void Login::ClickBtnLogin()
{
    YstishiWindow = !Ystoggle;
    if (!Ystoggle)
        return;
    if (GlobalState& options = GlobalState::Instance(); options.getInt("randomFourDigit") == 0)
        options.setInt("randomFourDigit", _publisher.Chance.Range(1000, 10'000));
    Activity::Call(Activity::LogIn);
}

void Login::TapLoginCallBack(std::string_view info)
{
    constexpr std::string_view Refusals[] = {"LoginFaile", "PERIOD_RESTRICT", "REAL_NAME_STOP", "LENGTH_LONG"};
    const std::string_view code = info.substr(0, info.find('/'));
    if (code == "LoginSuccess") { // there was one at the start
        TakeAccount(info);
    } else if (code == "LOGIN_SUCCESS" && TakeAccount(info)) {
        LoginWindow = false;
        MainMenuContent = true;
        OnLoginSuccess();
    } else if (code == "IsLoginFalse") {
        AskToLogIn();
    } else if (std::ranges::count(Refusals, code)) {
        LoginWindow = true;
    }
}

bool Login::TakeAccount(std::string_view info)
{
    // Each cut in next removes a field and its slash, so three slashes must be there or
    // remove_prefix would pass the end.
    if (std::ranges::count(info, '/') < 3)
        return false;
    const auto next = [&info] {
        const std::string field(info.substr(0, info.find('/')));
        info.remove_prefix(field.size() + 1);
        return field;
    };
    // From "LoginSuccess/7/Ann/x/y.png" the code is dropped, 7 and Ann are cut off, and x/y.png
    // remains.
    next();
    TapObjectId = next();
    TapNickName = next();
    TapAvatar = info; // an address, with slashes of its own
    return true;
}

void Login::AskToLogIn()
{
    LoginWindow = true;
    MainMenuContent = false;
    if (GlobalState& options = GlobalState::Instance(); options.getInt("isOneLogin") == 0) {
        Ystoggle = false;
        options.setInt("isOneLogin", 1);
    }
}
