#pragma once

#include "events/engine/game_event.h"

class TechContext;

namespace Events {

/// Base of the events of technologies. It runs once for each research, or only to show again what the
/// technology has brought. The technology hands it all its fields before each run.
class TechEvent : public GameEvent {
public:
    /// Any of these is the tutorial's lesson learnt.
    static constexpr std::string_view FirstTechs[] = {
        "tech_workshops",      "tech_cosmetics",   "tech_domestication_of_cats", "tech_local_cult_development",
        "tech_primitive_army", "tech_public_works"};

    std::string techId;
    int bonus = 0; // only saved
    bool ShowInfoOnly = false;
    float Bonus1 = 0, Bonus2 = 0, Bonus3 = 0, Bonus4 = 0;

    void Begin() override;
    void End() override;
    void ShowDialog();

    /// Gives the technologies their texts in the player's language, which a saved game may not have been played in.
    static void DescribeAll();
    /// In this game the technology opens the works that can be ordered again and again.
    static bool OpensEndlessMode(std::string_view techId);

private:
    void Research();
    void AfterTech();
    void CreatePyramidTask(std::string_view pyramidId, CellContext& targetCell);

    BOOST_DESCRIBE_CLASS(TechEvent, (GameEvent),
                         (techId, bonus, ShowInfoOnly, Bonus1, Bonus2, Bonus3, Bonus4, ShowDialog), (), ())
};

/// What one technology brings.
struct TechRow {
    struct Value {
        Value(double amount, bool isShareOfPrice = false)
            : Amount(static_cast<float>(amount)), IsShareOfPrice(isShareOfPrice)
        {
        }
        float Amount;
        bool IsShareOfPrice;
    };
    /// Other values, and the ending of the key of another text, for games with that parameter.
    struct Variant {
        std::string_view GameParam{}, Postfix{};
        std::vector<Value> Values{};
    };
    using Gain = std::function<void(TechEvent& event)>;

    std::string_view Id;
    std::vector<Value> Values; // become Bonus1, Bonus2 … and the numbers of its text
    std::vector<Gain> Gains;
    Variant Otherwise{};

    /// The game was begun with the parameter of the variant.
    bool IsVariant() const;
    /// Writes its texts, with the values that it was given.
    void Describe(TechContext& tech) const;
    /// That of its event's field, from 1 on.
    static std::string BonusName(std::size_t number) { return "Bonus" + std::to_string(number); }

    static const std::vector<TechRow>& All();
};

}
