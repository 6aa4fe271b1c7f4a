/*
 * Turns failed requests, refusals and errors of the program into dialogs. The component looks for
 * a failed request on each update and runs one report for it, while refusals come in through the
 * callback that it gives the API session. Errors caught by the guard start a watch, which speaks
 * up only if the cover stays closed. Whichever dialog offers the title, its button runs
 * `BackToTitleScene`, so the code that awaits the answer has only the retry to deal with.
 */
#include "game/shell/flow/HttpErrorManager.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/text/Localization.h"
#include "game/data/tutorial/ReportStep.h"
#include "game/framework/http/HttpDaemon.h"
#include "game/framework/http/WebApiRequest.h"
#include "game/framework/resource/ResourceLoader.h"
#include "game/framework/scene/SceneSwitcher.h"
#include "game/shell/flow/SceneFlow.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/dialog/CommonDialogs.h"
#include "game/ui/layers/LayerController.h"
#include "game/ui/layers/WaitingPause.h"

namespace orvane {

namespace {

constexpr int versionUpCode = 200;
constexpr auto toTitleLabel = "タイトルへ";
constexpr auto retryLabel = "リトライする";
constexpr auto generalMessage = "エラーが発生しました";
// Most errors cost a scene no more than one of its rows, and its cover opens all the same.
constexpr double secondsBeforeOfferingTitle = 2;

struct TheManager {
    Handle<HttpErrorManager> instance;
};

// The first tutorial leads through its scenes by itself, and would wait for ever in one that was left otherwise.
bool HasWayBack() {
    // A scene whose Back leads to itself counts as having no way back, since going there would
    // only open it again.
    const std::string& scene = World::Current().SceneName();
    const auto back = SceneFlow::Target(scene, SceneFlow::Trigger::Back);
    return back && *back != scene && !IsInitialTutorialRunning();
}

} // namespace

void HttpErrorManager::Initialize() {
    Instance();
}

HttpErrorManager& HttpErrorManager::Instance() {
    Handle<HttpErrorManager>& instance = Service<TheManager>().instance;
    // Made on first use, and again if the handle has gone empty, under the overlays of the world.
    if (!instance) instance = World::Current().Overlays().AddChild("HttpErrorManager").Add<HttpErrorManager>();
    return *instance;
}

void HttpErrorManager::OnCreate() {
    Service<ApiSession>().showRefusal = &ShowRefusal;
    Guard::Failed().Connect(this, [this](const Life&) {
        // One watch is enough: further errors during its two seconds or while its dialog is up add
        // no second dialog.
        if (LayerController::IsCovered() && !coverWatch.IsRunning()) coverWatch = Start(OfferTitleWhileCovered());
    });
}

void HttpErrorManager::OnUpdate() {
    const Shared<WebApiRequest>& failed = HttpDaemon::Instance().ErrorRequest();
    // The same failure can be seen on many updates while its dialog is open; the running report
    // keeps it from opening another.
    if (!failed || report.IsRunning()) return;

    if (World::Current().SceneName() == SceneFlow::Scene::TitleScene)
        HttpDaemon::Instance().RefuseAll();
    else
        report = Start(Report(failed));
}

// The request is held by shared ownership, since the answer may come long after the daemon has let
// go of it.
Routine HttpErrorManager::Report(Shared<WebApiRequest> request) {
    // There are no words when an earlier answer announced the maintenance, and this call got none.
    const std::string words = request->Message();
    const auto wordsOr = [&](Labels label) { return words.empty() ? Caption(Localization::GetText(label)) : words; };
    // Maintenance is asked first, so it wins over whatever code the request carries. Both dead
    // ends need nothing after the answer, as their button has already been given the way to the
    // title.
    if (GlobalMemoryData::IsMaintenance())
        co_await ShowDeadEnd("メンテナンス", wordsOr(Labels::KEY_TITLE_WARNING_004)).Answer();
    else if (request->ReturnCode() == versionUpCode)
        co_await ShowDeadEnd("アプリのバージョンアップ", wordsOr(Labels::KEY_TITLE_WARNING_002)).Answer();
    else if (co_await OfferRetry("通信エラー", generalMessage).Answer() == DialogAnswer::Yes)
        request->Retry();
}

// The result tells the session what to do next: Retry sends again, Report hands the refusal to the
// screen, and Abandon is for a player who has chosen the title.
Task<AfterRefusal> HttpErrorManager::ShowRefusal(Refusal refusal) {
    const Caption message = refusal.message.empty() ? generalMessage : refusal.message;
    if (LayerController::IsCovered()) {
        // With a way back, closing the dialog is harmless: the refusal is reported and the scene
        // can return to the one before. Without one, closing would leave the player under the
        // cover, so the other button leads to the title instead.
        if (HasWayBack()) {
            const bool wantsRetry = co_await Ask({.title = "エラー",
                                                  .text = message,
                                                  .yes = retryLabel,
                                                  .no = Localization::GetText(Labels::KEY_COMMON_BUTTON_CLOSE),
                                                  .closeButton = false,
                                                  .layer = DialogLayer::Error});
            co_return wantsRetry ? AfterRefusal::Retry : AfterRefusal::Report;
        }
        const DialogAnswer answer = co_await OfferRetry("エラー", message).Answer();
        co_return answer == DialogAnswer::Yes ? AfterRefusal::Retry : AfterRefusal::Abandon;
    }
    // Held until the function returns, so it spans the whole time the message is open.
    const WaitingPause reading;
    co_await Tell({.title = "エラー", .text = message, .layer = DialogLayer::Error}); // Over the tutorial's masks too.
    co_return AfterRefusal::Report;
}

CommonDialogBase& HttpErrorManager::OfferRetry(const Caption& title, const Caption& text) {
    CommonDialogYesNo& dialog = ShowQuestion({.title = title,
                                              .text = text,
                                              .yes = retryLabel,
                                              .no = toTitleLabel,
                                              .closeButton = false,
                                              .layer = DialogLayer::Error});
    // The jump hangs on the dialog and not on the awaiting code, so it happens for each caller
    // alike. The manager is its owner.
    dialog.SetOnAnswer(DialogAnswer::No, {&Instance(), &BackToTitleScene});
    return dialog;
}

CommonDialogBase& HttpErrorManager::ShowDeadEnd(const Caption& title, const Caption& text) {
    CommonDialogOk& dialog = ShowNotice(
        {.title = title, .text = text, .ok = toTitleLabel, .closeButton = false, .layer = DialogLayer::Error});
    dialog.SetOnAnswer(DialogAnswer::Ok, {&Instance(), &BackToTitleScene});
    return dialog;
}

Routine HttpErrorManager::OfferTitleWhileCovered() {
    const double deadline = Clock::RealTime() + secondsBeforeOfferingTitle;
    // Ends early if the scene opens. A cover that opens after one second shows no dialog; one
    // still closed after two goes on to the offer below.
    co_await Until([deadline] { return !LayerController::IsCovered() || Clock::RealTime() >= deadline; });
    if (!LayerController::IsCovered()) co_return;

    const Handle<CommonDialogBase> dialog = ShowDeadEnd();
    // The handle goes empty when the player's answer removes the dialog. If the cover opens first,
    // the scene has recovered and the offer is withdrawn.
    co_await Until([dialog] { return !dialog || !LayerController::IsCovered(); });
    if (dialog) dialog->Remove();
}

void HttpErrorManager::BackToTitleScene() {
    // A watch still waiting out its two seconds would take the cover closed on the next line for a
    // stuck scene, and offer the title again.
    Instance().coverWatch.Stop();
    LayerController::SceneFadeOut(true);
    LayerController::HideAllErrorDialog();
    LayerController::HideAllDialog();
    LayerController::HideAllMenu();
    // Stopped before the reset at the end, while the manager that runs the script is still the
    // current one.
    if (const Handle<Tutorial> tutorial = GlobalMemoryData::TutorialManager()) tutorial->StopScript();
    ResourceLoader::Global().RequestClear();
    HttpDaemon::Instance().ClearAll();
    SceneSwitcher::ChangeScene(std::string(SceneFlow::Scene::TitleScene));
    GlobalMemoryData::Reset(); // Only now, so that the scene that leaves still finds its stores.
}

} // namespace orvane
