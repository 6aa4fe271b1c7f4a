#include "engine/base/DateTime.h"
#include "engine/base/Log.h"
#include "engine/data/TextAsset.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/LoadedAssets.h"
#include "game/media/assets/PathConstant.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/rewards/loginbonus/LoginBonusSheet.h"
#include "game/screens/rewards/loginbonus/LoginBonusUIController.h"
#include "game/server/Send.h"
#include "game/server/requests/PlayerRequests.h"
#include "game/shell/flow/CommonSceneStates.h"
#include "game/shell/flow/SceneBaseController.h"
#include "game/shell/flow/SceneProcState.h"
#include "game/shell/menu/CommonHeader.h"
#include "game/ui/icon/ArchivePicture.h"

namespace orvane {
namespace {

// Where a player passes after the login, and from home when a new bonus has come due. It asks the server for the
// bonuses, shows one panel for each kind while the favourite character says hello, and leaves for the resume router.
// With nothing to show, or when a call goes wrong, the cover does not even open.
class LoginBonusSceneController final : public SceneBaseController {
public:
    bool ContainsLoginBonus(LoginBonusType type) const { return LoginBonusSheet::Of(responseLoginBonus, type).IsDue(); }
    // Ends the state whose panel the player has closed.
    void GoNextState() { StateMachine().Report("Next"); }
    // No zone is applied.
    static std::string GetDateTimeString(std::int64_t serverTime, std::string_view format);

    // What its states hand on to each other.
    LoginBonusSheet::Answer responseLoginBonus;
    Shared<api::UserCharacter> favorite; // Of this visit's answer, which may name none.
    Handle<LoginBonusUIController> uiController;
    LoadedAssets assets;
    std::string voiceSheet; // Of the favourite character, while it is added.

private:
    void SceneStart() override;
    void SceneDestroy() override;
};

using Scene = LoginBonusSceneController;

const auto loginBonusSceneElement = ElementType::Behaviour<LoginBonusSceneController>("LoginBonusSceneController");

constexpr std::array allTypes{LoginBonusType::Regular, LoginBonusType::Beginners, LoginBonusType::Comeback,
                              LoginBonusType::LimitedComeback};

// Absent when the player has no favourite, or one that the master data does not know.
MasterRow<api::CacheMasterCharacter> FavoriteMaster(const Scene& scene) {
    return scene.favorite ? MasterContainer::GetCharacterMaster(scene.favorite->character_id) : nullptr;
}

void StoreFavorite(const api::MypageGetRequest::ResponseParam& answer) {
    if (answer.favorite_character) GlobalMemoryData::Player().favoriteCharacter = *answer.favorite_character;
}

// Asks for the bonuses and, if there are any, for the favourite character. Reports "Next"; or "Skip" when there
// are none, or when a call is refused or fails.
class LoginBonusRequestState final : public SceneProcState {
public:
    void OnStart() override;

private:
    Routine CallApi();
    Task<bool> RequestBonus();
    Task<bool> RequestFavoriteCharacter();
    Routine LoadVoice();
    SendOptions SkipOnTrouble();
};

// Builds the panel, closed.
class LoginBonusResourceLoadState final : public SceneProcState {
public:
    void OnStart() override { Start(Load()); }

private:
    Routine Load();
};

// Starts the music and opens the cover.
class LoginBonusFadeInState final : public SceneProcState {
public:
    void OnStart() override { Start(FadeIn()); }

private:
    Routine FadeIn();
};

// Shows one kind of bonus until the player closes it; without that bonus it ends at once.
class LoginBonusPanelState final : public SceneProcState {
public:
    LoginBonusPanelState(LoginBonusType type, std::string name) : type(type), name(std::move(name)) {}

