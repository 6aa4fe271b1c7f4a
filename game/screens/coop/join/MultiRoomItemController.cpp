/*
 * Fills one row of the room list and decides whether it can be pressed. Two sources meet in it:
 * the game server's record gives the quest, the places and the stamina, the lobby's live data the
 * state, the boss's HP and the time left. Initialize writes both into the row, and nothing here
 * refreshes them later.
 */
#include "game/screens/coop/join/MultiRoomItemController.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/media/assets/Archives.h"
#include "game/screens/coop/RoomLook.h"
#include "game/server/CommonConstant.h"
#include "game/ui/Button.h"

namespace orvane {
namespace {

// The strings name nodes inside the row template, so a node renamed there needs the same change
// here.
struct RowParts {
    Part<Node> normal{"Normal"};
    Part<Node> limited{"LimitedTime"};
    Part<Image> boss{"HeaderImage"};
    Part<Text> name{"RoomName"};
    Part<Node> inBattle{"InBattle"};
    Part<Node> inRecruit{"InRecruit"};
    Part<Text> members{"NamText"};
    Part<Image> bossHp{"HPSlider"};
    Part<Node> follow{"FollowInfo"};
    Part<Text> timeLimit{"TimeLimitText"};
    Part<Text> stamina{"StaminaText"};
};
const auto multiRoomItemCheck = PartsCheck::Of<RowParts>(Archives::multiTop, MultiRoomItemController::templateName);

} // namespace

bool MultiRoomItemController::IsJoinable(const MultiTopRoomItemData& room) {
    const api::MultiMatchingRoomList& known = room.matchingData;
    const RoomState state = room.roomInfo.data.GetStatus();
    // While the room gathers, the waiting room's own limit counts too: with 4 present, 10 allowed
    // and a MaxGathering of 4, 4 < 4 fails. Once the battle is on, the lobby's count is held
    // against the full 10.
    if (state == RoomState::MeetUp)
        return known.now_join_number < std::min(known.max_join_number, CoopRoom::MaxGathering);
    return state != RoomState::End && room.roomInfo.data.GetJoinMemberNum() < known.max_join_number;
}

float MultiRoomItemController::BossHpShare(const RelayRoomData& room) {
    std::int64_t left = 0, whole = 0;
    for (int enemy = 0; enemy < RelayRoomData::EnemyCount; ++enemy) {
        left += room.GetEnemyHp(enemy);
        whole += room.GetEnemyMaxHp(enemy);
    }
    // With no maximum known the bar is full, and nothing is divided by zero. Two enemies with 300
    // and 0 left of 1000 and 500 give 0.2.
    return whole == 0 ? 1 : float(left) / float(whole);
}

void MultiRoomItemController::Initialize(const MultiTopRoomItemData& room, Callback<> onJoin) {
    const auto parts = BindParts<RowParts>(GetNode());
    const api::MultiMatchingRoomList& known = room.matchingData;
    const RelayRoomData& live = room.roomInfo.data;

    const bool isNormal = known.multi_battle_type == CommonConstant::MULTI_BATTLE_TYPE::NORMAL;
    parts.normal.SetActive(isNormal);
    parts.limited.SetActive(!isNormal);
    ShowBoss(*parts.boss, known.enemy_id);
    parts.name->SetText(known.name);
    parts.members->SetText(fmt::format("{}/{}", known.now_join_number, known.max_join_number));
    parts.follow.SetActive(known.follower_flag == 1);
    parts.stamina->SetText(std::to_string(known.stamina));

    parts.inRecruit.SetActive(live.GetStatus() == RoomState::MeetUp);
    parts.inBattle.SetActive(live.GetStatus() != RoomState::MeetUp);
    parts.bossHp->SetFillAmount(BossHpShare(live));
    parts.timeLimit->SetText(ClockText(SecondsLeft(live)));

    const Handle<Button> button = GetNode().Get<Button>();
    button->Clicked.Connect(std::move(onJoin));
    button->SetInteractable(IsJoinable(room));
}

} // namespace orvane
