/*
 * Matches the quest's missions by position to the slots `Mission1` to `Mission3` and takes their
 * texts from the master data.
 */
#include "game/screens/quest/map/dialogs/QuestMapPartyMission.h"

#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/data/master/MasterContainer.h"
#include "game/media/assets/Archives.h"
#include "game/server/records/ProgressRecords.h"

namespace orvane {

namespace {

constexpr std::size_t slotCount = 3;

struct SlotParts {
    Part<Node> done{"Clear/On"};
    Part<Node> open{"Clear/Off"};
    Part<Text> description{"DescriptionText"};
};

const auto questMapPartyMissionCheck = PartsCheck::Of<SlotParts>(Archives::questMap, "QuestMapMission");

} // namespace

void QuestMapPartyMission::Initialize(std::span<const api::UserQuestMission> missions) {
    GetNode().SetActive(!missions.empty());
    // Further missions are ignored: of five, indices 0 to 2 fill `Mission1` to `Mission3`.
    for (std::size_t index = 0; index < std::min(missions.size(), slotCount); ++index) {
        const Part<Node> slot(GetNode(), fmt::format("Mission{}", index + 1));
        const auto master = MasterContainer::GetQuestMissionMaster(missions[index].quest_mission_id);
        // A mission without master data hides its own slot. The later ones keep their places and
        // do not move up.
        slot.SetActive(bool(master));
        if (!master) continue;

        const auto parts = BindParts<SlotParts>(*slot);
        // Exactly one of the two star nodes is active, so both are set each time.
        const bool isDone = missions[index].clear_flag > 0;
        parts.done.SetActive(isDone);
        parts.open.SetActive(!isDone);
        parts.description->SetText(master->name);
    }
}

} // namespace orvane
