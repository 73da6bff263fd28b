#pragma once

#include "core/base/class_info.h"

/// The numbers are those of saved games.
enum class CharacteristicType {
    Relationship = 1,
    Danger = 2,
    Infectiousness = 6,
    Lethality = 7,
    Domesticated = 14,
    CityBinded = 15
};

/// A number from 0 to 100 that a living or spreading thing carries, read by named states.
class Characteristic {
public:
    struct State {
        std::string_view Name;
        std::string_view Mark; // text key that shows the value in the state's colour
        float MinValue;        // up to the next state's
    };

    static constexpr std::string_view Aggressive = "relationship_aggressive", Distrustful = "relationship_distrustful",
                                      Friendly = "relationship_friendly", DangerWeak = "danger_weak",
                                      DangerStrong = "danger_strong", DangerVeryStrong = "danger_very_strong",
                                      InfectiousnessWeak = "infectiousness_weak",
                                      InfectiousnessStrong = "infectiousness_strong",
                                      InfectiousnessVeryStrong = "infectiousness_very_strong",
                                      LethalityWeak = "lethality_weak", LethalityStrong = "lethality_strong",
                                      LethalityVeryStrong = "lethality_very_strong",
                                      DomesticatedFalse = "domesticated_false", DomesticatedTrue = "domesticated_true",
                                      CityBindedFalse = "cityBinded_false", CityBindedTrue = "cityBinded_true";

    /// Of that type with its start value, which is random for most.
    static Characteristic Create(CharacteristicType type);

    CharacteristicType Type{};
    float Value = 0;

    const State& CurrentState() const;

    BOOST_DESCRIBE_CLASS(Characteristic, (), (Type, Value), (), ())
};

class CharacteristicCollection {
public:
    bool Has(CharacteristicType type) const { return Find(type); }
    bool StateIn(CharacteristicType type, std::string_view state) const;

    /// -1 when there is none of that type.
    float Get(CharacteristicType type) const;
    /// Held within 0 and 100; does nothing when there is none of that type.
    void Set(CharacteristicType type, float value);
    void Change(CharacteristicType type, float delta) { Set(type, Get(type) + delta); }
    /// Takes the values of the types that both have.
    void CopyFrom(const CharacteristicCollection& other);
    void Add(Characteristic characteristic) { _characteristics.push_back(characteristic); }

    /// For the player: the state's name, and the value in its colour.
    std::string GetStateName(CharacteristicType type) const;
    std::string GetStateAmount(CharacteristicType type) const;

    auto begin() const { return _characteristics.begin(); }
    auto end() const { return _characteristics.end(); }

private:
    const Characteristic* Find(CharacteristicType type) const;

    std::vector<Characteristic> _characteristics;

    BOOST_DESCRIBE_CLASS(CharacteristicCollection, (), (), (), (_characteristics))
};
