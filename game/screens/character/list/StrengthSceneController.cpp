/*
 * Brings up the strengthening scene in a fixed order: fetch the player's data that is missing,
 * start the music, load the assets, build the panel, uncover the screen. If a fetch fails, it goes
 * back before anything is loaded or built.
 */
#include "game/screens/character/list/StrengthSceneController.h"

#include "engine/scene/ElementType.h"
#include "game/data/user/StoreAnswers.h"
#include "game/data/user/UserContainer.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/character/list/StrengthMainController.h"
#include "game/server/Send.h"

namespace orvane {

namespace {

const auto strengthSceneElement = ElementType::Behaviour<StrengthSceneController>("StrengthSceneController");

} // namespace

void StrengthSceneController::Read(const Attributes& attributes) {
    canvas = attributes.Part("canvas");
}

Routine StrengthSceneController::StartUp() {
    if (!co_await FetchWhatIsMissing()) co_return GoBackUnopened();
    AppSound::PlayBgm(AppSound::bgm_mainbgm, "Mypage");
    // Held in a member, as the lists need the assets long after this routine has ended.
    assets = co_await StrengthMainController::LoadResources();

    // The pointer form of any_cast gives null when the parameter holds another type or nothing.
    // `wished` points into the parameter, so it must be read before the parameter is cleared.
    const auto* wished = std::any_cast<StrengthType>(&GetSceneStateParam());
    StrengthMainController::Create(*canvas).Initialize(*canvas, wished ? *wished : StrengthType::Character);
    if (wished) SetSceneStateParam({});

    co_await UncoverScreen();
}

Task<bool> StrengthSceneController::FetchWhatIsMissing() {
    using User = UserContainer;
    const api::CharacterGetRequest characters{{.ignore_master_character = 1, .ignore_master_skill = 1}};
    // An empty list counts as not yet fetched, so a player who owns none of a kind is asked about
    // again on each start.
    if (User::GetCharacterList().empty())
        if (!co_await Send(characters, StoreCharacters)) co_return false;
    if (User::GetGuardianList().empty())
        if (!co_await Send(api::GuardianGetRequest{}, StoreGuardians)) co_return false;
    if (User::GetWeaponList().empty())
        if (!co_await Send(api::WeaponGetRequest{}, StoreWeapons)) co_return false;
    // One answer serves both materials and goods, so either being empty calls for it.
    if (User::GetUserMaterialList().empty() || User::GetUserGoodsList().empty())
        if (!co_await Send(api::ItemGetRequest{}, User::SetItemRequestResponse)) co_return false;
    co_return true;
}

} // namespace orvane
