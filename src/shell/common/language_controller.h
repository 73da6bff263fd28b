#pragma once

#include <string>
#include <vector>

/// A language that the game speaks, under its own name.
struct AvailableLanguage {
    std::string Locale;
    std::string Name;
    int Order; // higher comes first
};

/// The choice of the language.
class LanguageController {
public:
    static const char* GetLocalizationCode() { return "zh_CN"; }
    /// The stored language if the game speaks it, or the one for a first start.
    static std::string SelectedLocale();

    /// The languages whose texts come with the game, in the order of their buttons.
    static std::vector<AvailableLanguage> Languages();
    /// False when the language is chosen already.
    static bool SelectLanguage(const std::string& locale);
};
