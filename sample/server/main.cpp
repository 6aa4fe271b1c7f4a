// The sample server on its own, until it is interrupted.

#include "engine/base/Log.h"
#include "engine/base/Parsing.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "game/server/CommonConstant.h"
#include "sample/server/SampleServer.h"
#include "sample/server/coop/CoopHall.h"

#include <malloc.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <csignal>
#include <cstdio>
#include <expected>
#include <optional>
#include <span>

namespace {

using namespace orvane;

constexpr const char* usage = R"(usage: orvane_server DATABASE_FILE [PORT] [OPTIONS]

  PORT                       of calls and files, and by UDP of the rooms; 8650
  --address https://HOST/    where players find it behind a proxy
  --no-stand-ins             nobody but players fights the bosses of others

The server's user may write DATABASE_FILE.switches while people play, to close the game, or to ask for an update or for
agreement to new terms. What it says holds a second later, and until it says otherwise or is removed:

  {"maintenance": {"type": 2, "start_time": 1798437600, "end_time": 1798444800}, "newVersion": "1.1.0", "termsVersion": 2}
)";

// The operator's orders, in a file beside the database.
class SwitchFile {
public:
    explicit SwitchFile(const std::filesystem::path& database) : file(database.string() + ".switches") {}

    // Nothing while it says the same. Throws when it cannot be read or makes no sense.
    std::optional<sample::Switches> Changes() {
        const auto text = Text();
        if (text == known) return std::nullopt;
        known = text;
        if (!text) throw std::runtime_error(text.error());
        auto switches = sample::Switches::Read(*text);
        if (!switches) throw std::runtime_error(fmt::format("{}: {}", file.string(), switches.error()));
        Log::Info("{}: now {}", file.string(), ToJson(*switches));
        return std::move(*switches);
    }

private:
    // In a folder that others share, anybody could lay such a file there, and close or open the game.
    static bool IsFromOperator(const struct stat& entry) {
        const bool isOwn = entry.st_uid == geteuid() || entry.st_uid == 0;
        return isOwn && (entry.st_mode & (S_IWGRP | S_IWOTH)) == 0;
    }

    std::expected<std::string, std::string> Text() {
        struct stat entry{};
        const bool isThere = lstat(file.c_str(), &entry) == 0, isStrange = isThere && !IsFromOperator(entry);
        if (isStrange && !wasStrange)
            Log::Warn("{} does not count: it must belong to the server's user or to root, and nobody else may write it",
                      file.string());
        wasStrange = isStrange;
        if (isStrange) return known;
        return isThere ? Files::Read(file) : "{}";
    }

    const std::filesystem::path file;
    std::expected<std::string, std::string> known = "{}";
    bool wasStrange = false;
};

struct Settings {
    sample::SampleServer::Options server{.port = 8650, .isLive = true};
    bool hasStandIns = true;
};

// Nothing when they make no sense.
std::optional<Settings> Read(std::span<char*> arguments) {
    Settings settings;
    for (std::size_t place = 0; place < arguments.size(); ++place) {
        const std::string_view word = arguments[place];
        const bool isLast = place + 1 == arguments.size();
        const auto port = ParseNumber<std::uint16_t>(word);
        if (word == "--no-stand-ins")
            settings.hasStandIns = false;
        else if (word == "--address" && !isLast)
            settings.server.address = arguments[++place];
        else if (settings.server.database.empty() && !word.starts_with('-'))
            settings.server.database = word;
        else if (port)
            settings.server.port = *port;
        else
            return std::nullopt;
    }
    const std::string& address = settings.server.address;
    const bool isAddress = address.empty() || (address.starts_with("http") && address.ends_with('/'));
    return isAddress && !settings.server.database.empty() ? std::optional(settings) : std::nullopt;
}

// What a mistaken file was to say is unknown. If it was to close the game, whoever plays now could lose what they win.
sample::Switches SwitchesAtStart(SwitchFile& switches) {
    try {
        return switches.Changes().value_or(sample::Switches());
    } catch (const std::exception& mistake) {
        Log::Error("The game is closed until this is mended: {}", mistake.what());
        return {.maintenance = {.type = CommonConstant::MAINTENANCE_TYPE::EMERGENCY}};
    }
}

// A mistake in the file changes nothing.
void Follow(SwitchFile& switches, sample::SampleServer& server) {
    try {
        if (auto changes = switches.Changes()) server.Set(std::move(*changes));
    } catch (const std::exception& mistake) {
        Log::Error("All stays as it is: {}", mistake.what());
    }
}

} // namespace

int main(int count, char** arguments) {
    // Each call reads a whole player and lets go of it. By default the system would get that memory back every time,
    // and clearing it for the next call takes as long as the call itself.
    mallopt(M_TRIM_THRESHOLD, 64 << 20);
    mallopt(M_TOP_PAD, 4 << 20);

    if (count == 2 && std::string_view(arguments[1]) == "--help") {
        fmt::print("{}", usage);
        return 0;
    }
    auto settings = Read({arguments + 1, arguments + count});
    if (!settings) {
        fmt::print(stderr, "{}", usage);
        return 2;
    }

    // Blocked before the server's threads exist, so that only the wait below hears them.
    sigset_t endings;
    sigemptyset(&endings);
    for (const int ending : {SIGINT, SIGTERM}) sigaddset(&endings, ending);
    pthread_sigmask(SIG_BLOCK, &endings, nullptr);

    const LogSink sink([](LogLevel, std::string_view line) { fmt::print(stderr, "{}\n", line); });
    try {
        SwitchFile switches(settings->server.database);
        settings->server.switches = SwitchesAtStart(switches);
        sample::SampleServer server(settings->server);
        server.Hall().SetStandIns(settings->hasStandIns);
        server.TeachNewcomers();
        fmt::print("api {}\ncdn {}\nrooms {}\n", server.ApiAddress(), server.AssetAddress(), server.RoomAddress());
        std::fflush(stdout);
        constexpr timespec second{.tv_sec = 1};
        while (sigtimedwait(&endings, nullptr, &second) < 0) Follow(switches, server);
        return 0;
    } catch (const std::exception& error) {
        Log::Fatal("{}", error.what());
        return 1;
    }
}
