/*
 * Leads the player from the list of quests or rooms into a co-op room, as its host or as a guest.
 * Either way begins with the stamina check and the choice of a party, whose confirmation starts a
 * second routine that talks to the relay server. That one ends in the waiting room, in a battle
 * already under way, or in `TurnBack`, which leaves the room and gives the reason.
 * `RelayManager`'s room and `MultiShareData` are shared with the later scenes, so their ids must
 * be set before moving on.
 */
#include "game/screens/coop/MultiRoomEntrance.h"

#include "engine/base/Clock.h"
#include "engine/scene/Template.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/coop/MultiShareData.h"
#include "game/data/coop/RelayManager.h"
#include "game/data/user/PlayerInfo.h"
#include "game/screens/coop/Departure.h"
#include "game/screens/coop/MultiPartyDialogs.h"
#include "game/screens/coop/MultiTopReceiver.h"
#include "game/screens/coop/RoomReport.h"
#include "game/screens/coop/recruit/MultiConditionSelectDialog.h"
#include "game/server/AppTime.h"
#include "game/ui/InputLock.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {
namespace {

constexpr int minutesKeptEmpty = 5;
constexpr double longestAsking = 10; // Seconds.

// As the list showed it. While the battle is being loaded, only the master knows.
bool LooksFull(const MultiTopRoomItemData& room) {
    const RelayRoomData& listed = room.roomInfo.data;
    // While gathering, the players connected to the room count against `MaxGathering`. In battle
    // it is the recorded number of joined members against the quest's own limit. In any other
    // state the room does not count as full here.
    if (listed.GetStatus() == RoomState::MeetUp) return room.roomInfo.playerCount >= CoopRoom::MaxGathering;
    return listed.GetStatus() == RoomState::Battle && listed.GetJoinMemberNum() >= room.matchingData.max_join_number;
}

} // namespace

MultiRoomEntrance::MultiRoomEntrance(Node& canvas, MultiTopReceiver& receiver) : canvas(canvas), receiver(receiver) {}

void MultiRoomEntrance::Recruit(const api::MultiBattleList& quest) {
    Start(ChooseAsHost(quest));
}

void MultiRoomEntrance::Join(const MultiTopRoomItemData& room) {
    Start(ChooseAsGuest(room));
}

// True from the moment a start is requested, either here for a running battle or in the waiting
// room.
bool MultiRoomEntrance::IsSettingOut() const {
    return isJoiningBattle || (meetUp && meetUp->IsSettingOut());
}

void MultiRoomEntrance::Halt() {
    StopRoutines();
    if (meetUp) meetUp->Halt();
}

// Takes the quest by value, because the routine goes on after `Recruit` and the reference it was
// given have ended.
Routine MultiRoomEntrance::ChooseAsHost(api::MultiBattleList quest) {
    const InputHold hold;
    if (!co_await CheckStart(quest.multi_battle_id, true)) co_return;
    MultiShareData::Get().Initialize();
    const std::optional<RoomCondition> condition = co_await MultiConditionSelectDialog::Create().Choose();
    if (!condition) co_return;
    partyDialog = MultiPartySelectDialog::Create(true);
    // The quest and condition are copied into the handler, which runs after this routine has
    // ended. The dialog stays open meanwhile, so after a failed creation the player can confirm
    // again.
    partyDialog->Confirmed.Connect(this, [=, this](PartyChoice party) { Start(CreateRoom(quest, *condition, party)); });
}

