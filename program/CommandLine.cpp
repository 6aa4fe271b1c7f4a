#include "program/CommandLine.h"

#include <map>

namespace orvane {
namespace {

// "127.0.0.1:8650" of "http://127.0.0.1:8650/api/"; empty without a port.
std::string HostAndPort(std::string_view url) {
    const std::size_t scheme = url.find("://");
    if (scheme != url.npos) url.remove_prefix(scheme + 3);
    url = url.substr(0, url.find('/'));
    return url.find(':') == url.npos ? "" : std::string(url);
}

} // namespace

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
        if (arguments.size() < 2) return std::unexpected(name + " needs a value.");
        *options.at(name) = arguments[1];
    }
    if (line.apiAddress.empty() != line.assetAddress.empty()) return std::unexpected("--api and --assets go together.");
    if (line.roomAddress.empty()) line.roomAddress = HostAndPort(line.apiAddress);
    return line;
}

} // namespace orvane
