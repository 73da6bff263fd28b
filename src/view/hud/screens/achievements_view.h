#pragma once

#include "shell/common/context_view.h"

#include <QVariantList>

/// All achievements, and which of them the player has. It needs no game.
class AchievementsView : public QObject {
    Q_OBJECT
    QML_ELEMENT
public:
    /// Each with its id, its description and whether it is unlocked.
    Q_INVOKABLE QVariantList achievements() const;
};

/// Announces the achievements of a game one after another, the latest first.
class AchievementNotification : public ContextView {
    Q_OBJECT
    QML_ELEMENT
    /// Empty while none is announced.
    Q_PROPERTY(QString achievementId MEMBER _shown NOTIFY changed)
    Q_PROPERTY(QString text MEMBER _text NOTIFY changed)
    Q_PROPERTY(qreal alpha MEMBER _alpha NOTIFY changed)
public:
    explicit AchievementNotification(QObject* parent = nullptr);

    void ShowNotification(std::string_view achievementId);

protected:
    void Step(double seconds) override;

private:
    void ShowNext();

    std::vector<std::string> _achievements; // that wait
    QString _shown, _text;
    double _shownFor = 0;
    qreal _alpha = 0;
};
