/*
 * Holds the game's resources in the order they were added and applies turn steps and shared ledger
 * lines to them. A turn needs PreCollect before CollectResources, since the locks it sets decide
 * what is collected.
 */
#include "world/resource.h"

#include "core/base/json_fields.h"

ResourceContext* ResourcesContext::Find(std::string_view id) const
{
    for (const auto& resource : _resources)
        if (resource->ID() == id)
            return resource.get();
    return nullptr;
}

ResourceContext& ResourcesContext::operator[](std::string_view id) const
{
    if (ResourceContext* resource = Find(id))
        return *resource;
    throw std::out_of_range("there is no resource \"" + std::string(id) + '"');
}

bool ResourcesContext::CanPay(const OrderedMap<std::string, float>& prices) const
{
    // Without prices this is true. The check stops at the first price that cannot be paid.
    return std::ranges::all_of(prices, [this](const auto& price) { return CanPay(price.first, price.second); });
}

void ResourcesContext::AddResourceContext(std::shared_ptr<ResourceContext> resource)
{
    if (Find(resource->ID()))
        throw FormatError("the resource \"" + resource->ID() + "\" stands twice");
    _resources.push_back(std::move(resource));
    NotifySubscribers();
}

void ResourcesContext::AddGlobalSource(const std::shared_ptr<SourceContext>& line)
{
    // The ledgers share one SourceContext, so a factor or lock set on it counts in each. Resources
    // added later do not get the line.
    for (const auto& resource : _resources)
        resource->AddSource(line);
}

void ResourcesContext::RemoveGlobalSource(const SourceContext& line)
{
    for (const auto& resource : _resources)
        resource->RemoveSource(line.SourceID());
}

void ResourcesContext::PreCollect()
{
    // Kept aside until each resource has been through its own PreCollect: locking at once would
    // change the balances of the resources still to come. The locker's id finds its lines because
    // ledgers are keyed by owner.
    std::vector<Guid> lockers;
    for (const auto& resource : _resources) {
        resource->ClearCache();
        resource->PreCollect();
        if (resource->ResourceLocker())
            lockers.push_back(resource->ResourceLocker()->ModelID());
    }
    // A construction that stops for want of one resource takes none of the others either.
    for (const Guid& locker : lockers)
        for (const auto& resource : _resources)
            if (SourceContext* line = resource->GetSourceById(locker))
                line->SetLocked(true);
}

void ResourcesContext::CollectResources()
{
    for (const auto& resource : _resources)
        resource->Collect();
}

void ResourcesContext::CollectResourcesMaterial(float amount, const std::vector<std::string>& ids)
{
    // Each listed resource gets the full amount, twice if its id is listed twice; unknown ids are
    // passed over.
    for (const auto& resource : _resources)
        for (const std::string& id : ids)
            if (id == resource->ID())
                resource->CollectMat(amount);
}

void ResourcesContext::ResetResources()
{
    for (const auto& resource : _resources)
        resource->ResetSources();
}
