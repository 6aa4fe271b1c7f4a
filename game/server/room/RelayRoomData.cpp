/*
 * Keeps one client's copy of a room's shared values in an array whose places are fixed by two
 * enums, while the schema gives each place its wire name, type, range and initial value. The
 * setters go through `Set`, which bounds a value and queues it; `Flush` moves the queue into
 * `values` and returns the changes to send, and `Take` brings in what the service delivers.
 * `unanswered` links the two, so that a late echo does not undo a newer own write. `Resume`
 * rebuilds the state after a return.
 */
#include "game/server/room/RelayRoomData.h"

#include "engine/base/Numbers.h"
#include "engine/base/Utf8.h"

#include <fmt/format.h>

#include <algorithm>
#include <unordered_map>

namespace orvane {
namespace {

using relay::Value;

constexpr int firstViewId = 1001;
constexpr int usualLimitTime = 900;
constexpr int longestLimitTime = 24 * 60 * 60;
constexpr std::int64_t latestTime = 1LL << 40;
constexpr int mostYells = 1'000'000;
constexpr std::size_t longestName = 32; // UTF-16 units.
constexpr int followerBit = 1, idBit = 2, rankerBit = 4;

} // namespace

// The keys as they are spelt on the wire, with their types and ranges.
struct RelayRoomData::Schema {
    struct Key {
        std::string name;
        Value initial = 0;
        std::int64_t most = std::numeric_limits<std::int64_t>::max();
        std::int64_t least = 0;
    };

    static const Schema& Get() {
        static const Schema schema;
        return schema;
    }

    Schema() {
        // `zero` picks the 64-bit alternative of `Value`. A plain 0 would make the key an int, and
        // `Long` would throw on it.
        constexpr std::int64_t zero = 0;
        // The order must be that of `RoomKey`, since a key's index here is its place in `values`:
        // "bid" is 0, "ht" is 12 and "rid" is 21.
        keys = {{"bid"},
                {"rmid"},
                {"vid", firstViewId},
                {"su", 0, int(RoomState::End)},
                {"rm"},
                {"lt", usualLimitTime, longestLimitTime},
                {"st", zero, latestTime},
                {"ysn", 0, mostYells},
                {"ygd", 0, mostYells},
                {"ygi", 0, mostYells},
                {"ydd", 0, mostYells},
                {"yfg"},
                {"ht", zero},
                {"rc"},
                {"tn", 0, SlotCount},
                {"EM1"},
                {"EM2"},
                {"EM3"},
                {"EH1"},
                {"EH2"},
                {"EH3"},
                {"rid", zero}};
        const Key memberKeys[MemberKeys] = {{"yi"},
                                            {.name = "id", .initial = std::int64_t(-1), .least = -1},
                                            {"nm", std::string()},
                                            {"0_td"},
                                            {"1_td"},
                                            {"2_td"},
                                            {"ur", 0, MaxRetryNum},
                                            {"df"},
                                            {"bf"},
                                            {"sa"},
                                            {"su"},
                                            {"hp", 100, 100},
                                            {"no"}};
        // The 22 room keys are followed by 13 for each slot, so `SlotKey(2, Damage)` = 22 + 13 + 3
        // = 38 is "u2_0_td".
        for (int slot = 1; slot <= SlotCount; ++slot)
            for (const Key& key : memberKeys) keys.emplace_back(key).name = fmt::format("u{}_{}", slot, key.name);
        for (int place = 0; place < keyCount; ++place) places[keys[place].name] = place;
    }

    // `none` for an unknown key and for a value of another type.
    int PlaceOf(const relay::Property& property) const {
        // The type must match because `Int`, `Long` and `GetUserName` use `std::get` on the table,
        // which throws on another type.
        const auto place = places.find(property.key);
        if (place == places.end() || keys[place->second].initial.index() != property.value.index()) return none;
        return place->second;
    }

    Value Bounded(int place, const Value& value) const {
        const auto clamp = [&key = keys[place]](std::int64_t number) {
            return std::clamp(number, key.least, key.most);
        };
        if (const auto* number = std::get_if<std::int32_t>(&value)) return std::int32_t(clamp(*number));
        if (const auto* number = std::get_if<std::int64_t>(&value)) return clamp(*number);
        return utf8::Encode(utf8::Decode(utf8::Utf16Prefix(std::get<std::string>(value), longestName)));
    }

