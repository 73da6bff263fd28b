/*
 * Reads the credits from a JSON table, picks the rows for the current language and scrolls them.
 * Show starts from the top, RunFrame moves the column until it hides itself at the end, and Press
 * pauses or ends it. After an error in the table, the rows read before it are still returned.
 */
#include "shell/menu/authors_controller.h"

#include "core/settings/localization_manager.h"
#include "core/base/log.h"
#include "core/base/platform.h"

#include <boost/json.hpp>

#include <cmath>

bool AuthorsElement::IsShownIn(std::string_view language) const
{
    if (languages.empty())
        return true;
    // With "en, ru" the first round takes "en" and leaves " ru"; the second trims the blank and
    // compares "ru".
    for (std::string_view rest = languages; !rest.empty();) {
        std::string_view code = rest.substr(0, rest.find(','));
        // No comma follows the last code, so its size plus one would reach beyond the rest; the
        // minimum prevents that.
        rest.remove_prefix(std::min(code.size() + 1, rest.size()));
        code.remove_prefix(std::min(code.find_first_not_of(' '), code.size()));
        if (code.substr(0, code.find_last_not_of(' ') + 1) == language)
            return true;
    }
    return false;
}

std::vector<AuthorsElement> AuthorsController::Rows()
{
    std::vector<AuthorsElement> rows;
    const auto table = Platform::Current().Resources.LoadText("config/credits");
    try {
        // A missing table becomes empty text, which the parser rejects, so it too ends in the log.
        const boost::json::value list = boost::json::parse(table.value_or(""));
        for (const auto& row : list.as_array()) {
            const auto text = [&row](const char* field) {
                const auto* value = row.as_object().if_contains(field);
                // A missing field reads as empty: without a type the row is left out, without
                // languages it is shown in all.
                return value ? boost::json::value_to<std::string>(*value) : "";
            };
            const AuthorsElement element{text("type"), text("value"), text("languages")};
            if (element.IsKnown() && element.IsShownIn(LocalizationManager::CurrentLanguage()))
                rows.push_back(element);
        }
    } catch (const std::exception& error) {
        LogError("The credits cannot be read: " + std::string(error.what()));
    }
    return rows;
}

void AuthorsController::Show()
{
    _position = 0;
    _isRunning = true;
    _isPaused = false;
}

void AuthorsController::Press()
{
    if (Platform::Current().IsMobile)
        Hide();
    else
        _isPaused = !_isPaused;
}

void AuthorsController::RunFrame(float seconds, float columnHeight, float screenHeight)
{
    if (!_isRunning || _isPaused)
        return;
    _position += Speed * seconds;
    // With a column of 3000.6 and a screen of 1000, the credits end once the position passes 2000,
    // about 20 seconds at speed 100.
    if (_position > std::trunc(columnHeight) - screenHeight)
        Hide();
}
