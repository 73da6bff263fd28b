#pragma once

#include <map>
#include <string>
#include <string_view>

constexpr const char* Languages[] = {"en_us", "zh_CN", "ru_ru", "fr_fr", "de_de",
                                     "it_it", "pt_BR", "tr_tr", "id_id", "ms_MY"};

/// The texts of a language by key, as its files hold them.
const std::map<std::string, std::string, std::less<>>& TextsIn(const std::string& language);
/// The highest number in braces, or -1.
int HighestValue(std::string_view text);
