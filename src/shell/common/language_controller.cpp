/*
 * Chooses the language of the game: a stored code if it is offered, else the best match for the
 * system's languages, else English.
 */
#include "shell/common/language_controller.h"

#include "core/settings/global_state.h"
#include "shell/common/qt_text.h"

#include <QLocale>

#include <algorithm>

// Stored choices are compared with these codes letter by letter, case included. A changed code
// would send players who had chosen it back to the system's language.
static const std::vector<AvailableLanguage> Offered{
    {"en_us", "English", 10},           {"zh_CN", "简体中文", 9}, {"ru_ru", "Русский", 8},
    {"fr_fr", "Français", 7},           {"de_de", "Deutsch", 6},  {"it_it", "Italiano", 5},
    {"pt_BR", "Português (Brasil)", 4}, {"tr_tr", "Türkçe", 3},   {"id_id", "Bahasa Indonesia", 2},
    {"ms_MY", "Bahasa Melayu", 1},
};

std::string LanguageController::SelectedLocale()
{
    const std::string stored = GlobalState::Instance().SelectedLanguageCode();
    return std::ranges::count(Offered, stored, &AvailableLanguage::Locale) > 0
               ? stored
               : LocaleFor(QLocale::system().uiLanguages());
}

std::string LanguageController::LocaleFor(const QStringList& wanted)
{
    // The order of the wishes decides, not that of the table. Ukrainian before German gives ru_ru.
    for (const QString& code : wanted) {
        QLocale::Language language = QLocale(code).language();
        if (language == QLocale::Ukrainian || language == QLocale::Belarusian)
            language = QLocale::Russian;
        // Only the language counts, not the country, so pt_PT finds pt_BR and en_GB finds en_us.
        for (const AvailableLanguage& offered : Offered)
            if (QLocale(ToQt(offered.Locale)).language() == language)
                return offered.Locale;
    }
    return "en_us";
}

std::vector<AvailableLanguage> LanguageController::Languages()
{
    std::vector<AvailableLanguage> languages = Offered;
    std::ranges::sort(languages, std::greater(), &AvailableLanguage::Order);
    return languages;
}

bool LanguageController::SelectLanguage(const std::string& locale)
{
    GlobalState& options = GlobalState::Instance();
    // Compares with the stored code, not with SelectedLocale: picking the language that the system
    // gave still stores it and returns true.
    if (options.SelectedLanguageCode() == locale)
        return false;
    options.SetSelectedLanguageCode(locale);
    return true;
}
