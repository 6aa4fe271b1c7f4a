// The sample server on its own, until it is interrupted.

#include "engine/base/Log.h"
#include "engine/base/Parsing.h"
#include "sample/server/SampleServer.h"
#include "sample/server/coop/CoopHall.h"

#include <csignal>
#include <cstdio>

int main(int count, char** arguments) {
    using namespace orvane;
    sample::SampleServer::Options options{.port = 8650, .isLive = true};
    const auto readPort = [&](std::string_view text) {
        const auto port = ParseNumber<std::uint16_t>(text);
        if (port) options.port = *port;
        return port.has_value();
    };
    const bool hasStandIns = std::string_view(arguments[count - 1]) != "--no-stand-ins";
    if (!hasStandIns) --count;
    if (count < 2 || count > 3 || arguments[1][0] == '-' || (count == 3 && !readPort(arguments[2]))) {
        fmt::print(stderr, "usage: orvane_server DATABASE_FILE [PORT] [--no-stand-ins]\n");
        return 2;
    }
    options.database = arguments[1];

    // Blocked before the server's threads exist, so that only the wait below hears them.
    sigset_t endings;
    sigemptyset(&endings);
    for (const int ending : {SIGINT, SIGTERM}) sigaddset(&endings, ending);
    pthread_sigmask(SIG_BLOCK, &endings, nullptr);

    const LogSink sink([](LogLevel, std::string_view line) { fmt::print(stderr, "{}\n", line); });
    try {
        sample::SampleServer server(options);
        server.Hall().SetStandIns(hasStandIns);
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
