#pragma once

#include "core/base/ordered_map.h"
#include "world/resource.h"

/// How amounts of resources stand in texts, each with its icon.
struct ResourceTexts {
    using Amounts = std::vector<ResourceAmount>;

    static Amounts ToAmounts(const OrderedMap<std::string, float>& byResource);
    /// Times the factor, and only what is then enough to be shown.
    static Amounts Shown(const OrderedMap<std::string, float>& byResource, float factor = 1);
    /// "10% <icon=spike/>", for a figure that is written already.
    static std::string WithIcon(std::string figure, std::string_view resourceId);
    /// "+2 <icon=spike/> +1.5 <icon=hammer/>"
    static std::string List(std::string_view sign, const Amounts& amounts, int decimals = 1);
    /// "-4 <icon=spike/> <icon=hammer/> -1 <icon=luxury/>": equal neighbours share their figure.
    static std::string Grouped(std::string_view sign, const Amounts& amounts);
};
