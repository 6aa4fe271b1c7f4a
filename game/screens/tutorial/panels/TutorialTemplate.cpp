/*
 * Finds a template by its name and instantiates it; a failed lookup throws with that name before
 * anything is built.
 */
#include "game/screens/tutorial/panels/TutorialTemplate.h"

#include "engine/scene/Template.h"
#include "game/media/assets/AppAssetManager.h"

namespace orvane {

Node& InstantiateForTutorial(std::string_view templateName) {
    const auto look = AppAssetManager::GetAsset<Template>(templateName);
    if (!look) throw std::runtime_error("there is no template " + std::string(templateName));
    return look->Instantiate();
}

} // namespace orvane
