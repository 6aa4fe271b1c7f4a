#pragma once

#include "engine/net/Link.h"
#include "sample/server/rooms/ServedRoom.h"

#include <functional>
#include <list>

namespace orvane::sample {

// The realtime side of co-op: lobbies, and rooms in which it keeps a table and passes calls on. It knows no rule of the
// game. A client that sends anything but the protocol, or far too much of it, loses its link. One thread at a time.
class RoomService {
public:
    static constexpr std::string_view appId = "orvane-sample";

    struct Hooks {
        // The user whom an access token names; nothing for a token that is not valid.
        std::function<std::optional<std::int64_t>(std::string_view token)> authenticate;
        // Optional. Told whenever somebody has entered or left a room, before any client is, and for whom it keeps a
        // place.
        std::function<void(const ServedRoom&, const std::vector<std::int64_t>& awaited)> occupancyChanged;
        // Optional. Told of a room that nobody can enter any more, because it has been empty for too long.
        std::function<void(const ServedRoom&)> roomEnded;
    };

    // The hosts must outlive it.
    RoomService(Hooks hooks, std::vector<LinkHost*> hosts);

    // Serves all that has arrived.
    void Update(double secondsPassed);

    // Those who are connected.
    std::vector<std::int64_t> Users() const;
    // Ends the user's connection, as a bad line does.
    void Drop(std::int64_t userId);
    // Ends every connection and forgets every room, as a crash does.
    void Wipe();

private:
    using ClientId = std::pair<std::size_t, std::uint32_t>; // Its host's place, and its number there.
    struct Client {
        ClientId id;
        double openedAt = 0;
        int requestsThisSecond = 0;
        std::size_t bytesThisSecond = 0;
        std::int64_t userId = 0; // 0 before its hello.
        std::optional<std::string> lobby;
        bool awaitsList = false;
        double nextList = 0;        // See `IsInPace`.
        ServedRoom* room = nullptr; // No room ends while somebody is in it.
        int actor = 0;
    };

    void Handle(ClientId id, const LinkEvent& event);
    // Each is false when the client must go.
    bool Serve(Client& client, const relay::Hello& hello);
    bool Serve(Client& client, const relay::JoinLobby& request);
    bool Serve(Client& client, const relay::CreateRoom& request);
    bool Serve(Client& client, const relay::JoinRoom& request);
    bool Serve(Client& client, const relay::LeaveRoom&);
    bool Serve(Client& client, const relay::CloseRoom&);
    bool Serve(Client& client, const relay::Write& write);
    bool Serve(Client& client, const relay::SendCall& call);

    ServedRoom* FindRoom(std::string_view name);
    void EndRoom(std::list<ServedRoom>::iterator room);
    bool MakeSpaceFor(std::int64_t creator);
    bool DropIdler();
    void Enter(Client& client, ServedRoom* room, bool isReturn);
    void Leave(Client& client, ServedRoom::Leaving how);
    void TellOccupancy(const ServedRoom& room);
    void Remove(ClientId id);
    void Sweep();
    void SendLists();
    std::string ListOf(const std::string& lobby) const;
    void Send(const Client& client, std::string_view bytes);
    void SendToRoom(const ServedRoom& room, const relay::Notice& notice, int butActor);

    Hooks hooks;
    std::vector<LinkHost*> hosts;
    std::map<ClientId, Client> clients;
    std::map<std::int64_t, ClientId> clientOfUser;
    std::list<ServedRoom> rooms;                // Oldest first.
    std::map<std::int64_t, double> nextEntries; // By user; see `IsInPace`.
    double now = 0;
    double lastSweep = 0;
};

} // namespace orvane::sample
