/*
 * Holds the player's gacha data in one GachaStore and tells whether given goods can pay for an
 * offer. The payment checks take the goods from the caller and the price from
 * MasterGachaContainer, which in turn reads the step state kept here for step-up offers. Draw
 * results pile up until ResetGachaResult, so it must run before those of a new draw are added.
 */
#include "game/data/gacha/UserGachaContainer.h"

#include "engine/base/OrderedMap.h"
#include "engine/base/Services.h"
#include "game/data/gacha/MasterGachaContainer.h"
#include "game/server/CommonConstant.h"

#include <algorithm>

namespace orvane {
namespace {

using CommonConstant::GACHA_PAYMENT_TYPE;

constexpr int singleTicketGoodsId = 1;

// The defaults are also the state after Clear, so a new field needs one that suits a fresh
// account.
struct GachaStore {
    OrderedMap<const api::UserGacha> states;
    UserGachaContainer::Goods goods;
    std::int64_t playGachaId = 0;
    int presentCount = 0;
    std::vector<Shared<const api::GachaResult>> results;
    bool isDevelop = false;
    OrderedMap<const api::RewardArray> rewards;
};

GachaStore& Store() {
    return Service<GachaStore>();
}

// A price of 0 means that the offer cannot be paid this way, so it is never covered, however much
// is held. A price of 300 is covered by 300 but not by 299.
bool Covers(std::int64_t held, const api::MasterGacha& gacha, int paymentType) {
    const int price = MasterGachaContainer::Price(gacha, paymentType);
    return price > 0 && held >= price;
}

} // namespace

void UserGachaContainer::Clear() {
    Store() = {};
}

void UserGachaContainer::SetGacha(api::UserGacha state) {
    const State stored = MakeShared<const api::UserGacha>(std::move(state));
    // The key comes from the stored object, as state has been moved from.
    Store().states.Set(stored->gacha_id, stored);
}

UserGachaContainer::State UserGachaContainer::GetGacha(std::int64_t gachaId) {
    return Store().states.Find(gachaId);
}

void UserGachaContainer::SetGachaGoods(api::UserGachaGoods goods) {
    Store().goods = MakeShared<const api::UserGachaGoods>(std::move(goods));
}

UserGachaContainer::Goods UserGachaContainer::GetGachaGoods() {
    return Store().goods;
}

std::int64_t UserGachaContainer::TotalQuartz(const api::UserGachaGoods& goods) {
    // Widening one operand makes the whole addition run in 64 bits, so it cannot overflow an int.
    return std::int64_t{goods.quartz_charge} + goods.quartz_free;
}

// Gives 0 both without goods and when ticket_list has no entry for the ticket.
int UserGachaContainer::SingleTicket(const Goods& goods) {
    if (!goods) return 0;
    const auto ticket = std::ranges::find(goods->ticket_list, singleTicketGoodsId, &api::UserGoods::goods_id);
    return ticket == goods->ticket_list.end() ? 0 : ticket->number;
}

// Either way of paying is enough. With 100 charged and 250 free Quartz, a FREE price of 300 is
// covered by the total of 350, but a PAY price of 300 is not covered by the 100. The null test
// must come first, since both checks read the goods.
bool UserGachaContainer::CanPayFromQuartz(const Goods& goods, const api::MasterGacha& gacha) {
    return goods && (Covers(goods->quartz_charge, gacha, GACHA_PAYMENT_TYPE::PAY) ||
                     Covers(TotalQuartz(*goods), gacha, GACHA_PAYMENT_TYPE::FREE));
}

bool UserGachaContainer::CanPayFromTicket(const Goods& goods, const api::MasterGacha& gacha) {
    return Covers(SingleTicket(goods), gacha, GACHA_PAYMENT_TYPE::TICKET_SINGLE);
}

std::int64_t UserGachaContainer::PlayGachaId() {
    return Store().playGachaId;
}

void UserGachaContainer::SetPlayGachaId(std::int64_t gachaId) {
    Store().playGachaId = gachaId;
}

int UserGachaContainer::PresentCount() {
    return Store().presentCount;
}

void UserGachaContainer::SetPresentCount(int count) {
    Store().presentCount = count;
}

// Only the results go; the played id, the present count and the develop flag keep their values.
void UserGachaContainer::ResetGachaResult() {
    Store().results.clear();
}

void UserGachaContainer::SetGachaResult(api::GachaResult result) {
    Store().results.push_back(MakeShared<const api::GachaResult>(std::move(result)));
}

// The list is returned by value, so a later ResetGachaResult does not empty the caller's copy.
std::vector<Shared<const api::GachaResult>> UserGachaContainer::GetGachaResultList() {
    return Store().results;
}

bool UserGachaContainer::IsDevelop() {
    return Store().isDevelop;
}

void UserGachaContainer::SetDevelop(bool value) {
    Store().isDevelop = value;
}

void UserGachaContainer::SetRewardArray(api::RewardArray reward) {
    const auto stored = MakeShared<const api::RewardArray>(std::move(reward));
    Store().rewards.Set(stored->type, stored);
}

Shared<const api::RewardArray> UserGachaContainer::GetRewardArray(int type) {
    return Store().rewards.Find(type);
}

std::vector<Shared<const api::RewardArray>> UserGachaContainer::GetRewardArrayList() {
    return Store().rewards.Values();
}

} // namespace orvane
