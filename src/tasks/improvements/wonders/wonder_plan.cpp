/*
 * Works out a wonder's design on a draft: what each of the four option groups holds, which options
 * are locked, and the texts and picture names that follow from the choice. The table OptionGroups
 * ties a group to its field in Wonder, its list of options in the game context and its tooltip, so
 * one set of functions serves all four. Choices enter the draft through Choose, which swaps a
 * locked or unknown key for an open one; the const methods read the draft and, where they need the
 * site, look it up by its id.
 */
#include "tasks/improvements/wonders/wonder_plan.h"

#include "events/engine/globals.h"
#include "tasks/improvements/wonders/wonder_kind.h"
#include "tasks/task_kind.h"

namespace {

using Constructions = std::vector<const IWonderConstruction*>;

// With the member as a template argument, each instance is a plain function without parameters, so
// the constexpr table below can hold its address while the context is still read at each call. The
// pointers returned stay owned by the context's options and last no longer than those.
template <auto Options>
Constructions AllOf()
{
    Constructions all;
    for (const auto& [id, option] : GameContext::Current().*Options)
        all.push_back(option.get());
    return all;
}

/// In the order of WonderParamGroup.
constexpr struct OptionGroup {
    std::string Wonder::*Chosen;
    Constructions (*All)();
    std::string_view TooltipKey;
} OptionGroups[] = {
    {&Wonder::SizeId, AllOf<&GameContext::WonderSizes>, "ui_wonder_settings_size_tooltip"},
    {&Wonder::FormId, AllOf<&GameContext::WonderForms>, "ui_wonder_settings_form_tooltip"},
    {&Wonder::FinishId, AllOf<&GameContext::WonderFinishes>, "ui_wonder_settings_gallery_tooltip"},
    {&Wonder::GalleryId, AllOf<&GameContext::WonderGalleries>, "ui_wonder_settings_gallery_tooltip"},
};

const OptionGroup& GroupOf(WonderParamGroup group)
{
    // The enum starts at Size = 1 and the table at 0, so Gallery, 4, takes entry 3. The rows must
    // keep the order of the enum.
    return OptionGroups[static_cast<int>(group) - static_cast<int>(WonderParamGroup::Size)];
}

/// How the frescoes name an option, where it is not by its id.
std::string PictureWord(const std::string& optionId)
{
    constexpr std::pair<std::string_view, std::string_view> Words[] = {
        {"right_pyramid", "pyramid"}, {"high", "mid"},           {"colossal", "big"}, {"none", "rude"},
        {"white_stone", "limestone"}, {"red_granite", "granite"}};
    for (const auto& [id, word] : Words)
        if (id == optionId)
            return std::string(word);
    return optionId;
}

/// Empty when it may be chosen.
std::string WhyLocked(const IWonderConstruction& option)
{
    if (option.IsForbidden())
        return LM("ui_wonder_small_size_locked_text");
    // An option whose technology is not found among Techs counts as open.
    const TechContext* tech = FindIn(GameContext::Current().Techs, option.RequiredTechnologyId);
    return tech && !tech->Explored() ? LM("ui_wonder_technology_required_text", LM(tech->Name())) : "";
}

float BonusFactorOf(const IWonderConstruction& option)
{
    const Events::Globals& globals = Global::GlobalsEvent();
    return option.Id == "colossal" ? globals.ColossalSizeBonusDebuff
           : option.Id == "small"  ? globals.SmallSizeBonusBuff
           : option.Id == "palace" ? globals.PalaceGalleryBonusDebuff
                                   : 1;
}

/// At today's pace.
int TurnsAddedBy(const IWonderConstruction& option, const OptionGroup& group, Wonder wonder)
{
    // The wonder comes by value, so this trial leaves the draft alone. Its duration is taken with
    // the option and again with the group left empty: 12 turns against 9 would give 3.
    wonder.*group.Chosen = option.Id;
    const int turns = wonder.GetDuration();
    (wonder.*group.Chosen).clear();
    return turns - wonder.GetDuration();
}

/// What the option adds to the wonder on that cell.
std::string TooltipOf(const IWonderConstruction& option, const OptionGroup& group, const Wonder& wonder,
                      const CellContext& site)
{
    const std::string_view key = group.TooltipKey;
    const std::string name = "ui_wonder_tooltip_" + option.Id;
    // Returning here on an empty Bonus is also what lets front() be called below.
    if (option.Id == "none" || option.Cost.empty() || option.Bonus.empty())
        return LM(key, LM(name), LM(name + "_text"), LM("ui_wonder_finish_cost"), LM("ui_wonder_finish_rent"),
                  LM("ui_wonder_finish_bonus"), WhyLocked(option));
    const GameContext& game = GameContext::Current();
    const auto& [resourceId, amount] = option.Bonus.front();
    const float yield =
        Wonders::YieldOn(site, wonder, {resourceId, amount * BonusFactorOf(option) * game.WonderBonus()});
    return LM(key, LM(name), LM(name + "_text"),
              LM("wonder_cost_settings_text", Wonders::ListText(Wonder::Priced(option.Cost), game.WonderCostDiscount()),
                 TurnsAddedBy(option, group, wonder)),
              site.HasSociety()
                  ? Wonders::RentText(wonder, site)
                  : Wonders::AmountsText("wonder_rent_settings_text_1", "wonder_rent_settings_text_2", option.Rent),
              LM("wonder_bonus_settings_text", MathUtility::ToShortText(yield),
                 std::string(Consts::Resource::ResourceToIcon(resourceId)))
                  + Wonders::OsirisLine(option.OsirisBonus),
              WhyLocked(option));
}

}

