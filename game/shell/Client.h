#pragma once

#include <string>

namespace orvane {

// What a launch may set differently from the packed settings. An empty address keeps that of the settings.
struct LaunchSettings {
    std::string apiAddress;   // Of the game server.
    std::string assetAddress; // Of the asset server.
    std::string firstScene = "LogoScene";
    std::string roomAddress; // Of the room service.
};

// The whole client: what `main` and the journeys start.
class Client {
public:
    // Boots the framework and the app shell in the current world and loads the first scene, which starts with the next
    // step. The content and data folders must be set before. False, with the reason in the log, when the packed content
    // is unusable or has no such scene.
    [[nodiscard]] static bool Launch(const LaunchSettings& settings = {});
};

} // namespace orvane
