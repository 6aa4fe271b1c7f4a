/*
 * Takes events from the link hosts and turns them into changes of rooms and notices to clients. A
 * client says hello first, then joins a lobby to see or create rooms, and enters a room by name.
 * Handle checks pace and order before a Serve overload runs, and removes the client when that
 * returns false. Clients point into the list of rooms, and an actor in a room is reached through
 * clientOfUser, so entering, leaving and removing must keep all three in step.
 */
#include "sample/server/rooms/RoomService.h"

#include "engine/base/FindOrNull.h"
#include "game/server/room/CoopRoom.h"

#include <algorithm>
#include <utility>

namespace orvane::sample {
namespace {

using namespace relay;

constexpr std::size_t mostRooms = 256;
constexpr int mostRoomsOfACreator = 4;
// A master sends about 30 a second, of some hundred bytes, and what a stalled line held comes all at once. Each goes
// out to all others in the room.
constexpr int mostRequestsASecond = 600;
// Spread over the 600 requests allowed, this leaves about 437 bytes for each.
constexpr std::size_t mostBytesASecond = 256 << 10;
// Keeps one busy host from holding up the others; it is polled again in the next update.
constexpr int mostEventsInAnUpdate = 20'000;
constexpr double secondsToSayHello = 10;
constexpr std::size_t mostStrangers = 256; // Who have not said hello.
constexpr std::size_t mostUsers = 512;
constexpr double secondsAnEntry = 1; // Everybody in a room has something to do for each who comes.
constexpr double secondsAList = 0.25;

// True four times at once, and then once in each interval. `next` is when it could be the next time, if one waited.
bool IsInPace(double& next, double now, double interval) {
    // With an interval of 1 at time 100, four calls move `next` to 101, 102, 103 and 104. The
    // fifth fails, as 104 is above 103, and passes from 101 on. A refusal changes nothing, so
    // asking too early costs no extra wait.
    if (next > now + 3 * interval) return false;
    next = std::max(next, now) + interval;
    return true;
}

} // namespace

RoomService::RoomService(Hooks hooks, std::vector<LinkHost*> hosts)
    : hooks(std::move(hooks)), hosts(std::move(hosts)) {}

void RoomService::Update(double secondsPassed) {
    now += secondsPassed;
    for (std::size_t host = 0; host < hosts.size(); ++host) {
        for (int count = 0; count < mostEventsInAnUpdate; ++count) {
            const auto event = hosts[host]->Poll();
            if (!event) break;
            Handle({host, event->peer}, *event);
        }
    }
    // Sweeping comes before the lists, so that they do not show a room that has just expired.
    if (now - lastSweep >= 1) Sweep();
    SendLists();
}

std::vector<std::int64_t> RoomService::Users() const {
    std::vector<std::int64_t> users;
    for (const auto& [userId, client] : clientOfUser) users.push_back(userId);
    return users;
}

void RoomService::Drop(std::int64_t userId) {
    if (const auto client = clientOfUser.find(userId); client != clientOfUser.end()) Remove(client->second);
}

void RoomService::Wipe() {
    // The clients go before the rooms, as they hold pointers to them. Nobody leaves in the usual
    // way here: occupancyChanged is not called, and roomEnded gets rooms that still list their
    // actors.
    for (const auto& [id, client] : clients) hosts[id.first]->Close(id.second);
    clients.clear();
    clientOfUser.clear();
    while (!rooms.empty()) EndRoom(rooms.begin());
}

void RoomService::Handle(ClientId id, const LinkEvent& event) {
    if (event.kind == LinkEvent::Kind::Opened) {
        // Users who said hello are in both maps, so the difference is the number of strangers. At
        // the limit, the first of them by id makes way for the new one.
        if (clients.size() - clientOfUser.size() >= mostStrangers)
            Remove(std::ranges::find_if(clients, [](const auto& entry) { return entry.second.userId == 0; })->first);
        clients[id] = {.id = id, .openedAt = now};
        return;
    }
    const auto found = clients.find(id);
    // The client may have been removed while events of its link were still waiting.
    if (found == clients.end()) return;
    Client& client = found->second;
    // A closed link and bytes that cannot be decoded both give no request, and so end in Remove
    // below.
    const auto request = event.kind == LinkEvent::Kind::Received ? DecodeRequest(event.bytes) : std::nullopt;
    ++client.requestsThisSecond;
    client.bytesThisSecond += event.bytes.size();
    const bool isFlood = client.requestsThisSecond > mostRequestsASecond || client.bytesThisSecond > mostBytesASecond;
    // Hello must be the first request and may not come again: the two sides agree only for a hello
    // from a stranger, or for another request from a known user.
    const bool isInOrder = request && std::holds_alternative<Hello>(*request) == (client.userId == 0);
    // The order matters: isInOrder is false without a request, so `*request` is never read when
    // empty, and a flood is not served at all.
    if (isFlood || !isInOrder || !std::visit([&](const auto& asked) { return Serve(client, asked); }, *request))
        Remove(id);
}

bool RoomService::Serve(Client& client, const Hello& hello) {
    if (hello.appId != appId || hello.version != CoopRoom::GameVersion) return false;
    const auto userId = hooks.authenticate(hello.accessToken);
    if (!userId) return false;
    Drop(*userId); // An earlier connection, whose end has not been noticed yet.
    // Comes after the drop, so that a user who reconnects to a full service takes their own former
    // place. This client cannot be the idler, as its userId is still 0.
    if (clientOfUser.size() >= mostUsers && !DropIdler()) return false;
    client.userId = *userId;
    clientOfUser[*userId] = client.id;
    Send(client, Encode(Welcome{}));
    return true;
}

bool RoomService::Serve(Client& client, const JoinLobby& request) {
    if (client.room) return false;
    client.lobby = request.name;
    // The list goes out in SendLists, so several requests within one update get one answer.
    client.awaitsList = true;
    return true;
}

bool RoomService::Serve(Client& client, const CreateRoom& request) {
    if (client.room || !client.lobby || !ServedRoom::IsReasonable(request)) return false;
    // A false return above costs the client its link, while a refusal here only sends JoinFailed.
    // The space is made last because that may end another room, which a taken name or a hasty
    // client must not cause.
    const bool mayCreate = !FindRoom(request.name) && IsInPace(nextEntries[client.userId], now, secondsAnEntry) &&
                           MakeSpaceFor(client.userId);
    Enter(client, mayCreate ? &rooms.emplace_back(request, *client.lobby, client.userId) : nullptr, false);
    return true;
}

bool RoomService::Serve(Client& client, const JoinRoom& request) {
    if (client.room) return false;
    // No lobby is needed here, so a player who lost the line can go straight back to a room by
    // name.
    const bool mayJoin = IsInPace(nextEntries[client.userId], now, secondsAnEntry);
    Enter(client, mayJoin ? FindRoom(request.name) : nullptr, request.isReturn);
    return true;
}

bool RoomService::Serve(Client& client, const LeaveRoom&) {
    Leave(client, ServedRoom::Leaving::Wanted);
    return true;
}

bool RoomService::Serve(Client& client, const CloseRoom&) {
    // From anybody but the master the request is ignored, and the link stays.
    if (client.room && client.room->Master() == client.actor) client.room->Close();
    return true;
}

bool RoomService::Serve(Client& client, const Write& write) {
    if (!client.room) return false;
    ServedRoom::Outcome outcome = client.room->Write(client.actor, write.properties);
    // The writer gets the standing value of each known key it wrote, refused ones included, and
    // can so correct its own copy. The others hear only of what was taken.
    Send(client, Encode(Written{.isAnswer = true, .properties = std::move(outcome.standing)}));
    if (!outcome.taken.empty()) SendToRoom(*client.room, Written{.properties = std::move(outcome.taken)}, client.actor);
    return true;
}

bool RoomService::Serve(Client& client, const SendCall& call) {
    if (!client.room) return false;
    const Notice called = Called{.sender = client.actor, .name = call.name, .arguments = call.arguments};
    if (call.target == SendCall::others) SendToRoom(*client.room, called, client.actor);
    // A call to the master also reaches a sender who is the master. A number that nobody in the
    // room has is passed over without an answer.
    const int target = call.target == SendCall::master ? client.room->Master() : call.target;
    for (const Actor& actor : client.room->Actors())
        if (actor.number == target) Send(clients.at(clientOfUser.at(actor.userId)), Encode(called));
    return true;
}

ServedRoom* RoomService::FindRoom(std::string_view name) {
    return FindOrNull(rooms, name, &ServedRoom::name);
}

// Where there are too many, an empty one is given up: of whoever has most, and there the oldest.
bool RoomService::MakeSpaceFor(std::int64_t creator) {
    const auto roomsOf = [this](std::int64_t user) { return std::ranges::count(rooms, user, &ServedRoom::creator); };
    // A creator at the limit can give up only their own empty rooms, even if there is space for
    // others.
    const bool hasMany = roomsOf(creator) >= mostRoomsOfACreator;
    if (!hasMany && rooms.size() < mostRooms) return true;
    const auto weight = [&](const ServedRoom& room) {
        const bool isSpare = room.Actors().empty() && (!hasMany || room.creator == creator);
        // A spare room weighs at least 1, since it counts itself, so 0 marks those that must stay.
        // Among equals max_element takes the first, which is the oldest.
        return isSpare ? roomsOf(room.creator) : 0;
    };
    const auto spare = std::ranges::max_element(rooms, {}, weight);
    if (spare == rooms.end() || weight(*spare) == 0) return false;
    EndRoom(spare);
    return true;
}

void RoomService::EndRoom(std::list<ServedRoom>::iterator room) {
    std::list<ServedRoom> ended;
    // Splicing takes the room out of the list before the hook runs, yet keeps it alive until the
    // hook has returned.
    ended.splice(ended.end(), rooms, room);
    if (hooks.roomEnded) hooks.roomEnded(ended.front());
}

// Whoever has been connected longest without being in a room. False when all are in one.
bool RoomService::DropIdler() {
    const auto idler =
        std::ranges::find_if(clients, [](const auto& entry) { return entry.second.userId != 0 && !entry.second.room; });
    if (idler == clients.end()) return false;
    Remove(idler->first);
    return true;
}

void RoomService::Enter(Client& client, ServedRoom* room, bool isReturn) {
    const auto actor = room ? room->Admit(client.userId, isReturn, now) : std::nullopt;
    // The client keeps its lobby after a failure and can try another room. After success the lobby
    // is gone, and it must join one again before it can create a room.
    if (!actor) return Send(client, Encode(JoinFailed{}));
    client.lobby.reset();
    client.awaitsList = false;
    client.room = room;
    client.actor = actor->number;
    // Entering one room gives up a place kept in another, whose occupancy then changes too.
    for (ServedRoom& other : rooms)
        if (other.GiveUpPlaceOf(client.userId)) TellOccupancy(other);
    TellOccupancy(*room);
    Send(client, Encode(room->Greeting(client.actor)));
    SendToRoom(*room, ActorJoined{*actor}, client.actor);
}

void RoomService::Leave(Client& client, ServedRoom::Leaving how) {
    // Cleared first, so that leaving twice does nothing the second time.
    ServedRoom* const room = std::exchange(client.room, nullptr);
    if (!room) return;
    room->Remove(client.actor, how, now);
    TellOccupancy(*room);
    // Read after the removal, so the notice names the new master if the old one has left.
    SendToRoom(*room, ActorLeft{client.actor, room->Master()}, client.actor);
}

void RoomService::TellOccupancy(const ServedRoom& room) {
    if (hooks.occupancyChanged) hooks.occupancyChanged(room, room.Awaited(now));
}

// The id must be a copy: Drop passes one that lies in clientOfUser, whose entry is erased here.
void RoomService::Remove(ClientId id) {
    Client& client = clients.at(id);
    // Must come before the erasing. An actor still in a room without an entry in clientOfUser
    // would make `at` throw at the next notice.
    Leave(client, ServedRoom::Leaving::LineLost);
    clientOfUser.erase(client.userId);
    clients.erase(id);
    hosts[id.first]->Close(id.second);
}

void RoomService::Sweep() {
    lastSweep = now;
    // Collected first, since Remove erases from the map that the loop walks.
    std::vector<ClientId> silent;
    for (auto& [id, client] : clients) {
        client.requestsThisSecond = 0;
        client.bytesThisSecond = 0;
        if (client.userId == 0 && now - client.openedAt > secondsToSayHello) silent.push_back(id);
    }
    for (const ClientId& id : silent) Remove(id);
    // An entry that is not in the future acts like none at all, because IsInPace starts from the
    // later of `next` and now.
    std::erase_if(nextEntries, [this](const auto& entry) { return entry.second <= now; });
    for (auto room = rooms.begin(); room != rooms.end();)
        if (const auto each = room++; each->HasExpired(now)) EndRoom(each);
}

void RoomService::SendLists() {
    // Each lobby's list is built and encoded once in an update, when the first client needs it.
    std::map<std::string, std::string> lists;
    for (auto& [id, client] : clients) {
        // A client that asks too fast keeps its flag and gets the list in a later update.
        if (!client.awaitsList || !IsInPace(client.nextList, now, secondsAList)) continue;
        client.awaitsList = false;
        std::string& list = lists[*client.lobby];
        if (list.empty()) list = ListOf(*client.lobby);
        Send(client, list);
    }
}

std::string RoomService::ListOf(const std::string& lobby) const {
    RoomList list;
    for (const ServedRoom& room : rooms)
        if (room.lobby == lobby && room.IsOpen()) list.rooms.push_back(room.Listing());
    return Encode(std::move(list));
}

void RoomService::Send(const Client& client, std::string_view bytes) {
    hosts[client.id.first]->Send(client.id.second, bytes);
}

void RoomService::SendToRoom(const ServedRoom& room, const Notice& notice, int butActor) {
    const std::string bytes = Encode(notice);
    for (const Actor& actor : room.Actors())
        if (actor.number != butActor) Send(clients.at(clientOfUser.at(actor.userId)), bytes);
}

} // namespace orvane::sample
