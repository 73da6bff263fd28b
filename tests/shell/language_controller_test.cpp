/*
 * Checks which of the game's languages is chosen for the languages that a system prefers.
 */
#include "shell/common/language_controller.h"

#include <gtest/gtest.h>

TEST(Language, OfAFirstStartIsTheSystems)
{
    // The first wanted language that the game has wins, so nl before it gives Italian. If none
    // fits, or the list is empty, it is English.
    const std::pair<QStringList, const char*> cases[] = {{{"de-AT", "de"}, "de_de"}, {{"zh-TW", "zh-Hant-TW"}, "zh_CN"},
                                                         {{"pt-PT"}, "pt_BR"},       {{"uk-UA", "uk"}, "ru_ru"},
                                                         {{"be"}, "ru_ru"},          {{"ms-SG"}, "ms_MY"},
                                                         {{"nl-NL", "nl"}, "en_us"}, {{"nl", "it"}, "it_it"},
                                                         {{"C"}, "en_us"},           {{}, "en_us"}};
    for (const auto& [wanted, locale] : cases)
        EXPECT_EQ(LanguageController::LocaleFor(wanted), locale) << qPrintable(wanted.join(' '));
}
