/*
 * Reads one large text in two ways: with simdjson alone, and through FromJson into records, which
 * may take three times as long.
 */
#include "bench/Target.h"
#include "engine/data/Folders.h"
#include "engine/data/Json.h"
#include "sample/server/Tables.h"

#include <simdjson.h>

namespace orvane::bench {
namespace {

// The sample's master data, with each of the longer tables repeated until there are 20,000 rows.
const std::string& MasterText() {
    // Built at the first call and then shared, so both benchmarks read the same text.
    static const std::string text = [] {
        api::MasterPack master = sample::Tables::Load(Folders::Content() / "tables").value().master;
        const auto grow = [](auto& rows, std::size_t count) {
            // Copies from the front, and goes on into its own copies: three rows grown to five
            // become 0, 1, 2, 0, 1. The table needs at least one row.
            for (std::size_t index = 0; rows.size() < count; ++index) rows.push_back(rows[index]);
        };
        grow(master.master_character, 1000);
        grow(master.master_quest, 1000);
        grow(master.master_weapon, 1000);
        grow(master.master_buff, 3000);
        grow(master.master_character_growth, 4000);
        grow(master.master_special_attack_detail, 4000);
        grow(master.master_character_voice, 6000);
        return ToJson(master);
    }();
    return text;
}

void JsonFreshParser(benchmark::State& state) {
    const std::string& text = MasterText();
    for (auto _ : state) {
        // Made anew each time, because a kept parser would reuse its buffers.
        simdjson::dom::parser parser;
        benchmark::DoNotOptimize(parser.parse(text).value());
    }
}

void JsonToRecords(benchmark::State& state) {
    const std::string& text = MasterText();
    for (auto _ : state) benchmark::DoNotOptimize(FromJson<api::MasterPack>(text).value());
    TargetRelativeTo(state, "JsonFreshParser", 3);
}

BENCHMARK(JsonFreshParser);
BENCHMARK(JsonToRecords);

} // namespace
} // namespace orvane::bench
