/*
 * Holds the texts of one language by key and turns them into what is shown. LoadLanguage empties
 * the dictionary and fills it from several files, where the first text for a key stays.
 * GetFormatted finds a text, writes its arguments as words or numbers and lets Format put them in.
 * Large numbers are shortened by GetRounded, whose labels come from the same dictionary, so a
 * language must be loaded first.
 */
#include "core/localization_manager.h"

#include "core/log.h"
#include "core/platform.h"

#include <array>
#include <cmath>
#include <cstdio>
#include <stdexcept>

namespace {

// Each name becomes a file name with the language code: "history" and "ru_ru" give
// "languages/history_ru_ru".
constexpr std::array Parts{"technologies", "prologue", "buildings_great", "history", "achiev"};

constexpr std::array<std::pair<std::string_view, std::string_view>, 6> ColorCodes{{
    {"green", "#00ff00ff"},
    {"red", "#ff3f3fff"},
    {"blue", "#60b0f4ff"},
    {"gray", "#bebebeff"},
    {"purple", "#FF00E3FF"},
    {"magenta", "#ee72ffFF"},
}};

// Strips the character from both ends as often as it stands there; a text of nothing else becomes
// empty.
std::string_view TrimAll(std::string_view text, char unwanted)
{
    while (text.starts_with(unwanted))
        text.remove_prefix(1);
    while (text.ends_with(unwanted))
        text.remove_suffix(1);
    return text;
}

void ReplaceAll(std::string& text, std::string_view from, std::string_view to)
{
    // The search goes on behind the inserted text, so a replacement that contains `from` is not
    // replaced again. `from` must not be empty.
    for (std::size_t at = 0; (at = text.find(from, at)) != std::string::npos; at += to.size())
        text.replace(at, from.size(), to);
}

/// Replaces {0}, {1} … and turns doubled braces into single ones.
std::string Format(std::string_view text, const std::vector<std::string>& values)
{
    // "{1} of {0}" with the values 10 and 3 gives "3 of 10", and "{{x}}" gives "{x}". Bad braces
    // throw, which GetFormatted catches.
    std::string result;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const char letter = text[i];
        if (letter != '{' && letter != '}') {
            result += letter;
            continue;
        }
        if (i + 1 < text.size() && text[i + 1] == letter) {
            // The extra step skips the second brace of the pair.
            result += text[i++];
            continue;
        }
        const std::size_t end = text.find('}', i);
        if (letter == '}' || end == std::string_view::npos)
            throw std::invalid_argument("a brace stands alone");
        std::size_t index = 0, digits = 0;
        // Three digits at most keep the index from overflowing; a fourth is left standing and
        // fails the check below.
        for (++i; i < end && text[i] >= '0' && text[i] <= '9' && digits < 3; ++i, ++digits)
            index = index * 10 + std::size_t(text[i] - '0');
        // After the number a colon or comma may open a format, which is skipped: "{0:N2}" puts the
        // value in as it is.
        if (digits == 0 || (i != end && text[i] != ':' && text[i] != ','))
            throw std::invalid_argument("no number stands in the braces");
        if (index >= values.size())
            throw std::invalid_argument("there is no value {" + std::to_string(index) + "}");
        result += values[index];
        i = end;
    }
    return result;
}

std::string PlainNumber(float value, int decimals = 6)
{
    const double unit = std::pow(10, decimals);
    // Room for the largest float, 39 digits before the point, with sign and six decimals.
    char digits[64];
    // Rounded beforehand so that halves go away from zero: 2.5 without decimals gives "3", where
    // printf alone may give "2".
    std::snprintf(digits, sizeof digits, "%.*f", decimals, std::round(double(value) * unit) / unit);
    std::string text = digits;
    // Zeros are cut only behind a point: "1.500000" becomes "1.5" and "3.000000" becomes "3.",
    // which loses its point next, while "100" stays whole.
    if (text.find('.') != std::string::npos)
        text.erase(text.find_last_not_of('0') + 1);
    if (text.ends_with('.'))
        text.pop_back();
    // A tiny negative number rounds to "-0", which is shown as "0".
    return text == "-0" ? "0" : text;
}

}

std::string LocalizationManager::GetFormatted(std::string_view key, const Arguments& arguments, bool isRounded)
{
    const auto known = _dictionary.find(std::string(key));
    // An unknown key is returned as its own text, without arguments.
    if (known == _dictionary.end())
        return std::string(key);
    isRounded &= key != "wonder_year"; // years are never shortened
    std::vector<std::string> values;
    for (const TextArgument& argument : arguments)
        if (const std::string* text = argument.Text())
            values.push_back(*text);
        else
            values.push_back(isRounded ? GetRounded(argument.Number()) : PlainNumber(argument.Number()));
    try {
        return Format(known->second, values);
    } catch (const std::invalid_argument& error) {
        return std::string("ERROR: ") + error.what();
    }
}

