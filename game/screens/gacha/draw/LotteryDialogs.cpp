#include "game/screens/gacha/draw/LotteryDialogs.h"

#include "game/data/gacha/UserGachaContainer.h"
#include "game/screens/gacha/draw/GachaCalls.h"
#include "game/screens/gacha/draw/LotteryBonusDialog.h"
#include "game/screens/gacha/draw/LotteryCharacterSelectDialog.h"
#include "game/screens/gacha/draw/LotteryItemSelectDialog.h"
#include "game/screens/gacha/draw/LotteryQuartzCheckDialog.h"
#include "game/screens/gacha/draw/LotteryUseCheckDialog.h"
#include "game/server/CommonConstant.h"
#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

namespace {

using enum DialogSizeType;
using Form = LotteryUseCheckDialog::Form;

Task<> OfferBonus(Handle<SceneBaseController> scene, std::int64_t gachaId) {
    if (co_await OpenDialog<LotteryBonusDialog>("LotteryBonusDialog").Answer() == DialogAnswer::Yes)
        PlayGacha(*scene, gachaId, CommonConstant::GACHA_PAYMENT_TYPE::BONUS);
}

} // namespace

LotteryDialogs::LotteryDialogs(SceneBaseController& scene, MasterGachaContainer::Offer gacha)
    : scene(scene), gacha(std::move(gacha)) {}

void LotteryDialogs::OpenPayment() const {
    const UserGachaContainer::Goods goods = UserGachaContainer::GetGachaGoods();
    if (!UserGachaContainer::CanPayFromTicket(goods, *gacha))
        OpenQuartzPayment();
    else if (UserGachaContainer::CanPayFromQuartz(goods, *gacha))
        OpenItemSelectDialog();
    else
        OpenTicketUseDialog();
}

void LotteryDialogs::OpenQuartzPayment() const {
    if (UserGachaContainer::CanPayFromQuartz(UserGachaContainer::GetGachaGoods(), *gacha))
        OpenQuartzUseDialog();
    else
        OpenShopDialog();
}

void LotteryDialogs::OpenBonusOrPayment() const {
    if (UserGachaContainer::BonusGachaFlag(UserGachaContainer::GetGacha(gacha->gacha_id)))
        OpenBonusDialog();
    else
        OpenPayment();
}

void LotteryDialogs::OpenItemSelectDialog() const {
    OpenDialog<LotteryItemSelectDialog>("LotteryCheckDialog", SMALL, scene, gacha);
}

void LotteryDialogs::OpenQuartzUseDialog() const {
    OpenDialog<LotteryUseCheckDialog>("LotteryUseCheckDialog", SMALL, scene, gacha, Form::Quartz);
}

void LotteryDialogs::OpenTicketUseDialog() const {
    OpenDialog<LotteryUseCheckDialog>("LotteryUseCheckDialog", SMALL, scene, gacha, Form::Ticket);
}

void LotteryDialogs::OpenBonusDialog() const {
    scene->Start(OfferBonus(scene, gacha->gacha_id));
}

void LotteryDialogs::OpenCharacterSelectDialog() const {
    OpenDialog<LotteryCharacterSelectDialog>("LotteryCharacterSelectDialog", LARGE, scene, gacha);
}

void LotteryDialogs::OpenShopDialog() const {
    OpenDialog<LotteryQuartzCheckDialog>("LotteryQuartzCheckDialog", SMALL, scene);
}

} // namespace orvane
