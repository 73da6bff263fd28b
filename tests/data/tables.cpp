/*
 * Reads the game's JSON data into tables of rows for the tests and answers questions about them by
 * field name. DataTable::Of parses a file at its first request and keeps the table for the rest of
 * the run. The rows of a table only refer to their objects in its parsed JSON, and the accessors
 * of Row look a field up anew at each call. The Check functions run lists of rules over such
 * tables and report to the running test.
 */
#include "data/tables.h"

#include "core/base/game_text.h"
#include "project_path.h"

#include <boost/json.hpp>
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <map>
#include <sstream>

static const Json* Find(const Row& row, std::string_view field)
{
    return row.Fields.if_contains(field);
}

std::string Row::Id() const
{
    // Tried in this order, so a row with both "ID" and "Name" goes by "ID". A row with none of
    // them has the empty id.
    for (const std::string_view key : {"ID", "Id", "CellId", "Question", "Name"})
        if (Fields.contains(key))
            return Text(key);
    return {};
}

std::string Row::Text(std::string_view field) const
{
    const Json* value = ::Find(*this, field);
    return value ? FromJson<std::string>(*value) : "";
}

double Row::Number(std::string_view field) const
{
    const Json* value = ::Find(*this, field);
    return value ? ToNumber(*value) : 0;
}

std::vector<std::pair<std::string, double>> Row::Amounts(std::string_view field) const
{
    std::vector<std::pair<std::string, double>> amounts;
    const Json* value = ::Find(*this, field);
    if (value && value->is_object())
        for (const auto& [resource, amount] : value->get_object())
            amounts.emplace_back(resource, ToNumber(amount));
    // Entries that are not objects carry no amount and are passed over; All picks up the strings
    // among them. So {"food": 2} and [{"ResourceId": "food", "Amount": 2}] give the same pair.
    if (value && value->is_array())
        for (const Json& entry : value->get_array())
            if (const auto* amount = entry.if_object())
                amounts.emplace_back(Row(*amount).Text("ResourceId"), Row(*amount).Number("Amount"));
    return amounts;
}

Names Row::All(std::string_view field) const
{
    Names names;
    for (const auto& [resource, amount] : Amounts(field))
        names.push_back(resource);
    const Json* value = ::Find(*this, field);
    // An empty text names nothing, so callers that loop over the names skip a blank field.
    if (value && value->is_string() && !value->get_string().empty())
        names.push_back(Text(field));
    if (value && value->is_array())
        for (const Json& entry : value->get_array())
            if (entry.is_string())
                names.push_back(FromJson<std::string>(entry));
    return names;
}

bool Row::Has(std::string_view field, std::string_view name) const
{
    return Contains(All(field), name);
}

double Row::Amount(std::string_view field, std::string_view resource) const
{
    double sum = 0;
    // A resource listed twice counts with both amounts: food 1 and food 2 make 3.
    for (const auto& [id, amount] : Amounts(field))
        if (id == resource)
            sum += amount;
    return sum;
}

double Row::Sum(std::string_view field) const
{
    double sum = 0;
    for (const auto& [id, amount] : Amounts(field))
        sum += amount;
    return sum;
}

const DataTable& DataTable::Of(const std::string& name)
{
    static std::map<std::string, std::unique_ptr<DataTable>> tables;
    auto& table = tables[name];
    // If the constructor throws, the entry stays null and the next request tries to read the file
    // again.
    if (!table)
        table.reset(new DataTable(name));
    return *table;
}

DataTable::DataTable(const std::string& name)
{
    const auto slash = name.rfind('/');
    const bool isMember = slash != name.npos;
    _json = ParseGameText(ReadDataFile((isMember ? name.substr(0, slash) : "config/" + name) + ".json"));
    // The rows refer into _json, so it must have its final value before the first row is made and
    // must not change afterwards.
    for (const Json& row : isMember ? _json.at(name.substr(slash + 1)).as_array() : _json.as_array())
        Rows.emplace_back(row.as_object());
}

std::vector<std::string> DataTable::AllNames()
{
    std::vector<std::string> names;
    for (const auto& file : std::filesystem::directory_iterator(ProjectPath("data/config")))
        if (file.path().stem() != "global" && file.path().stem() != "publisher")
            names.push_back(file.path().stem());
    // The order of a directory listing is unspecified; sorting makes failures come in the same
    // order everywhere.
    std::ranges::sort(names);
    return names;
}

const Row* DataTable::Find(std::string_view id) const
{
    // Of several rows with the same id this finds the first. The pointer leads into Rows.
    const auto row = std::ranges::find(Rows, id, &Row::Id);
    return row == Rows.end() ? nullptr : &*row;
}

const Row& DataTable::At(std::string_view id) const
{
    if (const Row* row = Find(id))
        return *row;
    throw std::out_of_range("no row " + std::string(id));
}

std::set<std::string> DataTable::Ids() const
{
    std::set<std::string> ids;
    for (const Row& row : Rows)
        ids.insert(row.Id());
    return ids;
}

void Check(std::span<const RowRule> rules)
{
    // EXPECT_TRUE goes on after a failure, so one run reports each broken row. A table without
    // rows passes.
    for (const auto& [tables, rule, holds] : rules)
        for (const std::string& table : Split(tables))
            for (const Row& row : DataTable::Of(table).Rows)
                EXPECT_TRUE(holds(row)) << table << " " << row.Id() << ": " << rule;
}

void Check(std::span<const TableRule> rules)
{
    for (const auto& [tables, rule, holds] : rules)
        for (const std::string& table : Split(tables))
            EXPECT_TRUE(holds(DataTable::Of(table))) << table << ": " << rule;
}

const Row& Settings()
{
    static const Json json = ParseGameText(ReadDataFile("config/global.json"));
    // The row refers into json, which therefore has to be a static declared before it.
    static const Row settings(json.as_object());
    return settings;
}

std::string ReadDataFile(const std::string& name)
{
    std::ifstream file(ProjectPath("data/" + name), std::ios::binary);
    if (!file)
        throw std::runtime_error("there is no data/" + name);
    return {std::istreambuf_iterator<char>(file), {}};
}

Names Split(std::string_view words)
{
    std::istringstream stream{std::string(words)};
    return {std::istream_iterator<std::string>(stream), {}};
}

bool Contains(const Names& names, std::string_view name)
{
    return std::ranges::find(names, name) != names.end();
}

bool AreOf(const Names& names, std::string_view allowed)
{
    // The allowed words are split once, when the lambda is made. An empty list of names passes.
    return std::ranges::all_of(names, [words = Split(allowed)](const auto& name) { return Contains(words, name); });
}
