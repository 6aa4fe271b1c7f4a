#include "game/screens/debug/DeveloperScene.h"

#include "engine/base/Parsing.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/shell/menu/CommonHeader.h"

namespace orvane {

namespace {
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
