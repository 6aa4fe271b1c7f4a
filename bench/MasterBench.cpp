// The master data: reading a full-sized answer into the stores, and looking rows up.

#include "bench/Target.h"
#include "engine/base/Services.h"
#include "engine/data/Json.h"
#include "game/data/master/MasterContainer.h"
#include "game/server/requests/MasterRequests.h"
#include "tests/support/TestWorld.h"

#include <simdjson.h>

namespace orvane::bench {
namespace {

using MasterAnswer = api::MasterGetRequest::ResponseParam;

// Every column is filled; the first is the key.
std::string RowJson(const Shape& row, int number) {
    std::string json;
    for (const Field& column : row.fields()) {
        const std::string value = column.shape->kind == Shape::Kind::Text
                                      ? fmt::format(R"("ある行の文字列 {}")", number)
                                      : fmt::to_string(json.empty() ? number : number % 97);
        json += fmt::format(R"({}"{}":{})", json.empty() ? "{" : ",", column.name, value);
    }
    return json + "}";
}

// 20,000 rows, spread evenly over the 51 lists.
std::string AnswerJson() {
    const auto lists = shapeOf<api::MasterPack>.fields().subspan(1);
    const std::size_t rowsAList = (20'000 + lists.size() - 1) / lists.size();
    std::string json = R"({"master_pack":{"version":1)";
    for (const Field& list : lists) {
        json += fmt::format(R"(,"{}":[)", list.name);
        for (std::size_t number = 1; number <= rowsAList; ++number)
            json += RowJson(*list.shape->element, number) + (number < rowsAList ? "," : "]");
    }
    return json + "}}";
}

void MasterParseOnly(benchmark::State& state) {
    const simdjson::padded_string json(AnswerJson());
    for (auto _ : state) {
        simdjson::dom::parser parser;
        if (parser.parse(json).error()) state.SkipWithError("the answer is broken");
    }
}
BENCHMARK(MasterParseOnly)->Unit(benchmark::kMillisecond);

// Into empty stores; freeing them again is counted too.
void MasterLoad(benchmark::State& state) {
    test::EndWorld();
    const std::string json = AnswerJson();
    for (auto _ : state) {
        const Services stores;
        MasterContainer::SetMasterPack(FromJson<MasterAnswer>(json).value().master_pack);
        if (!MasterContainer::GetYellTreasureGrowthMaster(393)) state.SkipWithError("the last row is missing");
    }
    TargetRelativeTo(state, "MasterParseOnly", 4);
}
BENCHMARK(MasterLoad)->Unit(benchmark::kMillisecond);

// A thousand lookups by id and a thousand by group and level, in a table of that many rows.
void MasterLookups(benchmark::State& state) {
    test::RestartWorld();
    const int rows = static_cast<int>(state.range(0));
    for (int id = 0; id < rows; ++id)
        MasterContainer::SetCharacterGrowthMaster(
            {.character_growth_id = id, .growth_group_id = id / 100, .level = id % 100});
    for (auto _ : state) {
        for (int i = 0; i < 1000; ++i) {
            const int id = i * 7919 % rows;
            benchmark::DoNotOptimize(MasterContainer::GetCharacterGrowthMaster(id)->level);
            benchmark::DoNotOptimize(
                MasterContainer::GetCharacterGrowthMasterGroupIdAndLevel(id / 100, id % 100)->level);
        }
    }
    if (rows > 200) TargetRelativeTo(state, "MasterLookups/200", 3); // A walk would take a hundred times as long.
}
BENCHMARK(MasterLookups)->Arg(200)->Arg(20'000)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace orvane::bench
