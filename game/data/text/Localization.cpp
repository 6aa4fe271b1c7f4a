/*
 * Looks up interface texts by label or by key. The compiled-in table is built once and stays
 * unchanged; rewordings lie in a separate map that is asked first. A label's number is the index
 * of its row, so the labels and the rows must stay in the same order.
 */
#include "game/data/text/Localization.h"

#include "engine/base/Services.h"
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
#include "game/data/text/Rows.inc"
};

struct Table {
    Table() {
        for (const Row& row : rows) {
            // The size before the append is the index of the row about to be added. The keys are
            // views into `rows`, which lasts for the whole run.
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

struct Rewordings {
    std::unordered_map<Labels, Markup> texts;
};

const Text::KeySource templateKeys([](std::string_view key) { return Localization::GetText(key); });

} // namespace

void Localization::Initialize() {
    GetTable();
}

const Markup& Localization::GetText(Labels label) {
    const auto& reworded = Service<Rewordings>().texts;
    if (const auto found = reworded.find(label); found != reworded.end()) return found->second;
    return GetTable().texts.at(static_cast<std::size_t>(label));
}

const Markup& Localization::GetText(std::string_view key) {
    const Table& table = GetTable();
    const auto found = table.indexByKey.find(key);
    if (found == table.indexByKey.end()) throw std::out_of_range(fmt::format("the text table has no key '{}'", key));
    // Goes through the label, so that a reworded row is found by its key as well.
    return GetText(static_cast<Labels>(found->second));
}

void Localization::Reword(Labels label, Markup text) {
    Service<Rewordings>().texts[label] = std::move(text);
}

} // namespace orvane
