/*
 * Brings new societies into the game and picks the cult each one follows. A society starts as a
 * plain record, which is wrapped in a context and registered under its id; only then can a cell be
 * marked as its origin and handed over. Cults are drawn by narrowing the game's whole set, first
 * by what the cell offers, then by dropping those that registered societies have. Since that last
 * filter reads the registry, a society must be registered before the next cult is drawn, or two
 * could get the same one. Fake societies take no cell and are kept apart from the registry.
 */
#include "core/base/log.h"
#include "core/base/random.h"
#include "core/rules/global.h"
#include "societies/society_controller.h"

#include <boost/uuid/uuid_io.hpp>

namespace {

using Cults = SocietyController::Cults;

// The pointers are borrowed from the game context, which owns the cults, so a list must not
// outlive it.
Cults CultsWhere(const std::function<bool(const SocietyCultContext&)>& accepts)
{
    Cults cults;
    for (const auto& [id, cult] : GameContext::Current().SocietyCults)
        if (accepts(*cult))
            cults.push_back(cult.get());
    return cults;
}

// Works on its own copy, so the caller's list stays whole for a later fallback. A society blocks
// both its present cult and the one recorded as its origin, so a change of cult does not free the
// first one.
Cults Unused(Cults cults)
{
    GameContext::Current().Societies().ForEach([&](const SocietyContext& society) {
        std::erase_if(cults, [&](const SocietyCultContext* cult) {
            return cult->ID() == society.CultId() || cult->ID() == society.OriginCultId();
        });
    });
    return cults;
}

/// A free people with its opinion of the player.
std::shared_ptr<Society> MakeSociety(std::string_view templateId, std::string_view cultId, float relation)
{
    const auto society = MakeRecord<Society>();
    society->Id = boost::uuids::to_string(society->ModelID());
    society->SocietyTemplateId = templateId;
    society->CultId = cultId;
    society->ControlType = SocietyControlType::Independent;
    const auto& toPlayer = society->Relationships.emplace_back(MakeRecord<SocietyRelationship>());
    toPlayer->TargetSocietyId = SocietyContext::PlayerId;
    toPlayer->Value = relation;
    return society;
}

/// Brings the people to life, at home on that cell.
SocietyContext& Settle(const std::shared_ptr<Society>& society, const CellContext& origin, int population)
{
    // The flag asks for the land map, hence the negation of the city cell.
    society->Activities = Global::GetCellSocialActivities(origin, !origin.CityCell());
    society->Population = population;
    // The limit starts level with the population, so on the city map there is no growth until the
    // limit has risen by at least one.
    society->PopulationLimit = static_cast<float>(population);
    society->OriginalCellId = origin.ID();
    society->CityMap = origin.CityCell();

    const auto context = std::make_shared<SocietyContext>(society);
    // The local pointer dies with this call; the returned reference relies on the registry to keep
    // the context alive.
    GameContext::Current().Societies().Set(society->Id, context);
    return *context;
}

}

SocietyController::Societies SocietyController::FindSocieties(const std::function<bool(const SocietyContext&)>& accepts)
{
    Societies societies;
    GameContext::Current().Societies().ForEach([&](SocietyContext& society) {
        if (accepts(society))
            societies.push_back(&society);
    });
    return societies;
}

SocietyContext* SocietyController::CreateSociety(Text societyTemplateId, Text cellId, bool varnuMap, Text cultId)
{
    CellContext& cell = GameContext::Current().GetCell(cellId);
    // Either sign is enough to refuse: a cell marked as an origin is turned down even when no
    // society holds it now.
    if (cell.IsSocietyOrigin() || cell.HasSociety()) {
        LogError("Cell already has society " + cell.ID());
        return nullptr;
    }
    if (cultId.empty()) {
        // Without a cult nothing has been created yet, so returning here leaves no half-made
        // society behind. On the land map the cell may still have gone to a neighbour by then.
        const SocietyCultContext* cult = GenerateCult(Global::GetCellSocialActivities(cell, varnuMap), cell, varnuMap);
        if (!cult)
            return nullptr;
        cultId = cult->ID();
    }
    // A region without people is logged but does not stop the creation; the society then starts
    // with one person.
    const int population = varnuMap ? Global::GetRegionPopulation(cellId) : 1;
    if (population < 1)
        LogError(cellId);

    // The first opinion of the player is drawn from 1 to 80, or from 33 to 80 with the bonus.
    const float minimalRelations = Global::BonusSelected("start_land_paradise") ? 33 : 1;
    const auto record = MakeSociety(societyTemplateId, cultId, Random::Instance().Rules.Range(minimalRelations, 80.0f));
    record->OriginCultId = cultId;
    SocietyContext& society = Settle(record, cell, std::max(population, 1));
    cell.SetSocietyOriginSilently(true);
    AddSocietyTask(cell, society, varnuMap);
    return &society;
}

SocietyContext* SocietyController::CreateSocietyAtVarnuMap(Text cellId, Text cultId)
{
    return CreateSociety(Global::GetSocietyTemplateIdAtVarnuMap(cellId), cellId, true, cultId);
}

