/*
 * Runs the quiz screen on an optional Quiz: without one the introduction is shown, with a question
 * asked the question, and with none left the result. StartQuiz and answer change that object and
 * mark the view dirty, and UpdateState copies what the page needs into the properties.
 */
#include "view/hud/dialogs/quiz_controller.h"

#include "core/settings/localization_manager.h"
#include "core/sound/sound_system.h"
#include "shell/common/qt_text.h"

void QuizController::Show()
{
    _quiz.reset();
    ModalView::Show();
}

void QuizController::Hide()
{
    if (!IsActive())
        return;
    ModalView::Hide();
    // FinalAction is emptied before Leave runs, so one action is handed over only once.
    Quiz::Leave(std::exchange(FinalAction, nullptr));
}

void QuizController::StartQuiz()
{
    _quiz.emplace();
    MarkDirty();
}

void QuizController::answer(int option)
{
    if (!_quiz || !_quiz->Asked())
        return;
    SoundController::PlayButton("SelectSound");
    _quiz->Answer(std::size_t(option));
    // The score is read after the answer, and the sound waits until no question is left. 9 plays
    // Score8, 4 plays Score0.
    if (const int score = _quiz->Score(); !_quiz->Asked())
        SoundController::PlayImmediately(score == 10  ? "Score10"
                                         : score >= 8 ? "Score8"
                                         : score >= 5 ? "Score5"
                                                      : "Score0");
    MarkDirty();
}

void QuizController::UpdateState()
{
    _header = ToQt(LM("ui_quiz"));
    _options.clear();
    _answers.clear();
    if (!_quiz)
        return;
    if (const QuestionClass* asked = _quiz->Asked()) {
        // Counts the answers already given: after 3 of them this is question 4.
        _header = ToQt(LM("ui_quiz_question", int(_quiz->Answers().size()) + 1));
        _message = ToQt(LM(asked->Question));
        _fresco = ToQt(asked->Fresc);
        for (const std::string& option : _quiz->Options())
            _options << ToQt(LM(option));
        return;
    }
    for (const Quiz::Answered& given : _quiz->Answers())
        _answers << QVariantMap{
            {"icon", ToQt(given.Asked.Icon)}, {"review", ToQt(given.Review())}, {"isRight", given.IsRight()}};
    _score = _quiz->Score();
    _scoreLabel = ToQt(_quiz->ScoreLabel());
    _gradeIcon = ToQt(_quiz->GradeIcon());
    _message = ToQt(_quiz->Comment());
}
