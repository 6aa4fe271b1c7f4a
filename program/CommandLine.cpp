/*
 * Takes the arguments as pairs of option and value, writes each value to the field its option
 * points to, and stops with a message at the first that does not fit.
 */
#include "program/CommandLine.h"

#include <map>

namespace orvane {

std::expected<CommandLine, std::string> CommandLine::Parse(std::span<char* const> arguments) {
    CommandLine line;
    const std::map<std::string_view, std::string*> options{
        {"--api", &line.apiAddress},    {"--assets", &line.assetAddress},
        {"--rooms", &line.roomAddress}, {"--data", &line.dataFolder},
        {"--tap", &line.taps},          {"--scene", &line.firstScene},
        {"--quit-at", &line.lastScene}};
    for (; !arguments.empty(); arguments = arguments.subspan(2)) {
        const std::string name = arguments[0];
        if (!options.contains(name)) return std::unexpected("There is no option " + name + ".");
        // This also keeps `subspan(2)` within the arguments. An option given twice keeps its later
        // value.
        if (arguments.size() < 2) return std::unexpected(name + " needs a value.");
        *options.at(name) = arguments[1];
    }
    if (line.apiAddress.empty() != line.assetAddress.empty()) return std::unexpected("--api and --assets go together.");
    return line;
}

} // namespace orvane
