/*
 * Offers QML the cards of the gods, the details of the selected one and the means to honour him.
 * Id, title and picture are read from a copied card that UpdateState() refreshes, whereas the
 * description and canHonor are worked out from the live cult at each read. All the properties that
 * can change share the one signal changed().
 */
#pragma once

#include "view/hud/screens/cult_view.h"
#include "shell/common/modal_view.h"
#include "shell/common/row_model.h"

/// The screen of the gods: all of them, the one that is selected, and honouring him.
class CultController : public ModalView {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QAbstractItemModel* cards READ Cards CONSTANT)
    Q_PROPERTY(int available MEMBER _available NOTIFY changed)
    Q_PROPERTY(QString selected READ SelectedId NOTIFY changed)
    Q_PROPERTY(QString title READ Title NOTIFY changed)
    Q_PROPERTY(QUrl picture READ Picture NOTIFY changed)
    Q_PROPERTY(QString description READ Description NOTIFY changed)
    Q_PROPERTY(bool canHonor READ CanHonor NOTIFY changed)
public:
    explicit CultController(QObject* parent = nullptr);

    bool ActsAtOnce() const override { return true; }

    QAbstractItemModel* Cards() { return &_cards; }

    Q_INVOKABLE void select(const QString& id);
    QString SelectedId() const { return _selected.key; }
    QString Title() const { return _selected.Name; }
    QUrl Picture() const { return _selected.Picture; }
    QString Description() const;

    bool CanHonor() const;
    Q_INVOKABLE void honor();

signals:
    void honored(const QString& id);

private:
    void UpdateState() override;
    Routine AwaitBlessing();

    // Sorted by position once, in the constructor; the game owns the cults.
    std::vector<CultContext*> _cults;
    RowModel<CultView> _cards;
    // Null while no god is selected; the description is then a general text and honouring is
    // refused.
    CultContext* _selectedCult = nullptr;
    CultView _selected;
    int _available = 0; // for the badge on the screen's button
    // Set while a blessing is awaited, for whichever god is selected.
    bool _isHonoring = false;
};
