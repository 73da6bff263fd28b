#pragma once

#include "core/base/game_text.h"

#include <string>

/// Reads the tables and maps that come with the game. A missing table, a damaged one, an id that
/// stands twice: each stops the start with one sentence that names the file and the id.
class Config {
public:
    /// A table as a list of records: `Config::Load<Tech>("technologies")`.
    template <class T>
    static std::vector<std::shared_ptr<T>> Load(std::string_view table)
    {
        return Read<std::vector<std::shared_ptr<T>>>("config/", table);
    }
    /// Any other form.
    template <class T>
    static T LoadObject(std::string_view table)
    {
        return Read<T>("config/", table);
    }
    template <class T>
    static T LoadLinker(std::string_view file)
    {
        return Read<T>("linkers/", file);
    }
    template <class T>
    static std::shared_ptr<T> LoadMap(std::string_view file)
    {
        return Read<std::shared_ptr<T>>("maps/", file);
    }

    /// Makes a table or map of its text; for files that were loaded in the background.
    template <class T>
    static T Parse(std::string_view path, std::string_view text)
    {
        return Explain(path, [&] { return FromJson<T>(ParseRows(text)); });
    }

private:
    template <class T>
    static T Read(std::string_view folder, std::string_view file)
    {
        const std::string path = std::string(folder).append(file);
        return Parse<T>(path, Text(path));
    }

    static std::string Text(const std::string& path);
    /// Rows of a table must differ in their ids.
    static Json ParseRows(std::string_view text);
    /// Adds the path to the message of a FormatError.
    static auto Explain(std::string_view path, auto read)
    {
        try {
            return read();
        } catch (const FormatError& error) {
            throw FormatError(std::string(path) + ": " + error.what());
        }
    }
};
