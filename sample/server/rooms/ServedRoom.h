#pragma once

#include "game/server/room/RoomProtocol.h"

#include <map>
#include <unordered_map>

namespace orvane::sample {

// One room of the room service: its table, its actors and its master. It sends nothing itself.
class ServedRoom {
public:
    static constexpr double secondsToReturn = 60;

    // Whether a room of that size and form may be made.
    static bool IsReasonable(const relay::CreateRoom& request);
    ServedRoom(const relay::CreateRoom& request, std::string lobby, std::int64_t creator);

    // Nothing when it is full or closed. Whoever returns in time is the same actor again; other numbers only rise. For
    // so long, nobody else gets the place of one who has lost the line.
    std::optional<relay::Actor> Admit(std::int64_t userId, bool isReturn, double now);
    enum class Leaving { Wanted, LineLost };
    void Remove(int actor, Leaving how, double now);
    // Those who have lost the line, and for whom a place is kept.
    std::vector<std::int64_t> Awaited(double now) const;
    // Whoever is in another room gets none here. False when none was kept.
    bool GiveUpPlaceOf(std::int64_t userId);
    void Close() { isOpen = false; }

    struct Outcome {
        relay::Properties taken;    // For the others.
        relay::Properties standing; // For the writer.
    };
    Outcome Write(int actor, const relay::Properties& writes);

    relay::Joined Greeting(int actor) const;
    relay::Listing Listing() const;
    const std::vector<relay::Actor>& Actors() const { return actors; }
    int Master() const { return master; }
    bool IsOpen() const { return isOpen; }
    bool HasExpired(double now) const { return actors.empty() && now >= lastLeaving + secondsKeptEmpty; }

    const std::string name;
    const std::string lobby;
    const std::int64_t creator;

private:
    struct Entry {
        relay::Value value;
        std::string holderKey;
    };
    struct Absence {
        int actor;
        Leaving how;
        double since;
    };

    bool IsFullFor(std::int64_t userId, double now) const;
    bool MayWrite(int actor, const Entry& entry, const relay::Value& value) const;

    const int maxPlayers;
    const int secondsKeptEmpty;
    const std::vector<std::string> listedKeys;
    std::unordered_map<std::string, Entry> table;
    std::vector<relay::Actor> actors;       // By rising number.
    std::map<std::int64_t, Absence> absent; // By user.
    int master = 0;
    int lastActor = 0;
    double lastLeaving = 0;
    bool isOpen = true;
};

} // namespace orvane::sample
