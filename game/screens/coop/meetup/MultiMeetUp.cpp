/*
 * Runs the waiting room from the gathering to the departure for battle or the room's end. The
 * leave and start buttons, OnUpdate and BeginBattle act only while `phase` is Waiting, so the
 * first cause to arrive wins and later ones are ignored. Every start goes through BeginBattle,
 * which halts the rest and runs SetOutForBattle; that ends in Departed, in Close or in another
 * wait. OnUpdate watches the shared room data, while the receiver's signals bring members, ready
 * marks and stamps. OnCreate fills `panels` before anything that takes its front.
 */
#include "game/screens/coop/meetup/MultiMeetUp.h"

#include "engine/base/Clock.h"
#include "game/data/coop/MultiShareData.h"
#include "game/data/coop/RelayManager.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/Archives.h"
#include "game/screens/coop/Departure.h"
#include "game/screens/coop/MultiStampSelect.h"
#include "game/screens/coop/MultiTopReceiver.h"
#include "game/screens/coop/RoomLook.h"
#include "game/screens/coop/meetup/MultiPlayerInfoContent.h"
#include "game/server/AppTime.h"
#include "game/server/CommonConstant.h"
#include "game/shell/menu/CommonHeader.h"
#include "game/ui/InputLock.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/dialog/CommonDialogBase.h"
#include "game/ui/layers/LayerController.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {
namespace {

constexpr double longestSeeking = 5;

constexpr char startCheckTemplate[] = "MultiStartCheckDialog";

struct CheckParts {
    Part<Node> ticket{"TicketInfo"};
    Part<Text> owned{"HaveTicketText"};
    Part<Text> spent{"SpendTicketText"};
    Part<Button> ok{"OkButton"};
    Part<Button> cancel{"CancelButton"};
};

const auto multiBattleStartCheckDialogCheck = PartsCheck::Of<CheckParts>(Archives::multiTop, startCheckTemplate);

// The host's last question before the battle, with the ticket that it will take.
class MultiBattleStartCheckDialog {
public:
    // True only for OK. The list comes by value, so the coroutine holds its own copy while the
    // dialog is open.
    static Task<bool> Ask(std::vector<api::MultiBattleGoods> lostGoods) {
        CommonDialogBase& dialog = OpenDialog(startCheckTemplate, DialogSizeType::MEDIUM);
        const auto parts = BindParts<CheckParts>(dialog.Front());
        dialog.SetText("マルチバトル開始");
        dialog.SetAnswerButton(*parts.ok, DialogAnswer::Ok);
        dialog.SetAnswerButton(*parts.cancel, DialogAnswer::No);
        parts.ticket.SetActive(!lostGoods.empty());
        if (!lostGoods.empty()) {
            parts.owned->SetText(std::to_string(OwnedGoods(lostGoods.front().goods_id)));
            parts.spent->SetText(std::to_string(lostGoods.front().goods_number));
        }
        co_return co_await dialog.Answer() == DialogAnswer::Ok;
    }
};

const auto multiMeetUpCheck = PartsCheck::Of<MultiMeetUp::Parts>(Archives::multiTop, "MultiMeetUp");

// Looks for an actor with the host's user id among those connected to the room; none means that
// the host's client is not there.
bool IsHostPresent(const CoopRoom& room) {
    return std::ranges::count(room.Actors(), room.Data().GetHostId(), &relay::Actor::userId) > 0;
}

std::vector<int> OwnStampIds() {
    std::vector<int> ids;
    for (const api::UserStamp& stamp : MultiShareData::Get().userStampList) ids.push_back(stamp.stamp_id);
    return ids;
}

} // namespace

MultiMeetUp::MultiMeetUp(Setup setup, MultiTopReceiver& receiver) : setup(std::move(setup)), receiver(receiver) {}

void MultiMeetUp::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.roomId->SetText(std::to_string(RelayManager::Data().GetRoomId()));
    parts.title->SetText(setup.name);
    // Nodes are numbered from 1 and panels from 0: PlayerInfoContent1 becomes panels[0], the
    // player's own, and ShowMembers fills the others.
    for (int place = 1; place <= CoopRoom::MaxGathering; ++place)
        panels.emplace_back(
            Part<Node>(GetNode(), fmt::format("PlayerInfoContent{}", place))->Add<MultiPlayerInfoContent>());
    panels.front()->Initialize(receiver->MemberList().front(), setup.isHost, true);
    AddStamps();
    BindButtons();
    Listen();
    if (const Handle<CommonHeader> header = CommonHeader::Instance()) header->HideAtOnce();
}

