#pragma once

#include "sample/server/Distortion.h"

#include <cstdint>
#include <filesystem>
#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace orvane::sample {

class CoopHall;
struct Player;
class Possessions;
struct Tables;

// The ways in which the server can be told to fail. A time-out is injected in the client instead (`HttpClient`), so
// that no test waits for one.
enum class Failure {
    Refused,          // Status "ng"; for a file, 404.
    Fatal,            // Status "fatal"; for a file, 500.
    ClosedConnection, // The answer breaks off.
    BrokenJson,       // Status 200 with half of an answer, or half of the file.
};

// A stand-in game server with real rules. It answers the game's calls and serves the packed content over HTTP on the
// loopback address, on threads of its own, from its construction to its destruction.
class SampleServer {
public:
    struct Options {
        std::filesystem::path database; // The players' SQLite file. Without one they are kept in memory.
        std::filesystem::path content;  // What the build has packed; by default, beside the executable.
        int port = 0;                   // A free one.
        std::string address; // Where clients find it, such as "https://game.example/", if it stands behind a proxy.
        // The room service listens on the UDP port of that number and runs by itself, with stand-ins for other players.
        // Otherwise it serves this process, and only while `Hall()` is stepped.
        bool isLive = false;
    };

    // Throws when the tables, the database or the port cannot be had.
    explicit SampleServer(Options options);
    ~SampleServer();

    int Port() const;
    // The base addresses of calls and of files; both end with "/".
    std::string ApiAddress() const;
    std::string AssetAddress() const;
    std::string RoomAddress() const;
    CoopHall& Hall();

    // The server's clock, in seconds since 1970, is the machine's until it is set. Then it stands still.
    void SetTime(std::int64_t now);
    void AdvanceTime(std::int64_t seconds);
    std::int64_t Time() const;

    // During maintenance every call but "title/get" fails.
    void SetMaintenance(bool isOn);
    // Clients below this version, such as "1.1.0", are told to update.
    void SetNewVersion(std::string version);
    void SetTermsVersion(int version);
    // From now on a player whom a login creates meets the tutorials. For everybody else they count as cleared.
    void TeachNewcomers();

    // Fails the next call of that path. A path is a call's ("mypage/get") or a file's below the asset address
    // ("android/resource_version.json"). A refused or fatal call changes nothing; in the two other ways the call runs
    // and its answer is lost, as on a bad line, and the retry gets that answer.
    void FailNext(std::string path, Failure failure);
    // Replaces members of the next answer to that call by those of a JSON object: {"current_quest": null}.
    void AmendNext(std::string path, std::string_view members);
    void DistortNext(std::string path, Nonsense nonsense);
    // From now on the server neither serves nor lists that file, such as "android/ab/sound/voice.ab".
    void Withhold(std::string path);
    // Whoever comes next finds other content, as after an update of the server. The client has to be started anew.
    void ChangeTables(const std::function<void(Tables&)>& change);
    // Every path that was asked for, in order. A live server forgets them.
    std::vector<std::string> Calls() const;

    // A new player whom the device with that identity logs in as.
    std::int64_t CreatePlayer(int platformType, std::string_view platformUserId);
    Player PlayerWith(std::int64_t userId) const;
    void Change(std::int64_t userId, const std::function<void(Player&, Possessions)>& change);
    // Hands a player something, as a reward does. `type` is a `RESOURCE_TYPE`.
    void Give(std::int64_t userId, int type, int id, int number = 1);
    // Leaves an empty map open, and a battle on it if asked, so that the player's next login offers to resume.
    void Interrupt(std::int64_t userId, bool isInBattle);

private:
    struct Parts;
    std::unique_ptr<Parts> parts;
};

} // namespace orvane::sample
