#pragma once

#include "core/base/context.h"

/// One choice of the new-game screen: a game parameter or a start bonus. Four columns of
/// each, one choice in a column.
class StartBonus : public Described {
public:
    std::string ID, Name, Description;
    std::string EventID; // started with the game
    std::string ImageID, IconID, TextIconID;
    int Column = 0;
    int Row = 0;
    bool Selected = false;

    BOOST_DESCRIBE_CLASS(StartBonus, (),
                         (ID, Name, Description, EventID, ImageID, IconID, TextIconID, Column, Row, Selected), (), ())
};

class StartBonusContext : public Context {
public:
    explicit StartBonusContext(std::shared_ptr<StartBonus> bonus) : _bonus(std::move(bonus)) {}

    Guid ModelID() const override { return {}; }

    const StartBonus& Bonus() const { return *_bonus; }
    const std::string& ID() const { return _bonus->ID; }
    int Column() const { return _bonus->Column; }

    const std::string& Description() const { return _bonus->Description; }
    void SetDescription(std::string text);
    bool Selected() const { return _bonus->Selected; }
    void SetSelected(bool selected);

    /// A card that is not enabled is drawn in grey.
    bool Enabled = true;

private:
    std::shared_ptr<StartBonus> _bonus;
};
