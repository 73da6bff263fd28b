#pragma once

#include "events/engine/game_event.h"

namespace Events {

/// Base of the questions that a finished wonder asks. The player must answer; then its quest goes on.
class WonderChoice : public GameEvent {
public:
    virtual void NextWonder() = 0;

protected:
    /// The texts of the question and of its answers begin with the key.
    WonderChoice(std::string key, std::string fresco) : _key(std::move(key)), _fresco(std::move(fresco)) {}

    void Ask(std::vector<DialogButton> answers);
    template <class... Values>
    DialogButton Answer(const std::string& answer, std::string method, const Values&... values) const
    {
        const std::string key = _key + "_" + answer;
        return {.Text = key + "_text", .Tooltip = LM(key + "_tooltip", values...), .Method = std::move(method)};
    }
    template <class... Values>
    void Confirm(const std::string& answer, const Values&... values)
    {
        const std::string key = _key + "_" + answer + "_selected";
        ShowOutcome(LM(key + "_title", values...), LM(key + "_text", values...));
    }

private:
    void ShowOutcome(std::string title, std::string text);

    std::string _key, _fresco; // not saved

    BOOST_DESCRIBE_CLASS(WonderChoice, (GameEvent), (NextWonder), (), ())
};

/// Where are the kings to lie? Only the first tomb asks.
class AnyPyramidCompleted : public WonderChoice {
public:
    /// The quest that goes on afterwards.
    std::string SourceEventId;

    AnyPyramidCompleted() : WonderChoice("wonder_pyramids_completed", "priests_offering_dead") {}
    void End() override;
    void Saqqara();
    void Abidos();
    void NextWonder() override;

    BOOST_DESCRIBE_CLASS(AnyPyramidCompleted, (WonderChoice), (SourceEventId, Saqqara, Abidos), (), ())
};

}
