/*
 * Loads the table of source types and wraps ledger lines so that their changes are told to
 * subscribers. Types builds the table at the first lookup, and a SourceContext keeps the type it
 * found there beside the id in its record. That pointer stays good because the table gains no rows
 * after loading.
 */
#include "world/source.h"

#include "core/settings/config.h"
#include "core/base/consts.h"
#include "core/base/describe.h"
#include "core/base/math_utility.h"

#include <deque>

template const ClassInfo& ClassOf<Source>();
template const ClassInfo& ClassOf<STConfig>();

namespace {

struct SourceTypeTable {
    std::deque<SourceType> Rows; // in the order of the table
    std::vector<const SourceType*> ByOrder;

    void Add(std::string_view id, std::string_view description, int orderId)
    {
        if (std::ranges::find(Rows, id, &SourceType::ID) != Rows.end())
            throw FormatError("config/source_types: \"" + std::string(id) + "\" stands twice");
        Rows.push_back({std::string(id), orderId, std::string(description)});
        ByOrder.clear();
        for (SourceType& type : Rows)
            ByOrder.push_back(&type);
        std::ranges::stable_sort(ByOrder, {}, &SourceType::OrderId);
        // A new row can shift the others, so all are numbered anew. Rows with OrderId 30, 10, 20
        // get Index 2, 0, 1; equal OrderIds keep row order.
        for (SourceType& type : Rows)
            type.Index = std::ranges::find(ByOrder, &type) - ByOrder.begin();
    }
};

SourceTypeTable& Types()
{
    static SourceTypeTable table = [] {
        SourceTypeTable loaded;
        for (const STConfig& row : Config::LoadObject<std::vector<STConfig>>("source_types"))
            loaded.Add(row.ID, row.Description, row.OrderId);
        // ByOrder points into Rows: a move of the deque keeps those addresses, a copy would not.
        return loaded;
    }();
    return table;
}

}

const SourceType* SourceType::GetByID(std::string_view id)
{
    const auto& rows = Types().Rows;
    const auto found = std::ranges::find(rows, id, &SourceType::ID);
    return found == rows.end() ? nullptr : &*found;
}

const std::vector<const SourceType*>& SourceType::GetAll()
{
    return Types().ByOrder;
}

std::vector<const SourceType*> SourceType::GetAll(const std::vector<std::string_view>& ignore)
{
    std::vector<const SourceType*> types;
    for (const SourceType& type : Types().Rows)
        if (!IsOneOf(type.ID, ignore))
            types.push_back(&type);
    return types;
}

// The type is looked up through _source, as the parameter is empty after the move. This works
// because _source is declared before _sourceType.
SourceContext::SourceContext(std::shared_ptr<Source> source)
    : _source(std::move(source)), _sourceType(::SourceType::GetByID(_source->SourceTypeId))
{
}

std::shared_ptr<SourceContext> SourceContext::Create(const ::Model& owner, std::string_view typeId)
{
    return std::make_shared<SourceContext>(MakeRecord<Source>(owner.ModelID(), typeId));
}

void SourceContext::SetSourceTypeId(std::string_view typeId)
{
    // Id and type pointer change together; for an unknown id the pointer is null and the ledger
    // sums skip the line.
    _source->SourceTypeId = typeId;
    _sourceType = ::SourceType::GetByID(typeId);
    NotifySubscribers();
}

void SourceContext::SetProduction(float value)
{
    // The comparison is with the stored value, so a slow drift is still stored once it has grown
    // large enough.
    if (!MathUtility::Approximately(value, _source->Production))
        Store(&Source::Production, value);
}

void SourceContext::SetConsumption(float value)
{
    if (!MathUtility::Approximately(value, _source->Consumption))
        Store(&Source::Consumption, value);
}
