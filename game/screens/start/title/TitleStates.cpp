/*
 * Holds the steps of the title, each of which does its work and reports an event that the scene's
 * state machine turns into the next step. The request state stores what the server said and passes
 * on even after a failure; the run state then weighs maintenance, version and terms, and either
 * opens the buttons or sends the player to a notice. The notices lead back to a new request or
 * repeat themselves, and the finish state hands over to the first load. The refusal text and the
 * waiting display pass between states through the request state.
 */
#include "game/screens/start/title/TitleStates.h"

#include "engine/base/Parsing.h"
#include "engine/platform/KeyValueStore.h"
#include "engine/platform/Platform.h"
#include "game/data/app/AppInfo.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/settings/AppLocalSettings.h"
#include "game/data/settings/DeviceIdentifier.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/PathConstant.h"
#include "game/screens/start/title/TitleSceneController.h"
#include "game/screens/start/title/TitleTexts.h"
#include "game/screens/start/title/TitleUIController.h"
#include "game/server/AppTime.h"
#include "game/server/Send.h"
#include "game/server/records/Envelope.h"
#include "game/shell/flow/BuiltinResourceManager.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/dialog/CommonDialogWebView.h"

namespace orvane {

namespace {

// Anything but a plain number of 32 bits counts as no agreement.
bool TermsAgreeCheck() {
    // With a terms version of 3, a stored "3" or "4" counts as agreement and "2" does not, so
    // raising the version asks the player again. The sign is tested on the text because "-0" has
    // the value 0 and would get past the comparison.
    const std::string stored = AppLocalSettings::VersionOfAgreeTerms();
    const auto agreed = ParseNumber<int>(stored);
    return agreed && !stored.starts_with('-') && *agreed >= AppInfo::TermsVersion();
}

// Shows only the file name, not the folders above it.
DialogNotice NoticeOfLostSettings(const std::filesystem::path& keptAs) {
    return {.title = "設定の読み込み",
            .text = Format(Markup("保存された設定を読み込めなかったため、\n初期設定ではじめます。\n"
                                  "元のファイルは「{0}」として\n残してあります。"),
                           keptAs.filename().string()),
            .closeButton = false,
            .mood = DialogMood::Hurt};
}

// Shown in a loop by Decide: after each answer the identifier is tried again, and the title goes
// no further until it is kept.
DialogNotice NoticeOfFullDisk() {
    return {.title = "データの保存",
            .text = "端末に空き容量がないため、\nゲームをはじめられません。\n空き容量を増やしてから、\nもう一度お試しく"
                    "ださい。",
            .closeButton = false,
            .mood = DialogMood::Hurt};
}

} // namespace

// Reports "Next" whatever came of the call, so the screen is built even without a connection. What
// the outcome means is settled in TitleRunState::Decide.
Routine TitleRequestState::Request() {
    const WaitingIndicator waiting;
    untilEntered.reset();
    if (!BuiltinResourceManager::IsDone()) co_await BuiltinResourceManager::LoadResources();

    const auto answer = co_await Send(api::TitleGetRequest{{.platform_type = AppInfo::PlatformType()}},
                                      AppInfo::SetFromTitle, {.handlesRefusals = true});
    // Stays empty when the error has no code. ExplainMissingTerms relies on this to tell a refusal
    // from a lost connection.
    refusal = answer.error().code ? answer.error().message : "";
    SetResult("Next");
}

Routine TitleResourceLoadState::Load() {
    LoadedAssets assets = co_await AppAssetManager::Load(PathConstant::BuiltIn::Title::Path);
    // The controller must have its screen before "Next" is reported, since Decide uses it without
    // a check.
    SceneController<TitleSceneController>().CreateTitleTopObject(std::move(assets));
    SetResult("Next");
}

Routine TitleRunState::Decide() {
    co_await EndOfFrame();
    // An empty path means that no settings file was set aside, and no notice appears.
    if (const auto file = KeyValueStore::TakeSetAsideFile(); !file.empty()) co_await Tell(NoticeOfLostSettings(file));

    while (!co_await DeviceIdentifier::IsKept()) co_await Tell(NoticeOfFullDisk());

    // The order sets the priority: maintenance hides a new version, and a new version hides the
    // terms. The branch that enables the buttons reports nothing, so the state lasts until the
    // start tap reports "Next". The terms are shown only when the server has answered; without an
    // answer the reason for that is explained instead.
    if (GlobalMemoryData::IsMaintenance())
        SetResult("Inform");
    else if (AppInfo::CheckForUpdates() == AppInfo::VersionCheckState::NewVersionAppReleased)
        SetResult("Versionup");
    else if (TermsAgreeCheck()) // Who has agreed before needs no answer of the server's to play.
        SceneController<TitleSceneController>().GetUiController()->EnableUI(true);
    else if (AppInfo::HasTitleAnswer())
        SetResult("Terms");
    else
        co_await ExplainMissingTerms();
}

Routine TitleRunState::ExplainMissingTerms() {
    // A refusal whose message is empty also takes this way and ends in the notice about the
    // connection.
    if (request.RefusalText().empty()) co_return SetResult("Inform");
    co_await Tell({.title = "エラー", .text = request.RefusalText(), .closeButton = false, .mood = DialogMood::Hurt});
    // Leads to a new request, so a refusal that no longer holds is gone on the next pass.
    SetResult("Back");
}

Routine TitleVersionUpState::Notify() {
    CommonDialogYesNo& dialog = ShowQuestion({.title = Localization::GetText(Labels::KEY_TITLE_WARNING_001),
                                              .text = Localization::GetText(Labels::KEY_TITLE_WARNING_002),
                                              .yes = TitleTexts::GoToStore(),
                                              .no = TitleTexts::News(),
                                              .closeButton = false,
                                              .mood = DialogMood::Hurt});
    dialog.ChangeYesButtonInteractable(false); // The closed test is not handed out through a store.

    // Any answer but yes opens the information page. The state then reports "Back", which the
    // scene leads into this state again, so the player does not get past the notice.
    const bool toStore = co_await dialog.Answer() == DialogAnswer::Yes;
    Platform::OpenUrl(toStore ? AppInfo::AppStoreUrl() : AppInfo::InformationUrl());
    SetResult("Back");
}

Routine TitleTermsOfUseState::AskForAgreement() {
    co_await EndOfFrame();
    CommonDialogWebView& dialog = CommonDialogWebView::Create(AppInfo::TermsUrl(), TitleTexts::TermOfUseTag(), true);
    dialog.ChangeYesButtonLabelText(TitleTexts::Agree());
    dialog.ChangeNoButtonLabelText(TitleTexts::NotAgree());
    dialog.Show();

    if (co_await dialog.Answer() != DialogAnswer::Yes) co_return SetResult("Back");
    // Must be stored before "Next" is reported: that event returns to the run state, whose check
    // reads this value and would otherwise send the player to the terms again.
    AppLocalSettings::SetVersionOfAgreeTerms(std::to_string(AppInfo::TermsVersion()));
    SetResult("Next");
}

void TitleFinishState::OnStart() {
    SceneController().SetSceneStateParam({});
    // Takes the login state as it is now, and has to be set before the change of scene below.
    GlobalMemoryData::SetTitleScenePassed(GlobalMemoryData::IsLogin());
    SceneController().ChangeScene(SceneFlow::Trigger::InitLoad);
}

namespace {

constexpr int emergency = 1;
constexpr float secondsAfterMaintenance = 2;
constexpr float secondsAfterFailure = 5;

// Gives, for example, "2024 3/5 9:07": only the minutes are padded to two digits.
std::string TimeText(std::int64_t unixTime) {
    return (AppTime::GetServerTimeToDateTime(unixTime) + AppTime::GetUtcOffset()).ToString("yyyy M/d H:mm");
}

} // namespace

Markup TitleInformState::MaintenanceText(const api::Maintenance& maintenance) {
    if (maintenance.type == emergency) return Localization::GetText(Labels::KEY_TITLE_WARNING_005);

    Markup text = Localization::GetText(Labels::KEY_TITLE_WARNING_004);
    // Each time is added to the text built so far, and a 0 adds no line. With only an end time,
    // the end line follows the general text directly.
    if (maintenance.start_time != 0)
        text = Format(Markup("{0}\n開始時刻：{1}"), text, TimeText(maintenance.start_time));
    if (maintenance.end_time != 0) text = Format(Markup("{0}\n終了時刻：{1}"), text, TimeText(maintenance.end_time));
    return text;
}

Routine TitleInformState::Inform() {
    co_await EndOfFrame();
    // Guards the dereference of the maintenance data in TellOfMaintenance. Without maintenance the
    // cause is taken to be the connection, and the pause is 5 seconds instead of 2.
    if (GlobalMemoryData::IsMaintenance()) {
        co_await TellOfMaintenance();
        co_await DelayRetry(secondsAfterMaintenance);
    } else {
        co_await Tell({.title = Localization::GetText(Labels::KEY_TITLE_WARNING_006),
                       .text = TitleTexts::ConnectionError(),
                       .closeButton = false,
                       .mood = DialogMood::Hurt});
        co_await DelayRetry(secondsAfterFailure);
    }
}

Routine TitleInformState::TellOfMaintenance() {
    const bool isOk = co_await Ask({.title = Localization::GetText(Labels::KEY_TITLE_WARNING_003),
                                    .text = MaintenanceText(*GlobalMemoryData::MaintenanceData()),
                                    .yes = "OK",
                                    .no = TitleTexts::News(),
                                    .closeButton = false,
                                    .mood = DialogMood::Worried});
    // OK goes straight to the pause. Otherwise the news page opens, and the pause begins only when
    // that page has been answered.
    if (isOk) co_return;

    auto& news = CommonDialogWebView::Create(AppInfo::InformationUrl(), Localization::GetText(Labels::KEY_SUPPORT_09));
    news.Show();
    co_await news.Answer();
}

Routine TitleInformState::DelayRetry(float seconds) {
    // Goes through the request state because an indicator held in this routine would end with it,
    // before the new request has begun.
    request.KeepWaiting();
    co_await Seconds(seconds);
    SetResult("Back");
}

} // namespace orvane
