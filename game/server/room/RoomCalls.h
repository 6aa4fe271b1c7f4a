#pragma once

// The remote calls of a co-op room. Each says to whom it goes; its members are its arguments, in order.

#include "game/server/room/RoomProtocol.h"

namespace orvane {

// A member's support character. It travels as the custom type 'M'.
struct MultiSupportData {
    std::int64_t user_character_id = 0;
    int character_id = 0;
    std::int64_t user_id = 0;
    int user_rank = 0;
    int attack = 0;
    int defence = 0;
    int speed = 0;
    int support_action_id = 0;
    bool operator==(const MultiSupportData&) const = default;
};

namespace rpc {

// `All` includes the sender, and so may `Master`: on the sender the call runs inside the sending.
enum class Target { All, Others, Master };

struct Route {
    std::string_view name;
    Target target;
};

// ---- In the waiting room

struct JoinRoomCheck {
    static constexpr Route route{"JoinRoomCheck", Target::Master};
    std::int64_t userId = 0;
};
struct ReceiveJoinRoom {
    static constexpr Route route{"ReceiveJoinRoom", Target::Others};
    bool isOk = false;
    std::int64_t userId = 0;
};
struct ReceivePlayerInfo {
    static constexpr Route route{"ReceivePlayerInfo", Target::All};
    std::int64_t userId = 0;
    int charaId = 0;
    std::string playerName;
    int rank = 0;
    int partyNo = 0;
    int leaderCharacterId = 0;
    bool isReceive = false; // A newcomer's announcement, which everybody answers.
};
struct SetReady {
    static constexpr Route route{"SetReady", Target::All};
    bool isOk = false;
};
struct SendStampInRoom {
    static constexpr Route route{"SendStampInRoom", Target::All};
    int stampId = 0;
};
struct MultiStart {
    static constexpr Route route{"MultiStart", Target::All};
};

// ---- In the battle

struct JoinNewMember {
    static constexpr Route route{"JoinNewMember", Target::Master};
    std::int64_t userId = 0;
    std::string name;
};
struct SendLog {
    static constexpr Route route{"SendLog", Target::All};
    static constexpr int entry = 4; // The one type that is not the master's alone.
    std::string msg;
    int type = 0;
};
struct AddYellBuff {
    static constexpr Route route{"AddYellBuff", Target::All};
    int yellType = 0;
    int value = 0;
};
struct YellStampReceive {
    static constexpr Route route{"YellStampReceive", Target::All};
};
struct SendStampInBattle {
    static constexpr Route route{"SendStampInBattle", Target::All};
    int stampId = 0;
};
struct SendSupportMember {
    static constexpr Route route{"SendSupportMember", Target::All};
    MultiSupportData support;
};

using Call = std::variant<JoinRoomCheck, ReceiveJoinRoom, ReceivePlayerInfo, SetReady, SendStampInRoom, MultiStart,
                          JoinNewMember, SendLog, AddYellBuff, YellStampReceive, SendStampInBattle, SendSupportMember>;

Route RouteOf(const Call& call);
std::vector<relay::Value> ArgumentsOf(const Call& call);

// Nothing for an unknown name and for arguments of other types. Texts come out as valid UTF-8.
std::optional<Call> Read(std::string_view name, const std::vector<relay::Value>& arguments);
// Whether the numbers are in range, the sender speaks only for itself, and only the master sends what is the master's.
// Ids of master records are still to be looked up.
bool IsBelievable(const Call& call, const relay::Actor& sender, bool isFromMaster);

} // namespace rpc
} // namespace orvane
