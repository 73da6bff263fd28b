#pragma once

// Each technology has an event of its own, which the tree and saved games know by name. What it does stands in
// tech_table.cpp.
// clang-format off
#define FOR_EACH_TECH_EVENT(DO) \
    DO(TechAdministration) DO(TechAdvancedAgriculture) DO(TechAgriculture) DO(TechArchaicWriting) \
    DO(TechArchitecturalStandardization) DO(TechArtOfWar) DO(TechAutobiographies) \
    DO(TechBoatersTechniquesForPyramidBuilding) DO(TechChiefdoms) DO(TechColonialAdministration) \
    DO(TechConceptOfMultipleSouls) DO(TechCopperSmelting) DO(TechCosmetics) DO(TechCreationOfLiterature) \
    DO(TechCultOfDeadRulers) DO(TechCultOfLivingRulers) DO(TechDamnatioMemoriae) DO(TechDistantSeaExpeditions) \
    DO(TechDomesticationOfCats) DO(TechFeudalization) DO(TechFigGrowing) DO(TechFineCulture) DO(TechFirstLaws) \
    DO(TechFuneraryFresques) DO(TechFutureCults) DO(TechFutureLaws) DO(TechFutureScience) DO(TechGardens) \
    DO(TechGenesisOfPrivateProperty) DO(TechGlass) DO(TechHereditaryBureaucracy) DO(TechHieraticWriting) \
    DO(TechIrrigation) DO(TechKingsPublicity) DO(TechLocalCultDevelopment) DO(TechLongDistanceLandExpeditions) \
    DO(TechMagnificationOfLocalAuthority) DO(TechMastabas) DO(TechMedicine) DO(TechMetalworking) \
    DO(TechMultilingualism) DO(TechMummificationProcedure) DO(TechNilometer) DO(TechNomeSystem) \
    DO(TechOpulentPottery) DO(TechPapyrusPaper) DO(TechPermanentSettlements) DO(TechPigBreeding) DO(TechPlough) \
    DO(TechPotteryWheel) DO(TechPrimitiveArmy) DO(TechProtoWriting) DO(TechPublicWorks) DO(TechPyramidBuilderTowns) \
    DO(TechReEvaluationOfLife) DO(TechRegionalNecropolises) DO(TechRoyalStatuary) DO(TechSacredBarques) \
    DO(TechSeaTrade) DO(TechSlavery) DO(TechSocialElevator) DO(TechStateCults) DO(TechStateFestivals) \
    DO(TechStatewideCattleCount) DO(TechStepPyramids) DO(TechStonework) DO(TechTaxes) \
    DO(TechTheriocephalicDivineImages) DO(TechTombs) DO(TechTribe) DO(TechTruePyramids) DO(TechWorkshops)
// clang-format on
