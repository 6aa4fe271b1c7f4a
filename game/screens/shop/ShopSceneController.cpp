#include "game/screens/shop/ShopSceneController.h"

#include "engine/scene/Attributes.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/media/assets/PathConstant.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/shop/ShopUIController.h"
#include "game/server/Send.h"
#include "game/server/requests/WeaponRequests.h"
#include "game/ui/icon/ArchivePicture.h"

namespace orvane {
namespace {

const auto shopSceneElement = ElementType::Behaviour<ShopSceneController>("ShopSceneController");

// Empty for a player without a favourite; then nobody stands there.
std::string NavigatorArchive() {
    const int characterId = GlobalMemoryData::Player().favoriteCharacter.character_id;
    return characterId != 0 ? UserContainer::GetCharacterKey(characterId) : "";
}

Task<bool> LearnWeaponLimit() {
    if (UserContainer::WeaponUpperLimit() != 0) co_return true;
    const auto answer = co_await Send(api::WeaponGetRequest{});
    if (answer) UserContainer::SetWeaponUpperLimit(answer->upper_limit);
    co_return bool(answer);
}

} // namespace

void ShopSceneController::Read(const Attributes& attributes) {
    canvas = attributes.Part("canvas");
}

Routine ShopSceneController::StartUp() {
    AppSound::PlayBgm(AppSound::bgm_mainbgm, "Mypage");
    const std::string navigator = NavigatorArchive();
    assets = co_await AppAssetManager::Load({Archives::shop, navigator});
    if (!co_await LearnWeaponLimit()) {
        ChangeScene(SceneFlow::Trigger::Back);
        co_return;
    }

    Instantiate(PathConstant::Common::UI::AssetBG, *canvas);
    const Handle<ShopUIController> top = ShopUIController::Create(*canvas, *this);
    top->ShowNavigator(assets.Get<Sprite>(GladPictureIn(navigator)));
    co_await UncoverScreen();
    top->StartTweenIn();
}

} // namespace orvane
