#include "engine/base/Parsing.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/media/assets/LoadedAssets.h"
#include "game/shell/flow/SceneBaseController.h"
#include "game/shell/menu/CommonHeader.h"

namespace orvane {
namespace {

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

const auto developerSceneElement = ElementType::Behaviour<DeveloperScene>("DeveloperScene");

} // namespace

void DeveloperScene::Read(const Attributes& attributes) {
    panel = attributes.String("panel");
    const std::string paths = attributes.String("archives");
    for (const std::string_view path : SplitWords(paths)) archives.emplace_back(path);
}

Routine DeveloperScene::StartUp() {
    if (const Handle<CommonHeader> header = CommonHeader::Instance()) header->HideAtOnce();
    assets = co_await AppAssetManager::Load(archives);
    Instantiate("DebugBackdrop", GetNode());
    if (!panel.empty()) Instantiate(panel, GetNode());
    co_await UncoverScreen();
}

} // namespace orvane
