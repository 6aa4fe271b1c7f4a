/*
 * Brings the party screen up and handles its back button. `StartUp` fetches what the player owns,
 * loads the archives, builds the base panel and only then uncovers the screen. If a fetch fails,
 * it goes back before anything is loaded.
 */
#include "game/screens/party/PartySceneController.h"

#include "engine/scene/Attributes.h"
#include "engine/scene/ElementType.h"
#include "game/data/user/StoreAnswers.h"
#include "game/data/user/UserContainer.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/character/list/StrengthMainController.h"
#include "game/screens/party/MainPartyBasePanelController.h"
#include "game/server/Send.h"

namespace orvane {

namespace {
const auto partySceneElement = ElementType::Behaviour<PartySceneController>("PartySceneController");
} // namespace

void PartySceneController::OnClickHeaderBackButton() {
    // `basePanel` is empty until `StartUp` has built it, so a press before then goes straight to
    // the base class.
    if (basePanel && basePanel->IsListOpen())
        basePanel->CloseList();
    else
        SceneBaseController::OnClickHeaderBackButton();
}

void PartySceneController::Read(const Attributes& attributes) {
    canvas = attributes.Part("canvas");
}

Routine PartySceneController::StartUp() {
    // First, as what the player owns decides which archives are needed.
    if (!co_await FetchPossessions()) co_return GoBackUnopened();
    assets = co_await AppAssetManager::Load(Archives::party);
    assets.Add(co_await StrengthMainController::LoadResources());

    AppSound::PlayBgm(AppSound::bgm_mainbgm, "Mypage");
    // This has to follow the loading, as the panel's templates are in the party archive.
    basePanel = MainPartyBasePanelController::Create(*canvas);
    co_await UncoverScreen();
    PlayNamed(basePanel->GetNode(), "In");
}

// Each request waits for the answer to the one before, and the first failure ends the sequence
// with false, so later requests are not sent.
Task<bool> PartySceneController::FetchPossessions() {
    const api::CharacterGetRequest characters{{.ignore_master_character = 1, .ignore_master_skill = 1}};
    if (!co_await Send(characters, StoreCharacters)) co_return false;
    if (!co_await Send(api::GuardianGetRequest{}, StoreGuardians)) co_return false;
    if (!co_await Send(api::WeaponGetRequest{}, StoreWeapons)) co_return false;
    co_return static_cast<bool>(co_await Send(api::ItemGetRequest{}, UserContainer::SetItemRequestResponse));
}

} // namespace orvane
