/*
 * Chooses how a draw would be paid, from the offer's payment types and what the player holds.
 * Offered builds each candidate, with type 0 when the offer lacks it, and Either picks between the
 * two.
 */
#include "game/screens/gacha/draw/GachaPayment.h"

#include "game/data/gacha/MasterGachaContainer.h"
#include "game/data/gacha/UserGachaContainer.h"
#include "game/server/CommonConstant.h"

namespace orvane {

namespace {

using CommonConstant::GACHA_PAYMENT_TYPE;

GachaPayment Offered(const api::MasterGacha& gacha, int type, std::int64_t held) {
    if (!MasterGachaContainer::ExistsPaymentType(gacha, type)) return {};
    return {type, MasterGachaContainer::Price(gacha, type), held};
}

GachaPayment Either(const GachaPayment& preferred, const GachaPayment& other) {
    if (preferred.IsCovered()) return preferred;
    // Say the first costs 300 with 250 held: a second at 200 with 220 held wins. With only 150
    // held for the second, the first stays, provided it is offered.
    return other.IsCovered() || !preferred.IsOffered() ? other : preferred;
}

} // namespace

GachaPayment GachaPayment::InQuartz(const api::MasterGacha& gacha) {
    const api::UserGachaGoods goods = HeldGachaGoods();
    return Either(Offered(gacha, GACHA_PAYMENT_TYPE::FREE, UserGachaContainer::TotalQuartz(goods)),
                  Offered(gacha, GACHA_PAYMENT_TYPE::PAY, goods.quartz_charge));
}

GachaPayment GachaPayment::InTickets(const api::MasterGacha& gacha) {
    const UserGachaContainer::Goods goods = UserGachaContainer::GetGachaGoods();
    return Either(Offered(gacha, GACHA_PAYMENT_TYPE::TICKET_SINGLE, UserGachaContainer::SingleTicket(goods)),
                  Offered(gacha, GACHA_PAYMENT_TYPE::TICKET_MULTI_11, UserGachaContainer::MultiTicket(goods)));
}

std::string_view GachaPayment::TicketSprite() const {
    return type == GACHA_PAYMENT_TYPE::TICKET_MULTI_11 ? "cmnicn_lotteryticket11" : "cmnicn_lotteryticket";
}

api::UserGachaGoods HeldGachaGoods() {
    const UserGachaContainer::Goods goods = UserGachaContainer::GetGachaGoods();
    // An empty record takes the place of goods not yet stored, so callers need no null check.
    return goods ? *goods : api::UserGachaGoods();
}

} // namespace orvane
