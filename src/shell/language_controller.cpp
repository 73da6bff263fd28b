/*
 * Chooses, lists and stores the player's language, which is kept in the preferences under
 * "selectedLanguage".
 */
#include "shell/language_controller.h"

#include "core/platform.h"

#include <algorithm>

// The number sets the place in the list, highest first, so English with 10 leads.
static const std::vector<AvailableLanguage> Offered{
    {"en_us", "English", 10},           {"zh_CN", "简体中文", 9}, {"ru_ru", "Русский", 8},
    {"fr_fr", "Français", 7},           {"de_de", "Deutsch", 6},  {"it_it", "Italiano", 5},
    {"pt_BR", "Português (Brasil)", 4}, {"tr_tr", "Türkçe", 3},   {"id_id", "Bahasa Indonesia", 2},
    {"ms_MY", "Bahasa Melayu", 1},
};

std::string LanguageController::SelectedLocale()
{
    const std::string stored = Platform::Current().Preferences.GetString("selectedLanguage").value_or("");
    // Until a language is stored, GetLocalizationCode decides.
    return stored.empty() ? GetLocalizationCode() : stored;
}

std::vector<AvailableLanguage> LanguageController::Languages()
{
    std::vector<AvailableLanguage> languages;
    for (const AvailableLanguage& language : Offered)
        if (Platform::Current().Resources.LoadText("languages/strings_" + language.Locale))
            languages.push_back(language);
    std::ranges::sort(languages, std::greater(), &AvailableLanguage::Order);
    return languages;
}

bool LanguageController::SelectLanguage(const std::string& locale)
{
    Preferences& options = Platform::Current().Preferences;
    // With nothing stored the comparison fails, so a first choice is written too. True means that
    // the stored language changed.
    if (options.GetString("selectedLanguage") == locale)
        return false;
    options.SetString("selectedLanguage", locale);
    options.Save();
    return true;
}
