#pragma once

#include <string>

/// For a text that a saved game keeps: its key with a value, which is a key too. `LocalizationManager::Get` says it in
/// the language of the day.
struct KeptText {
    static constexpr char Joint = '\x1f';

    static std::string Of(const std::string& key, const std::string& value) { return key + Joint + value; }
};
