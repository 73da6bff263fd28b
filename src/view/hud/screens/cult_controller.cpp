/*
 * Keeps the list of gods and the selected one up to date, and carries out the honouring. A change
 * in any context marks the view dirty, and UpdateState() then rebuilds the badge count, the cards
 * and the copy of the selected card. honor() pays first, then starts AwaitBlessing(), which blocks
 * further honouring until the god's event has left the queue.
 */
#include "view/hud/screens/cult_controller.h"

#include "core/game_context.h"
#include "core/settings/localization_manager.h"
#include "core/base/platform.h"
#include "core/sound/sound_system.h"
#include "events/engine/game_event_controller.h"
#include "shell/common/qt_text.h"

CultController::CultController(QObject* parent) : ModalView("cults", parent)
{
    // These are bare pointers to what the game's own container holds, so they are valid only as
    // long as its cults are.
    for (const auto& [id, cult] : GameContext::Current().Cults)
        _cults.push_back(cult.get());
    std::ranges::stable_sort(_cults, {}, &CultContext::Position);
    On(Context::AnyChanged(), [this] { MarkDirty(); });
}

void CultController::UpdateState()
{
    const bool isLocked = GameContext::Current().UIState().State().CultsButtonLoked;
    // The count comes before the check for activity because the badge is needed while the screen
    // is closed; the cards are not.
    _available = isLocked ? 0 : int(std::ranges::count_if(_cults, [](const CultContext* cult) {
        return CultView::CanBeHonoredNow(*cult);
    }));
    if (!IsActive())
        return;
    QList<CultView> cards;
    for (const CultContext* cult : _cults)
        cards << CultView::Of(*cult);
    _cards.SetRows(cards);
    _selected = _selectedCult ? CultView::Of(*_selectedCult) : CultView();
}

void CultController::select(const QString& id)
{
    _selectedCult = FindIn(GameContext::Current().Cults, id.toStdString());
    MarkDirty();
}

QString CultController::Description() const
{
    return ToQt(_selectedCult ? CultView::Description(*_selectedCult) : LM("ui_bottom_cults_short"));
}

bool CultController::CanHonor() const
{
    // This asks the cult itself rather than the copied card, so the answer holds even before the
    // next UpdateState().
    return _selectedCult && !_isHonoring && CultView::CanBeHonoredNow(*_selectedCult);
}

void CultController::honor()
{
    if (!CanHonor())
        return;
    SoundController::PlayImmediately("event_blessing", true);
    _selectedCult->Honor();
    emit honored(ToQt(_selectedCult->ID()));
    Platform::Current().Analytics.Send("Worship", {{"cult", _selectedCult->ID()}});
    Start(AwaitBlessing());
}

/// The blessing begins with the god's event, a moment later. Until then a second press would pay for nothing.
Routine CultController::AwaitBlessing()
{
    // The id is copied before the wait, since the player may select another god meanwhile.
    const std::string eventId = _selectedCult->EventId();
    _isHonoring = true;
    MarkDirty();
    // The wait comes before the first look at the queue: the event may not be in it yet, and an
    // earlier look would end the block at once.
    do
        co_await Seconds{0.1};
    while (GameEventController::Instance().IsEventInQueue(eventId));
    _isHonoring = false;
    MarkDirty();
}
