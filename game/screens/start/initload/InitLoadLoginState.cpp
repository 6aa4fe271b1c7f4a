/*
 * Logs the device in, then fetches the header values, and turns the outcome into one event name.
 * LogIn clears the earlier session, SaveLoginInfo stores the account, and SaveHeader stores the
 * header after it. Load reports the event, or shows the dead end when the login failed outside the
 * title scene. All of this is skipped when the title has already been passed.
 */
#include "game/screens/start/initload/InitLoadLoginState.h"

#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "game/data/app/AppInfo.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/quest/MapShareData.h"
#include "game/data/settings/AppLocalSettings.h"
#include "game/data/settings/OptionSetting.h"
#include "game/data/tutorial/Tutorial.h"
#include "game/data/user/PlayerInfo.h"
#include "game/screens/tutorial/TutorialSceneController.h"
#include "game/server/CommonConstant.h"
#include "game/server/Send.h"
#include "game/server/requests/AccountRequests.h"
#include "game/server/requests/PlayerRequests.h"
#include "game/shell/flow/HttpErrorManager.h"
#include "game/shell/flow/SceneFlow.h"
#include "game/shell/push/NotificationManager.h"
#include "game/ui/InputLock.h"

namespace orvane {

namespace {

using LoginAnswer = api::AccountLoginRequest::ResponseParam;

bool HasAccount(const LoginAnswer& answer) {
    return answer.account.user_id != 0;
}

void SaveLoginInfo(const LoginAnswer& answer) {
    // An answer can arrive without an account, with user_id 0; nothing stored is touched then, and
    // LogIn reports "Inform".
    if (!HasAccount(answer)) return;
    const std::int64_t userId = answer.account.user_id;
    Tutorial& tutorial = *GlobalMemoryData::TutorialManager();
    // Has to be compared before SetUserId below, or a change of account could not be noticed. The
    // old player's progress, favourite and local settings are dropped here.
    if (userId != AppLocalSettings::UserId()) {
        tutorial.ForgetProgress();
        GlobalMemoryData::Player().favoriteCharacter = {};
        AppLocalSettings::ClearChangeUserLocalSettingsInfo();
        OptionSetting::SetPush({.Stamina = OptionSetting::GetPush().Stamina}); // The server keeps the others for each.
        OptionSetting::Save(); // The volumes suit the device, whoever plays.
    }

    GlobalMemoryData::Player().userId = userId;
    GlobalMemoryData::SetLogin(true);
    AppLocalSettings::SetUserId(userId);
    MapShareData::SetResumeInfo(MakeShared<api::AppResume>(answer.app_resume));
    PushSettings::SavePostData(answer.setting_list);
    // Null when the answer holds no tutorial, which also replaces what an earlier login left here.
    TutorialSceneController::SetTutorialInfo(answer.tutorial ? MakeShared<api::Tutorial>(*answer.tutorial) : nullptr);
    if (answer.tutorial) tutorial.SetProgressTutorial(*answer.tutorial);
}

// Only the server's own refusal has a code.
std::string EventOf(const Refusal& refusal) {
    return refusal.code ? "Refused" : "Inform";
}

void SaveHeader(const api::MypageGetRequest::ResponseParam& answer) {
    GlobalMemoryData::Player().SetHeaderUi(answer.header_ui);
}

} // namespace

void InitLoadLoginState::OnStart() {
    if (GlobalMemoryData::IsTitleScenePassed())
        SetResult("Next");
    else
        Start(Load());
}

Routine InitLoadLoginState::Load() {
    // Lasts until the routine ends, so input stays locked through both calls.
    const InputHold hold;
    const std::string event = co_await LogIn();
    if (event == "Next")
        Log::Debug("ログイン完了。");
    else
        Log::Warn("ログイン失敗。");
    if (event == "Next" || World::Current().SceneName() == SceneFlow::Scene::TitleScene)
        SetResult(event);
    else
        HttpErrorManager::ShowDeadEnd();
}

Task<std::string> InitLoadLoginState::LogIn() {
    using enum CommonConstant::GET_MYPAGE_RESPONSE;
    // Neither the token nor the cleared tutorials of an earlier login may go out with this one.
    GlobalMemoryData::ResetAccessToken();
    // Stays false until SaveLoginInfo has stored an account, so a failed login does not count as
    // logged in.
    GlobalMemoryData::SetLogin(false);
    const api::AccountLoginRequest request{{.platform_type = AppInfo::PlatformType(),
                                            .platform_user_id = AppLocalSettings::UniqueIdentifier(),
                                            .device_token = NotificationManager::GetDeviceToken()}};

    const auto login = co_await Send(request, SaveLoginInfo);
    if (!login) co_return EventOf(login.error());
    if (!HasAccount(*login)) co_return "Inform";
    // Asks for four groups of values in one call by joining their flags. If it fails, the account
    // is already stored, yet the event is not "Next".
    const auto header =
        co_await Send(api::MypageGetRequest{{.get_flags = USER | STAMINA | COIN | CURRENCY}}, SaveHeader);
    co_return header ? "Next" : EventOf(header.error());
}

} // namespace orvane
