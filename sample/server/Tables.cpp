/*
 * Reads tab-separated text files into lists of records whose types it knows only through their
 * Shape, writing each cell at its field's byte offset. Tables::Load gives every registered server
 * table an empty list, then reads the folder file by file. A file fills the server table of its
 * name or else a list inside the master pack. Rows that refer to missing things can be dropped
 * only after that, when the whole master pack is there.
 */
#include "sample/server/Tables.h"

#include "engine/base/Log.h"
#include "engine/base/Parsing.h"
#include "engine/data/Files.h"
#include "engine/data/Record.h"
#include "sample/server/Rows.h"

#include <fmt/format.h>

#include <algorithm>

namespace orvane::sample {
namespace {

using Outcome = std::expected<void, std::string>;
using Kind = Shape::Kind;

// The value is written only when the cell parses, and Number must be the very type that lies at
// that address.
template <class Number> bool ReadNumber(std::string_view cell, void* value) {
    const auto number = ParseNumber<Number>(cell);
    if (number) *static_cast<Number*>(value) = *number;
    return number.has_value();
}

bool ReadCell(std::string_view cell, void* value, const Shape& shape) {
    // An empty cell leaves the field at its default.
    if (cell.empty()) return true;
    // Shapes are told apart by address here. Whatever is neither one of these two integers nor
    // text is read as JSON.
    if (&shape == &shapeOf<int>) return ReadNumber<int>(cell, value);
    if (&shape == &shapeOf<std::int64_t>) return ReadNumber<std::int64_t>(cell, value);
    if (shape.kind != Kind::Text) return ReadJson(cell, value, shape).has_value();

    auto& text = *static_cast<std::string*>(value) = cell;
    // Each backslash followed by an n becomes one line break. The search goes on from the replaced
    // place, and as the new text holds no backslash, it ends.
    for (std::size_t place = 0; (place = text.find("\\n", place)) != std::string::npos;) text.replace(place, 2, "\n");
    return true;
}

// A column that the table does not have is passed over.
std::vector<Field> ReadHead(std::string_view line, std::span<const Field> fields, const std::string& place) {
    std::vector<Field> columns;
    for (const std::string_view name : SplitAt(line, '\t')) {
        const auto field = std::ranges::find(fields, name, &Field::name);
        if (field == fields.end()) Log::Error("{}: there is no column '{}'", place, name);
        // An unknown column still takes its place, as a Field without a shape, so that the cells
        // after it meet the right columns. ReadRow skips its cells.
        columns.push_back(field == fields.end() ? Field{} : *field);
    }
    return columns;
}

Outcome ReadRow(std::string_view line, std::span<const Field> columns, std::byte* row) {
    const auto cells = SplitAt(line, '\t');
    // Fewer cells than columns are fine: the fields left over keep their defaults.
    if (cells.size() > columns.size()) return std::unexpected("more cells than columns");
    for (std::size_t index = 0; index < cells.size(); ++index) {
        const Field& column = columns[index];
        if (column.shape && !ReadCell(cells[index], row + column.offset, *column.shape))
            return std::unexpected(fmt::format("'{}' does not fit {}", cells[index], column.name));
    }
    return {};
}

// Gives the place of the first row that cannot be read, and why.
std::optional<std::pair<std::size_t, std::string>>
ReadRows(std::span<const std::string_view> rows, std::span<const Field> columns, void* list, const Shape& shape) {
    // The list gets one element for each row, and next walks over their raw bytes in steps of the
    // element's size. After a fault the list is only partly filled, and the caller has to read
    // again.
    std::byte* next = shape.reset(list, rows.size()).data();
    for (std::size_t index = 0; index < rows.size(); ++index, next += shape.element->size)
        if (const Outcome read = ReadRow(rows[index], columns, next); !read) return std::pair(index, read.error());
    return std::nullopt;
}

Outcome ReadTable(const std::filesystem::path& file, void* list, const Shape& shape) {
    const auto text = Files::Read(file);
    if (!text) return std::unexpected(text.error());
    const auto lines = SplitAt(*text, '\n');
    const auto placeOf = [&](std::string_view line) {
        return fmt::format("{}:{}", file.filename().string(), std::count(text->data(), line.data(), '\n') + 1);
    };

    std::vector<std::string_view> rows;
    std::ranges::copy_if(lines, std::back_inserter(rows),
                         [](std::string_view line) { return !line.empty() && !line.starts_with('#'); });
    if (rows.empty()) return {};
    const std::vector<Field> columns = ReadHead(rows[0], shape.element->fields(), placeOf(rows[0]));
    rows.erase(rows.begin());
    // The list already has an element for the faulty row, so the row is removed and all the others
    // are read again. Each round takes one row away, which ends the loop: two faulty rows mean
    // three rounds.
    while (const auto fault = ReadRows(rows, columns, list, shape)) {
        Log::Error("{}: the row is left out: {}", placeOf(rows[fault->first]), fault->second);
        rows.erase(rows.begin() + static_cast<std::ptrdiff_t>(fault->first));
    }
    return {};
}

// Fills the list of that file's name, wherever in the record it is. Nothing when there is no such list.
std::optional<Outcome> ReadInto(const std::filesystem::path& file, std::string_view name, std::byte* record,
                                const Shape& shape) {
    for (const Field& field : shape.fields()) {
        if (field.shape->kind == Kind::List && field.name == name)
            return ReadTable(file, record + field.offset, *field.shape);
        if (field.shape->kind != Kind::Record) continue;
        // A list that was found but could not be read also ends the search. Only nullopt means
        // that no list has this name.
        if (auto read = ReadInto(file, name, record + field.offset, *field.shape)) return read;
    }
    return std::nullopt;
}

std::map<std::string, const TableBase*, std::less<>>& ServerTables() {
    static std::map<std::string, const TableBase*, std::less<>> tables;
    return tables;
}

} // namespace

// The registry keeps the address of the table, which must therefore live as long as the registry
// is used. A second table of the same name throws, because one file could not fill both.
TableBase::TableBase(std::string_view name, const Shape& shape, MakeList makeList, DropLostRows dropLostRows)
    : shape(shape), makeList(makeList), dropLostRows(dropLostRows) {
    if (!ServerTables().emplace(name, this).second)
        throw std::logic_error(fmt::format("Two tables are named {}", name));
}

bool IsKnown(const api::MasterPack& master, int resourceType, std::int64_t id) {
    const auto isIn = [id](const auto& rows, auto key) { return FindRow(rows, key, id) != nullptr; };
    switch (resourceType) {
    case RESOURCE_TYPE::ITEM: return isIn(master.master_item, &api::CacheMasterItem::item_id);
    case RESOURCE_TYPE::MATERIAL: return isIn(master.master_material, &api::CacheMasterMaterial::material_id);
    case RESOURCE_TYPE::GOODS: return isIn(master.master_goods, &api::CacheMasterGoods::goods_id);
    case RESOURCE_TYPE::MEDAL: return isIn(master.master_medal, &api::CacheMasterMedal::medal_id);
    case RESOURCE_TYPE::CHARACTER: return isIn(master.master_character, &api::CacheMasterCharacter::character_id);
    case RESOURCE_TYPE::GUARDIAN: return isIn(master.master_guardian, &api::CacheMasterGuardian::guardian_id);
    case RESOURCE_TYPE::WEAPON: return isIn(master.master_weapon, &api::CacheMasterWeapon::weapon_id);
    // These have no list to look in, so any id passes. A type that is not named here is unknown.
    case RESOURCE_TYPE::MONEY:
    case RESOURCE_TYPE::CURRENCY:
    case RESOURCE_TYPE::CHARACTER_VOICE: return true;
    default: return false;
    }
}

bool IsEnemy(const api::MasterPack& master, int enemyId) {
    return FindRow(master.master_enemy, &api::CacheMasterEnemy::enemy_id, enemyId) != nullptr;
}

std::vector<std::string> Tables::DropLostRows() {
    std::vector<std::string> lost;
    // A table that loses rows puts a new list into its entry of lists, so copies of these Tables
    // keep the old one.
    for (const auto& [name, table] : ServerTables())
        for (const std::string& problem : table->dropLostRows(lists[table], master))
            lost.push_back(fmt::format("{}: {}", name, problem));
    return lost;
}

std::expected<void, std::string> Tables::Read(const std::filesystem::path& file) {
    const std::string name = file.stem().string();
    if (const auto own = ServerTables().find(name); own != ServerTables().end()) {
        // The fresh list replaces the shared one before it is filled, and a copy of these Tables
        // goes on reading its own.
        std::shared_ptr<void>& list = lists[own->second] = own->second->makeList();
        return ReadTable(file, list.get(), own->second->shape);
    }
    const auto read = ReadInto(file, name, reinterpret_cast<std::byte*>(&master), shapeOf<api::MasterPack>);
    // A file without a table is only logged. The result is still a success, and Load goes on with
    // the next file.
    if (!read) Log::Error("{}: there is no table of that name", file.filename().string());
    return read.value_or(Outcome());
}

std::expected<Tables, std::string> Tables::Load(const std::filesystem::path& folder) {
    Tables tables;
    // operator[] looks a table up with at(), which throws for a missing entry. This way a table
    // without a file is simply empty.
    for (const auto& [name, table] : ServerTables()) tables.lists[table] = table->makeList();
    const auto names = Files::List(folder);
    if (names.empty()) return std::unexpected(fmt::format("{}: no tables", folder.string()));
    for (const std::string& name : names)
        if (const Outcome read = tables.Read(folder / name); !read) return std::unexpected(read.error());
    for (const std::string& problem : tables.DropLostRows()) Log::Error("{}", problem);
    return tables;
}

} // namespace orvane::sample

ORVANE_RECORD(orvane::sample::RankRow);
ORVANE_RECORD(orvane::sample::Gift);
