#pragma once

#include <string>

/// The texts of the language in which a game was saved. Older games keep words where newer ones keep the key.
class KeptWords {
public:
    /// That language is the one in which the key has these words.
    KeptWords(const std::string& key, const std::string& words);

    /// What `LocalizationManager::Get` makes such words of in any language; words that it does not know stay.
    std::string KeyOf(const std::string& words) const;

private:
    std::string Find(const std::string& text) const;

    std::string _texts; // the lines of all files
};
