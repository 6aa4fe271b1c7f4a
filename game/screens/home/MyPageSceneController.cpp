/*
 * Runs the home screen from the server's answer to the player's taps. StartUp asks for the
 * content, may leave for the login bonus, loads archives and banner pictures side by side, builds
 * the parts and then uncovers and animates them. The parts read their data back from this
 * controller while they are initialized, so content and assets must be complete before
 * MakeContent. Taps come back to the OnClick methods, which change the scene, open a web address
 * or let the character answer.
 */
#include "game/screens/home/MyPageSceneController.h"

#include "engine/base/Log.h"
#include "engine/net/Url.h"
#include "engine/platform/Platform.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/quest/QuestListMemory.h"
#include "game/data/settings/OptionSetting.h"
#include "game/data/tutorial/Tutorial.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/framework/purchase/InAppPurchase.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/home/BannerPictures.h"
#include "game/screens/home/MyPageBannerController.h"
#include "game/screens/home/MyPageParts.h"
#include "game/server/AppTime.h"
#include "game/server/Send.h"
#include "game/server/requests/CurrencyRequests.h"
#include "game/shell/flow/HttpErrorManager.h"
#include "game/shell/menu/CommandMenu.h"
#include "game/shell/menu/CommonHeader.h"
#include "game/ui/InputLock.h"