    void OnStart() override;
    std::string Name() const override { return name; }

private:
    LoginBonusType type;
    std::string name;
};

// Two steps that the scene's machine does not use at present: one ends at once, the other never.
class LoginBonusLoadState final : public SceneProcState {
public:
    void OnStart() override { SetResult("Next"); }
};
class LoginBonusRunState final : public SceneProcState {};

class LoginBonusFinishState final : public SceneProcState {
public:
    void OnStart() override { SceneController().ChangeScene(SceneFlow::Trigger::LeaveBonus); }
};

} // namespace

std::string LoginBonusSceneController::GetDateTimeString(std::int64_t serverTime, std::string_view format) {
    return DateTime::FromUnixSeconds(serverTime).ToString(format);
}

void LoginBonusSceneController::SceneStart() {
    SceneProcStateMachine& machine = StateMachine();
    auto& start = machine.Add<CommonSceneEmptyState>();
    auto& request = machine.Add<LoginBonusRequestState>();
    auto& load = machine.Add<LoginBonusResourceLoadState>();
    auto& finish = machine.Add<LoginBonusFinishState>();

    machine.Chain({&start, &request});
    machine.Register(request, {{"Next", load}, {"Skip", finish}});
    machine.Chain({
        &load,
        &machine.Add<LoginBonusFadeInState>(),
        &machine.Add<LoginBonusPanelState>(LoginBonusType::Regular, "LoginBonusRegularState"),
        &machine.Add<LoginBonusPanelState>(LoginBonusType::Beginners, "LoginBonusBeginnerState"),
        &machine.Add<LoginBonusPanelState>(LoginBonusType::Comeback, "LoginBonusComebackState"),
        &machine.Add<LoginBonusPanelState>(LoginBonusType::LimitedComeback, "LoginBonusLimitedComebackState"),
        &finish,
    });
    machine.SetDefaultState(start);
}

void LoginBonusSceneController::SceneDestroy() {
    if (!voiceSheet.empty()) AppSound::RemoveSound(voiceSheet);
}

void LoginBonusRequestState::OnStart() {
    if (const Handle<CommonHeader> header = CommonHeader::Instance()) header->Reset();
    Start(CallApi());
}

Routine LoginBonusRequestState::CallApi() {
    const bool isShown = co_await RequestBonus() && co_await RequestFavoriteCharacter();
    if (!isShown) co_return SetResult("Skip");
    co_await LoadVoice();
    SetResult("Next");
}

// A bonus is no reason to keep the player out of the game: what the server has granted lies in the present box.
SendOptions LoginBonusRequestState::SkipOnTrouble() {
    const auto onError = [this] {
        Log::Debug("ログインボーナスAPIエラー");
        SetResult("Skip");
    };
    return {.handlesRefusals = true, .onFailure = {this, onError}};
}

Task<bool> LoginBonusRequestState::RequestBonus() {
    const auto answer = co_await Send(api::BonusGetLoginRequest{}, SkipOnTrouble());
    if (!answer) co_return false;

    Scene& scene = SceneController<Scene>();
    scene.responseLoginBonus = *answer;
    co_return std::ranges::any_of(allTypes, [&](LoginBonusType type) { return scene.ContainsLoginBonus(type); });
}

Task<bool> LoginBonusRequestState::RequestFavoriteCharacter() {
    const api::MypageGetRequest request{{.get_flags = CommonConstant::GET_MYPAGE_RESPONSE::FAVORITE_CHARACTER}};
    const auto answer = co_await Send(request, StoreFavorite, SkipOnTrouble());
    if (answer) SceneController<Scene>().favorite = answer->favorite_character;
    co_return bool(answer);
}

Routine LoginBonusRequestState::LoadVoice() {
    Scene& scene = SceneController<Scene>();
    const auto favorite = FavoriteMaster(scene);
    if (!favorite) co_return;

    const std::string path = UserContainer::GetCharacterKeyVoice(favorite->character_id);
    const LoadedAssets voice = co_await AppAssetManager::Load(path);
    const auto cueSheet = voice.Get<TextAsset>("main");
    if (!cueSheet) co_return;

    scene.assets.Add(voice);
    scene.voiceSheet = UserContainer::GetCharacterVoiceCueSheetName(path);
    AppSound::AddSound(scene.voiceSheet, cueSheet->text);
}

Routine LoginBonusResourceLoadState::Load() {
    Scene& scene = SceneController<Scene>();
    const auto favorite = FavoriteMaster(scene);
    const std::string hostPath = favorite ? favorite->resource_path : "";
    const LoadedAssets assets = co_await AppAssetManager::Load(
        {LoginBonusUIController::AssetPath, PathConstant::Common::UI::IconFrame::Path, hostPath});

    scene.assets.Add(assets);
    Node& canvas = *Part<Node>(scene.GetNode(), "Canvas");
    auto& display = Instantiate(LoginBonusUIController::AssetUI, canvas).Add<LoginBonusUIController>();
    display.SetContent(scene.responseLoginBonus);
    display.SetHost(assets.Get<Sprite>(GladPictureIn(hostPath)));
    display.Closed.Connect(&scene, [&scene] { scene.GoNextState(); });
    scene.uiController = display;

    co_await EndOfFrame();
    SetResult("Next");
}

Routine LoginBonusFadeInState::FadeIn() {
    AppSound::PlayBgm(AppSound::bgm_mainbgm, "LoginBonus");
    co_await UncoverScreen();
    SetResult("Next");
}

void LoginBonusPanelState::OnStart() {
    Scene& scene = SceneController<Scene>();
    if (!scene.ContainsLoginBonus(type)) return SetResult("Next");

    scene.uiController->Open(type);
    if (type == LoginBonusType::Regular && !scene.voiceSheet.empty())
        AppSound::PlayVoiceUserCharacter(scene.favorite->user_character_id, AppSound::VoiceTarget::player,
                                         AppSound::Situation::FIRST_LOGIN, "loginBonus");
}

} // namespace orvane