void LocalizationManager::LoadLanguage(const std::string& code)
{
    _dictionary.clear();
    _currentLanguage = code;
    // These go in before the strings file, so their text wins where both have the same key.
    for (const std::string part : Parts)
        LoadLanguageFromFile("languages/" + part + "_" + code, false);
    LoadLanguageFromFile("languages/strings_" + code, code == "ru_ru");
}

void LocalizationManager::LoadLanguageFromFile(const std::string& resource, bool isSecondForm)
{
    const std::optional<std::string> file = Platform::Current().Resources.LoadText(resource);
    if (!file)
        return LogError("Failed to load localization file: " + resource);

    const std::string_view separator = isSecondForm ? "==" : ";";
    std::string key, text;
    // For a line without a separator, the key and text in the message are those of the last line
    // that had one.
    const auto fail = [&](std::string_view line, std::string_view reason) {
        LogError("Failed parse localization key " + std::string(line) + ": " + key + " " + text + "; Exception: "
                 + std::string(reason) + "\nfile: " + resource);
    };
    for (std::string_view rest = *file; !rest.empty();) {
        const std::string_view line = rest.substr(0, rest.find('\n'));
        // The last line may lack a line break; the minimum keeps the cut within the text.
        rest.remove_prefix(std::min(line.size() + 1, rest.size()));
        if (line.find_first_not_of(" \t\r") == std::string_view::npos)
            continue;
        // The first separator splits the line, so later ones belong to the text: `a;b;c` gives key
        // "a" and text "b;c".
        const std::size_t end = line.find(separator);
        if (end == std::string_view::npos) {
            fail(line, "no separator");
            continue;
        }
        key = TrimAll(line.substr(0, end), '"');
        // The carriage return goes first, as it stands behind the closing quote and would shield
        // it.
        text = TrimAll(TrimAll(line.substr(end + separator.size()), '\r'), '"');
        ReplaceAll(text, "\\n", "\n");
        // An existing key keeps its text. In the second form this passes silently, otherwise it is
        // logged.
        if (!_dictionary.emplace(key, text).second && !isSecondForm)
            fail(line, "the key is there already");
    }
}

std::string LocalizationManager::GetRounded(float value, int decimals)
{
    constexpr std::array<std::pair<double, std::string_view>, 5> steps{{
        {1e15, "ui_short_quadrillion"},
        {1e12, "ui_short_trillion"},
        {1e9, "ui_short_billion"},
        {1e6, "ui_short_million"},
        {1e3, "ui_short_thousand"},
    }};
    // From the largest down, so 2,500,000 stops at the million and not at the thousand.
    for (const auto& [base, suffix] : steps)
        if (std::abs(value) >= float(base)) {
            const auto label = _dictionary.find(std::string(suffix));
            return label == _dictionary.end() ? "" : FormatByBase(value, base, label->second);
        }
    // Without decimals small numbers are rounded down: 12.7 gives "12".
    return PlainNumber(decimals > 0 ? value : std::floor(value), decimals);
}

std::string LocalizationManager::FormatByBase(float value, double base, std::string_view label)
{
    const double whole = std::trunc(value / base), tenth = base / 10;
    const double rest = std::abs(std::fmod(double(value), base));
    std::string text = PlainNumber(float(whole), 0);
    // One digit follows the point, cut and not rounded, and only up to 9 whole units: 2,540,000 by
    // million gives "2.5", 12,500,000 gives "12", and 1,050,000 gives "1", its rest being below a
    // tenth.
    if (rest > tenth && std::abs(whole) <= 9)
        text += "." + std::to_string(int(rest / tenth));
    return text.append(label);
}

std::string LocalizationManager::ReplaceColorNames(std::string text)
{
    for (const auto& [name, code] : ColorCodes)
        ReplaceAll(text, "<color=" + std::string(name) + ">", "<color=" + std::string(code) + ">");
    return text;
}

std::string LocalizationManager::FixPunctuation(std::string_view text)
{
    // Of the punctuation in the alphabet of the keys only these want a blank after them.
    constexpr std::string_view wantsBlank = "!%&'*;?@[]_";
    std::string result;
    for (const char letter : text) {
        // The blank goes in when the next letter arrives, so "Yes!No" becomes "Yes! No", while a
        // mark at the end or before a blank gets none.
        if (letter != ' ' && !result.empty() && wantsBlank.find(result.back()) != std::string_view::npos)
            result += ' ';
        result += letter;
    }
    return result;
}
