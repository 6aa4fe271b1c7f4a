// The game in a window. Where neither its settings nor its options name a server, the sample server runs inside.

#include "engine/audio/AudioDevice.h"
#include "engine/base/Clock.h"
#include "engine/base/Logger.h"
#include "engine/data/FolderLock.h"
#include "engine/data/Folders.h"
#include "engine/platform/Platform.h"
#include "engine/platform/StepPacer.h"
#include "engine/platform/Window.h"
#include "engine/scene/World.h"
#include "game/data/settings/ConnectConfig.h"
#include "game/screens/debug/InitLoadEditor.h"
#include "game/screens/party/PartySaves.h"
#include "game/shell/Client.h"
#include "game/ui/layers/LayerController.h"
#include "game/ui/layers/WaitingIndicator.h"
#include "program/CommandLine.h"
#include "program/StartFailure.h"
#include "program/TapScript.h"
#include "sample/server/SampleServer.h"
#include "sample/server/Tables.h"

#include <atomic>
#include <chrono>
#include <cstdio>
#include <ctime>
#include <functional>
#include <thread>

namespace orvane {
namespace {

#ifdef ORVANE_DEVELOPMENT
constexpr LogLevel quietestShown = LogLevel::Trace;
#else
constexpr LogLevel quietestShown = LogLevel::Warn;
#endif

// Writes the log to the terminal, with warnings and errors marked as such.
class LoggerConsole final : public Log::Logger {
public:
    void Trace(std::string_view text) override { Print("", text); }
    void Debug(std::string_view text) override { Print("", text); }
    void Info(std::string_view text) override { Print("", text); }
    void Warn(std::string_view text) override { Print("warning: ", text); }
    void Error(std::string_view text) override { Print("error: ", text); }
    void Fatal(std::string_view text) override { Print("error: ", text); }

private:
    // A terminal that has gone away is no reason to throw.
    static void Print(std::string_view mark, std::string_view text) {
        std::fputs(fmt::format("{}{}\n", mark, text).c_str(), stderr);
    }
};

// Seconds. Under the cover the game takes 120 steps a second, which is more than anybody can see.
constexpr double shortestPicture = 1.0 / 60;
// Nobody watches a run that taps by itself, and without a graphics card the pictures are most of its time.
constexpr double unwatchedPicture = 2;
// For party edits, of which each is an answer's time on its way.
constexpr double longestFarewell = 10;

// In seconds. `std::chrono::steady_clock` stands still while the machine sleeps, and the server's clock does not.
double WallTime() {
    timespec time{};
    clock_gettime(CLOCK_BOOTTIME, &time);
    return static_cast<double>(time.tv_sec) + time.tv_nsec * 1e-9;
}

// Until the player closes the window, or `isDone` says so after a picture.
void RunFrames(World& world, Window& window, const CommandLine& options, const std::function<bool()>& isDone) {
    const double betweenPictures = options.taps.empty() ? shortestPicture : unwatchedPicture;
    const auto now = [start = WallTime() - Clock::RealTime()] { return WallTime() - start; };

    double lastPicture = -1;
    while (window.PollEvents()) {
        AudioDevice::Tend();
        const int steps = StepPacer::StepsDue(now());
        for (int step = 1; step < steps; ++step) {
            world.Step();
            // Real time jumps after a slow step, or the next answer would misjudge the server's clock.
            StepPacer::StepsDue(now());
        }
        if (steps > 0 && now() - lastPicture < betweenPictures) {
            world.Step();
        } else if (steps > 0) {
            lastPicture = now();
            world.Step([&] { window.Draw(); });
            if (isDone()) return;
        }
        std::this_thread::sleep_for(std::chrono::duration<double>(StepPacer::SecondsUntilNextStep(now())));
    }
}

// Nobody waits for a save while the game runs. Whoever closes the window once more does not wait for it here either.
void SendPartyEdits(World& world, Window& window, const CommandLine& options) {
    const PartySaves& saves = Service<PartySaves>();
    if (!saves.AreDue()) return;
    const WaitingIndicator waiting;
    const double end = WallTime() + longestFarewell;
    RunFrames(world, window, options, [&] { return !saves.AreDue() || WallTime() > end; });
}

// Why the game cannot start, for the log and for the player.
struct StartError : std::runtime_error {
    StartError(const std::string& reason, Caption told) : runtime_error(reason), told(std::move(told)) {}

