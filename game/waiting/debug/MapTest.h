#pragma once

#include "engine/base/Geometry.h"

#include <vector>

// Records in which a developer sketches a quest map by hand. Their member names are the keys of the JSON.
namespace orvane::MapTest {

struct QuestMapStageNextInfo {
    int Id = 0;
    std::vector<Vec2> RoadPathList;
};

struct QuestMapStageInfo {
    int Id = 0;
    Vec2 StagePosition;
    std::vector<QuestMapStageNextInfo> NextStageList;
};

struct QuestMapMaster {
    Vec2 BgPosition;
    std::vector<QuestMapStageInfo> StageList;
};

} // namespace orvane::MapTest
