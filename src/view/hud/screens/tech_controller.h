#pragma once

#include "shell/common/modal_view.h"
#include "view/hud/screens/tech_view.h"
#include "shell/common/row_model.h"
#include "world/tech.h"

/// The screen of the technologies: their tree, the one that is selected, and learning it.
class TechController : public ModalView {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QAbstractItemModel* cards READ Cards CONSTANT)
    Q_PROPERTY(int columns READ Columns CONSTANT)
    Q_PROPERTY(qreal firstColumn MEMBER _firstColumn NOTIFY scrolled)
    Q_PROPERTY(int available MEMBER _available NOTIFY changed)
    Q_PROPERTY(QString selected READ SelectedId NOTIFY changed)
    Q_PROPERTY(QString title READ Title NOTIFY changed)
    Q_PROPERTY(QUrl picture READ Picture NOTIFY changed)
    Q_PROPERTY(QString description READ Description NOTIFY changed)
    Q_PROPERTY(bool canExplore READ CanExplore NOTIFY changed)
    Q_PROPERTY(bool canShowInfo READ CanShowInfo NOTIFY changed)
    Q_PROPERTY(QString infoTooltip READ InfoTooltip CONSTANT)
public:
    explicit TechController(QObject* parent = nullptr);

    void Show() override;
    bool ActsAtOnce() const override { return true; }

    QAbstractItemModel* Cards() { return &_cards; }
    int Columns() const { return _techs.empty() ? 0 : _techs.back()->X(); }
    /// Column by column.
    const std::vector<TechContext*>& Techs() const { return _techs; }

    Q_INVOKABLE void select(const QString& id);
    const TechContext* SelectedTech() const { return _selectedTech; }
    QString SelectedId() const { return _selected.key; }
    QString Title() const { return _selected.Name; }
    QUrl Picture() const { return _selected.Picture; }
    QString Description() const;

    bool CanExplore() const { return _selected.CanBeExplored; }
    Q_INVOKABLE void exploreSelected();
    bool CanShowInfo() const;
    QString InfoTooltip() const;
    Q_INVOKABLE void showInfoSelected();

    void ScrollToEdge(bool lastElement) { emit edgeAsked(lastElement); }

signals:
    void scrolled();
    void explored(const QString& id);
    /// That column is to come into sight.
    void scrollAsked(int column);
    /// To glide there, or to stop while it glides.
    void edgeAsked(bool isLast);

private:
    void UpdateState() override;
    void Step(double seconds) override;
    /// The first with something to learn now, or failing that, to save up for.
    std::optional<int> ActualColumn() const;

    std::vector<TechContext*> _techs;
    RowModel<TechView> _cards;
    TechContext* _selectedTech = nullptr;
    TechView _selected;
    int _available = 0;     // for the badge on the screen's button
    qreal _firstColumn = 0; // at the left edge; kept while the screen is closed
    bool _isFirstShow = true;
};
