#include "sample/server/battle/StageBattle.h"

#include "engine/data/Record.h"

namespace orvane::sample {
namespace {

const Table<StageBattle> stageBattles("stage_battle");

} // namespace

const StageBattle& StageBattle::Of(const Tables& tables, int mapId, int stageId) {
    const StageBattle* const row = Find(tables, mapId, stageId);
    RequireSense(row);
    return *row;
}

const StageBattle* StageBattle::Find(const Tables& tables, int mapId, int stageId) {
    for (const StageBattle& row : tables[stageBattles])
        if (row.map_id == mapId && row.stage_id == stageId) return &row;
    return nullptr;
}

} // namespace orvane::sample
