#include "game/screens/story/reader/NovelSceneController.h"

#include "engine/base/Log.h"
#include "engine/data/TextAsset.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/text/Localization.h"
#include "game/data/user/PlayerInfo.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/story/MainNovelData.h"
#include "game/screens/story/reader/NovelMenuController.h"
#include "game/screens/story/reader/NovelViewerController.h"
#include "game/server/Send.h"
#include "game/server/requests/NovelRequests.h"
#include "game/shell/menu/CommonHeader.h"
#include "game/ui/dialog/Ask.h"

#include <filesystem>

namespace orvane {

namespace {

const auto novelSceneElement = ElementType::Behaviour<NovelSceneController>("NovelSceneController");

Task<> ShowGetRewardDialog(int novelId) {
    const auto master = MasterContainer::GetNovelMaster(novelId);
    if (!master) co_return Log::Error("マスターノベルデータがありません。id : {}", novelId);
    if (master->resource_id == 0 && master->number == 0)
        co_return Log::Warn("ノベルの既読報酬が設定されていないのでモーダルは表示しません");
    co_await Tell({.title = Localization::GetText(Labels::KEY_NOVEL_006),
                   .text = Format(Localization::GetText(Labels::KEY_NOVEL_007), master->number),
                   .ok = Localization::GetText(Labels::KEY_NOVEL_008)});
}

} // namespace

void NovelSceneController::OnLeave() {
    AppSound::PlayBgm(AppSound::bgm_mainbgm, "mypage");
}

void NovelSceneController::Read(const Attributes& attributes) {
    canvas = attributes.Part("canvas");
}

void NovelSceneController::SceneStart() {
    if (const Handle<CommonHeader> header = CommonHeader::Instance()) header->HideAtOnce();
    if (const auto& passage = MainNovelData::Instance().displayNovel)
        Start(Visit(*passage));
    else
        ChangeScene(SceneFlow::Trigger::Back);
}

Routine NovelSceneController::Visit(api::UserNovel passage) {
    assets = co_await AppAssetManager::Load({Archives::novel, passage.master_novel.resource_path});
    bool isRewarded = false; // After a refusal the story opens all the same.
    if (!passage.read_flag) {
        const auto store = [](const auto& answer) { GlobalMemoryData::Player().SetQuartz(answer.quartz); };
        isRewarded = bool(co_await Send(api::NovelUpdateRequest{{.user_novel_id = passage.user_novel_id}}, store));
    }

    OpenBook(passage);
    const Handle<Node> guide = Instantiate("NovelGuide", *canvas);
    AppSound::PlayBgm(AppSound::bgm_novel_01, "NovelScene");
    co_await UncoverScreen();
    if (isRewarded) co_await ShowGetRewardDialog(passage.novel_id);
    co_await ShowGuide(guide);
}

void NovelSceneController::OpenBook(const api::UserNovel& passage) {
    const api::MasterNovel& master = passage.master_novel;
    const auto text = assets.Get<TextAsset>(std::filesystem::path(master.resource_path).stem().string());
    if (!text) Log::Error("\"{}\" holds no story of its own name", master.resource_path);

    NovelSetting::Initialize();
    viewer = Instantiate("Novel", *canvas).Add<NovelViewerController>();
    viewer->SetViewText(text ? text->text : "", NovelSetting::GetFontSizeAndPage(passage.novel_id));

    menu = Instantiate("OptionMenu", *canvas);
    menu->Add<NovelMenuController>(viewer, master.novel_name).BackPressed.Connect(this, [this, id = passage.novel_id] {
        SaveAndLeave(id);
    });
}

// It shows where to tap, for a while or until it is tapped.
Routine NovelSceneController::ShowGuide(Handle<Node> guide) {
    Part<Button>(*guide, "SkipArea")->Clicked.Connect(this, [guide] { StopNamed(*guide, "Delay"); });
    co_await PlayNamed(*guide, "Delay");
    co_await PlayNamed(*guide, "End");
    guide->SetActive(false);
}

void NovelSceneController::SaveAndLeave(int novelId) {
    NovelSetting::SetFontSizeAndPage(novelId, {viewer->PageNow(), viewer->FontSize()});
    NovelSetting::Save();
    if (ChangeScene(SceneFlow::Trigger::Back)) menu->Destroy();
}

} // namespace orvane
