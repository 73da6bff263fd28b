/*
 * Plays the quiz with fixed patterns of right and wrong answers and checks difficulty, grade,
 * achievements and where it leads afterwards. Play reads the question before each answer, as
 * answering moves the quiz on.
 */
#include "events/campaign/ending/quiz.h"
#include "events/engine/globals.h"
#include "game_driver.h"

#include <gtest/gtest.h>

namespace {

/// Answers rightly at each "+". The result is the difficulty of each question, as digits.
std::string Play(Quiz& quiz, std::string_view answers)
{
    std::string difficulties;
    for (const char answer : answers) {
        difficulties += std::to_string(static_cast<int>(quiz.Asked()->Difficulty));
        const auto right = std::ranges::find(quiz.Options(), quiz.Asked()->RightOption()) - quiz.Options().begin();
        EXPECT_LT(right, 3);
        // A wrong answer is the option after the right one, wrapping round: with three options, 2
        // becomes 0.
        quiz.Answer(answer == '+' ? right : (right + 1) % quiz.Options().size());
    }
    return difficulties;
}

}

TEST(Quiz, FollowsThePlayerUpAndDown)
{
    // A digit is the difficulty of one question, 0 at the start; ten right answers climb to 1 at
    // the third and to 2 at the fifth.
    const struct {
        const char *Answers, *Difficulties, *Grade;
        std::vector<std::string> Achievements;
    } runs[] = {
        {"++++++++++", "0011222222", "icon_sphinx", {"QUIZ_5", "QUIZ_10"}},
        {"----------", "0000000000", "icon_scarab_2", {"QUIZ_0"}},
        {"+--++++---", "0010011210", "icon_scarab_2", {"QUIZ_5"}},
        {"-----+++-+", "0000000110", "icon_scarab_2", {}},
    };
    for (const auto& run : runs) {
        GameDriver game;
        Quiz quiz;
        EXPECT_EQ(Play(quiz, run.Answers), run.Difficulties);
        EXPECT_FALSE(quiz.Asked());
        EXPECT_EQ(quiz.GradeIcon(), run.Grade);
        EXPECT_EQ(game.Achievements, run.Achievements);
        // A question asked twice would leave the set short.
        std::set<std::string> asked;
        for (const auto& answer : quiz.Answers())
            asked.insert(answer.Asked.Question);
        EXPECT_EQ(asked.size(), Quiz::Length);
    }
}

TEST(Quiz, MakesDoWithTheQuestionsThatThereAre)
{
    GameDriver game;
    Quiz quiz({{.Difficulty = QuestionDifficulty::Hard, .Options = {"yes", "no"}},
               {.Difficulty = QuestionDifficulty::Normal, .Options = {"yes"}}});
    // There is no easy question, so the normal one comes first although it is listed second, then
    // the hard one.
    EXPECT_EQ(Play(quiz, "++"), "12");
    EXPECT_FALSE(quiz.Asked());
}

TEST(Quiz, LeadsToTheLastTrialOnlyWhenNobodyWaitsForIt)
{
    GameDriver game;
    Quiz::Leave({});
    Global::GlobalsEvent().trial_finish_8 = "fail";
    // With a callback given, even a finished trial starts nothing; the same call without one runs
    // the event.
    Quiz::Leave([] {});
    EXPECT_FALSE(game.Game().WasEventRun("LastTrialFail") || game.Game().WasEventRun("LastTrialSuccess"));
    Quiz::Leave({});
    EXPECT_TRUE(game.Game().WasEventRun("LastTrialFail"));
}
