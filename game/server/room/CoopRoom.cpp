/*
 * Keeps one connection to the room service as a chain of phases, from connecting through the lobby
 * into a room. `Poll` drives it: each decoded notice goes to the `Hear` overload for its type,
 * which checks the phase, updates the state and tells the listener where needed. Requests go out
 * through `Ask` when an answer must move the phase on, and through `Transmit` when nothing is
 * awaited. The listener runs inside these methods and may leave or disconnect, so the code looks
 * at the link or the phase again after calling it.
 */
#include "game/server/room/CoopRoom.h"

#include "engine/base/Numbers.h"
#include "engine/net/Link.h"

#include <algorithm>
#include <ranges>
#include <utility>

namespace orvane {
namespace {

constexpr double longestWait = 10;     // Seconds.
constexpr int mostEventsInAPoll = 512; // So that a flood cannot stop the frame.
constexpr int mostRooms = 256;         // Of the lobby's; each takes a table.

int ViewIdOf(int actor) {
    // Actor 3 gets 3001. The product is made in 64 bits and clamped, so a huge actor number cannot
    // overflow.
    return ClampToInt(std::int64_t(actor) * 1000 + 1);
}

} // namespace

CoopRoom::CoopRoom(std::function<void(const Event&)> listener) : listener(std::move(listener)) {}

CoopRoom::~CoopRoom() = default;

void CoopRoom::Poll(double secondsPassed) {
    // The link is tested on each pass because hearing a notice can close it. Events beyond the
    // limit wait for the next call.
    for (int count = 0; link && count < mostEventsInAPoll; ++count) {
        const auto event = link->Poll();
        if (!event) break;
        if (event->kind == LinkEvent::Kind::Opened) {
            // Sent without `Ask`, so the phase stays at connecting, and opening the link and being
            // welcomed share one span of ten seconds.
            Transmit(relay::Hello{
                .appId = login.appId, .version = std::string(GameVersion), .accessToken = login.accessToken});
            continue;
        }
        const auto notice = event->kind == LinkEvent::Kind::Received ? relay::DecodeNotice(event->bytes) : std::nullopt;
        // Bytes that do not decode end the connection, just as a link event of any other kind
        // does.
        if (!notice) return Lose();
        std::visit([&](const auto& heard) { Hear(heard); }, *notice);
    }
    if (IsBusy() && (waited += secondsPassed) > longestWait) Lose();
}

bool CoopRoom::IsBusy() const {
    return phase == Phase::Connecting || phase == Phase::EnteringLobby || phase == Phase::EnteringRoom;
}

void CoopRoom::Connect(Login newLogin) {
    login = std::move(newLogin);
    Open();
}

void CoopRoom::Rejoin() {
    Open();
    // Must come after `Open`, whose `Disconnect` clears the mark.
    isReturning = true;
}

void CoopRoom::Open() {
    Disconnect();
    link = Link::Open(login.address);
    phase = Phase::Connecting;
    waited = 0;
}

// Without its own word, the service would keep the place.
void CoopRoom::Disconnect() {
    // Has to precede the reset of link and phase, as it needs both. The name, the table and the
    // login are kept, since `Rejoin` builds on them.
    if (InRoom()) Transmit(relay::LeaveRoom{});
    link.reset();
    phase = Phase::Offline;
    isReturning = false;
    rooms.clear();
    actors.clear();
}

void CoopRoom::Lose() {
    // The state is cleared before the listener hears of it, so a listener that calls `Rejoin` at
    // once does not have its new link torn down.
    Disconnect();
    listener(Disconnected{});
}

void CoopRoom::Ask(const relay::Request& request, Phase awaited) {
    // `Transmit` uses the link unchecked, so callers first make sure of a phase that has one.
    Transmit(request);
    phase = awaited;
    waited = 0;
}

void CoopRoom::Transmit(const relay::Request& request) {
    link->Send(relay::Encode(request));
}

void CoopRoom::EnterLobby() {
    Ask(relay::JoinLobby{std::string(LobbyName)}, Phase::EnteringLobby);
}

void CoopRoom::AskForRoomList() {
    // Entering the lobby again is what brings a new list. Until it comes the phase is not
    // `InLobby`, and creating or joining a room is refused.
    if (InLobby()) EnterLobby();
}

bool CoopRoom::IsExistRoom(std::string_view wanted) const {
    return std::ranges::count(rooms, wanted, &Listing::name) > 0;
}

bool CoopRoom::CreateRoom(std::string newName, int roomId, int players, std::int64_t ownerUserId, int ttlMinutes,
                          std::int64_t now) {
    if (!InLobby()) return false;
    relay::CreateRoom room = RelayRoomData::NewRoom(roomId, ownerUserId, now);
    // The wanted name becomes the room's name only in `Hear(Joined)`, so a refusal leaves the last
    // room's name in place.
    room.name = wantedName = std::move(newName);
    room.maxPlayers = players;
    room.secondsKeptEmpty = ttlMinutes * 60;
    Ask(room, Phase::EnteringRoom);
    return true;
}

bool CoopRoom::JoinRoom(std::string wanted) {
    if (!InLobby() || !IsExistRoom(wanted)) return false;
    wantedName = std::move(wanted);
    Ask(relay::JoinRoom{wantedName}, Phase::EnteringRoom);
    return true;
}

void CoopRoom::LeaveRoom() {
    if (!InRoom()) return;
    actors.clear();
    Transmit(relay::LeaveRoom{});
    EnterLobby();
}

void CoopRoom::UpdateRoomData() {
    if (!InRoom()) return;
    // The flush applies the queued writes, so comparing the status around it finds the one update
    // in which this client ends the battle, and closes the room once.
    const RoomState before = data.GetStatus();
    if (relay::Properties changes = data.Flush(); !changes.empty()) Transmit(relay::Write{std::move(changes)});
    if (before != RoomState::End && data.GetStatus() == RoomState::End) Transmit(relay::CloseRoom{});
}

void CoopRoom::Send(const rpc::Call& call) {
    if (!InRoom()) return;
    const rpc::Target target = rpc::RouteOf(call).target;
    if (target == rpc::Target::Master) return SendTo(IsMaster() ? myActor : relay::SendCall::master, call);
    SendTo(relay::SendCall::others, call);
    // The own copy comes last and runs the listener at once, before `Send` returns.
    if (target == rpc::Target::All) SendTo(myActor, call);
}

void CoopRoom::SendTo(int actor, const rpc::Call& call) {
    if (!InRoom()) return;
    if (actor == myActor) return listener(Called{call, myActor});
    Transmit(relay::SendCall{
        .target = actor, .name = std::string(rpc::RouteOf(call).name), .arguments = rpc::ArgumentsOf(call)});
}

void CoopRoom::AnswerJoin(int actor, std::int64_t userId, bool isOk) {
    // Only a changed answer goes out again: no, no, yes sends the first and the third. An actor's
    // entry goes when it leaves, and all go on entering a room.
    const auto [answer, isFirst] = joinAnswers.try_emplace(actor, isOk);
    if (isFirst || std::exchange(answer->second, isOk) != isOk) Send(rpc::ReceiveJoinRoom{isOk, userId});
}

void CoopRoom::Hear(const relay::Welcome&) {
    if (phase != Phase::Connecting) return;
    if (!isReturning) return EnterLobby();
    // A return skips the lobby and its list. `Hear(Joined)` copies the wanted name, so it has to
    // be set here too.
    wantedName = name;
    Ask(relay::JoinRoom{.name = name, .isReturn = true}, Phase::EnteringRoom);
}

void CoopRoom::Hear(const relay::RoomList& list) {
    // A list that comes in another phase still replaces the old one, but does not move the phase.
    if (phase == Phase::EnteringLobby) phase = Phase::InLobby;
    rooms.clear();
    for (const relay::Listing& room : list.rooms | std::views::take(mostRooms))
        rooms.push_back({.name = room.name, .playerCount = room.playerCount, .data = RelayRoomData(room.properties)});
}

void CoopRoom::Hear(const relay::Joined& joined) {
    if (phase != Phase::EnteringRoom) return;
    if (joined.actor <= 0) return Lose();
    // Set before the rest because `IsMaster` and `UpdateRoomData` below do nothing outside of a
    // room.
    phase = Phase::InRoom;
    name = wantedName;
    maxPlayers = joined.maxPlayers;
    actors = joined.actors;
    myActor = joined.actor;
    master = joined.master;
    joinAnswers.clear();
    // A return keeps the table with any writes still queued; any other entry begins with a new
    // one. The mark is cleared on the way, so that it serves one entry only.
    if (std::exchange(isReturning, false))
        data.Resume(joined.properties);
    else
        data = RelayRoomData(joined.properties);
    if (IsMaster()) data.SetViewId(ViewIdOf(myActor));
    UpdateRoomData();
}

void CoopRoom::Hear(const relay::JoinFailed&) {
    if (phase != Phase::EnteringRoom) return;
    // A failed return ends in the lobby like any other refusal.
    isReturning = false;
    EnterLobby();
}

void CoopRoom::Hear(const relay::ActorJoined& joined) {
    // Inserting by number keeps the rising order that `Actors` promises.
    if (InRoom() && PlayerCount() < maxPlayers)
        actors.insert(std::ranges::upper_bound(actors, joined.actor.number, {}, &relay::Actor::number), joined.actor);
}

void CoopRoom::Hear(const relay::ActorLeft& left) {
    if (!InRoom()) return;
    std::erase_if(actors, [&](const relay::Actor& actor) { return actor.number == left.actor; });
    joinAnswers.erase(left.actor);
    const bool masterChanged = std::exchange(master, left.master) != left.master;
    // The new master writes its view id before the listener learns of the change.
    if (masterChanged && IsMaster()) {
        data.SetViewId(ViewIdOf(myActor));
        UpdateRoomData();
    }
    listener(ActorLeft{left.actor});
    // The listener may have left the room on hearing of the actor, so the room is checked again.
    if (masterChanged && InRoom()) listener(MasterChanged{});
}

void CoopRoom::Hear(const relay::Written& written) {
    if (InRoom()) data.Take(written);
}

void CoopRoom::Hear(const relay::Called& called) {
    const auto sender = std::ranges::find(actors, called.sender, &relay::Actor::number);
    // Calls from actors who are not listed, or no longer, are dropped before their arguments are
    // read.
    if (sender == actors.end()) return;
    auto call = rpc::Read(called.name, called.arguments);
    if (call && rpc::IsBelievable(*call, *sender, called.sender == master))
        listener(Called{std::move(*call), called.sender});
}

} // namespace orvane
