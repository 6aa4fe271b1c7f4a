/*
 * Turns the remote calls into lists of wire values and back, and judges whether a received call
 * may come from its sender. `ArgumentsOf` writes a call's members in order through `ToValue`;
 * `Read` finds the call by its name and fills the same members through `FromValue`. `Read` checks
 * only names, counts and types, so its result still has to pass `IsBelievable`, which looks at the
 * contents and the sender.
 */
#include "game/server/room/RoomCalls.h"

#include "engine/base/Utf8.h"
#include "game/server/CommonConstant.h"
#include "game/server/room/Packing.h"

namespace orvane::rpc {
namespace {

using relay::ForEachMember;
using relay::Value;

constexpr std::uint8_t supportTypeCode = 'M';
constexpr std::size_t longestName = 32; // UTF-16 units.
constexpr std::size_t longestLogLine = 200;
// Equals `BattleLog::ChangeAction`, the last type in RoomFighter.h. A type added after it is
// refused until this is raised.
constexpr int lastLogType = 7;

// Ten words; a long goes as its low word, then its high one.
struct SupportWords {
    // 2^32 + 5 is split into low 5 and high 1. `Whole` joins the words as unsigned, so that a low
    // word with its top bit set is not sign-extended over the high one; -1 goes as two words of
    // all ones and comes back as -1.
    struct Long {
        static Long Of(std::int64_t value) { return {std::uint32_t(value), std::uint32_t(value >> 32)}; }
        std::int64_t Whole() const { return std::int64_t(std::uint64_t(high) << 32 | low); }

        std::uint32_t low = 0, high = 0;
    };

    Long userCharacterId;
    int characterId = 0;
    Long userId;
    int rank = 0, attack = 0, defence = 0, speed = 0, actionId = 0;
};

template <class T> Value ToValue(const T& argument) {
    return Value(std::in_place_type<T>, argument);
}

Value ToValue(const MultiSupportData& data) {
    using Long = SupportWords::Long;
    return relay::Custom{supportTypeCode, relay::Pack(SupportWords{.userCharacterId = Long::Of(data.user_character_id),
                                                                   .characterId = data.character_id,
                                                                   .userId = Long::Of(data.user_id),
                                                                   .rank = data.user_rank,
                                                                   .attack = data.attack,
                                                                   .defence = data.defence,
                                                                   .speed = data.speed,
                                                                   .actionId = data.support_action_id})};
}

// The type must be exactly `T`: a 64-bit number is refused where an int is expected, even if it
// would fit. On failure the argument is left as it was.
template <class T> bool FromValue(const Value& value, T& argument) {
    const T* given = std::get_if<T>(&value);
    if (!given) return false;
    if constexpr (std::is_same_v<T, std::string>)
        argument = utf8::Encode(utf8::Decode(*given));
    else
        argument = *given;
    return true;
}

bool FromValue(const Value& value, MultiSupportData& data) {
    const auto* custom = std::get_if<relay::Custom>(&value);
    const auto words =
        custom && custom->code == supportTypeCode ? relay::Unpack<SupportWords>(custom->bytes) : std::nullopt;
    if (!words) return false;
    data = {.user_character_id = words->userCharacterId.Whole(),
            .character_id = words->characterId,
            .user_id = words->userId.Whole(),
            .user_rank = words->rank,
            .attack = words->attack,
            .defence = words->defence,
            .speed = words->speed,
            .support_action_id = words->actionId};
    return true;
}

// Tries the alternatives of `Call` one by one at compile-time indices. The first whose name
// matches decides, and past the last one the name is unknown.
template <std::size_t Index = 0>
std::optional<Call> ReadFrom(std::string_view name, const std::vector<Value>& arguments) {
    if constexpr (Index == std::variant_size_v<Call>) {
        return std::nullopt;
    } else {
        std::variant_alternative_t<Index, Call> call;
        if (name != call.route.name) return ReadFrom<Index + 1>(name, arguments);
        std::size_t taken = 0;
        bool fits = true;
        // The bound is tested before `taken` moves on, and after the first misfit nothing more is
        // read. Surplus arguments are caught by the count below: `SendLog` takes two, so with
        // three given `taken` is 2 and the call is refused.
        ForEachMember(call, [&](auto& argument) {
            fits = fits && taken < arguments.size() && FromValue(arguments[taken++], argument);
        });
        return fits && taken == arguments.size() ? std::optional<Call>(std::move(call)) : std::nullopt;
    }
}

// `std::visit` needs an overload for each alternative, so a new call does not compile until it has
// a rule here. `IsBelievable` fills the two fields by position.
struct Judge {
    bool operator()(const JoinRoomCheck& call) const { return call.userId == userId; }
    bool operator()(const ReceiveJoinRoom&) const { return isMaster; }
    bool operator()(const ReceivePlayerInfo& call) const { return call.userId == userId && IsName(call.playerName); }
    bool operator()(const SetReady&) const { return true; }
    bool operator()(const SendStampInRoom& call) const { return call.stampId > 0; }
    bool operator()(const MultiStart&) const { return isMaster; }
    bool operator()(const JoinNewMember& call) const { return call.userId == userId && IsName(call.name); }
    // The sender's right and the type's range are separate tests, so the master too is held to 0
    // to 7.
    bool operator()(const SendLog& call) const {
        return (isMaster || call.type == SendLog::entry) && call.type >= 0 && call.type <= lastLogType &&
               utf8::Utf16Length(call.msg) <= longestLogLine;
    }
    bool operator()(const AddYellBuff& call) const {
        using CommonConstant::MULTI_YELL_TYPE;
        return isMaster && call.yellType >= MULTI_YELL_TYPE::START && call.yellType <= MULTI_YELL_TYPE::ANNIHILATION &&
               call.value >= 0;
    }
    bool operator()(const YellStampReceive&) const { return isMaster; }
    bool operator()(const SendStampInBattle& call) const { return call.stampId > 0; }
    bool operator()(const SendSupportMember& call) const { return call.support.user_id == userId; }

    // Counts UTF-16 units, not bytes: a kana is 1, an emoji beyond the basic plane 2, so 16 of
    // those fill the limit.
    static bool IsName(const std::string& text) { return utf8::Utf16Length(text) <= longestName; }

    std::int64_t userId;
    bool isMaster;
};

} // namespace

Route RouteOf(const Call& call) {
    return std::visit([](const auto& chosen) { return chosen.route; }, call);
}

std::vector<Value> ArgumentsOf(const Call& call) {
    std::vector<Value> arguments;
    const auto add = [&](const auto& argument) { arguments.push_back(ToValue(argument)); };
    std::visit([&](const auto& chosen) { ForEachMember(chosen, add); }, call);
    return arguments;
}

std::optional<Call> Read(std::string_view name, const std::vector<Value>& arguments) {
    return ReadFrom(name, arguments);
}

bool IsBelievable(const Call& call, const relay::Actor& sender, bool isFromMaster) {
    return std::visit(Judge{sender.userId, isFromMaster}, call);
}

} // namespace orvane::rpc
