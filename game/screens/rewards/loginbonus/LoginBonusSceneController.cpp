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
#include "game/shell/flow/SceneBaseController.h"
#include "game/shell/menu/CommonHeader.h"
#include "game/ui/icon/ArchivePicture.h"

namespace orvane {
namespace {

constexpr std::array allTypes{LoginBonusType::Regular, LoginBonusType::Beginners, LoginBonusType::Comeback,
                              LoginBonusType::LimitedComeback};

void StoreFavorite(const api::MypageGetRequest::ResponseParam& answer) {
    if (answer.favorite_character) GlobalMemoryData::Player().favoriteCharacter = *answer.favorite_character;
}

// Where a player passes after the login, and from home when a new bonus has come due. It asks the server for the
// bonuses, shows one panel for each kind while the favourite character says hello, and leaves for the resume router.
// With nothing to show, or when a call goes wrong, the cover does not even open.
class LoginBonusSceneController final : public SceneBaseController {
public:
    bool ContainsLoginBonus(LoginBonusType type) const { return LoginBonusSheet::Of(responseLoginBonus, type).IsDue(); }
    // No caller yet. No zone is applied.
    static std::string GetDateTimeString(std::int64_t serverTime, std::string_view format) {
        return DateTime::FromUnixSeconds(serverTime).ToString(format);
    }

private:
    void SceneStart() override { Start(Visit()); }
    void SceneDestroy() override {
        if (!voiceSheet.empty()) AppSound::RemoveSound(voiceSheet);
    }

    Routine Visit();
    Task<bool> RequestBonus();
    Task<bool> RequestFavoriteCharacter();
    SendOptions LeaveOnTrouble();
    Task<> LoadVoice();
    Task<> LoadPanel();
    Task<> Show(LoginBonusType type);

    // Absent when the player has no favourite, or one that the master data does not know.
    MasterRow<api::CacheMasterCharacter> FavoriteMaster() const {
        return favorite ? MasterContainer::GetCharacterMaster(favorite->character_id) : nullptr;
    }

    LoginBonusSheet::Answer responseLoginBonus;
    Shared<api::UserCharacter> favorite; // Of this visit's answer, which may name none.
    Handle<LoginBonusUIController> panel;
    bool isPanelOpen = false;
    LoadedAssets assets;
    std::string voiceSheet; // Of the favourite character, while it is added.
};

const auto loginBonusSceneElement = ElementType::Behaviour<LoginBonusSceneController>("LoginBonusSceneController");

Routine LoginBonusSceneController::Visit() {
    if (const Handle<CommonHeader> header = CommonHeader::Instance()) header->Reset();
    if (co_await RequestBonus() && co_await RequestFavoriteCharacter()) {
        co_await LoadVoice();
        co_await LoadPanel();
        AppSound::PlayBgm(AppSound::bgm_mainbgm, "LoginBonus");
        co_await UncoverScreen();
        for (const LoginBonusType type : allTypes)
            if (ContainsLoginBonus(type)) co_await Show(type);
    }
    ChangeScene(SceneFlow::Trigger::LeaveBonus);
}

Task<bool> LoginBonusSceneController::RequestBonus() {
    const auto answer = co_await Send(api::BonusGetLoginRequest{}, LeaveOnTrouble());
    if (!answer) co_return false;
    responseLoginBonus = *answer;
    co_return std::ranges::any_of(allTypes, [this](LoginBonusType type) { return ContainsLoginBonus(type); });
}

Task<bool> LoginBonusSceneController::RequestFavoriteCharacter() {
    const api::MypageGetRequest request{{.get_flags = CommonConstant::GET_MYPAGE_RESPONSE::FAVORITE_CHARACTER}};
    const auto answer = co_await Send(request, StoreFavorite, LeaveOnTrouble());
    if (answer) favorite = answer->favorite_character;
    co_return bool(answer);
}

// A bonus is no reason to keep the player out of the game: what the server has granted lies in the present box.
SendOptions LoginBonusSceneController::LeaveOnTrouble() {
    const auto onError = [this] {
        Log::Debug("ログインボーナスAPIエラー");
        ChangeScene(SceneFlow::Trigger::LeaveBonus);
    };
    return {.handlesRefusals = true, .onFailure = {this, onError}};
}

Task<> LoginBonusSceneController::LoadVoice() {
    const auto master = FavoriteMaster();
    if (!master) co_return;

    const std::string path = UserContainer::GetCharacterKeyVoice(master->character_id);
    const LoadedAssets voice = co_await AppAssetManager::Load(path);
    const auto cueSheet = voice.Get<TextAsset>("main");
    if (!cueSheet) co_return;

    assets.Add(voice);
    voiceSheet = UserContainer::GetCharacterVoiceCueSheetName(path);
    AppSound::AddSound(voiceSheet, cueSheet->text);
}

Task<> LoginBonusSceneController::LoadPanel() {
    const auto master = FavoriteMaster();
    const std::string hostPath = master ? master->resource_path : "";
    const LoadedAssets look = co_await AppAssetManager::Load(
        {LoginBonusUIController::AssetPath, PathConstant::Common::UI::IconFrame::Path, hostPath});

    assets.Add(look);
    Node& canvas = *Part<Node>(GetNode(), "Canvas");
    panel = Instantiate(LoginBonusUIController::AssetUI, canvas).Add<LoginBonusUIController>();
    panel->SetContent(responseLoginBonus);
    panel->SetHost(look.Get<Sprite>(GladPictureIn(hostPath)));
    panel->Closed.Connect(this, [this] { isPanelOpen = false; });
}

// Until the player closes it.
Task<> LoginBonusSceneController::Show(LoginBonusType type) {
    isPanelOpen = true;
    panel->Open(type);
    if (type == LoginBonusType::Regular && !voiceSheet.empty())
        AppSound::PlayVoiceUserCharacter(favorite->user_character_id, AppSound::VoiceTarget::player,
                                         AppSound::Situation::FIRST_LOGIN, "loginBonus");
    co_await Until([this] { return !isPanelOpen; });
}

} // namespace
} // namespace orvane
