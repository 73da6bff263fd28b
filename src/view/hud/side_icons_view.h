/*
 * Declares the rows that QML draws and the view that fills them. The rows are plain copies, while
 * the entries behind them hold the link to the live icon, its list and the state of its tooltip;
 * the key joins the two.
 */
#pragma once

#include "events/engine/interface/icons_context.h"
#include "shell/common/context_view.h"
#include "shell/common/row_model.h"

#include <map>

struct SideIconRow {
    Q_GADGET
    Q_PROPERTY(int key MEMBER key)
    Q_PROPERTY(QString iconId MEMBER iconId)
    Q_PROPERTY(QString backgroundId MEMBER backgroundId)
    Q_PROPERTY(QString words MEMBER words)
    Q_PROPERTY(int turnsLeft MEMBER turnsLeft)
    Q_PROPERTY(bool isOpen MEMBER isOpen)
public:
    // What QML passes to press, dismiss and hideTooltip.
    int key = 0;
    QString iconId, backgroundId, words;
    int turnsLeft = 0;
    bool isOpen = false; // its words stand beside it

    bool operator==(const SideIconRow&) const = default;
};

/// The two columns of icons: running events, and the notices of this turn.
class SideIconsView : public ContextView {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QAbstractItemModel* effects READ Effects CONSTANT)
    Q_PROPERTY(QAbstractItemModel* notifications READ Notifications CONSTANT)
    Q_PROPERTY(bool offersCloseAll READ HasNotificationsTooltip NOTIFY changed)
    /// In the tutorial the button tells what it does when it first appears.
    Q_PROPERTY(bool explainsCloseAll MEMBER _explainsCloseAll NOTIFY changed)
public:
    explicit SideIconsView(QObject* parent = nullptr);

    // The pointer is constant because the model is a member; its rows change, not the model.
    QAbstractItemModel* Effects() { return &_effects; }
    QAbstractItemModel* Notifications() { return &_notifications; }
    bool HasNotificationsTooltip() const;

    Q_INVOKABLE void press(int key);
    /// Takes a notice away without following it.
    Q_INVOKABLE void dismiss(int key);
    Q_INVOKABLE void hideTooltip(int key);
    Q_INVOKABLE void hideAllNotifications();

protected:
    void UpdateState() override;

private:
    struct Entry {
        // The list that the icon came from, on which its actions are called.
        IconsContext* List;
        // Weak, so that an entry does not keep a finished icon alive; UpdateState drops the entry
        // later.
        std::weak_ptr<EventIconContext> Icon;
        bool IsOpen;
        Subscription OnHideTooltip;
    };

    QList<SideIconRow> RowsOf(IconsContext& list);
    int KeyOf(IconsContext& list, const IconsContext::IconPtr& icon);
    void Apply(int key, void (IconsContext::*action)(IconsContext::IconPtr));

    RowModel<SideIconRow> _effects, _notifications;
    std::map<int, Entry> _entries;
    // The last number given out, shared by both columns, so a key names one icon across them.
    int _lastKey = 0;
    // Set from the tutorial setting at construction and cleared once the explanation has been
    // shown.
    bool _isExplanationDue;
    bool _explainsCloseAll = false;
};
