/*
 * Holds the fixed lists of the rules and publishes them as members of Global. The arrays
 * themselves are private, and the two tomb members are spans over them. FindTombIndex and
 * FindSneferuTombIndex search these from the top, while IncrementUpgradeEventCost walks through
 * the upgrade ids. Row order matters for the tombs, as the index that a search returns is the
 * place in the table.
 */
#include "core/rules/global.h"

namespace {

constexpr Global::Text architectNames[] = {
    "architect_name_ankhhaf",    "architect_name_buneb",       "architect_name_djaty",
    "architect_name_harkhuf",    "architect_name_inkaef",      "architect_name_iunmin",
    "architect_name_kaemqed",    "architect_name_kakhent",     "architect_name_khentimeresh",
    "architect_name_khnumhotep", "architect_name_mindjedef",   "architect_name_minnefer",
    "architect_name_nebemakhet", "architect_name_neserkauhor", "architect_name_seshi",
    "architect_name_perneb",     "architect_name_raherka",     "architect_name_rahotep",
    "architect_name_ranefer",    "architect_name_sneferukhaf", "architect_name_senedjemib",
};

constexpr Global::Text startedCells[] = {"MH02", "MH04", "MH12", "MH14", "MH16"};

// IncrementUpgradeEventCost raises the cost of the ids in this list whenever another one is the
// source.
constexpr Global::Text upgradeEvents[] = {"UpgradeFieldsEndless", "UpgradeWorkshopsEndless", "UpgradeBarracksEndless",
                                          "UpgradeTaxesEndless",  "UpgradeCultureEndless",   "UpgradeCultsEndless"};

// Searched from the top, so the second copy of an id is not reached: Tomb_Ibi gives index 22, not
// 33. The copies still take up places, which puts Tomb_Baka at 34. Adding or removing a row shifts
// the index of those after it.
constexpr Global::WonderPlace tombs[] = {
    {"Tomb_Aha", "MS02"},
    {"Tomb_Djer", "MS02"},
    {"Tomb_Djet", "MS02"},
    {"Tomb_Merneith", "MS02"},
    {"Tomb_Den", "MS02"},
    {"Tomb_Anedjib", "MS02"},
    {"Tomb_Semerkhet", "MS02"},
    {"Tomb_Qaa", "MS02"},
    {"Tomb_Hotepsekhemwy", "MS04"},
    {"Tomb_Raneb", "MS04"},
    {"Tomb_Nynetjer", "MS04"},
    {"Tomb_Senedj", "MS04"},
    {"Tomb_Weneg", "MS04"},
    {"Tomb_Sekhemkhet", "MS04"},
    {"Tomb_Shepseskaf", "MS09"},
    {"Tomb_Userkaf", "MS04"},
    {"Tomb_Djedkare", "MS07"},
    {"Tomb_Unas", "MS04"},
    {"Tomb_Teti", "MS04"},
    {"Tomb_Pepi_1", "MS07"},
    {"Tomb_Merenre", "MS07"},
    {"Tomb_Pepi_2", "MS09"},
    {"Tomb_Ibi", "MS09"},
    {"joser", "MS04"},
    // the ten from Sekhemkhet on once more
    {"Tomb_Sekhemkhet", "MS04"},
    {"Tomb_Shepseskaf", "MS09"},
    {"Tomb_Userkaf", "MS04"},
    {"Tomb_Djedkare", "MS07"},
    {"Tomb_Unas", "MS04"},
    {"Tomb_Teti", "MS04"},
    {"Tomb_Pepi_1", "MS07"},
    {"Tomb_Merenre", "MS07"},
    {"Tomb_Pepi_2", "MS09"},
    {"Tomb_Ibi", "MS09"},
    {"Tomb_Baka", "ED03"},
    {"Tomb_Cheops", "ED03"},
    {"Tomb_Djedefre", "ED03"},
    {"Tomb_Huni", "ED03"},
    {"Tomb_Khaba", "ED03"},
    {"Tomb_Khafra", "ED03"},
    {"Tomb_Menkaure", "ED03"},
    {"Tomb_Neferefre", "ED03"},
    {"Tomb_Neferirkare", "ED03"},
    {"Tomb_Nyuserre", "ED03"},
    {"Tomb_Sahure", "ED03"},
    {"Sphinx", "ED03"},
    {"Temple_Nyuserre", "ED03"},
};

// Has indices of its own: 0 is Tomb_Sneferu_1 here but Tomb_Aha in the other table, so an index
// must stay with the table it was found in.
constexpr Global::WonderPlace sneferuTombs[] = {
    {"Tomb_Sneferu_1", "ED03"},  {"Tomb_Sneferu_2", "ED03"},  {"Tomb_Sneferu_3", "ED03"},  {"Sneferu_House_1", "ED04"},
    {"Sneferu_House_2", "ED02"}, {"Sneferu_House_3", "ED05"}, {"Sneferu_House_4", "ED07"}, {"Sneferu_House_5", "ED08"},
    {"Sneferu_House_6", "ED09"}, {"Sneferu_House_7", "ED09"}, {"Sneferu_House_8", "ED10"},
};

}

// constinit has these set up at compile time, so the initializers of other globals may read them
// in whatever order they run.
constinit const Global::Texts Global::ArchitectNames = architectNames;
constinit const Global::Texts Global::StartedCells = startedCells;
constinit const Global::Texts Global::UpgradeEvents = upgradeEvents;
constinit const std::span<const Global::WonderPlace> Global::TombsIdToCellId = tombs;
constinit const std::span<const Global::WonderPlace> Global::SneferuIdToCellId = sneferuTombs;
