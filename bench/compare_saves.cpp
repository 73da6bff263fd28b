// Names every difference between two saved games. Ends with 0 when there is none, 1 when there are some, 2 on trouble.

#include "core/base/game_text.h"
#include "core/saved_game/state_comparer.h"

#include <fstream>
#include <iostream>

using namespace ReflectionCompare;

static ObjectState ReadSave(const std::string& name)
{
    std::ifstream file(name);
    if (!file)
        throw std::runtime_error("cannot read " + name);
    ObjectState state = ParseGameText(std::string(std::istreambuf_iterator(file), {}));
    NumberIds(state);
    return state;
}

int main(int count, char** arguments)
try {
    // Thrown for any wrong call. The handler around the whole body prints it and returns 2, as it
    // does for files that cannot be read.
    const std::runtime_error usage("compare_saves OLD NEW [--tolerance NUMBER] [--ignore FIELD]... [--write FOLDER]");
    // The program's name, two files and options in pairs make an odd count, so an even one means
    // an option without its value.
    if (count < 3 || count % 2 == 0)
        throw usage;
    const ObjectState before = ReadSave(arguments[1]), after = ReadSave(arguments[2]);
    double tolerance = ObjectComparer::SIGMA;
    DoNotCompare ignored;
    for (int i = 3; i < count; i += 2) {
        // An option is read together with its value. --write acts at once, before the comparison,
        // and takes no account of --ignore or --tolerance.
        const std::string option = arguments[i], value = arguments[i + 1];
        if (option == "--tolerance")
            tolerance = ToNumber(ParseGameText(value));
        else if (option == "--ignore")
            ignored.push_back(value);
        else if (option == "--write")
            WriteSnapshots(before, after, value);
        else
            throw usage;
    }
    const auto print = [](const Path& path) { std::cout << ToText(path) << '\n'; };
    return ObjectComparer(print, ignored, tolerance).AreEqual(before, after) ? 0 : 1;
} catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 2;
}
