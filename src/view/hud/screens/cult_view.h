#pragma once

#include <QObject>
#include <QUrl>

class CultContext;

/// The card of one god.
struct CultView {
    Q_GADGET
    Q_PROPERTY(QString key MEMBER key)
    Q_PROPERTY(QString name MEMBER Name)
    Q_PROPERTY(QUrl picture MEMBER Picture)
    Q_PROPERTY(QString price MEMBER Price)
    Q_PROPERTY(bool canBeHonored MEMBER CanBeHonored)
    Q_PROPERTY(bool isLocked MEMBER IsLocked)
    Q_PROPERTY(bool isBlessing MEMBER IsBlessing)
public:
    static CultView Of(const CultContext& cult);
    static bool CanBeHonoredNow(const CultContext& cult);
    /// Its state, its price, what it gives and what it needs.
    static std::string Description(const CultContext& cult);

    QString key, Name;
    QUrl Picture;
    QString Price;
    bool CanBeHonored = false, IsLocked = false, IsBlessing = false;

    bool operator==(const CultView&) const = default;
};