Routine MultiRoomEntrance::CreateRoom(api::MultiBattleList quest, RoomCondition condition, PartyChoice party) {
    const InputHold hold;
    const api::MultiCreateRequest request{{quest.multi_battle_id, FlagsOf(condition)}};
    // With `handlesRefusals` the error comes back to this routine, which shows the server's
    // message itself.
    const auto answer = co_await ShowWaitingFor(Send(request, {.handlesRefusals = true}));
    if (!answer)
        co_return co_await Tell({.title = "ルーム作成失敗", .text = answer.error().message, .mood = DialogMood::Hurt});
    MultiShareData& share = MultiShareData::Get();
    share.multiBattleId = quest.multi_battle_id;
    share.multiBattleResultId = answer->multi_battle_result_id;
    share.roomId = answer->room_id;

    CoopRoom& room = RelayManager::Room();
    // Waits for earlier relay calls to be answered before making a new one. The same wait after
    // `CreateRoom` is needed before `InRoom` can tell the outcome.
    co_await ShowWaitingFor(RelayManager::Answered());
    room.CreateRoom(std::to_string(share.multiBattleResultId), share.roomId, RelayRoomData::SlotCount,
                    GlobalMemoryData::Player().userId, minutesKeptEmpty, AppTime::GetNowTime());
    co_await ShowWaitingFor(RelayManager::Answered());
    if (!room.InRoom()) co_return co_await TurnBack(Admission::Unreachable);

    // Guests read these values once they are in the room, so all three are set before
    // `UpdateRoomData` sends them.
    room.Data().SetMultiBattleId(share.multiBattleId);
    room.Data().SetMultiResultId(share.multiBattleResultId);
    room.Data().SetRoomCondition(condition);
    room.UpdateRoomData();
    OpenWaitingRoom({.isHost = true,
                     .multiBattleId = quest.multi_battle_id,
                     .name = quest.name,
                     .lostGoods = quest.lost_goods_list},
                    party);
}

Routine MultiRoomEntrance::ChooseAsGuest(MultiTopRoomItemData room) {
    const InputHold hold;
    if (!co_await CheckStart(room.matchingData.multi_battle_id, false)) co_return;
    partyDialog = MultiPartySelectDialog::Create(false);
    partyDialog->Confirmed.Connect(this, [this, room](PartyChoice party) { Start(JoinRoom(room, party)); });
}

Routine MultiRoomEntrance::JoinRoom(MultiTopRoomItemData room, PartyChoice party) {
    const InputHold hold;
    const Admission admission = co_await ShowWaitingFor(GetIn(room));
    if (admission != Admission::Granted) {
        co_await TurnBack(admission);
        // Fires only after the message has been closed.
        co_return TurnedAway.Fire();
    }

    const api::MultiMatchingRoomList& battle = room.matchingData;
    MultiShareData::Get().roomId = RelayManager::Data().GetRoomId();
    // The battle has begun, so there is no waiting room to enter and the guest pays and joins at
    // once.
    if (RelayManager::Data().GetStatus() != RoomState::MeetUp)
        co_return co_await JoinBattle(battle.multi_battle_id, party.partyNo);
    OpenWaitingRoom({.isHost = false, .multiBattleId = battle.multi_battle_id, .name = battle.name}, party);
}

// Enters the room first and judges afterwards, as its current state is known only from inside. A
// refusal therefore leaves the player in the room until `TurnBack` takes them out.
Task<MultiRoomEntrance::Admission> MultiRoomEntrance::GetIn(MultiTopRoomItemData listed) {
    CoopRoom& room = RelayManager::Room();
    co_await RelayManager::Answered();
    // A room that looks full by the list is turned down without a call to the relay server.
    if (LooksFull(listed) || !room.JoinRoom(listed.roomInfo.name)) co_return Admission::Full;
    co_await RelayManager::Answered();
    if (!room.InRoom()) co_return Admission::Unreachable;

    const RelayRoomData& data = room.Data();
    // With someone else present the master decides. The status is read again after the wait, since
    // the room may have ended in the meantime.
    if (room.PlayerCount() > 1) {
        if (!co_await AskMaster() || data.GetStatus() == RoomState::End) co_return Admission::Refused;
        co_return Admission::Granted;
    }
    if (data.GetStatus() == RoomState::End) co_return Admission::Refused;
    // Alone in a room whose battle is on, there is nobody to ask and the count decides: with a
    // limit of 3, 2 joined members let the player in and 3 do not.
    if (data.GetStatus() != RoomState::MeetUp)
        co_return data.GetJoinMemberNum() < listed.matchingData.max_join_number ? Admission::Granted : Admission::Full;
    // Its host has gone without a word.
    co_await Send(api::MultiBreakupRequest{{.multi_battle_result_id = int(data.GetMultiBattleResultId()),
                                            .room_id = data.GetRoomId(),
                                            .generator_user_id = data.GetHostId()}});
    co_return Admission::Refused;
}

