#include "data/tables.h"
#include "events/engine/lazy_event_dictionary.h"
#include "tasks/framework/task_template_source.h"
#include "project_path.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <map>
#include <regex>

namespace {

/// All classes of events, also those that are only bases of others.
std::map<std::string_view, const ClassInfo*> EventClasses()
{
    std::map<std::string_view, const ClassInfo*> classes;
    for (const ClassInfo* type : ClassesDerivedFrom(ClassOf<GameEvent>()))
        for (; type && classes.emplace(type->Name, type).second; type = type->Base) {
        }
    return classes;
}

/// The code without comments.
std::string ReadCode(const std::filesystem::path& path)
{
    std::ifstream file(path);
    std::string code;
    for (std::string line; std::getline(file, line); code += '\n')
        code += line.substr(0, line.find("//"));
    return code;
}

/// What the pattern's group matches. Regular expressions are slow, so only lines that can hold a name are searched.
std::set<std::string> Find(const std::string& code, const char* pattern)
{
    static std::map<const char*, std::regex> expressions;
    const std::regex& expression = expressions.try_emplace(pattern, pattern).first->second;
    std::set<std::string> found;
    for (std::size_t at = 0, next; at < code.size(); at = next + 1) {
        next = code.find('\n', at);
        const std::string line = code.substr(at, next - at);
        const auto opensName = [](char quote, unsigned char letter) {
            return (quote == '"' || quote == '<') && (std::isupper(letter) || letter == '_');
        };
        if (line.find("(\"") == line.npos && std::adjacent_find(line.begin(), line.end(), opensName) == line.end())
            continue;
        for (std::sregex_iterator match(line.begin(), line.end(), expression), end; match != end; ++match)
            found.insert((*match)[1]);
    }
    return found;
}

/// What names in code and tables may stand for.
struct KnownNames {
    std::map<std::string_view, const ClassInfo*> Classes = EventClasses();
    std::set<std::string> Members,
        Rows{"Horus", "Ptah", "Seth", "NoSeed", "ScoresFinalFail"}; // how games start and end

    KnownNames()
    {
        // Where the tutorial was left, as it is reported.
        Rows.insert(
            {"EndTurn", "PlaceWorker", "CreateWorker", "Luxury", "Animals", "Society", "Autosave", "Hotkeys", "Gods"});
        for (const auto& [name, type] : Classes) {
            for (const MethodInfo& method : type->Methods)
                Members.emplace(method.Name);
            for (const FieldInfo& field : type->Fields)
                Members.emplace(field.Name);
        }
        for (const ClassInfo* kind : ClassesDerivedFrom(ClassOf<TaskTemplateSource>()))
            Rows.insert(kind->Name);
        for (const std::string& table : DataTable::AllNames())
            Rows.merge(DataTable::Of(table).Ids());
    }

    bool IsEvent(const std::string& id) const { return !RegisteredEventId(id).empty(); }
    bool IsMember(const std::string& name) const { return Members.contains(name); }
};

/// In the code of events every name with a capital letter is one of the game.
void CheckEventCode(const KnownNames& known, const std::string& code)
{
    for (const std::string& name : Find(code, R"re("([A-Z]\w*[a-z]\w*)")re"))
        EXPECT_TRUE(known.IsEvent(name) || known.IsMember(name) || known.Rows.contains(name)) << name;

    // Buttons and icons call the events that stand in the same file.
    auto classes = Find(code, R"re(ClassOf<(Events::\w+)>\(\);)re");
    if (const std::size_t at = code.find("\nvoid "); at != code.npos) // a long event fills several
        classes.insert("Events::" + code.substr(at + 6, code.find("::", at) - at - 6));
    for (const char* call : {R"re(\.Method = "(\w+)")re", R"re(ExecuteInQueue\("(\w+)")re"})
        for (const std::string& method : Find(code, call))
            EXPECT_TRUE(std::ranges::any_of(classes,
                                            [&](const std::string& name) {
                                                const auto type = known.Classes.find(name);
                                                return type != known.Classes.end() && type->second->FindMethod(method);
                                            }))
                << "no event here describes the method " << method;
}

/// Other rules name events, and what they want of them, in a few calls.
void CheckOtherCode(const KnownNames& known, const std::string& code)
{
    for (
        const std::string& id : Find(
            code,
            R"re((?:RunEvent|RunClonedEvent|FindEvent|CanStart|QueueEvent|WasEvent\w+|IsEventActive|AddEventToQueue\w*)\("(\w+)")re"))
        EXPECT_TRUE(known.IsEvent(id)) << id;
    for (const char* call : {R"re((?:SafeCall|CallFunction<\w+>)\("(\w+)")re", R"re(->(?:Set|Get<[^>]*>)\("(\w+)")re"})
        for (const std::string& name : Find(code, call))
            EXPECT_TRUE(known.IsMember(name)) << name;
}

}

TEST(EveryName, InCodeStandsForSomething)
{
    const KnownNames known;
    for (const auto& file : std::filesystem::recursive_directory_iterator(ProjectPath("src"))) {
        const std::string path = file.path();
        if (file.path().extension() != ".cpp" && file.path().extension() != ".h")
            continue;
        SCOPED_TRACE(path);
        const std::string code = ReadCode(file.path());
        const bool isOfEvents =
            path.find("/src/events/") != std::string::npos || code.find("namespace Events {\n\n") != std::string::npos;
        (isOfEvents ? CheckEventCode : CheckOtherCode)(known, code);
    }

    for (const char* setting :
         {"GenerateScoresScreenRestart", "GenerateScoresScreenExit", "OnAutoSaveFunction", "OnQuickSaveFunction"}) {
        const std::string method = Settings().Text(setting);
        EXPECT_TRUE(FindClass("Events::Functions")->FindMethod(method)) << method;
    }
}
