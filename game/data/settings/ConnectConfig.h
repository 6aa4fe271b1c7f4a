#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace orvane {

// Which servers the client talks to: one entry of the built-in settings "ConnectConfig/connect".
class ConnectConfig {
public:
    // Paths are appended to the addresses as they stand, so each ends in "/".
    struct ServerInfo {
        std::string name;
        std::string api;
        std::string cdn;
        std::string chat;
        std::string room; // The room service, as "host:port"; empty where it is that of `api`.
    };

    static constexpr std::string_view DefaultServer = "cbt";

    // Reads the settings and selects the default entry. Without one it logs, and every request fails.
    static void Initialize();

    // The first entry of that name.
    static std::optional<ServerInfo> GetConnect(std::string_view name);

    // All requests and downloads from now on go there.
    static void SetCurrentServerInfo(ServerInfo server);
    static const ServerInfo& GetCurrentServerInfo();

    // Where to fetch a picture that the server names by a full address or by a path on the asset server.
    static std::string AssetAddress(std::string_view addressOrPath);

    // No caller yet.
    static void RemoveConnect(std::string_view name);
};

} // namespace orvane
