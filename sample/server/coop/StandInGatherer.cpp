#include "sample/server/coop/StandInGatherer.h"

#include "game/server/requests/MultiRequests.h"
#include "sample/server/Neighbours.h"

namespace orvane::sample {
namespace {

constexpr int partyNo = 1;
constexpr int minutesKeptEmpty = 5;
constexpr int greetingStamp = 1;
constexpr int answeringStamps[] = {2, 3, 4, 8};

// Seconds.
constexpr double longestAsking = 10;
constexpr double longestRecruiting = 600;
constexpr double patienceWithAPlayer = 30;
constexpr double pauseBeforeTheStart = 2;

} // namespace

std::unique_ptr<StandIn::Role> StandInGatherer::AsHost(StandIn& self, int multiBattleId) {
    return std::make_unique<StandInGatherer>(self, multiBattleId, 0);
}

std::unique_ptr<StandIn::Role> StandInGatherer::AsGuest(StandIn& self, const CoopBattle& battle) {
    return std::make_unique<StandInGatherer>(self, battle.multiBattleId, battle.resultId);
}

StandInGatherer::StandInGatherer(StandIn& self, int multiBattleId, std::int64_t resultId)
    : self(self), multiBattleId(multiBattleId), resultId(resultId) {}

bool StandInGatherer::Update() {
    if (self.room.IsBusy()) return true;
    if (step == Step::Connecting) return Enter();
    // False for host and guest alike, but a host also has its battle broken up on the server.
    if (!self.room.InRoom() || step == Step::Over) return isHost && BreakUp();
    if (step == Step::Entering) return Arrive();
    if (step == Step::Asking) return self.Time() - since < longestAsking;
    if (step == Step::Admitted) return Sit();
    if (IsDue(stampAt)) self.room.Send(rpc::SendStampInRoom{stampId});
    return isHost ? WaitAsHost() : WaitAsGuest();
}

bool StandInGatherer::Enter() {
    step = Step::Entering;
    if (!isHost) return self.room.JoinRoom(std::to_string(resultId));
    const auto created = self.Ask(api::MultiCreateRequest{{.multi_battle_id = multiBattleId}});
    if (!created) return false;
    // The room is named by this id, which a guest knows from the start. Setting it doesn't turn
    // the host into a guest, because `isHost` was fixed at construction.
    resultId = created->multi_battle_result_id;
    return self.room.CreateRoom(std::to_string(resultId), created->room_id, RelayRoomData::SlotCount, self.player.id,
                                minutesKeptEmpty, self.backstage.now());
}

bool StandInGatherer::Arrive() {
    // From here count the guest's 10 seconds of asking and the host's 600 of recruiting.
    since = self.Time();
    if (!isHost) {
        step = Step::Asking;
        self.room.Send(rpc::JoinRoomCheck{self.player.id});
        // A guest who turns out to be the master has no host to answer its check, so it goes.
        return !self.room.IsMaster();
    }
    self.room.Data().SetMultiBattleId(multiBattleId);
    self.room.Data().SetMultiResultId(resultId);
    self.room.UpdateRoomData();
    return Sit();
}

bool StandInGatherer::Sit() {
    // For a latecomer the battle is already under way, so it skips the waiting and starts at once.
    if (self.room.Data().GetStatus() != RoomState::MeetUp) return SetOut();
    const Player& player = self.player;
    step = Step::Waiting;
    gathering.Announce({.userId = player.id,
                        .characterId = player.favoriteCharacterId,
                        .userName = player.name,
                        .rank = player.rank,
                        .partyNo = partyNo,
                        .leaderCharacterId = player.favoriteCharacterId});
    return true;
}

bool StandInGatherer::WaitAsHost() {
    const auto& members = gathering.Members();
    const auto players = std::ranges::count_if(members, [this](const RoomMember& one) { return IsPlayer(one); });
    const auto ready =
        std::ranges::count_if(members, [this](const RoomMember& one) { return IsPlayer(one) && one.isReady; });
    // `since` doesn't move when players come and go: if the last one leaves 700 seconds after the
    // host's arrival, the room is broken up in that step.
    if (players == 0) {
        startAt.reset();
        return self.Time() - since < longestRecruiting || BreakUp();
    }
    const double latest = self.Time() + (ready == players ? pauseBeforeTheStart : patienceWithAPlayer);
    // The start can only move nearer. A player who comes at 100 sets it to 130, and getting ready
    // at 110 pulls it to 112; a second player at 111 can't push it back.
    startAt = std::min(startAt.value_or(latest), latest);
    return !IsDue(startAt) || SetOut();
}

bool StandInGatherer::WaitAsGuest() {
    if (IsDue(readyAt)) self.room.Send(rpc::SetReady{true});
    return self.room.Data().GetStatus() == RoomState::MeetUp || SetOut();
}

bool StandInGatherer::SetOut() {
    auto started = self.Ask(api::MultiStartRequest{
        {.multi_battle_id = multiBattleId, .multi_battle_result_id = resultId, .party_no = partyNo}});
    if (!started) return isHost && BreakUp();
    if (isHost) {
        // Guests in `WaitAsGuest` set out when they see this status, and the fight's time limit
        // counts from this start, so both are set before the data goes out.
        self.room.Data().SetStatus(RoomState::BattleLoad);
        self.room.Data().SetStartTime(self.backstage.now());
        self.room.UpdateRoomData();
        self.room.Send(rpc::MultiStart{});
    }
    self.Become(FightIn(self, std::move(started->multi_battle_stage)));
    return true;
}

bool StandInGatherer::BreakUp() {
    self.Ask(api::MultiBreakupRequest{{.multi_battle_result_id = int(resultId)}});
    return false;
}

void StandInGatherer::Hear(const CoopRoom::Event& event) {
    // Compared with the count after the event, so that one which adds or removes nobody leaves the
    // timers alone.
    const std::size_t known = gathering.Members().size();
    if (const auto* called = std::get_if<CoopRoom::Called>(&event)) HearCall(called->call, called->sender);
    if (const auto* left = std::get_if<CoopRoom::ActorLeft>(&event)) gathering.Remove(left->actor);
    // A gathering doesn't outlive its master: the next `Update` ends the role. Once the battle
    // loads, a change of master no longer matters here.
    if (std::holds_alternative<CoopRoom::MasterChanged>(event) && self.room.Data().GetStatus() == RoomState::MeetUp)
        step = Step::Over;
    if (gathering.Members().size() == known) return;

    readyAt = self.Time() + self.Roll(1.5, 3); // Again after each change, at which the others' screens forget it.
    if (isHost)
        self.Ask(api::MultiUpdateRoomInfoRequest{
            {self.room.Data().GetRoomId(), {.now_join_number = int(gathering.Members().size())}}});
    if (gathering.Members().size() > known && IsPlayer(gathering.Members().back())) {
        // Overwrites an answer that is still waiting to be sent.
        stampAt = self.Time() + self.Roll(0.8, 2.5);
        stampId = greetingStamp;
    }
}

void StandInGatherer::HearCall(const rpc::Call& call, int sender) {
    gathering.Hear(call, sender);
    const auto* answer = std::get_if<rpc::ReceiveJoinRoom>(&call);
    if (answer && answer->userId == self.player.id && step == Step::Asking)
        step = answer->isOk ? Step::Admitted : Step::Over;

    const RoomMember* member = gathering.Find(sender);
    if (std::holds_alternative<rpc::SendStampInRoom>(call) && member && IsPlayer(*member) && !stampAt) {
        stampAt = self.Time() + self.Roll(1, 3);
        stampId = answeringStamps[std::size_t(self.Roll(0, std::size(answeringStamps)))];
    }
}

bool StandInGatherer::IsPlayer(const RoomMember& member) const {
    return !IsNeighbour(self.backstage.tables, member.userId);
}

// True once.
bool StandInGatherer::IsDue(std::optional<double>& time) const {
    const bool isDue = time && self.Time() >= *time;
    if (isDue) time.reset();
    return isDue;
}

} // namespace orvane::sample
