#include "events/story/late_trials/last_trial.h"

namespace Events {

/// Carries into the ledgers what the player has bought in the last trial, for as long as that runs.
class LastTrialRelief : public GameEvent {
public:
    bool IsEnded() final { return GC().WasEventEnded("FirstIntermediatePeriod"); }
    void End() final
    {
        for (const auto& resource : GC().ResourcesContext.Resources())
            if (Line(resource->ID()))
                resource->RemoveSource(*this);
    }

protected:
    const FirstIntermediatePeriod& LastTrial() const { return *GC().GetEvent<FirstIntermediatePeriod>(); }

    BOOST_DESCRIBE_CLASS(LastTrialRelief, (GameEvent), (), (), ())
};

/// What has been given up needs no upkeep.
class UpkeepRelief : public LastTrialRelief {
public:
    explicit UpkeepRelief(std::string_view sourceTypeId = {}) : _sourceTypeId(sourceTypeId) {}

    void Begin() final
    {
        for (const std::string_view resourceId : Upkeep)
            AddLine(resourceId, _sourceTypeId);
    }

    void Update() final
    {
        const float factor = LastTrial().GetCloseBuildBuff();
        for (const std::string_view resourceId : Upkeep)
            if (SourceContext* line = Line(resourceId); line && line->ConsBuff() != factor)
                line->SetConsBuff(factor);
    }

private:
    static constexpr std::string_view Upkeep[] = {"food", "production", "luxury"};

    std::string_view _sourceTypeId; // not saved

    BOOST_DESCRIBE_CLASS(UpkeepRelief, (LastTrialRelief), (), (), ())
};

/// Seth makes good a share of what events cost each turn.
class ReduceNegativeEventEffect : public LastTrialRelief {
public:
    void Begin() override
    {
        for (const auto& resource : GC().ResourcesContext.Resources())
            AddLine(resource->ID(), "events");
    }

    void Update() override
    {
        constexpr float Noticeable = 0.001f; // less is the rounding of the sums, and would never come to rest
        const float share = LastTrial().GetSethBonus();
        for (const auto& resource : GC().ResourcesContext.Resources())
            if (SourceContext* line = Line(resource->ID())) {
                const float relief = share * LossOfOthers(*resource, *line);
                if (std::abs(relief - line->Production()) > Noticeable)
                    line->SetProduction(relief);
            }
    }

private:
    /// In what the own line has to bring to make it good: the factors of its source type change that too.
    static float LossOfOthers(const ResourceContext& resource, const SourceContext& own)
    {
        const SourceType& events = *SourceType::GetByID("events");
        const ResourceContext::SourceSums sums = resource.GetSourceMap()[events.Index];
        const float factor = sums.ProdBuff * sums.GlobalProdBuff;
        return factor > 0 ? std::max(0.0f, own.Production() - resource.GetProductivityForSource(events) / factor) : 0;
    }

    BOOST_DESCRIBE_CLASS(ReduceNegativeEventEffect, (LastTrialRelief), (), (), ())
};

}

template const ClassInfo& ClassOf<Events::LastTrialRelief>();
template const ClassInfo& ClassOf<Events::UpkeepRelief>();
template const ClassInfo& ClassOf<Events::ReduceNegativeEventEffect>();
ROW_EVENT(LockImprovementsRent, UpkeepRelief, "build_upkeep");
ROW_EVENT(LockTombsRent, UpkeepRelief, "tombs_upkeep");