SocietyContext& SocietyController::CreateRebelSociety(int army, int population, Text cellId, bool varnuMap, Text cultId)
{
    CellContext& cell = GameContext::Current().GetCell(cellId);
    if (cultId.empty()) {
        const Cults all = CultsWhere([](const SocietyCultContext&) { return true; });
        // The choice widens in steps: unused cults that suit the cell, then every unused cult,
        // then all cults, taken or not. The two wider steps do not leave out the unique cults.
        Cults cults = Unused(GetPossibleCults(Global::GetCellSocialActivities(cell, varnuMap), cell, varnuMap));
        if (cults.empty())
            cults = Unused(all);
        cultId = RandomElement(cults.empty() ? all : cults)->ID();
    }
    const Text people = varnuMap ? Global::GetSocietyTemplateIdAtVarnuMap(cellId) : Consts::SocietyTemplate::Varnuians;
    const auto record = MakeSociety(people, cultId, Random::Instance().Rules.Range(1.0f, 10.0f));
    record->Army = army;
    SocietyContext& rebels = Settle(record, cell, population);
    // On a cell that is already held the rebels are still registered, with that cell as their
    // original one, but they neither become its origin nor claim it.
    if (!cell.HasSociety()) {
        cell.SetSocietyOriginSilently(true);
        ClaimCell(cell, rebels);
    }
    return rebels;
}

// Bypasses Settle, so the record gets no original cell and no activities.
SocietyContext& SocietyController::GenerateFakeSociety(Text societyTemplateId, Text cultId, int army)
{
    GameContext& game = GameContext::Current();
    const auto record = MakeSociety(societyTemplateId, cultId, 10);
    record->Population = 2;
    record->PopulationLimit = static_cast<float>(army);
    record->Army = army;
    // The model's list and the context share one record, so a change made through the context
    // shows in the model too.
    game.Model().FakeSocieties.push_back(record);
    return *(game.FakeSocieties[record->Id] = std::make_shared<SocietyContext>(record));
}

bool SocietyController::IsUniqueCult(Text cultId)
{
    return IsOneOf(cultId, UniqueCults);
}

// Null means that every fitting cult is in use. On the land map the cell is then offered to its
// neighbours before returning, so a call can change who holds the cell even though it yields no
// cult.
const SocietyCultContext* SocietyController::GenerateCult(const Ids& activities, CellContext& cell, bool varnuMap)
{
    const Cults cults = Unused(GetPossibleCults(activities, cell, varnuMap));
    if (!cults.empty())
        return RandomElement(cults);
    if (varnuMap)
        AddSocietyFromNearCell(cell);
    return nullptr;
}

Cults SocietyController::GetPossibleCults(const Ids& activities, const CellContext& cell, bool varnuMap) const
{
    using Speciality = Consts::SocietyCultSpeciality;
    using Way = Consts::SocietyActivities;
    const auto isFloodplain = [](const CellContext* near) {
        return near->LandscapeId() == Consts::LandscapeType::Floodplain;
    };
    // Several conditions can hold at once. A highland city cell with fishing and no floodplain
    // beside it gives WaterReservoirs and Highland; on the land map Highland holds for every cell.
    // Neighbours are looked at only for city cells.
    const std::pair<Text, bool> conditions[] = {
        {Speciality::WaterReservoirs, IsOneOf(Way::Fishing, activities)},
        {Speciality::Farming, IsOneOf(Way::Farming, activities)},
        {Speciality::CattleBreeding, IsOneOf(Way::CattleBreeding, activities)},
        {Speciality::Highland, varnuMap || cell.LandscapeId() == Consts::LandscapeType::Highlands},
        {Speciality::LowerVarnu, varnuMap
                                     ? cell.LandTypeId() == Consts::LandType::VarnuFloodplainLower
                                     : std::ranges::any_of(GameContext::Current().GetNeighbours(cell), isFloodplain)},
        {Speciality::Nubia, varnuMap && Global::IsNubiansCell(cell.ID())},
    };
    std::vector<Text> specialities;
    for (const auto& [speciality, holds] : conditions)
        if (holds)
            specialities.push_back(speciality);
    return GetCultsBySpeciality(specialities);
}

/// A cult without a speciality fits anywhere.
Cults SocietyController::GetCultsBySpeciality(const std::vector<Text>& specialities) const
{
    return CultsWhere([&](const SocietyCultContext& cult) {
        const auto& own = cult.Speciality();
        // One shared speciality is enough. With an empty list of specialities only the cults that
        // have none themselves remain.
        return !IsUniqueCult(cult.ID()) && (own.empty() || std::ranges::find_first_of(own, specialities) != own.end());
    });
}

// Does not look at which cults are in use. If the exceptions cover every ordinary cult they are
// ignored, so there is a result as long as one ordinary cult exists.
const SocietyCultContext& SocietyController::GetRandomCult(const Ids& except) const
{
    const Cults ordinary = CultsWhere([](const SocietyCultContext& cult) { return !IsUniqueCult(cult.ID()); });
    Cults others = ordinary;
    std::erase_if(others, [&](const SocietyCultContext* cult) { return IsOneOf(cult->ID(), except); });
    return *RandomElement(others.empty() ? ordinary : others);
}
