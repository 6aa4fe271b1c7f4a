/*
 * Runs a visit to the reader from loading to leaving. Visit loads the archives, reports a first
 * reading to the server, builds the book and its menu, and only then uncovers the screen for the
 * reward dialog and the guide. The menu talks to the viewer directly and to the scene through
 * BackPressed, which saves the bookmark and goes back. The viewer has to hold its text before the
 * menu is added, because the menu reads the page and the font size as it is created.
 */
#include "game/screens/story/reader/NovelSceneController.h"

#include "engine/base/Log.h"
#include "engine/data/TextAsset.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/text/Localization.h"
#include "game/data/user/PlayerInfo.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/story/MainNovelData.h"
#include "game/screens/story/reader/NovelViewerController.h"
#include "game/server/Send.h"
#include "game/server/requests/NovelRequests.h"
#include "game/ui/dialog/Ask.h"

#include <filesystem>

namespace orvane {

namespace {

// The reader's menu: the way back, the title and the font size above, the page slider below. While it is open it covers
// the page, and a tap there closes it. It receives drags so that a flick is no tap.
class NovelMenuController : public Component, public DragReceiver {
public:
    Signal<> BackPressed;

    NovelMenuController(Handle<NovelViewerController> viewer, std::string title)
        : viewer(std::move(viewer)), title(std::move(title)) {}

    void OnCreate() override;

    struct Parts {
        Part<Text> title{"TitleText"};
        Part<Button> back{"BackButton"};
        Part<Button> fontUp{"FontUpButton"};
        Part<Button> fontDown{"FontDownButton"};
        Part<Text> fontSize{"FontSizeText"};
        Part<Button> textArea{"TextAria"};
        Part<Slider> slider{"LowerMenu/Slider"};
        Part<Text> page{"LowerMenu/PageText"};
    };

private:
    void BindFontButton(Button& button, int step);
    void ShowPlace();

    Handle<NovelViewerController> viewer;
    std::string title;
    Parts parts;
    bool isFollowing = false; // The slider is being set to the page, not the page to the slider.
};

const auto novelMenuCheck = PartsCheck::Of<NovelMenuController::Parts>(Archives::novel, "OptionMenu");

void NovelMenuController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.title->SetText(title);
    parts.back->Clicked.Connect(this, [this] { BackPressed.Fire(); });
    parts.textArea->Clicked.Connect(this, [this] { GetNode().SetActive(false); });
    BindFontButton(*parts.fontUp, +1);
    BindFontButton(*parts.fontDown, -1);
    parts.slider->Changed.Connect(this, [this](float page) {
        if (!isFollowing) viewer->MovePage(static_cast<int>(page));
    });

    viewer->MenuWanted.Connect(this, [this] { GetNode().SetActive(true); });
    viewer->PageChanged.Connect(this, [this] { ShowPlace(); });
    ShowPlace();
    GetNode().SetActive(false);
}

// There are 130 steps, so a button that is held goes on stepping.
void NovelMenuController::BindFontButton(Button& button, int step) {
    // No limit is tested here: ChangeFont passes over a size out of range, so holding the button
    // at the largest or smallest size does nothing.
    const Button::ClickCallBack change{this, [this, step](Button&) { viewer->ChangeFont(viewer->FontSize() + step); }};
    button.SetOnClickEvent(change);
    button.SetOnLongClickLoopEvent(change);
}

void NovelMenuController::ShowPlace() {
    parts.fontSize->SetText(std::to_string(viewer->FontSize()));
    parts.page->SetText(fmt::format("{}/{}", viewer->PageNow() + 1, viewer->PageMax()));
    // A new range or value may make the slider fire Changed. Without the flag that would call
    // MovePage, whose PageChanged leads back into this method before it is done.
    isFollowing = true;
    parts.slider->SetRange(0, viewer->PageMax() - 1);
    parts.slider->SetValue(viewer->PageNow());
    isFollowing = false;
}

const auto novelSceneElement = ElementType::Behaviour<NovelSceneController>("NovelSceneController");

Task<> ShowGetRewardDialog(int novelId) {
    const auto master = MasterContainer::GetNovelMaster(novelId);
    if (!master) co_return Log::Error("マスターノベルデータがありません。id : {}", novelId);
    // Only when both are 0 is there no reward to tell of; if either is set, the dialog opens.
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
    // Without a chosen passage there is nothing to read, so the scene goes straight back.
    if (const auto& passage = MainNovelData::Instance().displayNovel)
        Start(Visit(*passage));
    else
        ChangeScene(SceneFlow::Trigger::Back);
}

// The passage is taken by value: the coroutine goes on after SceneStart has returned and still
// needs it after each wait.
Routine NovelSceneController::Visit(api::UserNovel passage) {
    // This comes first, as the templates and the story's text are taken from these archives. The
    // result is kept in a member, where OpenBook looks for the text.
    assets = co_await AppAssetManager::Load({Archives::novel, passage.master_novel.resource_path});
    bool isRewarded = false; // After a refusal the story opens all the same.
    if (!passage.read_flag) {
        // The answer carries the player's new quartz, which replaces the stored amount. A passage
        // already read sends nothing and so brings no reward dialog.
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
    // The text asset is named like the archive, without folder and extension: "a/b.c" gives "b".
    // If it is not found, that is logged and the book opens all the same, so the menu's back
    // button is still there.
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
    // A tap on SkipArea stops this tween, and the guide then closes with "End" just as it does
    // after the full delay.
    co_await PlayNamed(*guide, "Delay");
    co_await PlayNamed(*guide, "End");
    guide->SetActive(false);
}

void NovelSceneController::SaveAndLeave(int novelId) {
    // The bookmark is filled by position, the page first and then the font size. It is set and
    // saved before the scene change is asked for.
    NovelSetting::SetFontSizeAndPage(novelId, {viewer->PageNow(), viewer->FontSize()});
    NovelSetting::Save();
    // The menu goes only if the change of scene is accepted. Otherwise it stays, and its back
    // button can be pressed again.
    if (ChangeScene(SceneFlow::Trigger::Back)) menu->Destroy();
}

} // namespace orvane