WonderPlan::WonderPlan(const Wonder& wonder, const CellContext& site) : _draft(wonder), _siteId(site.ID())
{
    // The copied design may hold options that are locked, so each group goes through Choose once
    // more.
    ChooseAs(wonder);
}

void WonderPlan::CopyDesign(const Wonder& from, Wonder& to)
{
    for (const OptionGroup& group : OptionGroups)
        to.*group.Chosen = from.*group.Chosen;
}

std::vector<WonderPlan::Option> WonderPlan::Options(WonderParamGroup group) const
{
    const OptionGroup& kind = GroupOf(group);
    const CellContext& site = GameContext::Current().GetCell(_siteId);
    std::vector<Option> options;
    for (const IWonderConstruction* option : kind.All())
        options.push_back({option->Id, TooltipOf(*option, kind, _draft, site), WhyLocked(*option).empty(),
                           option->Id == _draft.*kind.Chosen});
    return options;
}

void WonderPlan::Choose(WonderParamGroup group, std::string_view key)
{
    Constructions open = GroupOf(group).All();
    std::erase_if(open, [](const auto* option) { return !WhyLocked(*option).empty(); });
    // With nothing open there is no replacement, and the key is kept even if it is locked.
    // Otherwise a key that is not among the open ones gives way to the first of them: if
    // "colossal" is locked and "small" leads the list, asking for "colossal" yields "small".
    const bool stays = open.empty() || std::ranges::count(open, key, &IWonderConstruction::Id) > 0;
    _draft.*GroupOf(group).Chosen = stays ? std::string(key) : open.front()->Id;
}

void WonderPlan::ChooseAs(const Wonder& wonder)
{
    for (const WonderParamGroup group : Groups)
        Choose(group, wonder.*GroupOf(group).Chosen);
}

void WonderPlan::ResetWonderSettingsToDefault()
{
    // The defaults pass through Choose too, so a locked default gives way to an open option.
    ChooseAs(GetIn(GameContext::Current().DefaultWonders, _draft.Id));
}

std::string WonderPlan::CostText() const
{
    return Wonders::CostText(_draft, "wonder_cost_text_single");
}

std::string WonderPlan::RentText() const
{
    return Wonders::RentText(_draft, GameContext::Current().GetCell(_siteId));
}

std::string WonderPlan::BonusText() const
{
    const GameContext& game = GameContext::Current();
    return Wonders::BonusText(_draft, game.WonderBonus(), game.GetCell(_siteId));
}

std::string WonderPlan::TopPreview() const
{
    // The order is form, size, finish: "right_pyramid", "colossal" and "white_stone" make
    // "tomb_constructor_pyramid_big_limestone".
    return "tomb_constructor_" + PictureWord(_draft.FormId) + "_" + PictureWord(_draft.SizeId) + "_"
           + PictureWord(_draft.FinishId);
}

std::string WonderPlan::BottomPreview() const
{
    const std::string& gallery = _draft.GalleryId;
    return std::string("tomb_constructor_crypt_")
           + (gallery == "palace"   ? "big"
              : gallery == "single" ? "mid"
                                    : "small");
}
