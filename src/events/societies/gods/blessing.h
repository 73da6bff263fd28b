#pragma once

#include "events/engine/game_event.h"

class CultContext;

namespace Events {

/// Base of what a god gives for being honoured.
class Blessing : public GameEvent {
protected:
    struct God {
        std::string_view CultId;
        std::string_view Word;        // in the keys of his texts
        std::string_view Fresco = {}; // else named after the word
    };
    explicit Blessing(God god) : _god(god) {}

    const CultContext& Cult() const;
    /// "cult_horus_event_title" for "_event_title".
    std::string Key(std::string_view ending) const;
    std::string Title() const;
    /// The icon that stays while the blessing lasts. It calls ShowEffect.
    void AddIcon();
    void Tell(std::string message);

private:
    God _god; // not saved

    BOOST_DESCRIBE_CLASS(Blessing, (GameEvent), (), (), ())
};

/// It lasts some turns. Honouring the god again ends it and begins it anew.
class TimedBlessing : public Blessing {
public:
    void Begin() final;
    void Step() final { --Duration; }
    void End() final;
    void ShowEffect();

protected:
    using Blessing::Blessing;

    /// Whatever lines it makes in the ledgers end with it.
    virtual void Grant() = 0;
    virtual void Withdraw() {}
    virtual std::string BonusText() const = 0;

    BOOST_DESCRIBE_CLASS(TimedBlessing, (Blessing), (ShowEffect), (), ())
};

/// It is given at once and for good, and each worship adds to it.
class LastingBlessing : public Blessing {
public:
    /// Its lines are found again by its record.
    bool CanBeUnloaded() override { return false; }
    void Begin() final;
    void ShowDialog();

protected:
    using Blessing::Blessing;

    /// The result is what the notice says of it.
    virtual std::string Grant() = 0;
    virtual std::string BonusText() const;
    /// Made when there is none yet.
    SourceContext& LastingLine(std::string_view resourceId);
    void AddPerTurn(std::string_view resourceId, float amount);

    BOOST_DESCRIBE_CLASS(LastingBlessing, (Blessing), (ShowDialog), (), ())
};

}
