/*
 * Works out what a wonder costs, how long it takes and what it yields, by adding the figures of
 * its chosen form, size, gallery and finish to its own. Each getter copies the stored amounts and
 * lets Options look the choices up in the current game, so the record stays untouched and a later
 * call may give another result. Modifiers of the realm come last, on the finished sum, while the
 * size and gallery factors scale just the bonus of their own option.
 */
#include "world/wonder.h"

#include "core/base/describe.h"
#include "core/rules/global.h"
#include "core/base/math_utility.h"
#include "events/engine/globals.h"

template const ClassInfo& ClassOf<IWonderConstruction>();
template const ClassInfo& ClassOf<WonderForm>();
template const ClassInfo& ClassOf<WonderGallery>();
template const ClassInfo& ClassOf<WonderFinish>();
template const ClassInfo& ClassOf<WonderSize>();
template const ClassInfo& ClassOf<WonderSettings>();
template const ClassInfo& ClassOf<CompletedWonder>();
template const ClassInfo& ClassOf<Wonder>();
template const ClassInfo& ClassOf<ArchitectFeature>();

namespace {

using Amounts = std::vector<ResourceAmount>;

void Merge(Amounts& into, const Amounts& added, float factor = 1)
{
    for (const auto& [resourceId, amount] : added) {
        const auto known = std::ranges::find(into, resourceId, &ResourceAmount::ResourceId);
        // A resource already listed is added to, not listed twice: 4 at factor 0.5 on a known 10
        // makes 12, while an unknown resource gets a new entry of 2.
        if (known != into.end())
            known->Amount += amount * factor;
        else
            into.push_back({resourceId, amount * factor});
    }
}

void Scale(Amounts& amounts, float factor)
{
    for (ResourceAmount& amount : amounts)
        amount.Amount *= factor;
}

/// The chosen options, none for a wonder that has no choice.
struct Options {
    const IWonderConstruction *Form = nullptr, *Size = nullptr, *Gallery = nullptr, *Finish = nullptr;

    explicit Options(const Wonder& wonder)
    {
        // Ids left on a wonder that cannot be customized are ignored: the four pointers stay null
        // and ForEach visits nothing.
        if (!wonder.CanCustomize)
            return;
        const GameContext& game = GameContext::Current();
        Form = FindIn(game.WonderForms, wonder.FormId);
        Size = FindIn(game.WonderSizes, wonder.SizeId);
        Gallery = FindIn(game.WonderGalleries, wonder.GalleryId);
        Finish = FindIn(game.WonderFinishes, wonder.FinishId);
    }

    void ForEach(auto visit) const
    {
        for (const IWonderConstruction* option : {Form, Size, Gallery, Finish})
            if (option)
                visit(*option);
    }
};

}

bool IWonderConstruction::IsForbidden() const
{
    return Id == "small" && Global::GlobalsEvent().SmallSizeForWondersLocked;
}

std::shared_ptr<Wonder> Wonder::Clone() const
{
    const auto copy = std::static_pointer_cast<Wonder>(CopyRecord(*this));
    // The copy starts unbuilt, whatever the original has reached.
    copy->Progress = 0;
    copy->BuildedWonder = nullptr;
    return copy;
}

bool Wonder::EqualsTo(const Wonder& other) const
{
    const auto choice = [](const Wonder& wonder) {
        // The tuples hold references, valid because both wonders outlive the comparison. Costs and
        // progress do not count.
        return std::tie(wonder.Id, wonder.FormId, wonder.SizeId, wonder.FinishId, wonder.GalleryId);
    };
    return choice(*this) == choice(other);
}

int Wonder::GetDuration() const
{
    int duration = Duration;
    Options(*this).ForEach([&](const IWonderConstruction& option) { duration += option.DurationModifier; });
    // Modifiers are summed before the pace: 10 turns with +3 and -2 at a pace of 0.9 make 9.9,
    // rounded down to 9. At least one turn remains even if the modifiers eat up the whole
    // duration.
    return std::max(AtTodaysPace(duration), 1);
}

int Wonder::AtTodaysPace(int turns)
{
    // What is taken back from the pace leaves it a little below what it was, and that must not save a turn.
    constexpr float Tolerance = 0.001f;
    // Ten turns at a pace of 0.89999 come to 8.9999, which would round down to 8; the tolerance
    // makes it 9.
    return MathUtility::Floor(Global::GlobalsEvent().WonderDurationModifier * static_cast<float>(turns) + Tolerance);
}

Amounts Wonder::GetCost() const
{
    Amounts cost = Cost;
    Options(*this).ForEach([&](const IWonderConstruction& option) { Merge(cost, option.Cost); });
    return Priced(cost);
}

Amounts Wonder::Priced(Amounts cost)
{
    Scale(cost, GameContext::Current().TempleBonusModifier());
    return cost;
}

Amounts Wonder::GetRent() const
{
    Amounts rent = Rent;
    Options(*this).ForEach([&](const IWonderConstruction& option) { Merge(rent, option.Rent); });
    const Events::Globals& globals = Global::GlobalsEvent();
    Scale(rent, globals.WonderRentDiscount * globals.WonderRentIncrease);
    return rent;
}

Amounts Wonder::GetBonus() const
{
    const Events::Globals& globals = Global::GlobalsEvent();
    const float sizeFactor = SizeId == "colossal" ? globals.ColossalSizeBonusDebuff
                             : SizeId == "small"  ? globals.SmallSizeBonusBuff
                                                  : 1;
    const float galleryFactor = GalleryId == "palace" ? globals.PalaceGalleryBonusDebuff : 1;

    Amounts bonus = Bonus;
    const Options options(*this);
    options.ForEach([&](const IWonderConstruction& option) {
        // Addresses tell the options apart, since ForEach hands out the very objects that Options
        // points to. Form and finish count in full, as does the wonder's own bonus.
        const float factor = &option == options.Size ? sizeFactor : &option == options.Gallery ? galleryFactor : 1;
        Merge(bonus, option.Bonus, factor);
    });
    return bonus;
}

float Wonder::GetOsirisBonus() const
{
    float bonus = 0;
    const Options options(*this);
    for (const IWonderConstruction* option : {options.Form, options.Size, options.Finish, options.Gallery})
        bonus += option ? option->OsirisBonus : 0;
    return bonus;
}
