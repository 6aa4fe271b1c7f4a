/*
 * Holds one room: who is in it, who has left, and a table of properties. The table's keys and
 * kinds of value are fixed when the room is created; later writes change only values, and only
 * where MayWrite allows it. Admit and Remove move a user between the actors and the absent, and
 * choose the master. The absent keep their number, and for a time their place, if their line was
 * lost.
 */
#include "sample/server/rooms/ServedRoom.h"

#include <algorithm>

namespace orvane::sample {
namespace {

using namespace relay;

// These bound a room, and with it the lobby's list.
constexpr std::size_t longestName = 32; // Bytes, of a room or a key.
constexpr std::size_t longestText = 128;
constexpr std::size_t mostListedKeys = 16;
constexpr int mostPlayers = 16;
constexpr int longestKeptEmpty = 300; // Seconds.

// Text is measured in bytes, and a Custom value never passes.
bool IsSmall(const Value& value) {
    if (const auto* text = std::get_if<std::string>(&value)) return text->size() <= longestText;
    return !std::holds_alternative<Custom>(value);
}

} // namespace

bool ServedRoom::IsReasonable(const CreateRoom& request) {
    return request.name.size() <= longestName && request.maxPlayers >= 1 && request.maxPlayers <= mostPlayers &&
           request.secondsKeptEmpty <= longestKeptEmpty && request.listedKeys.size() <= mostListedKeys &&
           std::ranges::all_of(request.properties, [&request](const Property& property) {
               const bool isText = std::holds_alternative<std::string>(property.value);
               // A listed property may not be text. As a write cannot change the kind of a value,
               // it stays so, and the lobby's list stays small.
               return !property.key.empty() && property.key.size() <= longestName && IsSmall(property.value) &&
                      !(isText && std::ranges::count(request.listedKeys, property.key) > 0);
           });
}

ServedRoom::ServedRoom(const CreateRoom& request, std::string lobby, std::int64_t creator)
    : name(request.name),
      lobby(std::move(lobby)),
      creator(creator),
      maxPlayers(request.maxPlayers),
      secondsKeptEmpty(request.secondsKeptEmpty),
      listedKeys(request.listedKeys) {
    for (const Property& property : request.properties) table[property.key] = {.value = property.value};
    // The properties must be in the table by now; a grant for a key that is not there is dropped.
    for (const Grant& grant : request.grants)
        if (const auto entry = table.find(grant.key); entry != table.end()) entry->second.holderKey = grant.holderKey;
}

bool ServedRoom::IsFullFor(std::int64_t userId, double now) const {
    const std::vector<std::int64_t> awaited = Awaited(now);
    // Places kept for others count as taken, the user's own does not. With 4 places, 3 actors and
    // 1 awaited, the room is full for a stranger (3 + 1 - 0), but not for the one awaited (3 + 1 -
    // 1).
    return std::ssize(actors) + std::ssize(awaited) - std::ranges::count(awaited, userId) >= maxPlayers;
}

std::vector<std::int64_t> ServedRoom::Awaited(double now) const {
    std::vector<std::int64_t> awaited;
    for (const auto& [userId, absence] : absent)
        if (absence.how == Leaving::LineLost && now - absence.since <= secondsToReturn) awaited.push_back(userId);
    return awaited;
}

bool ServedRoom::GiveUpPlaceOf(std::int64_t userId) {
    const auto absence = absent.find(userId);
    // Tells whether the absence still counted as a lost line. The entry stays, so the user may yet
    // return, but without a place kept.
    return absence != absent.end() && std::exchange(absence->second.how, Leaving::Wanted) == Leaving::LineLost;
}

std::optional<Actor> ServedRoom::Admit(std::int64_t userId, bool isReturn, double now) {
    const auto absence = isReturn ? absent.find(userId) : absent.end();
    const bool wasHere = absence != absent.end();
    // Someone who returns may enter a closed room but must have been here before; a newcomer needs
    // an open one.
    if (IsFullFor(userId, now) || (isReturn ? !wasHere : !isOpen)) return std::nullopt;

    const bool isInTime = wasHere && now - absence->second.since <= secondsToReturn;
    // Back in time, actor 2 is 2 again. Too late, with 4 as the last number given, they become 5.
    // The absence is read here, before it is erased.
    const Actor actor{isInTime ? absence->second.actor : ++lastActor, userId};
    absent.erase(userId);
    // Keeps the actors sorted by number, on which the choice of a new master relies.
    actors.insert(std::ranges::upper_bound(actors, actor.number, {}, &Actor::number), actor);
    if (master == 0) master = actor.number;
    return actor;
}

void ServedRoom::Remove(int actor, Leaving how, double now) {
    // The actor must be in the room, as the result is used unchecked.
    const auto leaving = std::ranges::find(actors, actor, &Actor::number);
    absent[leaving->userId] = {.actor = actor, .how = how, .since = now};
    actors.erase(leaving);
    lastLeaving = now;
    // The lowest number takes over. 0 stands for an empty room, and makes the next to enter the
    // master.
    if (master == actor) master = actors.empty() ? 0 : actors.front().number;
}

bool ServedRoom::MayWrite(int actor, const Entry& entry, const Value& value) const {
    if (value.index() != entry.value.index() || !IsSmall(value)) return false;
    if (actor == master) return true;
    // The holder key names another entry, whose value is the number of the actor who may write
    // this one. If that entry holds 3, actor 3 may write here, and so may the master. Without such
    // an entry only the master may.
    const auto holder = table.find(entry.holderKey);
    return holder != table.end() && holder->second.value == Value(actor);
}

ServedRoom::Outcome ServedRoom::Write(int actor, const Properties& writes) {
    Outcome outcome;
    // Writes apply in order, so one that changes a holder already decides about those after it.
    // Unknown keys are skipped, and the table never grows.
    for (const Property& write : writes) {
        const auto found = table.find(write.key);
        if (found == table.end()) continue;
        Entry& entry = found->second;
        if (MayWrite(actor, entry, write.value)) {
            entry.value = write.value;
            outcome.taken.push_back(write);
        }
        outcome.standing.push_back({write.key, entry.value});
    }
    return outcome;
}

Joined ServedRoom::Greeting(int actor) const {
    Joined greeting{.actor = actor, .master = master, .maxPlayers = maxPlayers, .actors = actors};
    for (const auto& [key, entry] : table) greeting.properties.push_back({key, entry.value});
    return greeting;
}

Listing ServedRoom::Listing() const {
    // Within this method the bare name would mean the method itself, hence the namespace.
    relay::Listing listing{name, int(actors.size())};
    for (const std::string& key : listedKeys)
        if (const auto entry = table.find(key); entry != table.end())
            listing.properties.push_back({key, entry->second.value});
    return listing;
}

} // namespace orvane::sample
