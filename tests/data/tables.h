#pragma once

#include "core/base/json_fields.h"

#include <set>
#include <span>

using Names = std::vector<std::string>;

/// One record of the game's data, asked by field names. A field left out is empty or 0.
class Row {
public:
    explicit Row(const boost::json::object& fields) : Fields(fields) {}

    const boost::json::object& Fields;

    std::string Id() const;
    std::string Text(std::string_view field) const;
    double Number(std::string_view field) const;
    bool Is(std::string_view field) const { return Number(field) != 0; }

    /// All that a field names: its text, the texts of its list, or the resources of its amounts.
    Names All(std::string_view field) const;
    bool Has(std::string_view field, std::string_view name) const;
    /// The amount of a resource in a list or map of amounts, and of all of them.
    double Amount(std::string_view field, std::string_view resource) const;
    double Sum(std::string_view field) const;

private:
    std::vector<std::pair<std::string, double>> Amounts(std::string_view field) const;
};

/// "cults" is data/config/cults.json, "maps/city/Cells" the member `Cells` of data/maps/city.json.
class DataTable {
public:
    static const DataTable& Of(const std::string& name);
    /// Every table of data/config that is a list.
    static std::vector<std::string> AllNames();

    std::vector<Row> Rows;

    const Row* Find(std::string_view id) const;
    const Row& At(std::string_view id) const;
    std::set<std::string> Ids() const;

private:
    explicit DataTable(const std::string& name);

    Json _json;
};

/// What must hold for every row of a table, or for the table as a whole.
struct RowRule {
    const char* Tables;
    const char* Rule;
    bool (*Holds)(const Row& row);
};
struct TableRule {
    const char* Tables;
    const char* Rule;
    bool (*Holds)(const DataTable& table);
};

/// Names the table, the row and the rule for each one that is broken.
void Check(std::span<const RowRule> rules);
void Check(std::span<const TableRule> rules);

/// The one record of data/config/global.json.
const Row& Settings();
std::string ReadDataFile(const std::string& name);
Names Split(std::string_view words);
bool Contains(const Names& names, std::string_view name);
/// Whether nothing but these words is named.
bool AreOf(const Names& names, std::string_view allowed);
