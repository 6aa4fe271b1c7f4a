/*
 * Lists the rooms found and passes on the one that is pressed. Initialize sets the id searched for
 * and the first rows; Reload fetches again for the same id and may replace them. SetRoomList
 * rebuilds the rows from nothing, and each row keeps its own copy of the room, which a press hands
 * to Chosen. The parts are bound in OnCreate, so that has to run before Initialize.
 */
#include "game/screens/coop/join/MultiRoomSelectController.h"

#include "engine/base/Callback.h"
#include "engine/scene/Template.h"
#include "engine/ui/Image.h"
#include "game/data/text/Localization.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/Archives.h"
#include "game/screens/coop/RoomLook.h"
#include "game/server/CommonConstant.h"
#include "game/ui/InputLock.h"

namespace orvane {
namespace {

// Bound by node name from the row's node. `normal` and `limited` are two looks of which Initialize
// shows just one, and so are `inBattle` and `inRecruit`.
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

// One row of the room list: the quest, how many are there, what is left of the boss and of the time.
class MultiRoomItemController : public Component {
public:
    static constexpr char templateName[] = "MultiJoinContent";

    // Gathering and running rooms are measured differently: the first by the game server's count
    // against the smaller of two limits, the others by the lobby's count against the quest's own
    // limit. A room that has ended cannot be joined, however empty it is.
    static bool IsJoinable(const MultiTopRoomItemData& room) {
        const api::MultiMatchingRoomList& known = room.matchingData;
        const RoomState state = room.roomInfo.data.GetStatus();
        if (state == RoomState::MeetUp)
            return known.now_join_number < std::min(known.max_join_number, CoopRoom::MaxGathering);
        return state != RoomState::End && room.roomInfo.data.GetJoinMemberNum() < known.max_join_number;
    }

    // From 0 to 1; full until the battle has begun.
    static float BossHpShare(const RelayRoomData& room) {
        // 64 bits wide, as the HP of several enemies are added up before the division.
        std::int64_t left = 0, whole = 0;
        for (int enemy = 0; enemy < RelayRoomData::EnemyCount; ++enemy) {
            left += room.GetEnemyHp(enemy);
            whole += room.GetEnemyMaxHp(enemy);
        }
        return whole == 0 ? 1 : float(left) / float(whole);
    }

    void Initialize(const MultiTopRoomItemData& room, Callback<> onJoin) {
        const auto parts = BindParts<RowParts>(GetNode());
        const api::MultiMatchingRoomList& known = room.matchingData;
        const RelayRoomData& live = room.roomInfo.data;

        const bool isNormal = known.multi_battle_type == CommonConstant::MULTI_BATTLE_TYPE::NORMAL;
        parts.normal.SetActive(isNormal);
        parts.limited.SetActive(!isNormal);
        ShowBoss(*parts.boss, known.enemy_id);
        parts.name->SetText(known.name);
        // The number shown comes from the game server even for a running room, where IsJoinable
        // goes by the lobby's count.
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
};

const auto multiRoomItemCheck = PartsCheck::Of<RowParts>(Archives::multiTop, MultiRoomItemController::templateName);
const auto multiRoomSelectCheck =
    PartsCheck::Of<MultiRoomSelectController::Parts>(Archives::multiTop, "MultiJoinSelect");

} // namespace

void MultiRoomSelectController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.emptyText->SetText(Localization::GetText(Labels::KEY_MULTI_BATTLE_10));
    parts.reload->Clicked.Connect(this, [this] { Reload(); });
}

void MultiRoomSelectController::OnEnable() {
    PlayNamed(GetNode(), "TweenIn");
}

void MultiRoomSelectController::Initialize(int searchedId, const std::vector<MultiTopRoomItemData>& rooms) {
    roomId = searchedId;
    SetRoomList(rooms);
}

void MultiRoomSelectController::Reload() {
    Start(Fetch());
}

// The row of a searched room stays as it is for as long as the server knows the room.
Routine MultiRoomSelectController::Fetch() {
    const InputHold hold;
    const std::optional<RoomMatching> found = co_await RoomMatching::Fetch(roomId);
    // After a refusal the old rows stay.
    if (!found) co_return;
    // The full list is replaced after each answer. A searched one is replaced only when the server
    // has no such room; found->rooms is empty then, so the rows go and the empty text appears.
    if (roomId == allRooms || !found->serverKnowsAny) SetRoomList(found->rooms);
}

void MultiRoomSelectController::SetRoomList(const std::vector<MultiTopRoomItemData>& rooms) {
    parts.content->DestroyChildren();
    for (const MultiTopRoomItemData& room : rooms) {
        Node& row = Instantiate(MultiRoomItemController::templateName, *parts.content);
        row.SetName(fmt::format("Room{}", room.matchingData.room_id));
        // The lambda copies the room, because `rooms` belongs to the caller and may be gone by the
        // time of the press.
        row.Add<MultiRoomItemController>().Initialize(room, {this, [this, room] { Chosen.Fire(room); }});
    }
    parts.emptyText.SetActive(rooms.empty());
}

} // namespace orvane
