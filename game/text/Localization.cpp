/*
 * Holds the game's texts and finds them by label or by key. The rows are compiled in, and GetTable
 * builds the table from them on first use; Initialize only brings that moment forward. Keys in
 * templates take the same path through `templateKeys`.
 */
#include "game/text/Localization.h"

#include "engine/ui/Text.h"

#include <stdexcept>
#include <unordered_map>
#include <vector>

namespace orvane {
namespace {

struct Row {
    std::string_view key;
    std::string_view text;
};

constexpr Row rows[] = {
#include "game/text/Rows.inc"
};

struct Table {
    Table() {
        for (const Row& row : rows) {
            // The size before the text is added is this row's index, 0 for the first. If a key
            // occurs twice, emplace keeps the earlier index.
            indexByKey.emplace(row.key, texts.size());
            texts.emplace_back(std::string(row.text));
        }
    }

    std::vector<Markup> texts;
    std::unordered_map<std::string_view, std::size_t> indexByKey;
};

const Table& GetTable() {
    static const Table table;
    return table;
}

const Text::KeySource templateKeys([](std::string_view key) { return Localization::GetText(key); });

} // namespace

void Localization::Initialize() {
    GetTable();
}

const Markup& Localization::GetText(Labels label) {
    // A label's number is its row's position, so Labels and the rows must keep the same order. A
    // number past the end throws.
    return GetTable().texts.at(static_cast<std::size_t>(label));
}

const Markup& Localization::GetText(std::string_view key) {
    const Table& table = GetTable();
    const auto found = table.indexByKey.find(key);
    if (found == table.indexByKey.end()) throw std::out_of_range(fmt::format("the text table has no key '{}'", key));
    return table.texts[found->second];
}

} // namespace orvane
