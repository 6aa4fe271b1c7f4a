// The sample server on its own, until it is interrupted.

#include "engine/base/Log.h"
#include "engine/base/Parsing.h"
#include "sample/server/SampleServer.h"
#include "sample/server/coop/CoopHall.h"

#include <malloc.h>

#include <csignal>
#include <cstdio>
#include <optional>
#include <span>

namespace {

using namespace orvane;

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

} // namespace

int main(int count, char** arguments) {
    // Each call reads a whole player and lets go of it. By default the system would get that memory back every time,
    // and clearing it for the next call takes as long as the call itself.
    mallopt(M_TRIM_THRESHOLD, 64 << 20);
    mallopt(M_TOP_PAD, 4 << 20);

    const auto settings = Read({arguments + 1, arguments + count});
    if (!settings) {
        fmt::print(stderr, "usage: orvane_server DATABASE_FILE [PORT] [--no-stand-ins] [--address https://HOST/]\n");
        return 2;
    }

    // Blocked before the server's threads exist, so that only the wait below hears them.
    sigset_t endings;
    sigemptyset(&endings);
    for (const int ending : {SIGINT, SIGTERM}) sigaddset(&endings, ending);
    pthread_sigmask(SIG_BLOCK, &endings, nullptr);

    const LogSink sink([](LogLevel, std::string_view line) { fmt::print(stderr, "{}\n", line); });
    try {
        sample::SampleServer server(settings->server);
        server.Hall().SetStandIns(settings->hasStandIns);
        server.TeachNewcomers();
        fmt::print("api {}\ncdn {}\nrooms {}\n", server.ApiAddress(), server.AssetAddress(), server.RoomAddress());
        std::fflush(stdout);
        int heard = 0;
        return sigwait(&endings, &heard);
    } catch (const std::exception& error) {
        Log::Fatal("{}", error.what());
        return 1;
    }
}
