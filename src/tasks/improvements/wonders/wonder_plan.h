#pragma once

#include "world/wonder.h"

class CellContext;

enum class WonderParamGroup { Size = 1, Form, Finish, Gallery };

/// A tomb on the drawing board: the options that are open, those that are chosen, and what they come to. The wonder
/// itself does not change until the plan is approved.
class WonderPlan {
public:
    static constexpr WonderParamGroup Groups[] = {WonderParamGroup::Size, WonderParamGroup::Form,
                                                  WonderParamGroup::Finish, WonderParamGroup::Gallery};
    struct Option {
        std::string Key, Tooltip;
        bool HasTechnology = false; // it may be chosen
        bool Selected = false;
    };

    WonderPlan(const Wonder& wonder, const CellContext& site);
    static void CopyDesign(const Wonder& from, Wonder& to);

    std::vector<Option> Options(WonderParamGroup group) const;
    /// In place of one that is locked or unknown, the first that is open.
    void Choose(WonderParamGroup group, std::string_view key);
    void ResetWonderSettingsToDefault();
    const Wonder& GetCurrentSettings() const { return _draft; }

    std::string CostText() const;
    std::string RentText() const;
    std::string BonusText() const;
    /// Frescoes of the tomb and of what lies under it.
    std::string TopPreview() const;
    std::string BottomPreview() const;

private:
    void ChooseAs(const Wonder& wonder);

    Wonder _draft;
    std::string _siteId;
};

/// The screen on which the player draws up such a plan.
class IWonderBuilder {
public:
    static constexpr std::string_view ScreenName = "wonder";

    virtual ~IWonderBuilder() = default;
    virtual void Initialize(const Wonder& wonder, const CellContext& site,
                            std::function<void(const Wonder& design)> onBegin) = 0;
};
