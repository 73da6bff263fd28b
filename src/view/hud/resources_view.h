#pragma once

#include "shell/common/context_view.h"
#include "shell/common/row_model.h"

class ResourceContext;

/// One resource on the bar: its stock, what a turn brings, and where that comes from.
struct ResourcePanelView {
    Q_GADGET
    Q_PROPERTY(QString key MEMBER key)
    Q_PROPERTY(QString name MEMBER name)
    Q_PROPERTY(QString iconId MEMBER iconId)
    Q_PROPERTY(QString count MEMBER count)
    Q_PROPERTY(QString productivity MEMBER productivity)
    Q_PROPERTY(QString sources MEMBER sources)
    Q_PROPERTY(QString extraTip MEMBER extraTip)
    Q_PROPERTY(bool isLong MEMBER isLong)
public:
    static ResourcePanelView Of(const ResourceContext& resource);

    QString key, name, iconId, count, productivity, sources, extraTip;
    bool isLong = false;

    bool operator==(const ResourcePanelView&) const = default;
};

/// The resources that the player knows of.
class ResourcesView : public ContextView {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QAbstractItemModel* panels READ Panels CONSTANT)
public:
    explicit ResourcesView(QObject* parent = nullptr);

    QAbstractItemModel* Panels() { return &_panels; }

protected:
    void UpdateState() override;

private:
    RowModel<ResourcePanelView> _panels;
};
