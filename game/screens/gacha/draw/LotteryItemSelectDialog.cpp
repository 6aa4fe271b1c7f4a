/*
 * Fills the dialog where the player chooses between Quartz and tickets, and opens the matching
 * confirmation through LotteryDialogs. The Quartz figures come from GachaPayment, while TicketsFor
 * works out those for the single and the eleven ticket here. The confirmation does not receive
 * these figures; it counts the payment again.
 */
#include "game/screens/gacha/draw/LotteryItemSelectDialog.h"

#include "engine/ui/Image.h"
#include "game/media/assets/Archives.h"
#include "game/screens/gacha/draw/GachaPayment.h"
#include "game/screens/gacha/draw/LotteryDialogs.h"
#include "game/server/CommonConstant.h"

namespace orvane {

namespace {

using CommonConstant::GACHA_PAYMENT_TYPE;

struct ItemSelectParts {
    Part<Text> quartzNumber{"QuartzNumber"};
    Part<Text> quartzCharge{"QuartzCharge"};
    Part<Button> quartzButton{"QuartzButton"};
    Part<Text> ticketNumber{"TicketNumber"};
    Part<Text> ticketCharge{"TicketCharge"};
    Part<Image> ticketIcon{"TicketIcon"};
    Part<Image> ticketButtonIcon{"TicketButtonIcon"};
    Part<Button> ticketButton{"TicketButton"};
};

const auto lotteryItemSelectDialogCheck =
    PartsCheck::Of<ItemSelectParts>(Archives::lotteryDialogs, "LotteryCheckDialog");

// Here the ticket of goods 1 stands for both kinds. Nothing is counted while the player has no entry for it.
GachaPayment TicketsFor(const api::MasterGacha& gacha, int type) {
    constexpr int ticketGoodsId = 1;
    GachaPayment payment;
    // An offer without this type gives the same empty payment as a player without an entry, so
    // callers need not tell the two apart.
    if (!MasterGachaContainer::ExistsPaymentType(gacha, type)) return payment;
    // Entries replace each other until one covers the price, and later ones are then ignored. With
    // a price of 1 and entries of 0 and 3, the result holds 3.
    for (const api::UserGoods& goods : HeldGachaGoods().ticket_list)
        if (goods.goods_id == ticketGoodsId && !payment.IsCovered())
            payment = {type, MasterGachaContainer::Price(gacha, type), goods.number};
    return payment;
}

} // namespace

void LotteryItemSelectDialog::Initialize() {
    const auto parts = BindParts<ItemSelectParts>(Front());
    SetText("確認");

    const GachaPayment quartz = GachaPayment::InQuartz(*gacha);
    const api::UserGachaGoods goods = HeldGachaGoods();
    const bool takesAnyQuartz = MasterGachaContainer::ExistsPaymentType(*gacha, GACHA_PAYMENT_TYPE::FREE);
    // Widening the first amount makes the whole sum 64-bit, so two large amounts cannot overflow
    // an int.
    parts.quartzNumber->SetText(
        std::to_string(takesAnyQuartz ? std::int64_t{goods.quartz_charge} + goods.quartz_free : quartz.held));
    parts.quartzCharge->SetText(std::to_string(quartz.price));
    parts.quartzButton->SetInteractable(quartz.IsCovered());

    const GachaPayment single = TicketsFor(*gacha, GACHA_PAYMENT_TYPE::TICKET_SINGLE);
    const GachaPayment eleven = TicketsFor(*gacha, GACHA_PAYMENT_TYPE::TICKET_MULTI_11);
    // Only an offer of exactly one draw shows the single ticket's figures and picture; any other
    // number shows those for eleven.
    const bool isSingle = gacha->number == 1;
    parts.ticketNumber->SetText(std::to_string((isSingle ? single : eleven).held));
    parts.ticketCharge->SetText(std::to_string((isSingle ? single : eleven).price));
    for (const auto& icon : {parts.ticketIcon, parts.ticketButtonIcon})
        icon->SetSprite(isSingle ? "cmnicn_lotteryticket" : "cmnicn_lotteryticket11");
    parts.ticketButton->SetInteractable(single.IsCovered() || eleven.IsCovered());

    // Captured by value below, since the clicks come after this local is gone.
    const LotteryDialogs dialogs(*scene, gacha);
    SetButtonEvent(*parts.quartzButton, {this, [dialogs] { dialogs.OpenQuartzUseDialog(); }});
    SetButtonEvent(*parts.ticketButton, {this, [dialogs] { dialogs.OpenTicketUseDialog(); }});
}

} // namespace orvane
