/*
 * Holds the records of gods, of the deeds asked for by them and of cult resources, each wrapped in
 * a context that the rest of the game works with. A context shares its record and keeps hardly any
 * state itself, so a change made through it is a change of the record. Setters that go through
 * Store tell the subscribers afterwards. The worship rules are in CultContext, those for deeds in
 * CultActionContext, and both hand the effect over to an event named by EventId.
 */
#pragma once

#include "core/base/context.h"
#include "core/base/model.h"
#include "core/base/ordered_map.h"
#include "tasks/framework/price_modifiers.h"

class Cult : public Model {
public:
    bool Available = false;
    std::string EventId, ID, ImageId, Name;
    int Position = 0;
    // Base prices by resource id. What is really paid is WorshipPrice of each.
    OrderedMap<std::string, float> Prices;
    std::string Requirement, ShortDescription, LongDescription, IconId;
    // Holds surcharges as well as discounts: each paid worship of any god raises its addend.
    TaskPriceModifiers WorshipDiscount;
    // Stays -1 until the first worship; HonorPerTurnLimit compares it with the current turn.
    int ActivationTurn = -1; // of the last worship

    // Reflection sees just the members listed here, so a new field has to be added to the list
    // too.
    BOOST_DESCRIBE_CLASS(Cult, (Model),
                         (Available, EventId, ID, ImageId, Name, Position, Prices, Requirement, ShortDescription,
                          LongDescription, IconId, WorshipDiscount, ActivationTurn),
                         (), ())
};

class CultContext : public Context {
public:
    // The record must not be null, for the accessors below dereference it unasked.
    explicit CultContext(std::shared_ptr<Cult> cult) : _cult(std::move(cult)) {}

    Guid ModelID() const override { return _cult->ModelID(); }
    const std::string& ID() const { return _cult->ID; }
    const std::string& Name() const { return _cult->Name; }
    const std::string& ImageId() const { return _cult->ImageId; }
    const std::string& IconId() const { return _cult->IconId; }
    const std::string& LongDescription() const { return _cult->LongDescription; }
    const std::string& EventId() const { return _cult->EventId; }
    const std::string& Requirement() const { return _cult->Requirement; }
    int Position() const { return _cult->Position; }
    const OrderedMap<std::string, float>& Prices() const { return _cult->Prices; }
    const std::string& ShortDescription() const { return _cult->ShortDescription; }
    void SetShortDescription(std::string text);
    const TaskPriceModifiers& WorshipDiscount() const { return _cult->WorshipDiscount; }
    void SetWorshipDiscount(TaskPriceModifiers value);
    /// The next worship costs nothing. Not saved.
    bool IsZeroPriceEnabled() const { return _isZeroPriceEnabled; }
    // Honor clears it again once a worship has used it.
    void SetIsZeroPriceEnabled(bool value);

    /// What one worship costs now, for a base price.
    float WorshipPrice(float basePrice) const;
    // True also for a god without a requirement.
    bool RequiredTechExplored() const;
    /// Some gods can be honoured only once a turn.
    bool HonorPerTurnLimit() const;
    bool IsOsirisMinCost() const;
    // Covers the tech and the limits per god. The price is a separate question, for
    // IsEnoughResources or the zero price flag.
    bool Available() const;
    // False for a god without an event; an id that no event answers to is logged as an error.
    bool IsBlessingActive() const;
    // Tests each resource by itself against its present worship price.
    bool IsEnoughResources() const;
    /// Pays and calls for the blessing; nothing happens when that is not possible now.
    void Honor();

private:
    // The place has to be a field of this context or of its record. Subscribers are told even when
    // the new value equals the old one.
    void Store(auto& place, auto value)
    {
        place = std::move(value);
        NotifySubscribers();
    }
    // Does not test whether the resources suffice; Honor has done so before.
    void Pay();

    std::shared_ptr<Cult> _cult;
    bool _isZeroPriceEnabled = false;
};

/// A deed that the player's main god asks for.
class CultAction : public Model {
public:
    std::string Id, IconId, RelatedCultId, EventId;
    // The base cost. The game parameters may change it, so ask the context's Cost() for what
    // counts now.
    OrderedMap<std::string, float> Cost;
    std::string Name, Tooltip, ExtraTooltip;
    OrderedMap<std::string, Json> Params; // handed to its event

    BOOST_DESCRIBE_CLASS(CultAction, (Model),
                         (Id, IconId, RelatedCultId, EventId, Cost, Name, Tooltip, ExtraTooltip, Params), (), ())
};

class CultActionContext : public Context {
public:
    explicit CultActionContext(std::shared_ptr<CultAction> action) : _action(std::move(action)) {}

    Guid ModelID() const override { return _action->ModelID(); }
    const std::string& Id() const { return _action->Id; }
    const std::string& IconId() const { return _action->IconId; }
    const std::string& EventId() const { return _action->EventId; }
    const std::string& RelatedCultId() const { return _action->RelatedCultId; }
    const OrderedMap<std::string, Json>& Params() const { return _action->Params; }
    const std::string& Name() const { return _action->Name; }
    void SetName(std::string text);
    // Composed from localized texts and the present cost, not read from the record.
    std::string Tooltip() const;
    void SetTooltip(std::string text);
    /// Why the action is locked, or of little use; else empty.
    std::string ExtraTooltip() const;
    void SetExtraTooltip(std::string text);
    // Replaces a value that has the same id. Subscribers are not told.
    void AddParam(std::string_view id, const Json& value);

    // Returns a copy, which the caller may change without touching the record.
    OrderedMap<std::string, float> Cost() const;
    // True while the event runs or when it refuses to start; false when there is no such event.
    bool LockedByExtraConditions() const;
    bool CanExecute() const;
    /// Its event pays the cost when it begins.
    void Execute();

private:
    // Takes a pointer to member, so that one function serves all the text fields of the record.
    void Store(std::string CultAction::*field, std::string text)
    {
        (*_action).*field = std::move(text);
        NotifySubscribers();
    }

    std::shared_ptr<CultAction> _action;
};

/// Saved and wrapped, but no rule reads it.
class CultResource : public Model {
public:
    std::string ID, Description, IncomeResourceId;
    float IncomeResourceCount = 0;
    std::string PriceResourceId;
    int PriceResourceCount = 0;

    BOOST_DESCRIBE_CLASS(CultResource, (Model),
                         (ID, Description, IncomeResourceId, IncomeResourceCount, PriceResourceId, PriceResourceCount),
                         (), ())
};

// Gives the record out for reading alone; there is no setter, and so nothing to notify about.
class CultResourceContext : public Context {
public:
    explicit CultResourceContext(std::shared_ptr<CultResource> resource) : _resource(std::move(resource)) {}
    Guid ModelID() const override { return _resource->ModelID(); }
    const CultResource& Record() const { return *_resource; }

private:
    std::shared_ptr<CultResource> _resource;
};
