#pragma once

#include "shell/common/context_view.h"

/// The people, the turn and the year.
class StatsViewController : public ContextView {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString population MEMBER _population NOTIFY changed)
    Q_PROPERTY(QString populationTooltip MEMBER _populationTooltip NOTIFY changed)
    Q_PROPERTY(int idlers MEMBER _idlers NOTIFY changed)
    Q_PROPERTY(QString idlersTooltip MEMBER _idlersTooltip NOTIFY changed)
    Q_PROPERTY(QString emblem MEMBER _emblem NOTIFY changed)
    Q_PROPERTY(QString date MEMBER _date NOTIFY changed)
public:
    explicit StatsViewController(QObject* parent = nullptr);

    /// How many people the workers stand for, in all its figures.
    static std::string People();

protected:
    void UpdateState() override;

private:
    QString _population, _populationTooltip, _idlersTooltip, _emblem, _date;
    int _idlers = 0;
};