    std::vector<Key> keys;
    std::unordered_map<std::string, int> places;
};

RelayRoomData::RelayRoomData() {
    std::ranges::transform(Schema::Get().keys, values.begin(), &Schema::Key::initial);
}

// Starts from the initial values, so a key that is absent or refused keeps its own.
RelayRoomData::RelayRoomData(const relay::Properties& properties) : RelayRoomData() {
    Take({.properties = properties});
}

relay::CreateRoom RelayRoomData::NewRoom(int roomId, std::int64_t ownerUserId, std::int64_t now) {
    const auto& keys = Schema::Get().keys;
    relay::CreateRoom room;
    for (const Schema::Key& key : keys) room.properties.push_back({key.name, key.initial});
    room.properties[RoomId].value = roomId;
    room.properties[HostId].value = ownerUserId;
    room.properties[StartTime].value = now;
    room.listedKeys = {"bid", "rid", "rmid", "EH1", "EH2", "EH3", "EM1", "EM2", "EM3", "st", "lt", "su", "tn"};
    // Pairs a slot's key with the one that names its holder, as "u1_0_td" with "u1_yi". The slot's
    // first three keys, "yi", "id" and "nm", get no grant.
    for (int slot = 1; slot <= SlotCount; ++slot)
        for (int key = Damage; key < MemberKeys; ++key)
            room.grants.push_back({keys[SlotKey(slot, key)].name, keys[SlotKey(slot, Tying)].name});
    return room;
}

RoomCondition RelayRoomData::GetRoomCondition() const {
    const int bits = Int(Conditions);
    return {.follower = bool(bits & followerBit), .id = bool(bits & idBit), .ranker = bool(bits & rankerBit)};
}

void RelayRoomData::SetRoomCondition(RoomCondition condition) {
    Set(Conditions, condition.follower * followerBit + condition.id * idBit + condition.ranker * rankerBit);
}

int RelayRoomData::GetYellTotal() const {
    int total = 0;
    for (int key = Yells; key < YellFlag; ++key) total += Int(key);
    return total;
}

std::int64_t RelayRoomData::GetDamageTo(int enemy) const {
    std::int64_t total = 0;
    for (int slot = 1; slot <= SlotCount; ++slot) total += GetUserTotalDamage(slot, enemy);
    return total;
}

int RelayRoomData::GetTyingId(int actor) const {
    // Actor 0 marks a slot as free, so without the first test it would be given an empty slot as
    // its own.
    for (int slot = 1; actor != 0 && slot <= SlotCount; ++slot)
        if (Int(SlotKey(slot, Tying)) == actor) return slot;
    return 0;
}

RelayRoomData::Seating RelayRoomData::SeatMember(std::int64_t userId, std::string name, int actor) {
    int free = 0;
    // Runs downwards so that `free` ends as the lowest free slot: with 3 and 5 free it is 5, then
    // 3. A free slot does not end the search, as the user's old one may still follow.
    for (int slot = SlotCount; slot >= 1; --slot) {
        if (GetUserId(slot) == userId) {
            Set(SlotKey(slot, Tying), actor);
            return Seating::Returned;
        }
        if (Int(SlotKey(slot, Tying)) == 0) free = slot;
    }
    if (free == 0) return Seating::Full;
    Set(SlotKey(free, UserName), std::move(name));
    Set(SlotKey(free, UserId), userId);
    Set(SlotKey(free, Tying), actor);
    SetJoinMemberNum(GetJoinMemberNum() + 1);
    return Seating::New;
}

std::string RelayRoomData::GetUserName(int slot) const {
    const int key = SlotKey(slot, UserName);
    return key == none ? "" : std::get<std::string>(values[key]);
}

void RelayRoomData::AddUserTotalDamage(int slot, std::int64_t damage, int enemy) {
    const int key = DamageKey(slot, enemy);
    // With 100 in the table and 150 queued, adding 30 queues 180. The sum is made in 64 bits so
    // that it can't overflow before it is clamped.
    Set(key, ClampToInt(std::int64_t(LatestInt(key)) + ClampToInt(damage)));
}

void RelayRoomData::AddRetryNum() {
    for (int slot = 1; slot <= SlotCount; ++slot) SetUserRetryCount(slot, LatestInt(SlotKey(slot, RetriesLeft)) + 1);
}

// With the queue, so that two additions before a flush both count.
int RelayRoomData::LatestInt(int key) const {
    const auto queued = std::ranges::find(queue, key, &std::pair<int, Value>::first);
    return queued == queue.end() ? Int(key) : std::get<std::int32_t>(queued->second);
}

void RelayRoomData::Set(int key, Value value) {
    if (key == none) return;
    // At most one write per key stays queued, the latest, so `LatestInt` can take the first match.
    std::erase_if(queue, [key](const auto& write) { return write.first == key; });
    queue.emplace_back(key, Schema::Get().Bounded(key, value));
}

relay::Properties RelayRoomData::Flush() {
    relay::Properties changes;
    for (const auto& [key, value] : queue) {
        // An unchanged value is not sent, so it must not be counted either: `unanswered` would
        // wait for an answer to nothing and shut out peers' values.
        if (values[key] == value) continue;
        values[key] = value;
        ++unanswered[key];
        changes.push_back({Schema::Get().keys[key].name, value});
    }
    queue.clear();
    return changes;
}

void RelayRoomData::Take(const relay::Written& written) {
    const Schema& schema = Schema::Get();
    for (const relay::Property& property : written.properties) {
        const int key = schema.PlaceOf(property);
        if (key == none) continue;
        // With own writes 10 and 20 under way the count is 2. The answer to 10 lowers it to 1 and
        // the table keeps 20; the answer to 20 lowers it to 0 and is stored. The countdown comes
        // before the test, or that last answer would be dropped.
        if (written.isAnswer && unanswered[key] > 0) --unanswered[key];
        if (unanswered[key] == 0) values[key] = schema.Bounded(key, property.value);
    }
}

void RelayRoomData::Resume(const relay::Properties& properties) {
    RelayRoomData resumed(properties);
    // Own values go over the service's, and then the queue over both, as it is the newest.
    // `resumed` counts no unanswered writes yet, and `Flush` will leave out those that the service
    // turns out to have taken.
    for (int key = 0; key < keyCount; ++key)
        if (unanswered[key] > 0) resumed.Set(key, values[key]);
    for (const auto& [key, value] : queue) resumed.Set(key, value);
    *this = std::move(resumed);
}

} // namespace orvane