    Caption told;
};

void CheckFolder(const FolderLock& lock, const std::filesystem::path& folder) {
    if (lock.IsTakenByAnother())
        throw StartError(fmt::format("another game is running with {}", folder.string()),
                         "ゲームはすでに起動しています。");
    if (!lock.CanWrite())
        throw StartError(fmt::format("{} cannot be written", folder.string()),
                         fmt::format("データを保存できません。\n{}", folder.string()));
}

// The player's own data is whole, and must not seem to be at fault.
StartError ContentError(const std::string& reason) {
    return {reason, "ゲームのファイルが見つからないか、壊れています。\nもう一度インストールしてください。"};
}

std::unique_ptr<sample::SampleServer> OpenSampleServer(const std::filesystem::path& database) {
    constexpr std::uintmax_t leastRoom = 1 << 20; // Bytes.
    try {
        return std::make_unique<sample::SampleServer>(
            sample::SampleServer::Options{.database = database, .isLive = true});
    } catch (const sample::TablesError& error) {
        throw ContentError(error.what());
    } catch (const std::system_error& error) { // No port is to be had, or no thread.
        throw StartError(error.what(), "ゲームを準備できませんでした。\n端末を再起動してください。");
    } catch (const std::exception& error) { // The database fails, or something in it is damaged.
        std::error_code unknown;
        if (std::filesystem::space(database.parent_path(), unknown).available < leastRoom)
            throw StartError(error.what(), "端末に空き容量がないため、\nゲームをはじめられません。");
        throw StartError(error.what(), fmt::format("プレイデータを読み込めません。\n{}", database.string()));
    }
}

std::unique_ptr<sample::SampleServer> PlayOnSampleServer(bool teachesNewcomers) {
    const std::filesystem::path& folder = Service<Folders>().persistent;
    std::filesystem::create_directories(folder);
    auto server = OpenSampleServer(folder / "sample_server.db");
    if (teachesNewcomers) server->TeachNewcomers();
    ConnectConfig::SetCurrentServerInfo(
        {.api = server->ApiAddress(), .cdn = server->AssetAddress(), .room = server->RoomAddress()});
    return server;
}

// Throws when the game cannot start.
void Play(const CommandLine& options) {
    std::optional<FolderLock> lock;               // Before the world, which writes the settings as it ends.
    std::unique_ptr<sample::SampleServer> server; // Before the world, so that it outlives the client.
    World world;
    Folders& folders = Service<Folders>();
    if (!options.dataFolder.empty()) folders.KeepIn(options.dataFolder);
    lock.emplace(folders.persistent);
    CheckFolder(*lock, folders.persistent);

    const auto window = Window::Open("Orvane");
    if (!window) throw std::runtime_error(window.error());
    Platform::UseDesktop();
    AudioDevice::Open();

    LaunchSettings launch{
        .apiAddress = options.apiAddress, .assetAddress = options.assetAddress, .roomAddress = options.roomAddress};
    const bool opensAScene = !options.firstScene.empty();
    if (opensAScene) launch.firstScene = InitLoadEditor::scene;
    if (!Client::Launch(launch)) throw ContentError("its content is missing or damaged");
    // Newcomers would find most scenes closed until they are taught.
    if (ConnectConfig::GetCurrentServerInfo().api.empty()) server = PlayOnSampleServer(!opensAScene);
    if (opensAScene && !InitLoadEditor::Initialize(options.firstScene)) throw std::runtime_error("--scene names none");
    world.Overlays().Start(TapInTurn(options.taps));
    RunFrames(world, **window, options,
              [&] { return world.SceneName() == options.lastScene && !LayerController::IsCovered(); });
    SendPartyEdits(world, **window, options);
}

} // namespace
} // namespace orvane

int main(int argc, char** argv) {
    using namespace orvane;
    if (argc == 2 && std::string_view(argv[1]) == "--help") {
        fmt::print("{}", CommandLine::usage);
        return 0;
    }
    const auto options = CommandLine::Parse({argv + 1, argv + argc});
    if (!options) {
        fmt::print(stderr, "{}\n{}", options.error(), CommandLine::usage);
        return 2;
    }

    std::atomic<int> errors = 0;
    const LogSink console([&](LogLevel level, std::string_view text) {
        if (level >= LogLevel::Error) ++errors;
        if (level >= quietestShown) LoggerConsole().Write(level, text);
    });
    try {
        Play(*options);
    } catch (const std::exception& error) {
        fmt::print(stderr, "Orvane cannot start: {}\n", error.what());
        const auto* known = dynamic_cast<const StartError*>(&error);
        TellWhyItCannotStart(known ? known->told : Caption(error.what()));
        return 1;
    }
    return errors > 0 && !options->lastScene.empty() ? 1 : 0;
}
