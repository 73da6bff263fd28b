#pragma once

#include <string>

class CellContext;
class SocietyContext;

/// How the people who hold a cell look on the map.
class CellSociety {
public:
    explicit CellSociety(const CellContext& cell);

    explicit operator bool() const { return _society != nullptr; }
    const SocietyContext* operator->() const { return _society; }
    bool IsIndependent() const;
    bool IsDependent() const { return _society && !IsIndependent(); }

    /// Empty without a society.
    std::string CultOnlyName() const;
    // These need a society
    std::string CultIconId() const;
    std::string BackgroundId() const;

private:
    const SocietyContext* _society;
};
