#pragma once

#include <QObject>

/// What a cell yields of one resource, or what the work on it costs or brings each turn.
struct YieldRow {
    Q_GADGET
    Q_PROPERTY(QString key MEMBER key)
    Q_PROPERTY(QString iconId MEMBER iconId)
    Q_PROPERTY(QString backgroundId MEMBER backgroundId)
    Q_PROPERTY(QString label MEMBER label)
    Q_PROPERTY(QString tone MEMBER tone)
    Q_PROPERTY(QString tooltip MEMBER tooltip)
public:
    QString key, iconId, backgroundId, label;
    QString tone; // "green", "red" or "white"
    QString tooltip;

    bool operator==(const YieldRow&) const = default;
};

/// The icon of a task, of the society or of the land.
struct EffectRow {
    Q_GADGET
    Q_PROPERTY(QString key MEMBER key)
    Q_PROPERTY(QString iconId MEMBER iconId)
    Q_PROPERTY(QString backgroundId MEMBER backgroundId)
    Q_PROPERTY(QString label MEMBER label)
    Q_PROPERTY(QString tooltip MEMBER tooltip)
    Q_PROPERTY(QString openedTooltip MEMBER openedTooltip)
    Q_PROPERTY(QString lockedTooltip MEMBER lockedTooltip)
    Q_PROPERTY(bool hasButtons MEMBER hasButtons)
    Q_PROPERTY(bool isReady MEMBER isReady)
    Q_PROPERTY(bool needsWorker MEMBER needsWorker)
    Q_PROPERTY(bool offersBuilding MEMBER offersBuilding)
    Q_PROPERTY(bool activated MEMBER activated)
    Q_PROPERTY(bool fadesIn MEMBER fadesIn)
public:
    QString key; // a task's name
    QString iconId, backgroundId;
    QString label{}; // turns left
    QString tooltip{};
    QString openedTooltip{};  // after a tap, where that differs
    QString lockedTooltip{};  // pinned by the tutorial
    bool hasButtons = false;  // a tap shows them
    bool isReady = false;     // one of them can be pressed now
    bool needsWorker = false; // there is something to do, and nobody to do it
    bool offersBuilding = false;
    bool activated = true; // else it only holds its place
    bool fadesIn = false;

    bool operator==(const EffectRow&) const = default;
};

/// A button under an opened icon.
struct AbilityRow {
    Q_GADGET
    Q_PROPERTY(QString key MEMBER key)
    Q_PROPERTY(QString name MEMBER name)
    Q_PROPERTY(QString iconId MEMBER iconId)
    Q_PROPERTY(QString backgroundId MEMBER backgroundId)
    Q_PROPERTY(QString tooltip MEMBER tooltip)
    Q_PROPERTY(QString tappedTooltip MEMBER tappedTooltip)
    Q_PROPERTY(bool interactable MEMBER interactable)
    Q_PROPERTY(bool canOrder MEMBER canOrder)
public:
    QString key, name, iconId, backgroundId, tooltip;
    QString tappedTooltip{}; // after the first tap
    bool interactable = false;
    bool canOrder = false; // with the second tap

    bool operator==(const AbilityRow&) const = default;
};
