/*
 * Runs the shop screen, from loading its pictures to buying weapon room and challenge points.
 * `StartUp` loads the archives, makes sure that the weapon limit is known, builds the offers and
 * then uncovers them. Two offers change the scene, one opens the Quartz dialog, and two start
 * routines that send their requests through `Order`, which also deals with a lack of Quartz. What
 * a purchase of weapon room changes is taken from the server's answer into the player's shared
 * data, where later purchases read it again.
 */
#include "engine/base/Routine.h"
#include "engine/scene/Attributes.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Part.h"
#include "engine/scene/Template.h"
#include "engine/ui/Image.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/text/Localization.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/media/assets/LoadedAssets.h"
#include "game/media/assets/PathConstant.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/arena/top/ChallengeRecovery.h"
#include "game/screens/arena/top/ResultPopups.h"
#include "game/screens/shop/ShopDialogs.h"
#include "game/server/CommonConstant.h"
#include "game/server/Send.h"
#include "game/server/requests/PvpRequests.h"
#include "game/server/requests/WeaponRequests.h"
#include "game/shell/flow/SceneBaseController.h"
#include "game/shell/menu/QuartzPurchaseDialog.h"
#include "game/ui/Button.h"
#include "game/ui/InputLock.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/icon/ArchivePicture.h"
#include "game/ui/icon/ShowSprite.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {
namespace {

using CommonConstant::ERROR_CODE;

constexpr char templateName[] = "shopTop";
constexpr char challengePointsDialog[] = "shopPvpRecoverDialog";

// A player who has too little Quartz for it is offered some.
template <class Request> Task<Answer<typename Request::ResponseParam>> Order(Request request) {
    // Lives in the coroutine's frame, so it lasts across the waits below until the routine
    // returns.
    const InputHold hold;
    // Too little Quartz is named as handled because the lines below answer it with an offer of
    // their own.
    const auto answer = co_await ShowWaitingFor(Send(request, {.handledCodes = {ERROR_CODE::SHORT_CURRENCY}}));
    if (answer.error().Is(ERROR_CODE::SHORT_CURRENCY))
        co_await OfferQuartz({.title = Localization::GetText(Labels::KEY_TITLE_13),
                              .text = Localization::GetText(Labels::KEY_SHOP_014),
                              .yes = "ショップへ",
                              .closeButton = false});
    // The failed answer is returned even after the offer, and the order is not sent again; the
    // player has to press once more.
    co_return answer;
}

// The shop's five offers. Room for weapons and the arena's challenge points are bought on the spot; the server alone
// decides whether the player can afford them.
class ShopUIController : public Component {
public:
    static ShopUIController& Create(Node& parent, SceneBaseController& scene) {
        return Instantiate(templateName, parent).Add<ShopUIController>(scene);
    }

    explicit ShopUIController(Handle<SceneBaseController> scene) : scene(std::move(scene)) {}

    void ShowNavigator(SpritePtr picture) { ShowSprite(parts.navigator, std::move(picture)); }

    void StartTweenIn() { PlayNamed(GetNode(), "In"); }

    void OnCreate() override {
        parts = BindParts<Parts>(GetNode());
        // Hidden from the start, and nothing in this class shows it again.
        parts.saleMark.SetActive(false);
        parts.quartz->Clicked.Connect(this, [] { QuartzPurchaseDialog::Create(); });
        parts.weaponRoom->Clicked.Connect(this, [this] { Start(ExpandWeaponStorage()); });
        parts.novel->Clicked.Connect(this, [this] { scene->ChangeScene(SceneFlow::Trigger::NovelSelect); });
        parts.challengePoints->Clicked.Connect(this, [this] { Start(OfferChallengePoints()); });
        parts.lottery->Clicked.Connect(this, [this] { scene->ChangeScene(SceneFlow::Trigger::Lottery); });
    }

