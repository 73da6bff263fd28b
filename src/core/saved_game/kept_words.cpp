/*
 * Turns words saved in one language back into the key they came from. The constructor loads the
 * files of one language after another and stops at the first in which the given key has the given
 * words. KeyOf then searches those texts backwards, from words to key, by way of Find.
 */
#include "core/saved_game/kept_words.h"

#include "core/base/platform.h"
#include "core/settings/kept_text.h"

/// Between a key and its text. The second is that of the Russian texts.
static constexpr const char* Separators[] = {";", "=="};

KeptWords::KeptWords(const std::string& key, const std::string& words)
{
    for (const std::string language :
         {"en_us", "zh_CN", "ru_ru", "fr_fr", "de_de", "it_it", "pt_BR", "tr_tr", "id_id", "ms_MY"}) {
        // The leading newline lets the first line match too, since the search below wants one
        // before the key.
        _texts = "\n";
        for (const std::string part : {"strings", "technologies", "prologue", "buildings_great", "history", "achiev"})
            _texts += Platform::Current().Resources.LoadText("languages/" + part + "_" + language).value_or("") + '\n';
        for (const std::string separator : Separators)
            if (_texts.find('\n' + key + separator + words + '\n') != _texts.npos)
                return;
    }
    // No language matched: with nothing to search, KeyOf gives words back unchanged.
    _texts.clear();
}

std::string KeptWords::KeyOf(const std::string& words) const
{
    if (const std::string key = Find(words); !key.empty())
        return key;
    // A name may stand at the end: "Now ruling: First Dynasty".
    for (std::size_t blank = words.find(' '); blank != words.npos; blank = words.find(' ', blank + 1)) {
        // In the example, the blank after "ruling:" yields the keys of "Now ruling: {0}" and
        // "First Dynasty".
        const std::string key = Find(words.substr(0, blank + 1) + "{0}"), name = Find(words.substr(blank + 1));
        if (!key.empty() && !name.empty())
            return KeptText::Of(key, name);
    }
    return words;
}

std::string KeptWords::Find(const std::string& text) const
{
    if (text.empty())
        return {};
    for (const std::string separator : Separators)
        if (const std::size_t end = _texts.find(separator + text + '\n'); end != _texts.npos) {
            const std::size_t start = _texts.rfind('\n', end) + 1;
            return _texts.substr(start, end - start);
        }
    return {};
}
