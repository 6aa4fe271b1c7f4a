#include "sample/server/Tables.h"

#include "engine/base/Parsing.h"
#include "engine/data/Files.h"
#include "engine/data/Record.h"

#include <fmt/format.h>

#include <algorithm>

namespace orvane::sample {
namespace {

using Outcome = std::expected<void, std::string>;
using Kind = Shape::Kind;

template <class Number> bool ReadNumber(std::string_view cell, void* value) {
    const auto number = ParseNumber<Number>(cell);
    if (number) *static_cast<Number*>(value) = *number;
    return number.has_value();
}

bool ReadCell(std::string_view cell, void* value, const Shape& shape) {
    if (cell.empty()) return true;
    if (&shape == &shapeOf<int>) return ReadNumber<int>(cell, value);
    if (&shape == &shapeOf<std::int64_t>) return ReadNumber<std::int64_t>(cell, value);
    if (shape.kind != Kind::Text) return ReadJson(cell, value, shape).has_value();

    auto& text = *static_cast<std::string*>(value) = cell;
    for (std::size_t place = 0; (place = text.find("\\n", place)) != std::string::npos;) text.replace(place, 2, "\n");
    return true;
}

Outcome ReadHead(std::string_view line, std::span<const Field> fields, std::vector<Field>& columns) {
    for (const std::string_view name : SplitAt(line, '\t')) {
        const auto field = std::ranges::find(fields, name, &Field::name);
        if (field == fields.end()) return std::unexpected(fmt::format("there is no column '{}'", name));
        columns.push_back(*field);
    }
    return {};
}

Outcome ReadRow(std::string_view line, std::span<const Field> columns, std::byte* row) {
    const auto cells = SplitAt(line, '\t');
    if (cells.size() > columns.size()) return std::unexpected("more cells than columns");
    for (std::size_t index = 0; index < cells.size(); ++index) {
        const Field& column = columns[index];
        if (!ReadCell(cells[index], row + column.offset, *column.shape))
            return std::unexpected(fmt::format("'{}' does not fit {}", cells[index], column.name));
    }
    return {};
}

Outcome ReadTable(const std::filesystem::path& file, void* list, const Shape& shape) {
    const auto text = Files::Read(file);
    if (!text) return std::unexpected(text.error());
    const auto lines = SplitAt(*text, '\n');
    const auto counts = [](std::string_view line) { return !line.empty() && !line.starts_with('#'); };
    const auto rowCount = std::max<std::ptrdiff_t>(std::ranges::count_if(lines, counts) - 1, 0);

    std::byte* next = shape.reset(list, rowCount).data();
    std::vector<Field> columns;
    for (std::size_t index = 0; index < lines.size(); ++index) {
        if (!counts(lines[index])) continue;
        const Outcome read = columns.empty()
                                 ? ReadHead(lines[index], shape.element->fields(), columns)
                                 : ReadRow(lines[index], columns, std::exchange(next, next + shape.element->size));
        if (!read) return std::unexpected(fmt::format("{}:{}: {}", file.string(), index + 1, read.error()));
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
        if (auto read = ReadInto(file, name, record + field.offset, *field.shape)) return read;
    }
    return std::nullopt;
}

std::map<std::string, const TableBase*, std::less<>>& ServerTables() {
    static std::map<std::string, const TableBase*, std::less<>> tables;
    return tables;
}

} // namespace

TableBase::TableBase(std::string_view name, const Shape& shape, std::shared_ptr<void> (*makeList)())
    : shape(shape), makeList(makeList) {
    if (!ServerTables().emplace(name, this).second)
        throw std::logic_error(fmt::format("Two tables are named {}", name));
}

std::expected<Tables, std::string> Tables::Load(const std::filesystem::path& folder) {
    Tables tables;
    for (const auto& [name, table] : ServerTables()) tables.lists[table] = table->makeList();
    const auto readFile = [&](const std::filesystem::path& file) -> std::optional<Outcome> {
        const std::string name = file.stem().string();
        if (const auto own = ServerTables().find(name); own != ServerTables().end())
            return ReadTable(file, tables.lists[own->second].get(), own->second->shape);
        return ReadInto(file, name, reinterpret_cast<std::byte*>(&tables.master), shapeOf<api::MasterPack>);
    };

    const auto names = Files::List(folder);
    if (names.empty()) return std::unexpected(fmt::format("{}: no tables", folder.string()));
    for (const std::string& name : names) {
        const auto read = readFile(folder / name);
        if (!read) return std::unexpected(fmt::format("{}: there is no table of that name", (folder / name).string()));
        if (!*read) return std::unexpected(read->error());
    }
    return tables;
}

} // namespace orvane::sample

ORVANE_RECORD(orvane::sample::RankRow);
ORVANE_RECORD(orvane::sample::Gift);
