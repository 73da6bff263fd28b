#pragma once

#include "world/resource.h"

/// One way to build a wonder: a form, a size, a gallery or a finish.
class IWonderConstruction : public Described {
public:
    std::vector<ResourceAmount> Cost, Rent, Bonus;
    int DurationModifier = 0;
    float OsirisBonus = 0;
    std::string Id, RequiredTechnologyId;

    /// Some kings want nothing small, whatever is known.
    bool IsForbidden() const;

    BOOST_DESCRIBE_CLASS(IWonderConstruction, (),
                         (Cost, Rent, Bonus, DurationModifier, OsirisBonus, Id, RequiredTechnologyId), (), ())
};

class WonderForm : public IWonderConstruction {
    BOOST_DESCRIBE_CLASS(WonderForm, (IWonderConstruction), (), (), ())
};
class WonderGallery : public IWonderConstruction {
    BOOST_DESCRIBE_CLASS(WonderGallery, (IWonderConstruction), (), (), ())
};
class WonderFinish : public IWonderConstruction {
    BOOST_DESCRIBE_CLASS(WonderFinish, (IWonderConstruction), (), (), ())
};
class WonderSize : public IWonderConstruction {
public:
    int StepCount = 0, MastabaSteps = 0; // steps drawn
    float Value = 0;

    BOOST_DESCRIBE_CLASS(WonderSize, (IWonderConstruction), (StepCount, MastabaSteps, Value), (), ())
};

/// How a completed wonder looks.
class WonderSettings : public Described {
public:
    std::string SizeId, MaterialId, FormId;
    int StepsCount = 0;

    BOOST_DESCRIBE_CLASS(WonderSettings, (), (SizeId, MaterialId, FormId, StepsCount), (), ())
};

/// A wonder that stands, in sandbox games.
class CompletedWonder : public Described {
public:
    std::string WonderModelId, CellId;

    BOOST_DESCRIBE_CLASS(CompletedWonder, (), (WonderModelId, CellId), (), ())
};

class Wonder : public Model {
public:
    std::string Id, FormId, SizeId, GalleryId, FinishId;
    /// Only then do form, size, gallery and finish count.
    bool CanCustomize = false;
    bool Incompleted = false, WasCustomized = false;
    int Duration = 0;
    std::string AbilityId, OpenWonderId;
    std::vector<ResourceAmount> Cost, Rent, Bonus;
    std::string MapObjectId, TerrainId, InfrastructureId, ConceptImageId, FinalEventId;
    std::string ConceptTextId, FinalFrescoId, DynastyGroupId; // no rule reads these
    float Progress = 0;
    std::shared_ptr<WonderSettings> BuildedWonder;

    std::shared_ptr<Wonder> Clone() const;
    bool EqualsTo(const Wonder& other) const;
    int GetDuration() const;
    /// In how many turns that much work is done now, rounded down.
    static int AtTodaysPace(int turns);
    std::vector<ResourceAmount> GetCost() const;
    /// What the costs of the tables come to in this realm.
    static std::vector<ResourceAmount> Priced(std::vector<ResourceAmount> cost);
    std::vector<ResourceAmount> GetRent() const;
    std::vector<ResourceAmount> GetBonus() const;
    float GetOsirisBonus() const;

    BOOST_DESCRIBE_CLASS(Wonder, (Model),
                         (Id, FormId, SizeId, GalleryId, FinishId, CanCustomize, Incompleted, WasCustomized, Duration,
                          AbilityId, OpenWonderId, Cost, Rent, Bonus, MapObjectId, TerrainId, InfrastructureId,
                          ConceptTextId, ConceptImageId, FinalFrescoId, FinalEventId, DynastyGroupId, Progress,
                          BuildedWonder),
                         (), ())
};

/// A trait of an architect.
class ArchitectFeature : public Described {
public:
    std::string Id, Name, Description;
    int Min = 0, Max = 0; // percent
    bool IsPositive = false;
    int Group = 0; // what it is about: cost, bonus, bad events, time

    BOOST_DESCRIBE_CLASS(ArchitectFeature, (), (Id, Name, Description, Min, Max, IsPositive, Group), (), ())
};