// A master who leaves, or says nothing, has said no.
Task<bool> MultiRoomEntrance::AskMaster() {
    // Stays empty until someone answers. `value_or` keeps the first answer: a yes followed by a
    // change of master remains a yes.
    std::optional<bool> answer;
    // Owns both connections. Declared after `answer`, it is destroyed before the variable that the
    // handlers write to.
    Owner asking;
    receiver->JoinAnswered.Connect(&asking, [&](bool isOk) { answer = answer.value_or(isOk); });
    RelayManager::MasterChanged().Connect(&asking, [&] { answer = answer.value_or(false); });
    // Sent after connecting, so that no answer can arrive unheard.
    RelayManager::Room().Send(rpc::JoinRoomCheck{GlobalMemoryData::Player().userId});
    // The deadline is computed once, when the lambda is made: asked at second 100, it gives up
    // after second 110.
    co_await Until([&, latest = Clock::RealTime() + longestAsking] { return answer || Clock::RealTime() > latest; });
    co_return answer.value_or(false);
}

Routine MultiRoomEntrance::JoinBattle(int multiBattleId, int partyNo) {
    isJoiningBattle = true;
    const bool hasPaid = co_await SetOut(multiBattleId, RelayManager::Data().GetMultiBattleResultId(), partyNo);
    // Remains true after a successful payment, so `IsSettingOut` holds until the scene is left,
    // and falls back to false on failure.
    isJoiningBattle = hasPaid;
    if (partyDialog) partyDialog->Remove();
    if (hasPaid) co_return Departed.Fire();
    RelayManager::Room().LeaveRoom();
}

// Of a lost connection the scene tells.
Task<> MultiRoomEntrance::TurnBack(Admission reason) {
    // Returns before the dialog is removed or anything is said.
    if (!RelayManager::IsConnected()) co_return;
    RelayManager::Room().LeaveRoom();
    if (partyDialog) partyDialog->Remove();
    if (reason == Admission::Full)
        co_await Tell({.title = "エラー", .text = "部屋が満員で入れませんでした。", .mood = DialogMood::Hurt});
    if (reason == Admission::Refused)
        co_await Tell({.title = "エラー", .text = "ルームに接続出来ませんでした。", .mood = DialogMood::Hurt});
    if (reason == Admission::Unreachable) co_await Tell({.title = "入室", .text = "ルームに接続できませんでした。"});
}

// The connection may have been lost during the waits before, hence the renewed test.
void MultiRoomEntrance::OpenWaitingRoom(MultiMeetUp::Setup setup, PartyChoice party) {
    if (!RelayManager::Room().InRoom()) return;
    // The reset has to come before the player's party is entered, or it could clear it again.
    receiver->ResetReceiver();
    receiver->SetMyPlayerInfo(party.partyNo, party.leaderCharacterId);
    // Must be set before `setup` is handed to the new `MultiMeetUp` below.
    setup.partyNo = party.partyNo;
    if (partyDialog) partyDialog->Remove();
    Entered.Fire();
    meetUp = Instantiate("MultiMeetUp", *canvas).Add<MultiMeetUp>(setup, *receiver);
    // Copies `isHost`, as `setup` is gone by the time the waiting room closes.
    meetUp->Closed.Connect(this, [this, isHost = setup.isHost] { Left.Fire(isHost); });
    meetUp->Departed.Connect(this, [this] { Departed.Fire(); });
}

} // namespace orvane
