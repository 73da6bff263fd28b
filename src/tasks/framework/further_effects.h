#pragma once

#include "tasks/framework/generic_effects.h"

// Effects that stand ready for new task kinds.

class GameoverEffect : public Effect {
protected:
    void ResolveEffect() override;
};

/// Makes room for more people.
class PopulationWorkEffect : public Effect {
public:
    explicit PopulationWorkEffect(int amount) : _amount(amount) {}

protected:
    void ResolveEffect() override;

private:
    int _amount;
};

/// Calls off the first order on the cell; its workers stay. The notification comes even when there is none.
class RemoveActiveTaskEffect : public Effect {
public:
    explicit RemoveActiveTaskEffect(bool immediately, CellNotification notification = {},
                                    std::function<void(CellContext& cell)> onCompleted = {})
        : _immediately(immediately), _notification(std::move(notification)), _onCompleted(std::move(onCompleted))
    {
    }

protected:
    void ResolveEffect() override;

private:
    bool _immediately;
    CellNotification _notification;
    std::function<void(CellContext&)> _onCompleted;
};

/// For every task of the cell that has this characteristic.
class SetCharacteristicEffect : public Effect {
public:
    SetCharacteristicEffect(CharacteristicType type, float amount) : _characteristicType(type), _amount(amount) {}

protected:
    void ResolveEffect() override;

private:
    CharacteristicType _characteristicType;
    float _amount;
};
