/*
 * Reads the list of servers from the built-in settings, picks one and points both the API session
 * and the resource loader at it. The list and a separate copy of the current entry live in one
 * shared Connections service. Initialize has to run before the list is searched or an asset
 * address is built, since both are empty until then.
 */
#include "game/data/settings/ConnectConfig.h"

#include "engine/base/Log.h"
#include "engine/base/Services.h"
#include "engine/data/Record.h"
#include "engine/data/TextAsset.h"
#include "game/framework/http/Http.h"
#include "game/framework/resource/Resource.h"
#include "game/framework/resource/ResourceLoader.h"
#include "game/server/ApiSession.h"

namespace orvane {

namespace {

constexpr std::string_view configFilePath = "ConnectConfig/connect";

struct ConnectServer {
    std::vector<ConnectConfig::ServerInfo> serverList;
};

struct Connections {
    // Compares names exactly and gives the end of the list when none matches, which callers test
    // before use.
    auto Find(std::string_view name) {
        return std::ranges::find(settings.serverList, name, &ConnectConfig::ServerInfo::name);
    }

    ConnectServer settings;
    ConnectConfig::ServerInfo current;
};

// "127.0.0.1:8650" of "http://127.0.0.1:8650/api/".
std::string HostAndPort(std::string_view url) {
    const std::size_t scheme = url.find("://");
    if (scheme == url.npos) return "";
    // Chosen while the scheme is still part of the text, and used only if no port is given: host
    // "example" under https becomes "example:443".
    const std::string_view port = url.starts_with("https") ? ":443" : ":80";
    url.remove_prefix(scheme + 3);
    url = url.substr(0, url.find('/'));
    return fmt::format("{}{}", url, url.contains(':') ? "" : port);
}

} // namespace

void ConnectConfig::Initialize() {
    if (const auto file = BuiltinAssets::Get<TextAsset>(configFilePath)) {
        const auto read = ReadJson(file->text, Service<Connections>().settings);
        if (!read) Log::Error("{}: {}", file->path, read.error());
    }
    // Runs even if the file is missing or unreadable; the lookup then finds nothing and an entry
    // with empty addresses is selected.
    const std::optional<ServerInfo> server = GetConnect(DefaultServer);
    if (!server) Log::Error("{} names no server \"{}\"", configFilePath, DefaultServer);
    SetCurrentServerInfo(server.value_or(ServerInfo{}));
}

std::optional<ConnectConfig::ServerInfo> ConnectConfig::GetConnect(std::string_view name) {
    Connections& connections = Service<Connections>();
    const auto server = connections.Find(name);
    if (server == connections.settings.serverList.end()) return std::nullopt;
    return *server;
}

// Removes the first match only. The current server is a copy and stays in use.
void ConnectConfig::RemoveConnect(std::string_view name) {
    Connections& connections = Service<Connections>();
    const auto server = connections.Find(name);
    if (server != connections.settings.serverList.end()) connections.settings.serverList.erase(server);
}

// An empty room is derived from the API address before the entry is stored. The move comes last
// because both connections still read from it.
void ConnectConfig::SetCurrentServerInfo(ServerInfo server) {
    if (server.room.empty()) server.room = HostAndPort(server.api);
    Service<ApiSession>().apiConnection = kernel::Http::Connect(server.api);
    ResourceLoader::Global().SetConnection(kernel::Http::Connect(server.cdn));
    Service<Connections>().current = std::move(server);
}

// The reference shows the new values after the next SetCurrentServerInfo; copy the entry to keep
// the old ones.
const ConnectConfig::ServerInfo& ConnectConfig::GetCurrentServerInfo() {
    return Service<Connections>().current;
}

std::string ConnectConfig::AssetAddress(std::string_view addressOrPath) {
    if (addressOrPath.starts_with("http://") || addressOrPath.starts_with("https://"))
        return std::string(addressOrPath);
    // The cdn address ends in "/", so "/img/a.png" loses its slash to avoid a double one.
    if (addressOrPath.starts_with('/')) addressOrPath.remove_prefix(1);
    return GetCurrentServerInfo().cdn + std::string(addressOrPath);
}

} // namespace orvane
