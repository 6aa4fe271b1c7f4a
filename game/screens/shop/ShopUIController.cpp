/*
 * Runs the shop's buttons. Three of them only open another scene or the Quartz purchase dialog;
 * the other two start routines that talk to the player and the server in turn and store what the
 * server answers. Order carries the requests of these routines and hands a refusal back, so each
 * routine decides how to show it. OnCreate has to bind the parts before the other methods touch
 * them.
 */
#include "game/screens/shop/ShopUIController.h"

#include "engine/scene/Template.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/text/Localization.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/Archives.h"
#include "game/screens/shop/ShopDialogs.h"
#include "game/screens/shop/ShopSceneController.h"
#include "game/server/CommonConstant.h"
#include "game/server/Send.h"
#include "game/server/requests/PvpRequests.h"
#include "game/server/requests/WeaponRequests.h"
#include "game/shell/menu/QuartzPurchaseDialog.h"
#include "game/ui/InputLock.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/icon/ShowSprite.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {
namespace {

constexpr char templateName[] = "shopTop";

// Pairs the node names in Parts with the template of the shop archive, so a renamed node has to
// change on both sides.
const auto shopUICheck = PartsCheck::Of<ShopUIController::Parts>(Archives::shop, templateName);

// Behind the indicator; the refusal is the caller's to show.
template <class Request> Task<Answer<typename Request::ResponseParam>> Order(Request request) {
    // Released when the coroutine ends, so the input stays locked for the whole round trip and
    // comes free on a refusal as well.
    const InputHold hold;
    LayerController::ShowWaiting();
    const auto answer = co_await Send(request, {.handlesRefusals = true});
    LayerController::HideWaiting();
    co_return answer;
}

Task<> MessageBox(Labels title, Caption text) {
    return Tell({.title = Localization::GetText(title), .text = std::move(text)});
}

} // namespace

ShopUIController& ShopUIController::Create(Node& parent, SceneBaseController& scene) {
    return Instantiate(templateName, parent).Add<ShopUIController>(scene);
}

void ShopUIController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.saleMark.SetActive(false);
    parts.quartz->SetOnClickEvent(this, [] { QuartzPurchaseDialog::Create(); });
    parts.weaponRoom->SetOnClickEvent(this, [this] { Start(ExpandWeaponStorage()); });
    parts.novel->SetOnClickEvent(this, [this] { scene->ChangeScene(SceneFlow::Trigger::NovelSelect); });
    parts.challengePoints->SetOnClickEvent(this, [this] { Start(OfferChallengePoints()); });
    parts.lottery->SetOnClickEvent(this, [this] { scene->ChangeScene(SceneFlow::Trigger::Lottery); });
}

void ShopUIController::ShowNavigator(SpritePtr picture) {
    ShowSprite(parts.navigator, std::move(picture));
}

void ShopUIController::StartTweenIn() {
    PlayNamed(GetNode(), "In");
}

Routine ShopUIController::ExpandWeaponStorage() {
    // Read before the order, because SetWeaponUpperLimit replaces it and the result dialog shows
    // the old limit beside the new one.
    const int oldLimit = UserContainer::WeaponUpperLimit();
    if (co_await ExpandPurchaseConfirmDialog::Open(oldLimit).Answer() != DialogAnswer::Yes) co_return;

    const auto answer = co_await Order(api::WeaponBuyPossessionRequest{});
    if (!answer) co_return co_await Explain(answer.error());
    // Balance and limit are taken from the answer and not computed here, so the client keeps to
    // the server's figures.
    GlobalMemoryData::Player().SetQuartz(answer->currency_list);
    UserContainer::SetWeaponUpperLimit(answer->upper_limit);
    ExpandPurchaseResultDialog::Open(oldLimit, answer->upper_limit, answer->upper_limit_max);
}

Routine ShopUIController::OfferChallengePoints() {
    const auto answer = co_await Order(api::PvpTopRequest{});
    if (!answer) co_return co_await Explain(answer.error());

    const api::PvpPoint points = answer->pvp_top.pvp_point;
    // Points are sold only to a player who has none left and may still buy. With 0 points and 2
    // purchases left the recover dialog opens; with 3 points, or with 0 points and 0 purchases,
    // the message appears and nothing is ordered.
    if (points.pvp_point != 0 || points.rest_buy_count < 1)
        co_await MessageBox(Labels::KEY_SHOP_004, Localization::GetText(Labels::KEY_PVP_CHALLENGE_002));
    else if (co_await ShopPvpRecoverDialog::Open(points.rest_buy_count).Answer() == DialogAnswer::Yes)
        co_await BuyChallengePoints();
}

Task<> ShopUIController::BuyChallengePoints() {
    const auto answer = co_await Order(api::PvpBuyPointRequest{});
    if (!answer) co_return co_await MessageBox(Labels::KEY_SHOP_013, answer.error().message);
    GlobalMemoryData::Player().SetQuartz(answer->currency_list);
    co_await MessageBox(Labels::KEY_PVP_CHALLENGE_010, Localization::GetText(Labels::KEY_PVP_CHALLENGE_011));
}

Task<> ShopUIController::Explain(Refusal refusal) {
    // Only a shortage of currency leads on to the purchase dialog; any other refusal is shown with
    // its own message and ends here.
    if (!refusal.Is(CommonConstant::ERROR_CODE::SHORT_CURRENCY))
        co_return co_await MessageBox(Labels::KEY_SHOP_013, refusal.message);

    const DialogQuestion offer{.title = Localization::GetText(Labels::KEY_TITLE_13),
                               .text = Localization::GetText(Labels::KEY_SHOP_014),
                               .yes = "ショップへ",
                               .closeButton = false};
    if (co_await Ask(offer)) QuartzPurchaseDialog::Create();
}

} // namespace orvane
