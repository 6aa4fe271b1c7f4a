#include "sample/server/rooms/RoomService.h"

#include "game/server/room/CoopRoom.h"

#include <algorithm>
#include <utility>

namespace orvane::sample {
namespace {

using namespace relay;

constexpr std::size_t mostRooms = 256;
constexpr int mostRoomsOfACreator = 4;
constexpr int mostRequestsASecond = 600; // A master sends about 30, and what a stalled line held comes all at once.
constexpr int mostEventsInAnUpdate = 20'000;
constexpr double secondsToSayHello = 10;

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
    if (now - lastSweep >= 1) Sweep();
    if (isListStale) TellLobbies();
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
    for (const auto& [id, client] : clients) hosts[id.first]->Close(id.second);
    clients.clear();
    clientOfUser.clear();
    while (!rooms.empty()) EndRoom(rooms.begin());
}

void RoomService::Handle(ClientId id, const LinkEvent& event) {
    if (event.kind == LinkEvent::Kind::Opened) {
        clients[id] = {.id = id, .openedAt = now};
        return;
    }
    const auto found = clients.find(id);
    if (found == clients.end()) return;
    Client& client = found->second;
    const auto request = event.kind == LinkEvent::Kind::Received ? DecodeRequest(event.bytes) : std::nullopt;
    const bool isInOrder = request && std::holds_alternative<Hello>(*request) == (client.userId == 0) &&
                           ++client.requestsThisSecond <= mostRequestsASecond;
    if (!isInOrder || !std::visit([&](const auto& asked) { return Serve(client, asked); }, *request)) Remove(id);
}

bool RoomService::Serve(Client& client, const Hello& hello) {
    if (hello.appId != appId || hello.version != CoopRoom::GameVersion) return false;
    const auto userId = hooks.authenticate(hello.accessToken);
    if (!userId) return false;
    Drop(*userId); // An earlier connection, whose end has not been noticed yet.
    client.userId = *userId;
    clientOfUser[*userId] = client.id;
    Send(client, Encode(Welcome{}));
    return true;
}

bool RoomService::Serve(Client& client, const JoinLobby& request) {
    if (client.room) return false;
    client.lobby = request.name;
    Send(client, ListOf(request.name));
    return true;
}

bool RoomService::Serve(Client& client, const CreateRoom& request) {
    if (client.room || !client.lobby || !ServedRoom::IsReasonable(request)) return false;
    const bool mayCreate = !FindRoom(request.name) && MakeSpaceFor(client.userId);
    Enter(client, mayCreate ? &rooms.emplace_back(request, *client.lobby, client.userId) : nullptr, false);
    return true;
}

bool RoomService::Serve(Client& client, const JoinRoom& request) {
    if (client.room) return false;
    Enter(client, FindRoom(request.name), request.isReturn);
    return true;
}

bool RoomService::Serve(Client& client, const LeaveRoom&) {
    Leave(client);
    return true;
}

bool RoomService::Serve(Client& client, const CloseRoom&) {
    if (client.room && client.room->Master() == client.actor) {
        client.room->Close();
        isListStale = true;
    }
    return true;
}

bool RoomService::Serve(Client& client, const Write& write) {
    if (!client.room) return false;
    ServedRoom::Outcome outcome = client.room->Write(client.actor, write.properties);
    isListingStale |= outcome.showsInLobby;
    Send(client, Encode(Written{true, std::move(outcome.standing)}));
    if (!outcome.taken.empty()) SendToRoom(*client.room, Written{false, std::move(outcome.taken)}, client.actor);
    return true;
}

bool RoomService::Serve(Client& client, const SendCall& call) {
    if (!client.room) return false;
    const Notice called = Called{client.actor, call.name, call.arguments};
    if (call.target == SendCall::others) SendToRoom(*client.room, called, client.actor);
    const int target = call.target == SendCall::master ? client.room->Master() : call.target;
    for (const Actor& actor : client.room->Actors())
        if (actor.number == target) Send(clients.at(clientOfUser.at(actor.userId)), Encode(called));
    return true;
}

ServedRoom* RoomService::FindRoom(std::string_view name) {
    const auto found = std::ranges::find(rooms, name, &ServedRoom::name);
    return found == rooms.end() ? nullptr : &*found;
}

// Somebody who makes room after room gives up the oldest empty one, and so cannot fill the service.
bool RoomService::MakeSpaceFor(std::int64_t creator) {
    if (std::ranges::count(rooms, creator, &ServedRoom::creator) < mostRoomsOfACreator) return rooms.size() < mostRooms;
    const auto spare = std::ranges::find_if(
        rooms, [creator](const ServedRoom& room) { return room.creator == creator && room.Actors().empty(); });
    if (spare == rooms.end()) return false;
    EndRoom(spare);
    return true;
}

void RoomService::EndRoom(std::list<ServedRoom>::iterator room) {
    std::list<ServedRoom> ended;
    ended.splice(ended.end(), rooms, room);
    isListStale = true;
    if (hooks.roomEnded) hooks.roomEnded(ended.front());
}

void RoomService::Enter(Client& client, ServedRoom* room, bool isReturn) {
    const auto actor = room ? room->Admit(client.userId, isReturn, now) : std::nullopt;
    if (!actor) return Send(client, Encode(JoinFailed{}));
    client.lobby.reset();
    client.room = room;
    client.actor = actor->number;
    isListStale = true;
    if (hooks.occupancyChanged) hooks.occupancyChanged(*room);
    Send(client, Encode(room->Greeting(client.actor)));
    SendToRoom(*room, ActorJoined{*actor}, client.actor);
}

void RoomService::Leave(Client& client) {
    ServedRoom* const room = std::exchange(client.room, nullptr);
    if (!room) return;
    room->Remove(client.actor, now);
    isListStale = true;
    if (hooks.occupancyChanged) hooks.occupancyChanged(*room);
    SendToRoom(*room, ActorLeft{client.actor, room->Master()}, client.actor);
}

void RoomService::Remove(ClientId id) {
    Client& client = clients.at(id);
    Leave(client);
    clientOfUser.erase(client.userId);
    clients.erase(id);
    hosts[id.first]->Close(id.second);
}

void RoomService::Sweep() {
    lastSweep = now;
    std::vector<ClientId> silent;
    for (auto& [id, client] : clients) {
        client.requestsThisSecond = 0;
        if (client.userId == 0 && now - client.openedAt > secondsToSayHello) silent.push_back(id);
    }
    for (const ClientId& id : silent) Remove(id);
    for (auto room = rooms.begin(); room != rooms.end();)
        if (const auto each = room++; each->HasExpired(now)) EndRoom(each);
    isListStale |= std::exchange(isListingStale, false);
}

void RoomService::TellLobbies() {
    isListStale = false;
    std::map<std::string, std::string> lists;
    for (const auto& [id, client] : clients) {
        if (!client.lobby) continue;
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
