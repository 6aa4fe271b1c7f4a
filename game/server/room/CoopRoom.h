#pragma once

#include "game/server/room/RelayRoomData.h"
#include "game/server/room/RoomCalls.h"

#include <functional>
#include <map>
#include <memory>

namespace orvane {

class Link;

// One player's connection to the room service: the lobby, then a room with its table, its actors and its calls. It
// needs no world, so the sample server's stand-ins use it as the game does (see `RelayManager`).
//
// Nothing waits for ever: a request that the service does not answer in ten seconds ends the connection. The room's
// name and table stay readable after that, until another room is entered.
class CoopRoom {
public:
    static constexpr std::string_view GameVersion = "Ver1.1";
    static constexpr std::string_view LobbyName = "Velmora";
    static constexpr int MaxGathering = 4; // Players in a room whose battle has not begun.

    enum class Phase { Offline, Connecting, EnteringLobby, InLobby, EnteringRoom, InRoom };

    struct Login {
        std::string address;
        std::string appId;
        std::string accessToken;
    };
    struct Listing {
        std::string name;
        int playerCount = 0;
        RelayRoomData data; // Only the listed keys are the room's.
    };

    // What its owner is told. `Disconnected` is never the owner's own doing, and `MasterChanged` follows `ActorLeft`.
    struct Disconnected {};
    struct ActorLeft {
        int actor;
    };
    struct MasterChanged {};
    struct Called {
        rpc::Call call; // Checked; see `rpc::IsBelievable`.
        int sender;
    };
    using Event = std::variant<Disconnected, ActorLeft, MasterChanged, Called>;

    explicit CoopRoom(std::function<void(const Event&)> listener);
    ~CoopRoom();

    // Moves the connection on, and tells the listener what has come.
    void Poll(double secondsPassed);
    Phase GetPhase() const { return phase; }
    bool IsConnected() const { return phase > Phase::Connecting; }
    bool InLobby() const { return phase == Phase::InLobby; }
    bool InRoom() const { return phase == Phase::InRoom; }
    // A request is under way. Once it is not, the phase tells the outcome: a room that refuses leaves it in the lobby.
    bool IsBusy() const;

    // Connects anew and enters the lobby.
    void Connect(Login login);
    // Connects anew and returns to the last room; within a minute of the loss, as the same actor.
    void Rejoin();
    void Disconnect();

    // As they were when the lobby was entered, or last asked. Asking does nothing unless it is in the lobby.
    const std::vector<Listing>& RoomList() const { return rooms; }
    void AskForRoomList();
    bool IsExistRoom(std::string_view name) const;
    // Both are false unless it is in the lobby; `JoinRoom` also for a room that is not listed.
    bool CreateRoom(std::string name, int roomId, int maxPlayers, std::int64_t ownerUserId, int ttlMinutes,
                    std::int64_t now);
    bool JoinRoom(std::string name);
    // It is out at once, and on its way to the lobby.
    void LeaveRoom();

    const std::string& Name() const { return name; }
    int MaxPlayers() const { return maxPlayers; }
    // Those who are present, by rising number. Empty outside of a room.
    const std::vector<relay::Actor>& Actors() const { return actors; }
    int PlayerCount() const { return int(actors.size()); }
    int MyActor() const { return myActor; }
    // 0 until the master has given it one.
    int MySlot() const { return data.GetTyingId(myActor); }
    // The creator, and whenever the master goes the lowest actor. False outside of a room.
    bool IsMaster() const { return InRoom() && myActor == master; }

    RelayRoomData& Data() { return data; }
    const RelayRoomData& Data() const { return data; }
    // Applies the queued writes and sends those that changed something. Outside of the room they stay queued.
    void UpdateRoomData();

    // All three do nothing outside of a room.
    void Send(const rpc::Call& call);
    void SendTo(int actor, const rpc::Call& call);
    // Answers an actor's `JoinRoomCheck`, as the master. The same answer goes out only once: an actor that asks without
    // end must not make the service end the master's connection for its many calls.
    void AnswerJoin(int actor, std::int64_t userId, bool isOk);

private:
    void Open();
    void Ask(const relay::Request& request, Phase awaited);
    void Transmit(const relay::Request& request);
    void EnterLobby();
    void Lose();

    void Hear(const relay::Welcome&);
    void Hear(const relay::RoomList& list);
    void Hear(const relay::Joined& joined);
    void Hear(const relay::JoinFailed&);
    void Hear(const relay::ActorJoined& joined);
    void Hear(const relay::ActorLeft& left);
    void Hear(const relay::Written& written);
    void Hear(const relay::Called& called);

    std::function<void(const Event&)> listener;
    Login login;
    std::unique_ptr<Link> link;
    Phase phase = Phase::Offline;
    double waited = 0; // Seconds, for the request under way.
    bool isReturning = false;
    std::vector<Listing> rooms;

    std::string wantedName;
    std::string name;
    int maxPlayers = 0;
    std::vector<relay::Actor> actors;
    int myActor = 0;
    int master = 0;
    std::map<int, bool> joinAnswers; // By the actor who asked.
    RelayRoomData data;
};

} // namespace orvane