    struct Parts {
        Part<Image> navigator{"Character"};
        Part<Node> saleMark{"IconSale"};
        Part<Button> quartz{"BtnQuartz"};
        Part<Button> weaponRoom{"BtnWeaponExpand"};
        Part<Button> novel{"BtnNovel"};
        Part<Button> challengePoints{"BtnPvP"};
        Part<Button> lottery{"BtnLottery"};
    };

private:
    Routine ExpandWeaponStorage() {
        // Read before the order, because the new limit overwrites it below and the result dialog
        // shows both.
        const int oldLimit = UserContainer::WeaponUpperLimit();
        // Any other answer ends the routine before a request is sent.
        if (co_await ExpandPurchaseConfirmDialog::Open(oldLimit).Answer() != DialogAnswer::Yes) co_return;

        const auto answer = co_await Order(api::WeaponBuyPossessionRequest{});
        if (!answer) co_return;
        // Balance and limit are stored before the result appears, so a further purchase starts
        // from the new values. With 100 before and 110 in the answer, the dialog shows 100 and
        // 110, and the next question starts at 110.
        GlobalMemoryData::Player().SetQuartz(answer->currency_list);
        UserContainer::SetWeaponUpperLimit(answer->upper_limit);
        ExpandPurchaseResultDialog::Open(oldLimit, answer->upper_limit, answer->upper_limit_max);
    }

    Routine OfferChallengePoints() {
        // Asks the server afresh, so that the decision below rests on its current count of points
        // and purchases.
        const auto answer = co_await Order(api::PvpTopRequest{});
        if (!answer) co_return;
        // Done before the choice below, so the news is kept whether or not a sale follows.
        KeepNews(answer->pvp_top);

        const api::PvpPoint points = answer->pvp_top.pvp_point;
        // Points are sold to a player who has none left and may still buy: 0 points with 2
        // purchases left leads to the sale, while 1 point with 2 left, or 0 points with 0 left,
        // leads to the same refusal text.
        if (points.pvp_point != 0 || points.rest_buy_count < 1)
            co_await Tell({.title = Localization::GetText(Labels::KEY_SHOP_004),
                           .text = Localization::GetText(Labels::KEY_PVP_CHALLENGE_002)});
        else
            co_await SellChallengePoints(challengePointsDialog, points.rest_buy_count);
    }

    Handle<SceneBaseController> scene;
    Parts parts;
};

// The second entry checks the arena's recovery dialog against the shop's own template, since
// `SellChallengePoints` is given that template's name here.
const auto shopUIChecks = {
    PartsCheck::Of<ShopUIController::Parts>(Archives::shop, templateName),
    PartsCheck::Of<PvpTopRestChallengeRecoveryDialog::Parts>(Archives::shop, challengePointsDialog)};

// Empty for a player without a favourite; then nobody stands there.
std::string NavigatorArchive() {
    const int characterId = GlobalMemoryData::Player().favoriteCharacter.character_id;
    return characterId != 0 ? UserContainer::GetCharacterKey(characterId) : "";
}

// A limit of 0 counts as not yet known and costs one request; a known one is used without asking.
// The result is false when that request fails.
Task<bool> LearnWeaponLimit() {
    if (UserContainer::WeaponUpperLimit() != 0) co_return true;
    const auto answer = co_await Send(api::WeaponGetRequest{});
    if (answer) UserContainer::SetWeaponUpperLimit(answer->upper_limit);
    co_return bool(answer);
}

// The screen on which Quartz is spent. The player's favourite character keeps the shop.
class ShopSceneController : public SceneBaseController {
public:
    void Read(const Attributes& attributes) override { canvas = attributes.Part("canvas"); }

private:
    void SceneStart() override { Start(StartUp()); }

    Routine StartUp() {
        AppSound::PlayBgm(AppSound::bgm_mainbgm, "Mypage");
        const std::string navigator = NavigatorArchive();
        // Kept in a member, so that the loaded assets are held for as long as the scene and not
        // just for this routine.
        assets = co_await AppAssetManager::Load({Archives::shop, navigator});
        // The purchase dialog reads the limit without checking it, so the shop does not open while
        // it is unknown.
        if (!co_await LearnWeaponLimit()) co_return GoBackUnopened();

        Instantiate(PathConstant::Common::UI::AssetBG, *canvas);
        const Handle<ShopUIController> top = ShopUIController::Create(*canvas, *this);
        // Comes after the load, since the picture is taken from the assets loaded above.
        top->ShowNavigator(assets.Get<Sprite>(GladPictureIn(navigator)));
        co_await UncoverScreen();
        // Waits until the screen is uncovered; started earlier, the entrance could play unseen.
        top->StartTweenIn();
    }

    Handle<Node> canvas;
    LoadedAssets assets;
};

const auto shopSceneElement = ElementType::Behaviour<ShopSceneController>("ShopSceneController");

} // namespace

} // namespace orvane
