#pragma once

#include "core/base/context.h"
#include "core/base/model.h"
#include "core/base/ordered_map.h"

class Tech : public Model {
public:
    std::string ID;
    int X = 0, Y = 0; // column from 1, slot 1 to 3
    std::string ImageId;
    std::vector<std::string> Requirements;
    OrderedMap<std::string, float> Prices;
    bool Explored = false;
    std::string EventId, Name, ShortDesciption, LongDescription, BonusText;
    int Level = 0; // from 1 on it can be researched again and again
    float CostModifier = 1;
    OrderedMap<std::string, Json> InitializationMap; // handed to its event

    BOOST_DESCRIBE_CLASS(Tech, (Model),
                         (ID, X, Y, ImageId, Requirements, Prices, Explored, EventId, Name, ShortDesciption,
                          LongDescription, BonusText, Level, CostModifier, InitializationMap),
                         (), ())
};

class TechContext : public Context {
public:
    /// What a repeatable technology's price rises by when it, or another one, is researched.
    static constexpr float TechCostModifierSelf = 1.3f, TechCostModifierOthers = 1.1f;

    explicit TechContext(std::shared_ptr<Tech> tech) : _tech(std::move(tech)) {}

    Guid ModelID() const override { return _tech->ModelID(); }
    const std::string& ID() const { return _tech->ID; }
    int X() const { return _tech->X; }
    int Y() const { return _tech->Y; }
    const std::string& ImageId() const { return _tech->ImageId; }
    const std::string& EventId() const { return _tech->EventId; }
    const OrderedMap<std::string, Json>& InitializationMap() const { return _tech->InitializationMap; }
    /// The place in the tree, read column by column.
    int Index() const { return 3 * (X() - 1) + (Y() - 1); }

    int Level() const { return _tech->Level; }
    void SetLevel(int value) { Store(&Tech::Level, value); }
    bool IsRepeatable() const { return Level() >= 1; }
    float CostModifier() const { return _tech->CostModifier; }
    void SetCostModifier(float value) { Store(&Tech::CostModifier, value); }
    const std::string& Name() const { return _tech->Name; }
    void SetName(std::string value) { Store(&Tech::Name, std::move(value)); }
    const std::string& ShortDescription() const { return _tech->ShortDesciption; }
    void SetShortDescription(std::string value) { Store(&Tech::ShortDesciption, std::move(value)); }
    const std::string& LongDescription() const { return _tech->LongDescription; }
    void SetLongDescription(std::string value) { Store(&Tech::LongDescription, std::move(value)); }
    const std::string& BonusText() const { return _tech->BonusText; }
    void SetBonusText(std::string value) { Store(&Tech::BonusText, std::move(value)); }
    /// Hands its event a parameter.
    void Set(std::string_view key, const Json& value);

    bool Explored() const { return _tech->Explored; }
    bool AllRequirementsDone() const;
    OrderedMap<std::string, float> Prices() const;
    bool IsEnoughResources() const;
    /// Its event still waits or runs: it cannot be researched or shown again before that is over.
    bool IsEventBusy() const;
    bool CanBeExplored() const;
    void ModifyBaseCost(float modifier);

    /// Pays for the technology, marks it and raises the prices of the repeatable ones; false when it
    /// cannot be researched now.
    bool Research();
    /// The mark alone, as events give it: runs the technology's event.
    void SetExplored();
    /// Shows what the technology brought once more.
    void ShowInfo();

private:
    template <class T>
    void Store(T Tech::*field, std::type_identity_t<T> value)
    {
        (*_tech).*field = std::move(value);
        NotifySubscribers();
    }
    void RunEvent(bool showInfoOnly);

    std::shared_ptr<Tech> _tech;
};
