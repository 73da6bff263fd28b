/*
 * Declares what QML can read and do on the new-game screen, and the two kinds of rows it lists.
 * The rows are plain values, copied out of the controller, so QML never holds a card itself. A
 * row's key is what goes back to the view: a tab's key to showColumn, a card's key to choose.
 */
#pragma once

#include "shell/common/frame_view.h"
#include "shell/common/row_model.h"

#include <QUrl>
#include <QtQml/qqmlregistration.h>

class StartBonusController;

/// A card of the new-game screen.
struct BonusRow {
    // Q_GADGET lets QML read the members without making each row a QObject. The macro ends in a
    // private section, hence the public that follows even in a struct.
    Q_GADGET
    Q_PROPERTY(QString key MEMBER key)
    Q_PROPERTY(QString name MEMBER name)
    Q_PROPERTY(QString description MEMBER description)
    Q_PROPERTY(QUrl picture MEMBER picture)
    Q_PROPERTY(bool isChosen MEMBER isChosen)
    Q_PROPERTY(bool isEnabled MEMBER isEnabled)
public:
    // The rows are filled by position in braces, so a change in the order of these members must be
    // repeated where they are built.
    QString key, name, description;
    QUrl picture;
    bool isChosen, isEnabled;
    bool operator==(const BonusRow&) const = default;
};

/// The tab of a column: what it asks, and what is chosen in it.
struct BonusTabRow {
    Q_GADGET
    Q_PROPERTY(int key MEMBER key)
    Q_PROPERTY(QString header MEMBER header)
    Q_PROPERTY(QString choice MEMBER choice)
    Q_PROPERTY(QString iconId MEMBER iconId)
    Q_PROPERTY(bool isShown MEMBER isShown)
public:
    // The column number, counted from 1.
    int key;
    // The choice and iconId are empty while no card of the column is selected.
    QString header, choice, iconId;
    bool isShown;
    bool operator==(const BonusTabRow&) const = default;
};

/// The new-game screen as QML sees it.
class NewGameView : public FrameView {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("made by Program")
    Q_PROPERTY(bool shown READ shown NOTIFY changed)
    Q_PROPERTY(QString title READ title NOTIFY changed)
    Q_PROPERTY(QString playText READ playText NOTIFY changed)
    Q_PROPERTY(QString name READ name WRITE SetName NOTIFY changed)
    Q_PROPERTY(double reminder READ reminder NOTIFY changed)
    Q_PROPERTY(QAbstractItemModel* tabs READ tabs CONSTANT)
    Q_PROPERTY(QAbstractItemModel* cards READ cards CONSTANT)
public:
    bool shown() const;
    QString title() const;
    QString playText() const;
    QString name() const;
    void SetName(const QString& name);
    // Runs from 0 to 1, and is 0 when the screen is hidden.
    double reminder() const;
    // The pointer stays the same for the life of the view, which is why the property is CONSTANT.
    // Only the rows inside change.
    QAbstractItemModel* tabs() { return &_tabs; }
    /// Those of the column on show.
    QAbstractItemModel* cards() { return &_cards; }

    Q_INVOKABLE void showColumn(int column);
    Q_INVOKABLE void choose(const QString& id);
    Q_INVOKABLE void play();
    Q_INVOKABLE void back();
    Q_INVOKABLE void close();

    void RunFrame();

private:
    RowModel<BonusTabRow> _tabs;
    RowModel<BonusRow> _cards;
};
