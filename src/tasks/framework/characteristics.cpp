/*
 * Gives characteristics their start values and translates a number into a named state. One
 * constant table holds, per type, the thresholds that CurrentState reads and the name used when a
 * collection lacks the type. The collection finds entries by type through a linear search; asking
 * for the value or state of an absent one yields a neutral answer such as false, -1 or an empty
 * text, and setting it changes nothing.
 */
#include "tasks/framework/characteristics.h"

#include "core/base/describe.h"
#include "core/rules/global.h"
#include "core/settings/localization_manager.h"
#include "core/base/math_utility.h"

template const ClassInfo& ClassOf<Characteristic>();
template const ClassInfo& ClassOf<CharacteristicCollection>();

namespace {

struct Kind {
    CharacteristicType Type;
    std::string_view Name;
    bool StartsRandom;
    std::array<Characteristic::State, 3> States; // by rising MinValue
};

constexpr std::string_view Red = "mark_red", Yellow = "mark_yellow", Green = "mark_green";
// Fills the third place of kinds with two states. They start at 0 and Set stops at 100, so 101 is
// not reached and this blank state is not returned.
constexpr Characteristic::State None{"", "", 101};

using C = Characteristic;
using Type = CharacteristicType;

// Each type needs a row, as KindOf throws without one. Colours follow meaning, not size: a high
// Relationship is green, a high Danger red.
constexpr Kind Kinds[] = {
    {Type::Relationship,
     "Relationship",
     true,
     {{{C::Aggressive, Red, 0}, {C::Distrustful, Yellow, 33}, {C::Friendly, Green, 67}}}},
    {Type::Danger,
     "Danger",
     true,
     {{{C::DangerWeak, Green, 0}, {C::DangerStrong, Yellow, 33}, {C::DangerVeryStrong, Red, 67}}}},
    {Type::Infectiousness,
     "Infectiousness",
     true,
     {{{C::InfectiousnessWeak, Green, 0},
       {C::InfectiousnessStrong, Yellow, 33},
       {C::InfectiousnessVeryStrong, Red, 67}}}},
    {Type::Lethality,
     "Lethality",
     true,
     {{{C::LethalityWeak, Green, 0}, {C::LethalityStrong, Yellow, 33}, {C::LethalityVeryStrong, Red, 67}}}},
    {Type::Domesticated,
     "Domesticated",
     false,
     {{{C::DomesticatedFalse, Red, 0}, {C::DomesticatedTrue, Green, 50}, None}}},
    {Type::CityBinded, "CityBinded", false, {{{C::CityBindedFalse, Red, 0}, {C::CityBindedTrue, Green, 50}, None}}},
};

const Kind& KindOf(CharacteristicType type)
{
    const auto kind = std::ranges::find(Kinds, type, &Kind::Type);
    if (kind == std::end(Kinds))
        throw std::invalid_argument("no characteristic has the number " + std::to_string(static_cast<int>(type)));
    return *kind;
}

}

Characteristic Characteristic::Create(CharacteristicType type)
{
    Characteristic made;
    made.Type = type;
    made.Value = KindOf(type).StartsRandom ? static_cast<float>(Global::Random(1, 101)) : 0;
    return made;
}

const Characteristic::State& Characteristic::CurrentState() const
{
    const auto& states = KindOf(Type).States;
    std::size_t current = 0;
    // A threshold belongs to the state it opens: Danger 50 passes 33 but not 67 and is strong,
    // while 67 is already very strong. A value below the first threshold still gets the first
    // state.
    while (current + 1 < states.size() && Value >= states[current + 1].MinValue)
        ++current;
    return states[current];
}

const Characteristic* CharacteristicCollection::Find(CharacteristicType type) const
{
    const auto found = std::ranges::find(_characteristics, type, &Characteristic::Type);
    return found == _characteristics.end() ? nullptr : &*found;
}

bool CharacteristicCollection::StateIn(CharacteristicType type, std::string_view state) const
{
    const Characteristic* characteristic = Find(type);
    return characteristic && characteristic->CurrentState().Name == state;
}

float CharacteristicCollection::Get(CharacteristicType type) const
{
    const Characteristic* characteristic = Find(type);
    // Change relies on this too: for an absent type it computes from -1, and Set then drops the
    // result.
    return characteristic ? characteristic->Value : -1;
}

void CharacteristicCollection::Set(CharacteristicType type, float value)
{
    const auto found = std::ranges::find(_characteristics, type, &Characteristic::Type);
    // A sum from Change is cut here as well: 95 + 10 is stored as 100.
    if (found != _characteristics.end())
        found->Value = std::clamp(value, 0.0f, 100.0f);
}

void CharacteristicCollection::CopyFrom(const CharacteristicCollection& other)
{
    for (const Characteristic& characteristic : other)
        Set(characteristic.Type, characteristic.Value);
}

std::string CharacteristicCollection::GetStateName(CharacteristicType type) const
{
    const Characteristic* characteristic = Find(type);
    if (!characteristic)
        return std::string(KindOf(type).Name);
    return LocalizationManager::Get("characteristic_" + std::string(characteristic->CurrentState().Name));
}

std::string CharacteristicCollection::GetStateAmount(CharacteristicType type) const
{
    const Characteristic* characteristic = Find(type);
    // Mark is the text key, and the value with its percent sign is passed as its argument.
    return characteristic ? LocalizationManager::Get(characteristic->CurrentState().Mark,
                                                     MathUtility::ToPlainText(characteristic->Value) + "%")
                          : "";
}
