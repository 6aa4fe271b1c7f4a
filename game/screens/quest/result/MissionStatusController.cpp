/*
 * Sets the stars on a badge and the matching lines of a separate display, then lets a press on the
 * badge reveal that display. Initialize walks the fixed slots in parallel on both nodes, hides the
 * display and finally binds the press, so it should run once for each badge. Records beyond the
 * third are ignored.
 */
#include "game/screens/quest/result/MissionStatusController.h"

#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/data/master/MasterContainer.h"
#include "game/framework/input/PointerHandler.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/screens/quest/result/ResultRewards.h"

namespace orvane {
namespace {

constexpr int missionSlots = 3;

} // namespace

void MissionStatusController::Initialize(const std::vector<api::UserQuestMission>& missions, Node& display) {
    Part<Text>(GetNode(), "txt")->SetText("ミッション状況");
    Part<Text>(display, "ClearTitle")->SetText("ミッションクリア条件");
    for (int number = 1; number <= missionSlots; ++number) {
        // A list shorter than the slots is filled up with default records, so that unused slots
        // are set too.
        const auto mission = number <= std::ssize(missions) ? missions[number - 1] : api::UserQuestMission();
        const auto master = MasterContainer::GetQuestMissionMaster(mission.quest_mission_id);
        const bool isCleared = mission.clear_flag > 0;
        Part<Node>(GetNode(), fmt::format("Star{}On", number)).SetActive(isCleared);
        Part<Node>(display, fmt::format("star{}on", number)).SetActive(isCleared);
        Part<Node>(display, fmt::format("star{}off", number)).SetActive(!isCleared);
        // A mission without master data gets an empty line rather than the template's text.
        Part<Text>(display, fmt::format("Condition{}", number))->SetText(master ? master->name : "");
    }
    display.SetActive(false);
    BindPress(display);
}

void MissionStatusController::BindPress(Handle<Node> display) {
    using enum PointerHandler::PointerEvent;
    // Takes over a PointerHandler that the template may already carry, and adds one otherwise.
    auto& base = Part<Node>(GetNode(), "Base")->GetOrAdd<PointerHandler>();
    base.AddEventListener(OnDown, {display.Get(), [display](Vec2) {
                                       display->SetActive(true);
                                       PlayNamed(*display, "Begin");
                                   }});
    // Release plays the opening tween backwards, so one tween in the template serves both
    // directions.
    base.AddEventListener(OnUp, {display.Get(), [display](Vec2) { PlayNamedReverse(*display, "Begin"); }});
}

} // namespace orvane
