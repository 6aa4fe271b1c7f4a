#pragma once

#include "engine/data/JsonValue.h"
#include "sample/server/SampleServer.h"
#include "tests/support/Distortion.h"

#include <atomic>
#include <map>
#include <mutex>
#include <optional>
#include <set>
#include <vector>

namespace orvane::test {

// The ways in which the server can be told to fail. A time-out is injected in the client instead (`HttpClient`), so
// that no test waits for one.
enum class Failure {
    Refused,          // Status "ng"; for a file, 404.
    Fatal,            // Status "fatal"; for a file, 500.
    ClosedConnection, // The answer breaks off.
    BrokenJson,       // Status 200 with half of an answer, or half of the file.
};

// What tests order to go wrong between the server and its clients, and the log of what these have asked for.
class Saboteur : public sample::Middleman {
public:
    // Fails the next call of that path. A path is a call's ("mypage/get") or a file's below the asset address
    // ("android/resource_version.json"). A refused or fatal call changes nothing; in the two other ways the call runs
    // and its answer is lost, as on a bad line, and the retry gets that answer.
    void FailNext(std::string path, Failure failure);
    // Replaces members of the next answer to that call by those of a JSON object: {"current_quest": null}.
    void AmendNext(std::string path, std::string_view members);
    void DistortNext(std::string path, Nonsense nonsense);
    // From now on the server neither serves nor lists that file, such as "android/ab/sound/voice.ab".
    void Withhold(std::string path);
    // Every path that was asked for, in order.
    std::vector<std::string> Calls() const;

    // The server's clock, in seconds since 1970, is the machine's until it is set. Then it stands still.
    void SetTime(std::int64_t now) { fixedTime = now; }
    void AdvanceTime(std::int64_t seconds) { SetTime(Time() + seconds); }
    std::int64_t Time() const;

private:
    void Pass(const std::string& path, const api::CommonRequest* call, httplib::Response& response,
              const std::function<void()>& answer) override;
    // Notes the path, and gives the failure that is due for it.
    std::optional<Failure> Admit(const std::string& path);
    void Refuse(const api::CommonRequest* call, httplib::Response& response, bool isFatal) const;
    void Amend(const std::string& path, httplib::Response& response);
    void HideWithheld(const std::string& path, httplib::Response& response) const;

    std::atomic<std::int64_t> fixedTime = 0;
    mutable std::mutex mutex; // Guards what follows.
    std::multimap<std::string, Failure> failures;
    std::map<std::string, JsonValue> amendments;
    std::map<std::string, Nonsense> distortions;
    std::set<std::string> withheld;
    std::vector<std::string> calls;
};

// The sample server as tests use it.
class TestServer : public Saboteur, public sample::SampleServer {
public:
    explicit TestServer(Options options);

    // One after the other: each leaves the others as they are.
    void SetMaintenance(bool isOn);
    void SetNewVersion(std::string version);
    void SetTermsVersion(int version);

    // Hands a player something, as a reward does. `type` is a `RESOURCE_TYPE`.
    void Give(std::int64_t userId, int type, int id, int number = 1);
    // Leaves an empty map open, and a battle on it if asked, so that the player's next login offers to resume.
    void Interrupt(std::int64_t userId, bool isInBattle);

private:
    sample::Switches switches;
};

} // namespace orvane::test