// The members make room for the tray, so that it hides nobody.
void MultiMeetUp::AddStamps() {
    const Callback<int> send{this, [this](int stampId) {
                                 // The player's own stamp is shown at once, without waiting for
                                 // the room. Listen skips this panel for incoming stamps, so an
                                 // echo would not show it twice.
                                 panels.front()->ShowStamp(stampId);
                                 RelayManager::SendStampInRoom(stampId);
                             }};
    auto& tray = MultiStampSelect::Create(*parts.stampPanel, OwnStampIds(), send);
    tray.Opened.Connect(this, [this] { PlayNamed(*parts.members, "MakeRoom", nullptr, TweenScope::Node); });
    tray.Closed.Connect(this, [this] { PlayNamed(*parts.members, "TakeRoom", nullptr, TweenScope::Node); });
}

void MultiMeetUp::BindButtons() {
    parts.leave->SetLabelText(setup.isHost ? "解散" : "撤退");
    parts.go->SetLabelText(setup.isHost ? "開始" : "準備OK");
    parts.leave->Clicked.Connect(this, [this] {
        if (phase == Phase::Waiting) Start(AskToLeave());
    });
    parts.go->Clicked.Connect(this, [this] {
        if (phase != Phase::Waiting) return;
        if (!setup.isHost) return ToggleReady();
        Start(AskToStart());
    });
}

void MultiMeetUp::Listen() {
    receiver->MembersChanged.Connect(this, [this] { ShowMembers(); });
    receiver->BattleStarted.Connect(this, [this] { BeginBattle(); });
    // PanelOf gives null for a user without a panel, whose ready mark or stamp is then dropped.
    receiver->ReadyChanged.Connect(this, [this](bool ready, std::int64_t userId) {
        if (const auto panel = PanelOf(userId)) panel->ChangeReady(ready);
    });
    receiver->StampReceived.Connect(this, [this](int stampId, std::int64_t userId) {
        if (const auto panel = PanelOf(userId); panel && panel != panels.front()) panel->ShowStamp(stampId);
    });
}

// It goes by the room's state and not by events, so that nothing is missed that happened while this was being opened.
void MultiMeetUp::OnUpdate() {
    const CoopRoom& room = RelayManager::Room();
    if (phase != Phase::Waiting || !room.InRoom()) return;
    const int secondsLeft = SecondsLeft(room.Data());
    // std::exchange stores the new value and gives back the old one, so the text is written only
    // when the second changes.
    if (std::exchange(secondsShown, secondsLeft) != secondsLeft) parts.timeLimit->SetText(ClockText(secondsLeft));

    const RoomState state = room.Data().GetStatus();
    // This check has to come first: End is also not MeetUp, so the next line would send a guest
    // into a battle that is off.
    if (state == RoomState::End) return Disband();
    // The host goes by the clock and a guest by the state that the host writes, so a guest's clock
    // at 0 starts nothing.
    if (setup.isHost ? secondsLeft == 0 : state != RoomState::MeetUp) return BeginBattle();
    if (IsHostPresent(room)) return;
    // Halt comes first: called later it would stop the search too, and the Halted phase keeps the
    // next frame from starting another.
    Halt();
    Start(SeekHost());
}

// After the player come the host and then the other guests.
void MultiMeetUp::ShowMembers() {
    const CoopRoom& room = RelayManager::Room();
    const auto isHost = [&](const RoomMember& member) { return member.userId == room.Data().GetHostId(); };
    std::vector<RoomMember> others = receiver->MemberList();
    // Take guest A with the members B, A, H, C, where H is the host. A is erased, and the
    // partition turns B, H, C into H, B, C, with B still before C. They fill panels 1 to 3.
    std::erase_if(others, [&](const RoomMember& member) { return member.actor == room.MyActor(); });
    std::ranges::stable_partition(others, isHost);
    for (std::size_t index = 0; index + 1 < panels.size(); ++index) {
        if (index < others.size())
            panels[index + 1]->Initialize(others[index], isHost(others[index]), false);
        else
            panels[index + 1]->InitializeEmpty();
    }
    // The 1 is the player, who was erased from `others`: three others are reported as 4.
    if (setup.isHost && phase == Phase::Waiting)
        reports.Report(room.Data().GetRoomId(), room.Data().GetRoomCondition(), int(others.size()) + 1);
}

Handle<MultiPlayerInfoContent> MultiMeetUp::PanelOf(std::int64_t userId) const {
    const auto found =
        std::ranges::find_if(panels, [&](const auto& panel) { return panel->GetMultiUserId() == userId; });
    return found == panels.end() ? nullptr : *found;
}

// Only the button's label and the message are dealt with here; the mark on the panel changes
// through ReadyChanged in Listen.
void MultiMeetUp::ToggleReady() {
    isReady = !isReady;
    parts.go->SetLabelText(isReady ? "準備OKを解除" : "準備OK");
    RelayManager::Room().Send(rpc::SetReady{isReady});
}

