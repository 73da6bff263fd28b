/*
 * Fills one dictionary from the text files of a language and turns keys into finished sentences.
 * LoadLanguage empties it and reads the files in a fixed order, where the first text for a key
 * stays. GetFormatted looks a key up, turns the arguments into texts and lets Format put them into
 * the braces. Dictionary and language are static and have no lock, so a load must not overlap with
 * a lookup. The remaining helpers adjust colours, punctuation and articles.
 */
#include "core/settings/localization_manager.h"

#include "core/settings/global_config.h"
#include "core/settings/kept_text.h"
#include "core/base/log.h"
#include "core/base/platform.h"

#include <boost/algorithm/string/replace.hpp>

#include <array>
#include <cmath>
#include <cstdio>
#include <stdexcept>

namespace {

constexpr std::array Parts{"technologies", "prologue", "buildings_great", "history", "achiev"};

constexpr std::array<std::pair<std::string_view, std::string_view>, 7> ColorCodes{{
    {"green", "#00ff00ff"},
    {"red", "#ff3f3fff"},
    {"blue", "#60b0f4ff"},
    {"gray", "#bebebeff"},
    {"purple", "#FF00E3FF"},
    {"magenta", "#ee72ffFF"},
    {"cyan", "#41ccccFF"},
}};

std::string_view TrimAll(std::string_view text, char unwanted)
{
    while (text.starts_with(unwanted))
        text.remove_prefix(1);
    while (text.ends_with(unwanted))
        text.remove_suffix(1);
    return text;
}

/// Replaces {0}, {1} … and turns doubled braces into single ones.
std::string Format(std::string_view text, const std::vector<std::string>& values)
{
    std::string result;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const char letter = text[i];
        if (letter != '{' && letter != '}') {
            result += letter;
            continue;
        }
        // A doubled brace: one is written and i++ skips its twin, so "{{0}}" gives "{0}" and is
        // not a placeholder.
        if (i + 1 < text.size() && text[i + 1] == letter) {
            result += text[i++];
            continue;
        }
        const std::size_t end = text.find('}', i);
        if (letter == '}' || end == std::string_view::npos)
            throw std::invalid_argument("a brace stands alone");
        // At most three digits are read, which keeps the index below 1000; a fourth one fails the
        // test below.
        std::size_t index = 0, digits = 0;
        for (++i; i < end && text[i] >= '0' && text[i] <= '9' && digits < 3; ++i, ++digits)
            index = index * 10 + std::size_t(text[i] - '0');
        // What follows a colon or comma is accepted and ignored: "{0:0.#}" puts in the value just
        // as "{0}" does.
        if (digits == 0 || (i != end && text[i] != ':' && text[i] != ','))
            throw std::invalid_argument("no number stands in the braces");
        if (index >= values.size())
            throw std::invalid_argument("there is no value {" + std::to_string(index) + "}");
        result += values[index];
        i = end;
    }
    return result;
}

/// The first character of a UTF-8 text.
std::string_view FirstLetter(std::string_view text)
{
    std::size_t size = 1;
    while (size < text.size() && (text[size] & 0xC0) == 0x80)
        ++size;
    return text.substr(0, size);
}

bool WantsBlankAfter(std::string_view letter)
{
    // The plain full stop, comma and colon are left out, so 1.5 and 12:30 stay whole.
    constexpr std::string_view punctuation = "!%&'*;?@[]_¡§«¶·»¿‐‑‒–—―‖‘’‚“”„†‡•…‰′″‹›"
                                             "、。《》「」『』【】〔〕！％＆（），－．／：；？＠［］＿｛｝";
    return punctuation.find(letter) != std::string_view::npos;
}

std::string PlainNumber(float value, int decimals = 6)
{
    // Rounded before printing, so that a half goes away from zero: 2.5 without decimals gives 3,
    // where printf alone would commonly give 2.
    const double unit = std::pow(10, decimals);
    char digits[64];
    std::snprintf(digits, sizeof digits, "%.*f", decimals, std::round(double(value) * unit) / unit);
    std::string text = digits;
    // Zeros go only behind a point, or 100 would shrink to 1. So 2.500000 becomes 2.5, and
    // 3.000000 loses its point below.
    if (text.find('.') != std::string::npos)
        text.erase(text.find_last_not_of('0') + 1);
    if (text.ends_with('.'))
        text.pop_back();
    return text == "-0" ? "0" : text;
}

}

std::string LocalizationManager::GetFormatted(std::string_view key, const Arguments& arguments, bool isRounded)
{
    const auto known = _dictionary.find(std::string(key));
    if (known == _dictionary.end()) {
        // Exactly one joint is allowed, so both halves are free of it and the nested Get calls go
        // no deeper. The value is looked up first and then fills {0} in the text of the key.
        const std::size_t joint = key.find(KeptText::Joint);
        const bool isKept = joint != key.npos && joint == key.rfind(KeptText::Joint); // a saved game may hold anything
        return isKept ? Get(key.substr(0, joint), Get(key.substr(joint + 1))) : std::string(key);
    }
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
        // A mistake in a translation comes back as text, so the caller need not catch it.
        return std::string("ERROR: ") + error.what();
    }
}

