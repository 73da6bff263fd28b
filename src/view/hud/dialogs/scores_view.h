#pragma once

#include "view/hud/dialogs/event_dialog_view.h"

#include <QVariantList>

/// The dialog of the final scores. Its fresco is the land that the player has built, and the figure is his rank.
class ScoresView : public EventDialogView {
    Q_OBJECT
    QML_ELEMENT
    /// Each with its icon and tooltip.
    Q_PROPERTY(QVariantList cards MEMBER _cards NOTIFY changed)
    /// Each with its name, status, score and medal.
    Q_PROPERTY(QVariantList trials MEMBER _trials NOTIFY changed)
    Q_PROPERTY(QString prologueScore MEMBER _prologueScore NOTIFY changed)
    Q_PROPERTY(QString total MEMBER _total NOTIFY changed)
public:
    explicit ScoresView(QObject* parent = nullptr) : EventDialogView(parent) {}

protected:
    bool IsMine(const EventDialog& dialog) const override;
    void ChoosePictures(const EventDialog& dialog) override;
    void UpdateState() override;

private:
    QVariantList _cards, _trials;
    QString _prologueScore, _total;
};