Routine MultiMeetUp::AskToStart() {
    if (co_await MultiBattleStartCheckDialog::Ask(setup.lostGoods)) BeginBattle();
}

Routine MultiMeetUp::AskToLeave() {
    const bool isSure =
        co_await Ask({.title = setup.isHost ? "マルチバトル解散確認" : "マルチバトルから撤退しますか？",
                      .text = setup.isHost ? "本当に解散を行いますか？" : "このマルチバトルから撤退しますか？",
                      .yes = "OK",
                      .no = "キャンセル",
                      .mood = DialogMood::Worried});
    if (!isSure) co_return;
    if (setup.isHost) co_return co_await BreakUp();
    Close();
}

// The panels run routines of their own for the party dialog, so they are stopped as well. A caller
// that wants to start a routine or open a dialog does so after this call, or it would be ended
// with the rest.
void MultiMeetUp::Halt() {
    phase = Phase::Halted;
    for (const auto& panel : panels) panel->StopRoutines();
    LayerController::HideAllDialog();
    StopRoutines();
}

void MultiMeetUp::BeginBattle() {
    if (phase != Phase::Waiting) return;
    Halt();
    // Replaces the Halted that Halt has just set, so that IsSettingOut holds while SetOut runs.
    phase = Phase::SettingOut;
    Start(SetOutForBattle());
}

// The host writes the state before the call, so that whoever hears either finds the room started.
Routine MultiMeetUp::SetOutForBattle() {
    const InputHold hold;
    CoopRoom& room = RelayManager::Room();
    if (!co_await SetOut(setup.multiBattleId, room.Data().GetMultiBattleResultId(), setup.partyNo)) {
        // Setting out has failed. A guest leaves, and a host with time left waits on and can try
        // again. At 0 seconds OnUpdate would only set out once more, so the host breaks the room
        // up instead.
        phase = Phase::Waiting;
        if (!setup.isHost) co_return Close();
        if (SecondsLeft(room.Data()) == 0) co_await BreakUp();
        co_return;
    }
    if (setup.isHost) {
        room.Data().SetStatus(RoomState::BattleLoad);
        room.Data().SetStartTime(AppTime::GetNowTime());
        room.UpdateRoomData();
        room.Send(rpc::MultiStart{});
    }
    Departed.Fire();
}

// The room's end goes out first, so that it is in nobody's list any more when the guests are back there.
Routine MultiMeetUp::BreakUp() {
    const InputHold hold;
    // Keeps OnUpdate from taking the End written below for a disbanding by somebody else and
    // closing the room a second time.
    phase = Phase::Halted;
    RelayRoomData& data = RelayManager::Data();
    data.SetStatus(RoomState::End);
    RelayManager::Room().UpdateRoomData();
    RelayManager::Room().LeaveRoom();
    const api::MultiBreakupRequest request{{.multi_battle_result_id = int(data.GetMultiBattleResultId()),
                                            .room_id = data.GetRoomId(),
                                            .generator_user_id = data.GetHostId()}};
    co_await ShowWaitingFor(Send(request));
    Close();
}

// The host has lost the line. They may have set out just before, which only the game server can tell, or be paying yet.
Routine MultiMeetUp::SeekHost() {
    const InputHold hold;
    const WaitingIndicator waiting;
    const api::MultiGetRoomListRequest request{{RelayManager::Data().GetRoomId()}};
    // About one request a second for up to 5 seconds; `continue` still passes through the wait in
    // the loop's header. BATTLE means that the host has gone ahead. A refusal or an empty list
    // ends the search early, and Disband follows.
    for (const double latest = Clock::RealTime() + longestSeeking; Clock::RealTime() < latest; co_await Seconds(1)) {
        const auto answer = co_await Send(request, {.handlesRefusals = true});
        if (!answer || answer->multi_room_list.empty()) break;
        if (answer->multi_room_list.front().room_status != CommonConstant::MULTI_BATTLE_ROOM_STATUS::BATTLE) continue;
        // BeginBattle acts only in Waiting, and the Halt before this search has left Halted.
        phase = Phase::Waiting;
        co_return BeginBattle();
    }
    Disband();
}

void MultiMeetUp::Disband() {
    Halt();
    ShowNotice({.title = "マルチバトルが解散されました", .text = "発生者がマルチバトルを解散しました。"});
    Close();
}

void MultiMeetUp::Close() {
    RelayManager::Room().LeaveRoom();
    if (const Handle<CommonHeader> header = CommonHeader::Instance()) header->ShowAtOnce();
    Closed.Fire();
    GetNode().Destroy();
}

} // namespace orvane
