// Walks the whole road once for every request on it and every way in which that request can fail, as a player who only
// presses what the screen offers. Each walk must end at home with the input lock free.

#include "engine/base/Log.h"
#include "engine/net/HttpClient.h"
#include "tests/support/PatientPlayer.h"
#include "tests/support/Road.h"

#include <gmock/gmock.h>
#include <sys/mman.h>
#include <sys/wait.h>

#include <atomic>
#include <thread>

namespace orvane::test {
namespace {

namespace fs = std::filesystem;

struct Mishap {
    std::string_view name;
    std::optional<sample::Failure> failure; // None: the request times out.
};

constexpr Mishap mishaps[] = {{"refused", sample::Failure::Refused},
                              {"fatal", sample::Failure::Fatal},
                              {"time-out", std::nullopt},
                              {"closed connection", sample::Failure::ClosedConnection},
                              {"broken JSON", sample::Failure::BrokenJson}};

// The same path may be asked for several times on the road.
struct Request {
    bool operator==(const Request&) const = default;

    std::string path;
    std::ptrdiff_t earlier = 0;
};

// One visit of a new player: the way home, each menu entry that asks the server, and the way home again from the title.
class Walk : public Owner {
public:
    explicit Walk(std::string_view answer) : player(answer) {
        HttpClient::Started().Connect(this, [this](const HttpCall& call) { OnRequest(call.url); });
    }

    void Fail(Request request, Mishap how) { planned = {std::move(request), how}; }

    void Run() {
        const std::vector<std::string_view> errands[] = {{},
                                                         {"NoticeButton"},
                                                         {"MenuButton", "OptionSettingButton"},
                                                         {"MenuButton", "TermsOfServiceButton"},
                                                         {"MenuButton", "InquiryButton"},
                                                         {"MenuButton", "ReturnTitleButton"}};
        for (const auto& errand : errands) {
            for (const std::string_view button : errand) Tap(button);
            player.PressOnUntilHome();
            if (HasMetTheMishap()) return;
        }
    }

    const std::vector<Request>& Requests() const { return requests; }
    bool HasMetTheMishap() const { return planned && std::ranges::count(requests, planned->first); }
    bool WasOfferedAChoice() const { return player.WasOfferedAChoice(); }

private:
    void OnRequest(std::string_view url) {
        const std::string api = journey.Server().ApiAddress();
        url.remove_prefix((url.starts_with(api) ? api : journey.Server().AssetAddress()).size());
        const std::string path(url.substr(0, url.find('?')));
        requests.push_back({path, std::ranges::count(requests, path, &Request::path)});
        if (planned && planned->first == requests.back()) {
            if (const auto failure = planned->second.failure)
                journey.Server().FailNext(path, *failure);
            else
                HttpClient::TimeOutNext(path);
        }
    }

    PatientPlayer player;
    Journey journey{"TitleScene"};
    std::optional<std::pair<Request, Mishap>> planned;
    std::vector<Request> requests;
};

// Shared by the processes that walk side by side; a process has room for one world only.
struct Tally {
    std::atomic<std::size_t> taken;
    std::atomic<int> cases;
    std::atomic<int> stuck;
};

// All the walks. Downloading is most of what a walk costs, so each starts on a new device that has every archive
// already, except the one that is to fail.
class Sweep {
public:
    Sweep() : downloads(TestFolder().string() + "-downloads") {
        {
            Walk undisturbed(PatientPlayer::retry);
            undisturbed.Run();
            requests = undisturbed.Requests();
        }
        fs::rename(DeviceCache(), downloads);
        EndWorld();
    }
    ~Sweep() { fs::remove_all(downloads); }

    const std::vector<Request>& Requests() const { return requests; }

    void WalkUntilNoneIsLeft(Tally& tally) const {
        for (std::size_t next; (next = tally.taken++) < requests.size() * std::size(mishaps);) {
            const Request& request = requests[next / std::size(mishaps)];
            const Mishap mishap = mishaps[next % std::size(mishaps)];
            if (WalkOnce(request, mishap, PatientPlayer::retry, tally))
                WalkOnce(request, mishap, PatientPlayer::giveUp, tally);
        }
    }

private:
    static fs::path DeviceCache() { return TestFolder() / "phone" / "cache"; }

    void HandOverDownloadsExcept(std::string_view path) const {
        fs::create_directories(DeviceCache());
        fs::copy(downloads, DeviceCache(), fs::copy_options::recursive | fs::copy_options::create_hard_links);
        if (!path.ends_with(".ab")) return;
        path.remove_prefix(path.find("ab/"));
        for (const fs::path& file : fs::recursive_directory_iterator(downloads))
            if (file.string().contains(path)) fs::remove(DeviceCache() / file.lexically_relative(downloads));
    }

    // True when a dialog offered both the retry and the title.
    bool WalkOnce(const Request& request, Mishap mishap, std::string_view answer, Tally& tally) const {
        SCOPED_TRACE(fmt::format("{} (call {}): {}, then {}", request.path, request.earlier + 1, mishap.name, answer));
        HandOverDownloadsExcept(request.path);
        bool offeredAChoice = false;
        ++tally.cases;
        try {
            Walk walk(answer);
            walk.Fail(request, mishap);
            walk.Run();
            EXPECT_TRUE(walk.HasMetTheMishap());
            offeredAChoice = walk.WasOfferedAChoice();
        } catch (const std::exception& error) {
            ++tally.stuck;
            ADD_FAILURE() << error.what();
        }
        EndWorld();
        return offeredAChoice;
    }

    fs::path downloads;
    std::vector<Request> requests;
};

TEST(RefusalSweep, NobodyGetsStuck) {
    const Sweep sweep;
    for (const char* path : {"title/get", "master/get", "bonus/get_login", "player/change_name", "pages/news.html"})
        ASSERT_TRUE(std::ranges::count(sweep.Requests(), path, &Request::path)) << path;

    void* memory = mmap(nullptr, sizeof(Tally), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    ASSERT_NE(memory, MAP_FAILED);
    Tally& tally = *new (memory) Tally{};
    std::fflush(stdout);
    for (unsigned core = 0; core < std::max(std::thread::hardware_concurrency(), 1u); ++core) {
        if (fork() != 0) continue;
        sweep.WalkUntilNoneIsLeft(tally);
        std::exit(HasFailure());
    }
    for (int status = 0; wait(&status) > 0;) EXPECT_EQ(status, 0) << "A walk failed; see above.";

    fmt::print("refusal sweep: {} cases, {} stuck\n", tally.cases.load(), tally.stuck.load());
    EXPECT_GE(tally.cases, sweep.Requests().size() * std::size(mishaps));
    munmap(memory, sizeof(Tally));
}

} // namespace
} // namespace orvane::test
