#pragma once

#include "sample/server/Switches.h"

#include <cstdint>
#include <filesystem>
#include <functional>
#include <memory>
#include <string>

namespace httplib {
struct Response;
}

namespace orvane::sample {

class CoopHall;
class GameApi;
struct Player;
class Possessions;
struct Tables;

// Stands between the clients and the server, and may change what passes. Only tests have one.
class Middleman {
public:
    virtual ~Middleman() = default;
    // `answer` lets the server fill the response. There is no `call` when a file is asked for.
    virtual void Pass(const std::string& path, const api::CommonRequest* call, httplib::Response& response,
                      const std::function<void()>& answer) = 0;
};

// A stand-in game server with real rules. It answers the game's calls and serves the packed content over HTTP on the
// loopback address, on threads of its own, from its construction to its destruction.
class SampleServer {
public:
    struct Options {
        std::filesystem::path database;          // The players' SQLite file. Without one they are kept in memory.
        std::filesystem::path content;           // What the build has packed; by default, beside the executable.
        std::shared_ptr<const GameApi> original; // In memory, the server begins with what this one has.
        int port = 0;                            // A free one.
        std::string address; // Where clients find it, such as "https://game.example/", if it stands behind a proxy.
        // The room service listens on the UDP port of that number and runs by itself, with stand-ins for other players.
        // Otherwise it serves this process, and only while `Hall()` is stepped.
        bool isLive = false;
        Switches switches;
        std::function<std::int64_t()> clock; // Seconds since 1970; by default, the machine's. Any thread may ask it.
    };

    // Throws when the tables, the database or the port cannot be had. The middleman must outlive it.
    explicit SampleServer(Options options, Middleman* middleman = nullptr);
    ~SampleServer();

    int Port() const;
    // The base addresses of calls and of files; both end with "/".
    std::string ApiAddress() const;
    std::string AssetAddress() const;
    std::string RoomAddress() const;
    CoopHall& Hall();

    // From now on these hold, and no others.
    void Set(Switches switches);
    // From now on a player whom a login creates meets the tutorials. For everybody else they count as cleared.
    void TeachNewcomers();

    // Whoever comes next finds other content, as after an update of the server. The clients have to be started anew.
    void ChangeTables(const std::function<void(Tables&)>& change);

    // A new player whom the device with that identity logs in as.
    std::int64_t CreatePlayer(int platformType, std::string_view platformUserId);
    Player PlayerWith(std::int64_t userId) const;
    void Change(std::int64_t userId, const std::function<void(Player&, Possessions)>& change);

private:
    struct Parts;
    std::unique_ptr<Parts> parts;
};

} // namespace orvane::sample
