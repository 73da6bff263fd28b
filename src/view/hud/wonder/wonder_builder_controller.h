/*
 * Declares the controller and the option that QML shows as an icon. The plan holds the real
 * choices, and the rows and strings are copies for display, refreshed after a change. A group's
 * number and an option's key are enough for QML to name a choice.
 */
#pragma once

#include "shell/common/modal_view.h"
#include "shell/common/row_model.h"
#include "tasks/improvements/wonders/wonder_plan.h"

#include <QUrl>

#include <array>

/// One way to build, in the row of its group.
struct WonderIconView {
    Q_GADGET
    Q_PROPERTY(QString key MEMBER key)
    Q_PROPERTY(QString explanation MEMBER Tooltip)
    Q_PROPERTY(bool hasTechnology MEMBER HasTechnology)
    Q_PROPERTY(bool selected MEMBER Selected)
public:
    // The key goes back unchanged through choose to the plan.
    QString key, Tooltip;
    bool HasTechnology = false, Selected = false;

    bool operator==(const WonderIconView&) const = default;
};

/// The screen on which the player designs a tomb.
class WonderBuilderController : public ModalView, public IWonderBuilder {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString header MEMBER _header NOTIFY changed)
    Q_PROPERTY(QString settingsInfo MEMBER _settingsInfo NOTIFY changed)
    Q_PROPERTY(QString rentInfo MEMBER _rentInfo NOTIFY changed)
    Q_PROPERTY(QString message MEMBER _message NOTIFY changed)
    Q_PROPERTY(QString topPreview MEMBER _topPreview NOTIFY changed)
    Q_PROPERTY(QString bottomPreview MEMBER _bottomPreview NOTIFY changed)
public:
    /// In the order of WonderPlan::Groups.
    enum Group { Size, Form, Finish, Gallery };
    // QML passes these as plain numbers: Form is 1 and picks the second entry both in options and
    // in choose.
    Q_ENUM(Group)

    explicit WonderBuilderController(QObject* parent = nullptr);

    void Initialize(const Wonder& wonder, const CellContext& site, std::function<void(const Wonder&)> onBegin) override;

    // A group out of range throws here.
    Q_INVOKABLE QAbstractItemModel* options(int group) { return &_icons.at(group); }
    Q_INVOKABLE void choose(int group, const QString& key);
    Q_INVOKABLE void resetToDefault();
    /// Approves the plan and closes the screen.
    Q_INVOKABLE void begin();

private:
    void UpdateState() override;

    std::optional<WonderPlan> _plan;
    // Empty again once begin has taken it.
    std::function<void(const Wonder&)> _onBegin;
    // Sized by Groups, so no group lacks a model. The models never move, which keeps the pointers
    // from options valid while the controller lives.
    std::array<RowModel<WonderIconView>, std::size(WonderPlan::Groups)> _icons;
    QString _header, _settingsInfo, _rentInfo, _message, _topPreview, _bottomPreview;
};
