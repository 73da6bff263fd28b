#pragma once

#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <vector>

/// What stands for {0}, {1} … in a text. Numbers are floored, and shortened from 1000 on;
/// fractions and full figures come as text.
class TextArgument {
public:
    template <class T>
    requires std::is_arithmetic_v<T> TextArgument(T number) : _number(static_cast<float>(number)), _isNumber(true) {}
    TextArgument(std::string text) : _text(std::move(text)) {}
    TextArgument(std::string_view text) : _text(text) {}
    TextArgument(const char* text) : _text(text) {}

    const std::string* Text() const { return _isNumber ? nullptr : &_text; }
    float Number() const { return _number; }

private:
    // No variant: g++ 12 takes each one that a list moves for uninitialized.
    std::string _text;
    float _number = 0;
    bool _isNumber = false;
};

/// The texts of the player's language by key.
class LocalizationManager {
public:
    using Arguments = std::vector<TextArgument>;

    /// A key without a text stands for itself.
    template <class... Values>
    static std::string Get(std::string_view key, const Values&... values)
    {
        return GetFormatted(key, {values...});
    }
    /// Leaves the numbers as they are.
    template <class... Values>
    static std::string GetWithoutRounding(std::string_view key, const Values&... values)
    {
        return GetFormatted(key, {values...}, false);
    }
    static std::string GetFormatted(std::string_view key, const Arguments& arguments, bool isRounded = true);
    static bool Has(std::string_view key) { return _dictionary.contains(std::string(key)); }

    static void LoadLanguage(const std::string& code);
    static const std::string& CurrentLanguage() { return _currentLanguage; }

    /// 1500 becomes "1.5k": cut, never rounded up. With decimals below 1000, "0.#" has one.
    static std::string GetRounded(float value, int decimals = 0);

    /// The colour names that texts may use in <color=…> become codes.
    static std::string ReplaceColorNames(std::string text);
    /// The player's comma, colon or full stop between two pieces of a sentence, with the blank that belongs to it.
    static std::string Mark(char mark);
    /// Adds the blank that is missing after punctuation such as "!".
    static std::string FixPunctuation(std::string_view text);
    /// French names of regions lose their article inside a sentence.
    static std::string WithoutArticle(std::string name);
    /// The code of the texts for a language of the device, such as "uk".
    static std::string GetCodeForLanguage(std::string_view language);

private:
    /// Files of the second form separate by "==" and never replace a text; in the others a key
    /// that comes again is an error.
    static void LoadLanguageFromFile(const std::string& resource, bool isSecondForm);
    static std::string FormatByBase(float value, float base, std::string_view label);

    static inline std::unordered_map<std::string, std::string> _dictionary;
    static inline std::string _currentLanguage;
};

/// A text in the player's language.
template <class... Values>
std::string LM(std::string_view key, const Values&... values)
{
    return LocalizationManager::Get(key, values...);
}
