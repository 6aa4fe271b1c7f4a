#include "game/shell/flow/HttpErrorManager.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/text/Localization.h"
#include "game/data/tutorial/Tutorial.h"
#include "game/framework/http/HttpDaemon.h"
#include "game/framework/http/WebApiRequest.h"
#include "game/framework/resource/ResourceLoader.h"
#include "game/framework/scene/SceneSwitcher.h"
#include "game/shell/flow/SceneFlow.h"
#include "game/ui/InputLock.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/dialog/CommonDialogOk.h"
#include "game/ui/dialog/CommonDialogYesNo.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {

namespace {

constexpr int versionUpCode = 200;
constexpr auto toTitleLabel = "タイトルへ";
constexpr auto generalMessage = "エラーが発生しました";
// Most errors cost a scene no more than one of its rows, and its cover opens all the same.
constexpr double secondsBeforeOfferingTitle = 2;

// The input lock, which an open dialog needs free for its own buttons. Afterwards it is taken again, so that nothing is
// bought twice, unless its holder has let go meanwhile: then nobody would ever free it.
class LockLoan {
public:
    void Take() {
        InputLock::UnLock();
        wasLocked = true;
        unlocksWithOurs = InputLock::UnLockCount();
    }
    void GiveBack() const {
        if (wasLocked && InputLock::UnLockCount() <= unlocksWithOurs) InputLock::Lock();
    }

private:
    bool wasLocked = InputLock::IsLock();
    int unlocksWithOurs = InputLock::UnLockCount() + 1; // The dialog frees it as it appears.
};

// What went on before the failure may take the lock only now, such as a change of scenes. The dialog would never
// answer.
Task<> KeepAnswerable(Handle<CommonDialogBase> dialog, Shared<LockLoan> loan) {
    for (; dialog; co_await NextFrame())
        if (dialog->IsRun() && InputLock::IsLock()) loan->Take();
}

struct TheManager {
    Handle<HttpErrorManager> instance;
};

} // namespace

void HttpErrorManager::Initialize() {
    Instance();
}

HttpErrorManager& HttpErrorManager::Instance() {
    Handle<HttpErrorManager>& instance = Service<TheManager>().instance;
    if (!instance) instance = World::Current().Overlays().AddChild("HttpErrorManager").Add<HttpErrorManager>();
    return *instance;
}

void HttpErrorManager::OnCreate() {
    Service<ApiSession>().showRefusal = &ShowRefusal;
    Guard::Failed().Connect(this, [this](const Life&) {
        if (LayerController::IsCovered() && !coverWatch.IsRunning()) coverWatch = Start(OfferTitleWhileCovered());
    });
}

void HttpErrorManager::OnUpdate() {
    const Shared<WebApiRequest>& failed = HttpDaemon::Instance().ErrorRequest();
    if (!failed || errorDialog) return;

    if (World::Current().SceneName() == SceneFlow::Scene::TitleScene)
        HttpDaemon::Instance().RefuseAll();
    else
        errorDialog = ShowErrorDialog(failed);
}

CommonDialogBase& HttpErrorManager::ShowErrorDialog(Shared<WebApiRequest> request) {
    // There are no words when an earlier answer announced the maintenance, and this call got none.
    const std::string words = request->Message();
    const auto wordsOr = [&](Labels label) { return words.empty() ? Caption(Localization::GetText(label)) : words; };
    if (GlobalMemoryData::IsMaintenance()) return ShowDeadEnd("メンテナンス", wordsOr(Labels::KEY_TITLE_WARNING_004));
    if (request->ReturnCode() == versionUpCode)
        return ShowDeadEnd("アプリのバージョンアップ", wordsOr(Labels::KEY_TITLE_WARNING_002));
    return OfferRetry("通信エラー", generalMessage, [request] { request->Retry(); });
}

Task<AfterRefusal> HttpErrorManager::ShowRefusal(Refusal refusal) {
    const Caption message = refusal.message.empty() ? generalMessage : refusal.message;
    if (LayerController::IsCovered()) {
        const DialogAnswer answer = co_await Instance().OfferRetry("エラー", message, [] {}).Answer();
        co_return answer == DialogAnswer::Yes ? AfterRefusal::Retry : AfterRefusal::Abandon;
    }
    LayerController::HideWaiting();
    co_await Tell({.title = "エラー", .text = message, .isError = true}); // It frees the input lock as it appears.
    co_return AfterRefusal::Report;
}

CommonDialogBase& HttpErrorManager::OfferRetry(const Caption& title, const Caption& text, std::function<void()> retry) {
    const auto loan = MakeShared<LockLoan>();
    CommonDialogYesNo& dialog = ShowQuestion({.title = title,
                                              .text = text,
                                              .yes = "リトライする",
                                              .no = toTitleLabel,
                                              .closeButton = false,
                                              .layer = DialogLayer::Error});

    const auto onRetry = [loan, retry = std::move(retry)] {
        Log::Debug("リトライします");
        loan->GiveBack();
        retry();
    };
    const auto onRestart = [] {
        Log::Debug("リトライしなかったら何する？");
        BackToTitleScene();
    };
    dialog.SetOnAnswer(DialogAnswer::Yes, {this, onRetry});
    dialog.SetOnAnswer(DialogAnswer::No, {this, onRestart});
    Start(KeepAnswerable(dialog, loan));
    return dialog;
}

CommonDialogBase& HttpErrorManager::ShowDeadEnd(const Caption& title, const Caption& text) {
    CommonDialogOk& dialog = ShowNotice(
        {.title = title, .text = text, .ok = toTitleLabel, .closeButton = false, .layer = DialogLayer::Error});
    dialog.SetOnAnswer(DialogAnswer::Ok, {&Instance(), &BackToTitleScene});
    Instance().Start(KeepAnswerable(dialog, MakeShared<LockLoan>()));
    return dialog;
}

Routine HttpErrorManager::OfferTitleWhileCovered() {
    const double deadline = Clock::RealTime() + secondsBeforeOfferingTitle;
    co_await Until([deadline] { return !LayerController::IsCovered() || Clock::RealTime() >= deadline; });
    if (!LayerController::IsCovered()) co_return;

    const Handle<CommonDialogBase> dialog = ShowDeadEnd();
    co_await Until([dialog] { return !dialog || !LayerController::IsCovered(); });
    if (dialog) dialog->Remove();
}

void HttpErrorManager::BackToTitleScene() {
    Instance().coverWatch.Stop();
    LayerController::SceneFadeOut(true);
    LayerController::HideAllErrorDialog();
    LayerController::HideAllDialog();
    LayerController::HideAllMenu();
    if (const Handle<Tutorial> tutorial = GlobalMemoryData::TutorialManager()) tutorial->StopScript();
    ResourceLoader::Global().RequestClear();
    HttpDaemon::Instance().ClearAll();
    SceneSwitcher::ChangeScene(std::string(SceneFlow::Scene::TitleScene));
    GlobalMemoryData::Reset(); // Only now, so that the scene that leaves still finds its stores.
}

} // namespace orvane