namespace orvane {

namespace {

using Trigger = SceneFlow::Trigger;

// StartUp waits this long after starting the entry tweens before the character speaks and
// breathes.
constexpr float entrySeconds = 0.2f;

struct MypageParts {
    Part<Node> background{"mypagebg"};
    Part<Node> cloud{"mypagebgCloud"};
    Part<Node> character{"Character"};
    Part<Node> mapFrame{"mapfrm"};
    Part<Node> event{"Event"};
    Part<Node> quest{"Quest"};
    Part<Node> status{"Status"};
    Part<Node> banner{"Banner"};
};

// Registers every product of the answer as a consumable, under the server's product id.
void OpenStore(const api::CurrencyGetRequest::ResponseParam& answer) {
    std::vector<StoreProductSpec> products;
    for (const api::CurrencyProduct& product : answer.currency_product_list)
        products.push_back({.ProductType = "Consumable", .ProductId = product.product_id});
    kernel::InAppPurchase::Initialize(std::move(products), {});
}

const auto myPageSceneElement = ElementType::Behaviour<MyPageSceneController>("MyPageSceneController");
const auto myPageSceneCheck = MyPagePart::Check<MypageParts>();

} // namespace

void MyPageSceneController::Read(const Attributes& attributes) {
    uiPanel = attributes.Part("uiPanel");
}

void MyPageSceneController::SceneStart() {
    Start(StartUp());
}

// Here and not on the way out, which a jump to the title does not take.
void MyPageSceneController::SceneDestroy() {
    // The name is empty if StartUp ended before LoadArchives or there was no favourite, and then
    // there is nothing to remove.
    if (!cueSheetName.empty()) AppSound::RemoveSound(cueSheetName);
}

Routine MyPageSceneController::StartUp() {
    // Lives as long as the routine, so input is held through loading, uncovering and entry, and is
    // let go on the early exits too.
    const InputHold hold;
    const auto answer = co_await Send(api::MypageGetRequest{});
    if (!answer) co_return HttpErrorManager::BackToTitleScene();
    // Stored before the login bonus is checked, since that check and all the loading below read
    // it.
    content = *answer;

    if (IsLoginBonusWaiting()) {
        ChangeScene(Trigger::LoginBonus);
        co_return;
    }

    // Home does without the store, and the next visit asks again.
    Send(api::CurrencyGetRequest{}, OpenStore, {.isQuiet = true});
    AppSound::PlayBgm(AppSound::bgm_mainbgm, "Mypage");
    // Started before the archives are awaited, so that the two waits overlap. Both must be over
    // before MakeContent: the parts need the assets, and the banner part needs the list without
    // its missing pictures.
    const RunningRoutine banners = Start(LoadBanners());
    co_await LoadArchives();
    co_await banners;
    MakeContent();
    co_await UncoverScreen();
    StartTweenIn();
    co_await Seconds(entrySeconds);
    SetRun();
}

bool MyPageSceneController::IsLoginBonusWaiting() const {
    // A bonus that could not be had just now still counts as waiting, and would send the player round in circles.
    const std::string& sceneLeft = DestroySceneName();
    if (sceneLeft == SceneFlow::Scene::LoginBonusScene || sceneLeft == SceneFlow::Scene::LeaveBonusScene) return false;

    const Handle<Tutorial> tutorial = GlobalMemoryData::TutorialManager();
    // If there is no tutorial manager, or its opening scenario is not finished, the bonus is
    // passed over for this visit and home opens.
    return content.login_bonus_flag && tutorial && tutorial->IsFinishedInitialTutorialScenario();
}

Task<> MyPageSceneController::LoadArchives() {
    std::vector<std::string> paths{Archives::myPage};
    // The area's picture and the favourite's archives are added only when there is a master row to
    // name them; the screen's own archive is loaded in any case.
    if (const auto quest = AreaQuest()) paths.push_back(quest->mypage_resource_path);
    if (const auto master = FavoriteMaster()) {
        const std::string voices = UserContainer::GetCharacterKeyVoice(master->character_id);
        // Set here because the character part registers its voices under this name in Initialize,
        // and SceneDestroy needs it later.
        cueSheetName = UserContainer::GetCharacterVoiceCueSheetName(voices);
        paths.push_back(UserContainer::GetCharacterKey(master->character_id));
        paths.push_back(voices);
    }
    assets = co_await AppAssetManager::Load(std::move(paths));
}

Routine MyPageSceneController::LoadBanners() {
    std::vector<std::string> addresses;
    for (const api::Banner& entry : content.banner) addresses.push_back(entry.image_url);
    co_await Service<BannerPictures>().Fetch(std::move(addresses));
    // Drops banners whose picture did not come, so that page numbers match list entries. If the
    // second of three is missing, page 1 is the former third, both in picture and in destination.
    std::erase_if(content.banner, [](const api::Banner& entry) { return !GetBannerSprite(entry.image_url); });
}

void MyPageSceneController::MakeContent() {
    // Takes over the favourite from the server's answer into the shared player data.
    if (Favorite()) GlobalMemoryData::Player().favoriteCharacter = *Favorite();

    const auto screen = BindParts<MypageParts>(Instantiate(MyPagePart::templateName, *uiPanel));
    AddPart<MyPageBgController>(*screen.background);
    // Not a MyPagePart, so it is added directly: it has no Initialize to call and takes no part in
    // the entry.
    screen.cloud->Add<MyPageCloudController>();
    character = AddPart<MyPageCharacterController>(*screen.character);
    AddPart<MyPageMapController>(*screen.mapFrame);
    AddPart<MyPageEventController>(*screen.event);
    AddPart<MyPageQuestController>(*screen.quest);
    AddPart<MyPageStatusController>(*screen.status);
    banner = AddPart<MyPageBannerController>(*screen.banner);

    GlobalMemoryData::Player().SetHeaderUi(content.header_ui);
    ShowYellNotice();
}

void MyPageSceneController::ShowYellNotice() {
    const auto& notice = content.multi_support_request_balloon;
    const Handle<CommandMenu> menu = CommandMenu::Instance();
    // The balloon needs all three: a notice from the server, a menu to show it on, and the
    // player's consent in the options.
    if (notice && menu && OptionSetting::GetMultiPlaySetting().YellRequestNotify)
        menu->SetMultiBalloon(notice->support_request_number, notice->yell_treasure_open_flag);
}

template <class T> T& MyPageSceneController::AddPart(Node& node) {
    // The part is listed before it is initialized, and Initialize runs at once, so the order of
    // the calls in MakeContent is also the order of the entry tweens.
    T& part = node.Add<T>();
    parts.emplace_back(part);
    part.Initialize(*this);
    return part;
}

void MyPageSceneController::StartTweenIn() {
    // Hidden parts are called too; they decide for themselves whether to play or to appear.
    for (const Handle<MyPagePart>& part : parts) part->StartTweenIn();
    if (const Handle<CommonHeader> header = CommonHeader::Instance()) header->VisibleLeftMenuAndSceneMenuStart();
}

void MyPageSceneController::SetRun() {
    // Relies on MakeContent having set the character. One without a favourite is hidden and stays
    // silent.
    character->PlayRandomVoice();
    character->StartScale();
}

MasterRow<api::CacheMasterCharacter> MyPageSceneController::FavoriteMaster() const {
    // Null both without a favourite and when the master data has no row for it; callers treat the
    // two alike.
    return Favorite() ? MasterContainer::GetCharacterMaster(Favorite()->character_id) : nullptr;
}

MasterRow<api::CacheMasterQuest> MyPageSceneController::AreaQuest() const {
    if (!CurrentQuest()) return nullptr;
    const int questId = CurrentQuest()->quest_id;
    // A quest id of 0 falls back to a quest that is open at the present time, so the background
    // can show an area while the quest panel is hidden.
    return questId != 0 ? MasterContainer::GetQuestMaster(questId)
                        : MasterContainer::GetOpenedEnableQuest(AppTime::GetNowTime());
}

SpritePtr MyPageSceneController::GetBannerSprite(const std::string& url) {
    return Service<BannerPictures>().Find(url);
}

void MyPageSceneController::OnClickEvent() {
    // Set before the scene changes, so that the quest scene can find it. OnClickQuest leaves the
    // type as it was.
    QuestListMemory::Get().currentType = QuestType::Event;
    ChangeScene(Trigger::Quest);
}

void MyPageSceneController::OnClickQuest() {
    ChangeScene(Trigger::Quest);
}

void MyPageSceneController::OnClickCharacter() {
    if (!InputLock::IsLock()) character->Greet();
}

void MyPageSceneController::OnClickBanner() {
    // The empty list is caught first, because at() below throws for a page that does not exist.
    if (InputLock::IsLock() || BannerList().empty()) return;
    const std::string& destination = BannerList().at(banner->CurrentPage()).destination_scene;
    const std::optional<Trigger> trigger = SceneFlow::ParseTrigger(destination);

    // A web address is tried first, then a trigger that has a target from home. A destination that
    // is neither is logged and the player stays, while an empty one is a banner without a link and
    // passes silently.
    if (IsWebAddress(destination))
        Platform::OpenUrl(destination);
    else if (trigger && SceneFlow::Target(SceneFlow::Scene::MyPageScene, *trigger))
        ChangeScene(*trigger);
    else if (!destination.empty())
        Log::Warn("A banner leads to \"{}\", which cannot be reached from home.", destination);
}

} // namespace orvane
