#pragma once

#include "game/media/assets/Archives.h"
#include "game/media/assets/LoadedAssets.h"
#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

// A scene for developers, which no menu leads to: `./play --scene NAME`. It has no header, and shows the panel that its
// element names, after loading the archives that it lists:
//
//     <DeveloperScene panel="SkeletonTest" archives="ab/effect/effects.ab"/>
//
// What the scene does is up to the components on that panel.
class DeveloperScene final : public SceneBaseController {
public:
    void Read(const Attributes& attributes) override;

private:
    void SceneStart() override { Start(StartUp()); }
    Routine StartUp();

    std::string panel;
    std::vector<std::string> archives{Archives::developerTools};
    LoadedAssets assets;
};

} // namespace orvane
