#pragma once

/// Whatever a worker card can be taken from and dropped on. Idle workers are not stored anywhere: they are the
/// people who work nowhere.
class ICardHolder {
public:
    virtual ~ICardHolder() = default;

    /// Both tell whether a worker has come or gone.
    virtual bool AddWorker() = 0;
    virtual bool RemoveWorker() = 0;
};
