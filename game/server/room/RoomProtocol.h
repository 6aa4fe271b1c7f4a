#pragma once

// What a client and the room service say to each other. It knows rooms, properties, actors and calls, and nothing of
// the game.
//
// A message is the number of its kind in one byte, then its members in order. Numbers have their most significant byte
// first; a text or a list begins with its length in 16 bits, a `Value` with the number of its type in one byte.

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace orvane::relay {

// A value of a type that only the clients know.
struct Custom {
    std::uint8_t code = 0;
    std::string bytes;
    bool operator==(const Custom&) const = default;
};

using Value = std::variant<std::int32_t, std::int64_t, bool, std::string, Custom>;

struct Property {
    std::string key;
    Value value;
};
using Properties = std::vector<Property>;

// The master may write every property. Beside the master, `key` may be written by the actor whose number `holderKey`
// has.
struct Grant {
    std::string key;
    std::string holderKey;
};

// A client in a room. The service vouches for the user id.
struct Actor {
    std::int32_t number = 0;
    std::int64_t userId = 0;
};

// A room as the lobby shows it.
struct Listing {
    std::string name;
    std::int32_t playerCount = 0;
    Properties properties;
};

// ---- From a client

// The first message. A service that does not accept it closes the link.
struct Hello {
    std::string appId;
    std::string version;
    std::string accessToken;
};
// Again and again, whenever the client wants to know its rooms.
struct JoinLobby {
    std::string name;
};
// The room lies in the client's lobby. Its keys and their types are these for good.
struct CreateRoom {
    std::string name;
    std::int32_t maxPlayers = 0;
    std::int32_t secondsKeptEmpty = 0;
    Properties properties;
    std::vector<std::string> listedKeys;
    std::vector<Grant> grants;
};
struct JoinRoom {
    std::string name;
    bool isReturn = false; // After a lost connection: asks for the same actor number.
};
struct LeaveRoom {};
// From the master: the room is no longer listed, and takes only those who return.
struct CloseRoom {};
struct Write {
    Properties properties;
};
struct SendCall {
    static constexpr std::int32_t others = 0, master = -1;

    std::int32_t target = others; // Or an actor's number.
    std::string name;
    std::vector<Value> arguments;
};
using Request = std::variant<Hello, JoinLobby, CreateRoom, JoinRoom, LeaveRoom, CloseRoom, Write, SendCall>;

// ---- From the service

struct Welcome {};
// Answers `JoinLobby`.
struct RoomList {
    std::vector<Listing> rooms;
};
struct Joined {
    std::int32_t actor = 0;
    std::int32_t master = 0;
    std::int32_t maxPlayers = 0;
    std::vector<Actor> actors;
    Properties properties;
};
struct JoinFailed {};
struct ActorJoined {
    Actor actor;
};
struct ActorLeft {
    std::int32_t actor = 0;
    std::int32_t master = 0; // From now on.
};
// The writer gets one for each `Write`, with what each key holds now: the old value, if the write was not allowed.
struct Written {
    bool isAnswer = false;
    Properties properties;
};
struct Called {
    std::int32_t sender = 0;
    std::string name;
    std::vector<Value> arguments;
};
using Notice = std::variant<Welcome, RoomList, Joined, JoinFailed, ActorJoined, ActorLeft, Written, Called>;

inline constexpr std::size_t largestRequest = 16 * 1024; // Bytes.

std::string Encode(const Request& request);
std::string Encode(const Notice& notice);
// Nothing unless the bytes are exactly one message.
std::optional<Request> DecodeRequest(std::string_view bytes);
std::optional<Notice> DecodeNotice(std::string_view bytes);

} // namespace orvane::relay
