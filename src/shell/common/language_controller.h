#pragma once

#include <QStringList>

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
    /// The language that the texts were first written in. A first start follows the system instead.
    static const char* GetLocalizationCode() { return "zh_CN"; }
    /// The stored language if the game speaks it, or the system's.
    static std::string SelectedLocale();
    /// The first of these languages that the game speaks, or the one closest to it; else English.
    static std::string LocaleFor(const QStringList& wanted);

    /// The languages whose texts come with the game, in the order of their buttons.
    static std::vector<AvailableLanguage> Languages();
    /// False when the language is chosen already.
    static bool SelectLanguage(const std::string& locale);
};
