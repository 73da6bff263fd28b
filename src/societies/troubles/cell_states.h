#pragma once

#include "core/base/signal.h"
#include "tasks/framework/task_template_source.h"

struct TriggeredAbilityParameters;

// States that events lay on a cell. None needs a worker, and the player can remove none.

/// The society of the cell has nothing to do with the player until the task is completed.
class SocietyBanTaskTemplate : public TaskTemplateSource {
public:
    static constexpr std::string_view TaskName = "task_society_ban_name";

    SocietyBanTaskTemplate() = default;
    explicit SocietyBanTaskTemplate(const CellContext& cell);

    TaskTemplate CreateTemplate() override;
    bool CanRestore() const override;

private:
    void Watch(CellContext& cell);
    static void OnChangedSociety(CellContext& cell);
    void BlockDiplomacy(bool isBlocked) const;
    /// No other ban on that people goes on.
    bool IsLast() const;

    std::string _targetId;
    Subscription _watch; // not saved

    BOOST_DESCRIBE_CLASS(SocietyBanTaskTemplate, (TaskTemplateSource), (), (), (_targetId))
};

/// A region keeps part of its yields back until the civil war is over.
class SeparatismTaskTemplate : public TaskTemplateSource {
public:
    static constexpr std::string_view TaskName = "task_separatism_name";
    static constexpr float ProductuonDebuff = 30; // percent

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(SeparatismTaskTemplate, (TaskTemplateSource), (), (), ())
};

/// Another society bars the road from this region; the taxes take it into account.
class BlockadeTaskTemplate : public TaskTemplateSource {
public:
    static constexpr std::string_view TaskName = "task_blockade_name";
    static constexpr int Debuff = 50; // percent

    BlockadeTaskTemplate() = default;
    explicit BlockadeTaskTemplate(const CellContext& blocker);

    TaskTemplate CreateTemplate() override;
    bool CanRestore() const override;

private:
    std::string _blockerId;
    std::string _blockerName; // in the language in which the road was barred

    BOOST_DESCRIBE_CLASS(BlockadeTaskTemplate, (TaskTemplateSource), (), (), (_blockerId, _blockerName))
};

/// A free people that wavers between two rulers: gifts and trade win little goodwill here.
class RuleWanderTask : public TaskTemplateSource {
public:
    static constexpr std::string_view TaskName = "task_rule_wander_name";
    static constexpr int Debuff = 75; // percent

    TaskTemplate CreateTemplate() override;

    /// What remains of that goodwill on the cell.
    static float Apply(float relationGain, const CellContext& cell);

    BOOST_DESCRIBE_CLASS(RuleWanderTask, (TaskTemplateSource), (), (), ())
};

/// A riot or a rebellion: the cell yields less until its event takes the task off.
class UnrestTaskTemplate : public TaskTemplateSource {
public:
    static constexpr std::string_view TaskName = "task_unrest_name";

    UnrestTaskTemplate() = default;
    /// The text is a key and takes the loss in percent; the debuff is a fraction.
    UnrestTaskTemplate(std::string text, float debuff, std::string iconBackground)
        : _debuff(debuff), _iconBackground(std::move(iconBackground)), _text(std::move(text))
    {
    }

    TaskTemplate CreateTemplate() override;

private:
    float _debuff = 0;
    std::string _iconBackground, _text;

    BOOST_DESCRIBE_CLASS(UnrestTaskTemplate, (TaskTemplateSource), (), (), (_debuff, _iconBackground, _text))
};

/// For as long as that task stands, only this share of the cell's yields, dues, tribute and trade remains.
TriggeredAbilityParameters CutIncome(std::string_view taskName, float shareLeft);
