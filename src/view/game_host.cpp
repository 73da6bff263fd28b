/*
 * Makes the views of the running game from a QML component, keeps them at its own size and drops
 * them when the session signals its ending.
 */
#include "view/game_host.h"

#include "core/base/game_session.h"
#include "core/base/log.h"

GameHost::GameHost(QQuickItem* parent) : QQuickItem(parent)
{
    _newest = this;
}

GameHost::~GameHost()
{
    // A newer host may have taken over already, and then it stays.
    if (_newest == this)
        _newest = nullptr;
}

void GameHost::ShowGame()
{
    if (_newest)
        _newest->Fill();
}

void GameHost::Fill()
{
    // Destroys the old views before new ones are begun.
    _content.reset();
    _content.reset(qobject_cast<QQuickItem*>(_component->beginCreate(qmlContext(this))));
    if (!_content) {
        LogError(_component->errorString().toStdString());
        return;
    }
    // Parent and size are set before completeCreate, so they are there when Component.onCompleted
    // runs.
    _content->setParentItem(this);
    _content->setSize(size());
    _component->completeCreate();
    _gameEnds = GameSession::Current().Ending.Subscribe([this] { _content.reset(); });
}

void GameHost::geometryChange(const QRectF& now, const QRectF& before)
{
    QQuickItem::geometryChange(now, before);
    if (_content)
        _content->setSize(now.size());
}
