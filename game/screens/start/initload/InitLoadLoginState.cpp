#include "game/screens/start/initload/InitLoadLoginState.h"

#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "game/data/app/AppInfo.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/quest/MapShareData.h"
#include "game/data/settings/AppLocalSettings.h"
#include "game/data/settings/OptionSetting.h"
#include "game/data/settings/PushSettings.h"
#include "game/data/tutorial/Tutorial.h"
#include "game/data/user/PlayerInfo.h"
#include "game/screens/tutorial/TutorialSceneController.h"
#include "game/server/CommonConstant.h"
#include "game/server/Send.h"
#include "game/server/requests/AccountRequests.h"
#include "game/server/requests/PlayerRequests.h"
#include "game/shell/flow/HttpErrorManager.h"
#include "game/shell/flow/SceneFlow.h"
#include "game/shell/menu/CommonHeader.h"
#include "game/shell/push/NotificationManager.h"

namespace orvane {

namespace {

using LoginAnswer = api::AccountLoginRequest::ResponseParam;

bool HasAccount(const LoginAnswer& answer) {
    return answer.account.user_id != 0;
}

void SaveLoginInfo(const LoginAnswer& answer) {
    if (!HasAccount(answer)) return;
    const std::int64_t userId = answer.account.user_id;
    Tutorial& tutorial = *GlobalMemoryData::TutorialManager();
    if (userId != AppLocalSettings::UserId()) {
        tutorial.ForgetProgress();
        GlobalMemoryData::Player().favoriteCharacter = {};
        AppLocalSettings::ClearChangeUserLocalSettingsInfo();
        OptionSetting::Save(); // The volumes suit the device, whoever plays.
    }

    GlobalMemoryData::Player().userId = userId;
    GlobalMemoryData::SetLogin(true);
    AppLocalSettings::SetUserId(userId);
    MapShareData::SetResumeInfo(MakeShared<api::AppResume>(answer.app_resume));
    PushSettings::SavePostData(answer.setting_list);
    TutorialSceneController::SetTutorialInfo(answer.tutorial ? MakeShared<api::Tutorial>(*answer.tutorial) : nullptr);
    if (answer.tutorial) tutorial.SetProgressTutorial(*answer.tutorial);
}

void SaveHeader(const api::MypageGetRequest::ResponseParam& answer) {
    CommonHeader::StoreHeaderUi(answer.header_ui);
}

} // namespace

void InitLoadLoginState::OnStart() {
    if (GlobalMemoryData::IsTitleScenePassed())
        SetResult("Next");
    else
        Start(Load());
}

Routine InitLoadLoginState::Load() {
    const bool onTitle = World::Current().SceneName() == SceneFlow::Scene::TitleScene;
    if (co_await LogIn(onTitle) && co_await RequestMyPage(onTitle)) {
        Log::Debug("ログイン完了。");
        co_return SetResult("Next");
    }
    Log::Warn("ログイン失敗。");
    if (onTitle)
        SetResult("Inform");
    else
        HttpErrorManager::ShowDeadEnd();
}

Task<bool> InitLoadLoginState::LogIn(bool onTitle) {
    // Neither the token nor the cleared tutorials of an earlier login may go out with this one.
    GlobalMemoryData::ResetAccessToken();
    GlobalMemoryData::SetLogin(false);
    api::AccountLoginRequest request;
    request.param.platform_type = AppInfo::PlatformType();
    request.param.platform_user_id = AppLocalSettings::UniqueIdentifier();
    request.param.device_token = NotificationManager::GetDeviceToken();

    const auto answer = co_await Send(std::move(request), SaveLoginInfo, {.handlesRefusals = onTitle});
    co_return answer&& HasAccount(*answer);
}

Task<bool> InitLoadLoginState::RequestMyPage(bool onTitle) {
    using enum CommonConstant::GET_MYPAGE_RESPONSE;
    const api::MypageGetRequest request{{.get_flags = USER | STAMINA | COIN | CURRENCY}};
    co_return bool(co_await Send(request, SaveHeader, {.handlesRefusals = onTitle}));
}

} // namespace orvane
