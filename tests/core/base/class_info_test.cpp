/*
 * Checks class descriptions at run time. The small classes here give a case with known values: a
 * field is written through its description, then a method called by name shows that the value
 * arrived. The last test walks the game's class lists and compares each description with the
 * compiler's own type data and with a trip through text.
 */
#include "core/base/describe.h"
#include "core/base/game_text.h"
#include "game_driver.h"

#include <gtest/gtest.h>

#include <cxxabi.h>

namespace {

class Parent : public Described {
public:
    std::string Text;

    BOOST_DESCRIBE_CLASS(Parent, (), (Text), (), ())
};

class Child : public Parent {
public:
    // The result depends on both arguments and both fields, so a wrong one among them shows in the
    // number.
    float Scaled(int count, const std::string& note) const { return note == Text ? _scale * count : 0; }

private:
    float _scale = 1;

    BOOST_DESCRIBE_CLASS(Child, (Parent), (Scaled), (), (_scale))
};

// Its Text has the name of the inherited one, so a saved object would have two values under one
// key.
class Namesake : public Parent {
public:
    int Text = 0;

    BOOST_DESCRIBE_CLASS(Namesake, (Parent), (Text), (), ())
};

/// The first base as the compiler knows it, whatever the description says.
const std::type_info& FirstBaseOf(const std::type_info& type)
{
    // The Itanium ABI uses this type for a class with a single, public, non-virtual base at offset
    // zero. Other classes with bases have the type below; for a class without a base the reference
    // cast throws std::bad_cast.
    if (const auto* single = dynamic_cast<const abi::__si_class_type_info*>(&type))
        return *single->__base_type;
    return *dynamic_cast<const abi::__vmi_class_type_info&>(type).__base_info[0].__base_type;
}

}

TEST(ClassInfo, ReachesFieldsAndMethodsByName)
{
    Child child;
    const ClassInfo& type = ClassOf<Child>();
    const auto set = [&](std::string_view name, const Json& value) {
        const FieldInfo* field = type.FindField(name);
        field->Type->Read(value, field->In(&child));
    };

    set("_scale", "2.5");
    set("Text", "ok");
    const std::vector<Json> arguments{3, "ok"};

    // The note equals Text, so the result is 2.5 * 3 = 7.5.
    EXPECT_EQ(type.FindMethod("Scaled")->Call(child, arguments), 7.5);
    EXPECT_THROW(type.FindMethod("Scaled")->Call(child, std::span(arguments).first(1)), FormatError);
    EXPECT_THROW(set("_scale", "much"), FormatError);
    EXPECT_FALSE(type.FindField("Scale"));
}

TEST(ClassInfo, RefusesToHideASavedField)
{
    EXPECT_THROW(ClassOf<Namesake>(), std::logic_error);
}

/// A new class needs no test of its own to be saved whole.
TEST(ClassInfo, EveryClassOfTheGameComesBackFromItsText)
{
    GameDriver game;
    for (const ClassList& folder : AllClassLists()) {
        for (const auto& classOf : folder) {
            const ClassInfo& type = classOf();
            SCOPED_TRACE(type.Name);
            EXPECT_EQ(FindClass(type.Name), &type) << "two classes of one name";
            EXPECT_EQ(type.Base ? type.Base->Type : typeid(Described), FirstBaseOf(type.Type))
                << "the description names another base";
            // A class without Make cannot be built here, so only its name and base are checked.
            if (!type.Make)
                continue;
            // The object is read once before its text is taken, so the comparison is between the
            // texts of two objects that were both read.
            const auto object = ReadObject(type, ToJson(std::shared_ptr<Described>(type.Make())));
            const std::string text = ToGameText(*object);
            EXPECT_EQ(ToGameText(*ReadObject(type, ParseGameText(text))), text);
        }
    }
}
