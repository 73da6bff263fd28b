#pragma once

#include "core/base/class_info.h"

#include <functional>
#include <optional>

enum class QuestionDifficulty { Easy, Normal, Hard };

/// A row of the table "quiz". Its texts are keys.
struct QuestionClass {
    QuestionDifficulty Difficulty = QuestionDifficulty::Easy;
    std::string Fresc{}, Icon{}, Question{};
    std::vector<std::string> Options;
    int CorrectAnswer = 0;

    const std::string& RightOption() const { return Options.at(CorrectAnswer); }

    BOOST_DESCRIBE_CLASS(QuestionClass, (), (Difficulty, Fresc, Icon, Question, Options, CorrectAnswer), (), ())
};

/// One run through ten questions on the history of the land. They grow harder while the player knows them.
class Quiz {
public:
    static constexpr std::size_t Length = 10;

    struct Answered {
        QuestionClass Asked;
        std::string Option;

        bool IsRight() const { return Option == Asked.RightOption(); }
        /// The question, its right answer, and the player's if it was another.
        std::string Review() const;
    };

    /// With the questions of the table.
    Quiz();
    explicit Quiz(std::vector<QuestionClass> questions);

    /// Null when the run is over: after the tenth answer, or when no question is left.
    const QuestionClass* Asked() const { return _asked ? &*_asked : nullptr; }
    /// In the order in which they are offered.
    const std::vector<std::string>& Options() const { return _options; }
    /// By its place among those. The last answer brings the achievements of the result.
    void Answer(std::size_t option);

    // The result
    const std::vector<Answered>& Answers() const { return _answers; }
    int Score() const;
    /// The grade is the difficulty of the last question.
    std::string_view GradeIcon() const;
    std::string ScoreLabel() const;
    std::string Comment() const;

    /// The player leaves the quiz: to where it was asked for, or else to the end of the last trial.
    static void Leave(const std::function<void()>& finalAction);

private:
    QuestionDifficulty LastDifficulty() const;
    QuestionDifficulty NextDifficulty() const;
    std::optional<QuestionClass> GetUniqQuestion(QuestionDifficulty difficulty);
    void NextQuestion();
    void Reward() const;

    std::vector<QuestionClass> _unasked;
    std::optional<QuestionClass> _asked;
    std::vector<std::string> _options;
    std::vector<Answered> _answers;
};
