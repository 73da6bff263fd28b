#pragma once

#include "societies/diplomacy/society_kind.h"
#include "world/task_names.h"

/// Base of the talks with a people whose goodwill is at its height. Each paid turn they may agree, and each
/// makes it likelier.
class TalksKind : public SocietyKind {
public:
    using SocietyKind::SocietyKind;

    static float GetLuxuryCost(const SocietyContext& society, const CellContext& cell);
    /// What their consent counts for a running quest.
    static std::string GetExtraEffect();

protected:
    static constexpr float GrowthPerTry = 0.1f; // of the chance

    /// In percent; a small, near people that has no other allies agrees with the best chance.
    static float Possibility(float best, const SocietyContext& society, const CellContext& cell);
    /// One roll, after which `added` has grown.
    bool Try(std::string_view taskName, float possibility, float& added, float increment) const;

    BOOST_DESCRIBE_CLASS(TalksKind, (SocietyKind), (), (), ())
};

/// Talks of union: the people becomes part of the player's.
class JoinSocietyTaskTemplate : public TalksKind {
public:
    static constexpr auto TaskName = TaskNames::JoinSociety;

    JoinSocietyTaskTemplate() = default;
    JoinSocietyTaskTemplate(const SocietyContext& society, const CellContext& cell);

    TaskTemplate CreateTemplate() override;

    static float GetJoinPossibility(const SocietyContext& society, const CellContext& cell);
    static float GetJoinPossibilityIncrement(const SocietyContext& society, const CellContext& cell);
    static std::string GetJoinCostText(const SocietyContext& society, const CellContext& cell);

private:
    std::string Description(const CellTaskContext& task) const;

    float _joinPossibilityIncrementTotal = 0, _joinPossibilityIncrement = 0;

    BOOST_DESCRIBE_CLASS(JoinSocietyTaskTemplate, (TalksKind), (), (),
                         (_joinPossibilityIncrementTotal, _joinPossibilityIncrement))
};

/// Talks of protection: the people keeps its land and pays tribute.
class PatronizeSocietyTaskTemplate : public TalksKind {
public:
    static constexpr std::string_view TaskName = "task_patronize_society_name";

    PatronizeSocietyTaskTemplate() = default;
    PatronizeSocietyTaskTemplate(const SocietyContext& society, const CellContext& cell);

    TaskTemplate CreateTemplate() override;

    static float GetPatronizePossibility(const SocietyContext& society, const CellContext& cell);
    static float GetPatronizePossibilityIncrement(const SocietyContext& society, const CellContext& cell);
    /// Of a protection that begins now.
    static std::string GetPatronizeCostText(const SocietyContext& society, const CellContext& cell,
                                            float totalIncrement);

private:
    std::string Description(const CellTaskContext& task) const;
    void Patronize();

    float _patronizePossibilityIncrementTotal = 0, _patronizePossibilityIncrement = 0;
    bool _patronized = false; // not saved

    BOOST_DESCRIBE_CLASS(PatronizeSocietyTaskTemplate, (TalksKind), (), (),
                         (_patronizePossibilityIncrementTotal, _patronizePossibilityIncrement))
};
