/*
 * Holds the start options as plain strings, where an empty one counts as not given, together with
 * the help text that `main` prints on request or after a failed `Parse`.
 */
#pragma once

#include <expected>
#include <span>
#include <string>
#include <string_view>

namespace orvane {

// What the program was started with.
struct CommandLine {
    static constexpr std::string_view usage = R"(Usage: orvane [options]
  --api URL        play on this game server instead of the sample server inside the program
  --assets URL     the asset server that goes with it
  --rooms ADDRESS  the room service that goes with it, as HOST:PORT, unless it is at the host and port of --api
  --data FOLDER    keep settings, downloads and the sample server's players here
  --tap PART,PART  tap these parts in turn, each as soon as it can be reached
  --scene NAME     open this scene after the first load, without logo and title (docs/code/debug.md)
  --quit-at SCENE  end once this scene has been shown; the exit code tells whether errors were logged
)";

    // Expects the arguments without the program's own name.
    static std::expected<CommandLine, std::string> Parse(std::span<char* const> arguments);

    std::string apiAddress;
    std::string assetAddress;
    std::string roomAddress;
    std::string dataFolder;
    // When this is not empty, `main` also draws far fewer pictures.
    std::string taps;
    std::string firstScene;
    // Without it, errors in the log do not change the exit code.
    std::string lastScene;
};

} // namespace orvane
