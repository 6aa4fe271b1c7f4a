/*
 * Runs the scene of the story list. `StartUp` fetches the stories, loads the archives they need,
 * fills `MainNovelData` and only then opens the panel. A passage picked there comes to `Choose`,
 * which leaves it in `displayNovel` for the reader and changes the scene. A locked one has to pass
 * through `Buy` first.
 */
#include "game/screens/story/list/NovelSelectSceneController.h"

#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/media/assets/PathConstant.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/story/MainNovelData.h"
#include "game/screens/story/list/PassagePanelController.h"
#include "game/server/Send.h"
#include "game/server/requests/NovelRequests.h"
#include "game/ui/InputLock.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/dialog/CommonDialogs.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {

namespace {

const auto novelSelectSceneElement = ElementType::Behaviour<NovelSelectSceneController>("NovelSelectSceneController");

// {0} and {1} are part and chapter in kanji, {2} is the volume, {3} the price and {4} the quartz
// held. `Offer` fills them in this order.
constexpr char offerText[] =
    "<color=red>第{0}部{1}章《{2}》</color>のノベルはロックされています。"
    "クリア条件となっているクエストをクリアすれば、ロック解除されます。\n"
    "または、クォーツを使って購入すれば、該当箇所のノベルを今すぐ読めます。ノベルを購入しますか？\n\n"
    "ノベルに必要なクォーツ：<color=red>{3}</color>\n所持クォーツ：<color=red>{4}</color>";

// A passage's own archive, with its text and illustrations, is the reader's to load.
std::vector<std::string> ArchivesFor(const api::NovelGetRequest::ResponseParam& stories) {
    std::vector<std::string> paths{Archives::novelSelect, PathConstant::Common::UI::IconFrame::Path};
    const auto addRowPictures = [&](const MainNovelData::Passages& passages) {
        for (const api::UserNovel& passage : passages) paths.push_back(passage.master_novel.volume_resource_path);
    };
    addRowPictures(stories.user_novel);
    for (const api::CharacterNovel& story : stories.character_novel) {
        addRowPictures(story.user_novel);
        paths.push_back(UserContainer::GetCharacterKeyIcon(static_cast<int>(story.character_id)));
    }
    return paths;
}

CommonDialogYesNo& Offer(const api::MasterNovel& master) {
    using NovelUtility::ChangeNumericWord;
    // Read once, so that the amount shown and the state of the yes button agree.
    const int held = GlobalMemoryData::Player().TotalQuartz();
    auto& dialog = ShowQuestion({.title = "ノベルの一部を購入しますか？",
                                 .text = Format(Markup(offerText), ChangeNumericWord(master.part),
                                                ChangeNumericWord(master.chapter), master.volume, master.price, held),
                                 .yes = "購入する",
                                 .no = "やめる",
                                 .size = DialogSizeType::MEDIUM});
    // Holding exactly the price is enough: at a price of 300 the button works with 300 held, but
    // not with 299.
    dialog.ChangeYesButtonInteractable(master.price <= held);
    return dialog;
}

} // namespace

void NovelSelectSceneController::OnClickHeaderBackButton() {
    // The panel has the first say, and true from `GoBack` means that it has dealt with the tap.
    // The scene itself is left when the panel has nothing to go back to, or does not exist yet
    // because `StartUp` is still waiting.
    if (!panel || !panel->GoBack()) SceneBaseController::OnClickHeaderBackButton();
}

void NovelSelectSceneController::Read(const Attributes& attributes) {
    canvas = attributes.Part("canvas");
}

Routine NovelSelectSceneController::StartUp() {
    AppSound::PlayBgm(AppSound::bgm_mainbgm, "mypage");
    const auto stories = co_await Send(api::NovelGetRequest{});
    if (!stories) co_return GoBackUnopened(); // The player has read why; an empty list would be a lie.
    assets = co_await AppAssetManager::Load(ArchivesFor(*stories));
    // `NovelSelectChapterDialog` reads this instance, so it must be filled before the player can
    // reach the panel.
    MainNovelData::Instance().InitializeStoryData(stories->user_novel, stories->character_novel);

    Instantiate(PathConstant::Common::UI::AssetBG, *canvas);
    panel = Instantiate("PassagePanel", *canvas).Add<PassagePanelController>();
    panel->PassageChosen.Connect(this, [this](const api::UserNovel& passage) { Start(Choose(passage)); });
    co_await UncoverScreen();
    panel->SlideIn();
}

// Takes the passage by value: the signal hands over a reference, and the routine needs its passage
// beyond the waits in `Buy`.
Routine NovelSelectSceneController::Choose(api::UserNovel passage) {
    // Its scope is the whole routine, waits included, and it ends on the early return as well.
    const InputHold hold;
    if (!passage.unlock_flag) {
        if (!co_await Buy(passage)) co_return;
        // This copy dates from before the purchase and still has the flags of a locked passage.
        // They are set to open and unread for the reader; the list in `MainNovelData` is not
        // touched.
        passage.unlock_flag = 1;
        passage.read_flag = 0;
    }
    // Must come before the change of scene, since this is where the reader finds its passage.
    MainNovelData::Instance().displayNovel = std::move(passage);
    ChangeScene(SceneFlow::Trigger::Novel);
}

// True only if the player said yes and the request succeeded. A refusal sends nothing. On success
// the quartz total comes from the server's answer; the price is not subtracted here.
Task<bool> NovelSelectSceneController::Buy(api::UserNovel passage) {
    if (co_await Offer(passage.master_novel).Answer() != DialogAnswer::Yes) co_return false;
    const auto store = [](const auto& answer) { GlobalMemoryData::Player().SetQuartz(answer.quartz); };
    const api::NovelBuyRequest request{{.user_novel_id = passage.user_novel_id}};
    co_return bool(co_await ShowWaitingFor(Send(request, store)));
}

} // namespace orvane
