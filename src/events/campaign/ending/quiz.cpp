/*
 * Runs the quiz: it draws questions from a shrinking pool, fits their difficulty to the answers so
 * far and turns the result into a score, a grade and achievements. The constructor draws the first
 * question, and each accepted answer is recorded before the next is drawn. The current question
 * and its options are replaced together, and both are empty once the run is over. Difficulty,
 * score and grade are all derived from the recorded answers, with no counters beside them.
 */
#include "events/campaign/ending/quiz.h"

#include "core/settings/config.h"
#include "events/engine/event.h"
#include "publisher/steam_wrapper.h"

template const ClassInfo& ClassOf<QuestionClass>();

namespace {

struct Grade {
    std::string_view Icon, LabelKey;
};
// Indexed by the value of QuestionDifficulty, so the order must stay Easy, Normal, Hard.
constexpr Grade Grades[] = {{"icon_scarab_2", "ui_quiz_score_label_scarab"},
                            {"icon_pyramid_true", "ui_quiz_score_label_pyramid"},
                            {"icon_sphinx", "ui_quiz_score_label_sphinx"}};

const Grade& GradeOf(QuestionDifficulty difficulty)
{
    // A value outside the enum is pulled to the nearest grade: 5 becomes 2 and -1 becomes 0.
    return Grades[std::clamp(static_cast<int>(difficulty), 0, 2)];
}

/// Up to three wrong ones, and the right one among the first three.
std::vector<std::string> DrawOptions(const QuestionClass& question)
{
    // RightOption reads with at(), so a CorrectAnswer outside the options throws here. Erasing by
    // value, here and in the loop, removes duplicates too, so no text is offered twice.
    std::vector<std::string> left = question.Options, offered;
    std::erase(left, question.RightOption());
    while (offered.size() < 3 && !left.empty()) {
        offered.push_back(RandomElement(left));
        std::erase(left, offered.back());
    }
    // With three wrong options there are places 0 to 2 for the right one; with one wrong option
    // there are two, before or after it.
    const int places = std::min(3, static_cast<int>(offered.size()) + 1);
    offered.insert(offered.begin() + Random::Instance().Rules.Range(0, places), question.RightOption());
    return offered;
}

}

std::string Quiz::Answered::Review() const
{
    const std::string text = LM(Asked.Question) + "\n" + LM("ui_quiz_correct_answer", LM(Asked.RightOption()));
    return IsRight() ? text : text + "\n" + LM("ui_quiz_selected_answer", LM(Option));
}

Quiz::Quiz() : Quiz(Config::LoadObject<std::vector<QuestionClass>>("quiz"))
{
}

Quiz::Quiz(std::vector<QuestionClass> questions) : _unasked(std::move(questions))
{
    NextQuestion();
}

void Quiz::Answer(std::size_t option)
{
    // This also turns away answers given after the end, because the options are empty then. Past
    // this check there is a current question to read.
    if (option >= _options.size())
        return;
    // The answer must be stored first: NextQuestion overwrites both sources and counts the answers
    // to find the next difficulty.
    _answers.push_back({*_asked, _options[option]});
    NextQuestion();
    if (!_asked)
        Reward();
}

void Quiz::NextQuestion()
{
    _asked = _answers.size() < Length ? GetUniqQuestion(NextDifficulty()) : std::nullopt;
    _options = _asked ? DrawOptions(*_asked) : std::vector<std::string>();
}

QuestionDifficulty Quiz::LastDifficulty() const
{
    return _answers.empty() ? QuestionDifficulty::Easy : _answers.back().Asked.Difficulty;
}

QuestionDifficulty Quiz::NextDifficulty() const
{
    using enum QuestionDifficulty;
    const QuestionDifficulty last = LastDifficulty();
    // The first two questions are easy as long as the pool has easy ones. Two right answers there
    // lead to Normal, two right answers at Normal lead to Hard, and a wrong one at Hard leads back
    // to Normal.
    if (_answers.size() < 2)
        return last;
    if (!_answers.back().IsRight() && last != Easy)
        return last == Hard ? Normal : Easy;
    // Among the easy ones a single right answer is enough.
    const Answered& before = _answers[_answers.size() - 2];
    // Both questions must have the same difficulty, so the first right answer after a step up does
    // not bring another step.
    if (before.IsRight() && before.Asked.Difficulty == last)
        return last == Easy ? Normal : Hard;
    return last;
}

/// Of that difficulty, or of the nearest that still has one.
std::optional<QuestionClass> Quiz::GetUniqQuestion(QuestionDifficulty difficulty)
{
    if (_unasked.empty())
        return std::nullopt;
    const auto distance = [difficulty](const QuestionClass& question) {
        return std::abs(static_cast<int>(question.Difficulty) - static_cast<int>(difficulty));
    };
    // Sorting by distance puts the best matches first, and the draw is made among those that tie.
    // If Normal is wanted and used up, Easy and Hard are both at distance 1 and are drawn from
    // together.
    std::ranges::stable_sort(_unasked, {}, distance);
    const auto nearest = std::ranges::count(_unasked, distance(_unasked.front()), distance);
    const auto drawn = _unasked.begin() + Random::Instance().Rules.Range(0, static_cast<int>(nearest));
    // The question is moved out before its slot is erased, and the erasure keeps it from being
    // asked again.
    QuestionClass question = std::move(*drawn);
    _unasked.erase(drawn);
    return question;
}

int Quiz::Score() const
{
    return static_cast<int>(std::ranges::count_if(_answers, &Answered::IsRight));
}

std::string_view Quiz::GradeIcon() const
{
    return GradeOf(LastDifficulty()).Icon;
}

std::string Quiz::ScoreLabel() const
{
    return LM("ui_quiz_score_label", Score(), LM(GradeOf(LastDifficulty()).LabelKey));
}

std::string Quiz::Comment() const
{
    // Scores 0 and 1 share the text quiz_final1.
    return LM("quiz_final" + std::to_string(std::max(Score(), 1)));
}

void Quiz::Reward() const
{
    const int score = Score();
    // The tests are independent: a score of 10 sets both QUIZ_5 and QUIZ_10, while 1 to 4 set
    // nothing.
    if (score == 0)
        SteamWrapper::SetAchievement("QUIZ_0");
    if (score >= 5)
        SteamWrapper::SetAchievement("QUIZ_5");
    if (score == 10)
        SteamWrapper::SetAchievement("QUIZ_10");
}

void Quiz::Leave(const std::function<void()>& finalAction)
{
    // A given action replaces the return to the last trial. Without one, an empty trial result
    // means that there is nothing to return to, and any result other than "fail" counts as
    // success.
    if (finalAction)
        return finalAction();
    if (const std::string& result = Global::GlobalsEvent().trial_finish_8; !result.empty())
        GameContext::Current().RunEvent(result == "fail" ? "LastTrialFail" : "LastTrialSuccess");
}
