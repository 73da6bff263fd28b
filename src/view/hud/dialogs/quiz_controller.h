#pragma once

#include "events/campaign/ending/quiz.h"
#include "shell/common/modal_view.h"

#include <QUrl>
#include <QVariantList>

#include <optional>

/// The screen of the quiz: a welcome, the questions, the result.
class QuizController : public ModalView {
    Q_OBJECT
    QML_ELEMENT
    /// "intro", "question" or "results"
    Q_PROPERTY(QString page READ Page NOTIFY changed)
    Q_PROPERTY(QString header MEMBER _header NOTIFY changed)
    /// The question, or what is said of the result.
    Q_PROPERTY(QString message MEMBER _message NOTIFY changed)
    Q_PROPERTY(QString fresco MEMBER _fresco NOTIFY changed)
    Q_PROPERTY(QStringList options MEMBER _options NOTIFY changed)
    /// Each answer with its icon, its review and whether it was right.
    Q_PROPERTY(QVariantList answers MEMBER _answers NOTIFY changed)
    Q_PROPERTY(int score MEMBER _score NOTIFY changed)
    Q_PROPERTY(QString scoreLabel MEMBER _scoreLabel NOTIFY changed)
    Q_PROPERTY(QString gradeIcon MEMBER _gradeIcon NOTIFY changed)
public:
    explicit QuizController(QObject* parent = nullptr) : ModalView("quiz", parent) {}

    QString Page() const { return !_quiz ? "intro" : _quiz->Asked() ? "question" : "results"; }
    Q_INVOKABLE void StartQuiz();
    Q_INVOKABLE void answer(int option);

    void Show() override;
    /// However it is left, the game goes on where the quiz was asked for.
    void Hide() override;

protected:
    void UpdateState() override;

private:
    std::optional<Quiz> _quiz;
    QString _header, _message, _fresco, _scoreLabel, _gradeIcon;
    QStringList _options;
    QVariantList _answers;
    int _score = 0;
};
