#pragma once

#include "engine/base/Routine.h"
#include "game/ui/layers/LayerController.h"

#include <string>

namespace orvane {

// Chooses what the loading cover shows while a scene prepares, and fetches it.
class SceneIllustLoader {
public:
    static LayerController::IllustType Choose(std::string_view scene, std::string_view sceneLeftLast);
    // Ends when the illustration is on the cover, or when it is clear that there will be none.
    static Task<> LoadIllust(std::string scene, std::string sceneLeftLast);
};

} // namespace orvane
