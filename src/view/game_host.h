#pragma once

#include "core/base/signal.h"

#include <QQmlComponent>
#include <QQuickItem>

/// Holds everything on screen that shows the running game. Its content is made when the game has begun and is
/// destroyed before the game is, so no view ever sees a game half built or half gone.
class GameHost : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QQmlComponent* content MEMBER _component)
    Q_CLASSINFO("DefaultProperty", "content")
public:
    explicit GameHost(QQuickItem* parent = nullptr);
    ~GameHost() override;

    /// Fills the newest host with the views of the current game.
    static void ShowGame();
    static bool IsShowingGame() { return _newest && _newest->_content; }

protected:
    void geometryChange(const QRectF& now, const QRectF& before) override;

private:
    void Fill();

    static inline GameHost* _newest = nullptr;

    QQmlComponent* _component = nullptr;
    std::unique_ptr<QQuickItem> _content;
    Subscription _gameEnds;
};