void LocalizationManager::LoadLanguage(const std::string& code)
{
    _dictionary.clear();
    _currentLanguage = code;
    // These come first, so their texts win over the same key in the strings file or the manual
    // one.
    for (const std::string part : Parts)
        LoadLanguageFromFile("languages/" + part + "_" + code, false);
    LoadLanguageFromFile("languages/strings_" + code, code == "ru_ru");
    const GlobalConfig& settings = GlobalConfig::Instance();
    if (settings.UseManualLocalization)
        LoadLanguageFromFile("languages/" + settings.ManualLocalizationFile, true);
}

void LocalizationManager::LoadLanguageFromFile(const std::string& resource, bool isSecondForm)
{
    const std::optional<std::string> file = Platform::Current().Resources.LoadText(resource);
    if (!file)
        return LogError("Failed to load localization file: " + resource);

    const std::string_view separator = isSecondForm ? "==" : ";";
    std::string key, text;
    const auto fail = [&](std::string_view line, std::string_view reason) {
        LogError("Failed parse localization key " + std::string(line) + ": " + key + " " + text
                 + "; Exception: " + std::string(reason) + "\nfile: " + resource);
    };
    for (std::string_view rest = *file; !rest.empty();) {
        const std::string_view line = rest.substr(0, rest.find('\n'));
        rest.remove_prefix(std::min(line.size() + 1, rest.size()));
        if (line.find_first_not_of(" \t\r") == std::string_view::npos)
            continue;
        // Only the first separator counts: "a;b;c" has the key a and the text "b;c".
        const std::size_t end = line.find(separator);
        if (end == std::string_view::npos) {
            fail(line, "no separator");
            continue;
        }
        key = TrimAll(line.substr(0, end), '"');
        // The carriage return has to go first, or the closing quote would not stand at the end and
        // would stay.
        text = TrimAll(TrimAll(line.substr(end + separator.size()), '\r'), '"');
        boost::replace_all(text, "\\n", "\n");
        // emplace leaves an existing text alone in both forms; they differ only in the report.
        if (!_dictionary.emplace(key, text).second && !isSecondForm)
            fail(line, "the key is there already");
    }
}

std::string LocalizationManager::GetRounded(float value, int decimals)
{
    constexpr std::array<std::pair<float, std::string_view>, 5> steps{{
        {1e15f, "ui_short_quadrillion"},
        {1e12f, "ui_short_trillion"},
        {1e9f, "ui_short_billion"},
        {1e6f, "ui_short_million"},
        {1e3f, "ui_short_thousand"},
    }};
    // From the largest step down, so the first one reached is the right one; abs lets -2000 be
    // shortened like 2000.
    for (const auto& [base, suffix] : steps)
        if (std::abs(value) >= base) {
            const auto label = _dictionary.find(std::string(suffix));
            return label == _dictionary.end() ? "" : FormatByBase(value, base, label->second);
        }
    // Without decimals the number is floored, so 999.9 gives 999 and -0.5 gives -1; with them it
    // is rounded, so 1.25 with one gives 1.3.
    return PlainNumber(decimals > 0 ? value : std::floor(value), decimals);
}

std::string LocalizationManager::FormatByBase(float value, float base, std::string_view label)
{
    // 2750 with base 1000 has whole 2, tenth 100 and rest 750, which makes 2.7; 12750 has two
    // digits in front and gives 12.
    const float whole = std::trunc(value / base), tenth = base / 10;
    const float rest = std::abs(std::fmod(value, base));
    std::string text = PlainNumber(whole, 0);
    if (rest > tenth && std::abs(whole) <= 9)
        text += "." + std::to_string(int(rest / tenth));
    return text.append(label);
}

std::string LocalizationManager::ReplaceColorNames(std::string text)
{
    for (const auto& [name, code] : ColorCodes)
        boost::replace_all(text, "<color=" + std::string(name) + ">", "<color=" + std::string(code) + ">");
    return text;
}

std::string LocalizationManager::Mark(char mark)
{
    if (_currentLanguage == "zh_CN")
        return mark == ',' ? "，" : mark == ':' ? "：" : "。";
    return {mark, ' '};
}

std::string LocalizationManager::FixPunctuation(std::string_view text)
{
    std::string result;
    bool isAfterPunctuation = false;
    for (std::size_t i = 0, size; i < text.size(); i += size) {
        const std::string_view letter = FirstLetter(text.substr(i));
        size = letter.size();
        // The blank is put before the next character, so none is added at the end: "Go!Now"
        // becomes "Go! Now".
        if (isAfterPunctuation && letter != " ")
            result += ' ';
        result += letter;
        isAfterPunctuation = WantsBlankAfter(letter);
    }
    return result;
}

std::string LocalizationManager::WithoutArticle(std::string name)
{
    // The blank inside each article keeps "de " from matching "des Alpes"; one article goes at
    // most.
    if (_currentLanguage == "fr_fr")
        for (const std::string_view article : {"du ", "de ", "des ", "d'"})
            if (name.starts_with(article))
                return name.substr(article.size());
    return name;
}

std::string LocalizationManager::GetCodeForLanguage(std::string_view language)
{
    constexpr std::array<std::pair<std::string_view, const char*>, 7> codes{{
        {"be", "ru_ru"},
        {"ru", "ru_ru"},
        {"uk", "ru_ru"},
        {"de", "de_de"},
        {"es", "es_es"},
        {"fr", "fr_fr"},
        {"zh", "zh-CHS"},
    }};
    for (const auto& [known, code] : codes)
        if (known == language)
            return code;
    return "en_us";
}
