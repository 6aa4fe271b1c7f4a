/*
 * Keeps the gacha offers in one store and answers questions about their prices, types and sale
 * terms. SetGacha files each offer under its own id, and the lookups search that store, while the
 * price and term functions work on whichever offer the caller passes in. The paid price of a
 * step-up offer also depends on the player's state in UserGachaContainer, so that state has to be
 * set before the price is asked for.
 */
#include "game/data/gacha/MasterGachaContainer.h"

#include "engine/base/FindOrNull.h"
#include "engine/base/Log.h"
#include "engine/base/Services.h"
#include "game/data/gacha/UserGachaContainer.h"
#include "game/server/AppTime.h"
#include "game/server/CommonConstant.h"

#include <algorithm>
#include <utility>

namespace orvane {
namespace {

using CommonConstant::GACHA_PAYMENT_TYPE;
using CommonConstant::GACHA_TYPE;

// A distinct type gives Service a template argument that no other map of the same element type
// shares.
struct GachaOffers : OrderedMap<const api::MasterGacha> {};

GachaOffers& Offers() {
    return Service<GachaOffers>();
}

// Null when the offer has no entry of that payment type, which Price turns into 0 and
// ExistsPaymentType into false.
const api::MasterPaymentGacha* FindPayment(const api::MasterGacha& gacha, int paymentType) {
    return FindOrNull(gacha.payment_list, paymentType, &api::MasterPaymentGacha::payment_type);
}

// The player's step_number indexes step_list from zero: with three steps, 0 to 2 give a price and
// 3 gives 0. A player without a state for this offer gets 0 too.
int StepPrice(const api::MasterGacha& gacha) {
    const auto state = UserGachaContainer::GetGacha(gacha.gacha_id);
    if (!state || state->step_number < 0 || state->step_number >= std::ssize(gacha.step_list)) return 0;
    return gacha.step_list[state->step_number].price;
}

} // namespace

void MasterGachaContainer::ClearGachaContainer() {
    Offers().Clear();
}

void MasterGachaContainer::SetGacha(api::MasterGacha gacha) {
    const Offer offer = MakeShared<const api::MasterGacha>(std::move(gacha));
    // The key is read from the stored offer because gacha has been moved from by now.
    Offers().Set(offer->gacha_id, offer);
}

MasterGachaContainer::Offer MasterGachaContainer::GetGacha(std::int64_t gachaId) {
    return Offers().Find(gachaId);
}

// This is the live store, not a copy, so later calls of SetGacha and ClearGachaContainer show
// through the reference.
const OrderedMap<const api::MasterGacha>& MasterGachaContainer::GetGachaAll() {
    return Offers();
}

std::vector<MasterGachaContainer::Offer> MasterGachaContainer::GetGachaGroup(int gachaId) {
    return Offers().Where([&](const auto& gacha) { return gacha.gacha_id == gachaId; });
}

MasterGachaContainer::Offer MasterGachaContainer::GetGachaGachaTypeAndNumber(int type, int number) {
    return Offers().First([&](const auto& gacha) { return gacha.gacha_type == type && gacha.number == number; });
}

bool MasterGachaContainer::ExistsGachaType(int type) {
    return Offers().First([&](const auto& gacha) { return gacha.gacha_type == type; }) != nullptr;
}

std::string MasterGachaContainer::GetResourcePath(int type) {
    // Offers of the type with an empty path are passed over, so that a later one can still supply
    // it.
    const Offer offer =
        Offers().First([&](const auto& gacha) { return gacha.gacha_type == type && !gacha.resource_path.empty(); });
    return offer ? offer->resource_path : "";
}

std::vector<std::string> MasterGachaContainer::ResourcePathList() {
    std::vector<std::string> paths;
    for (const Offer& offer : Offers()) paths.push_back(offer->resource_path);
    return paths;
}

// Nothing is sorted here: the types come in the store's order and repeat when offers share one.
std::vector<int> MasterGachaContainer::GetSortOrder() {
    std::vector<int> types;
    for (const Offer& offer : Offers()) types.push_back(offer->gacha_type);
    return types;
}

int MasterGachaContainer::PriorityType() {
    // std::ranges::min must not be given an empty range.
    if (Offers().empty()) return GACHA_TYPE::NORMAL;
    // The smallest pair wins, so the priority is negated to put the highest first, in 64 bits so
    // that the lowest int can be negated too. Priorities and sort orders (1, 5), (1, 3) and (0, 1)
    // become (-1, 5), (-1, 3) and (0, 1), and the second offer is chosen.
    const auto rank = [](const Offer& offer) {
        return std::pair(-std::int64_t{offer->priority_flag}, offer->sort_order);
    };
    return std::ranges::min(Offers(), {}, rank)->gacha_type;
}

int MasterGachaContainer::Price(const api::MasterGacha& gacha, int paymentType) {
    // Only the PAY price of a STEP offer comes from its steps; its other payment types still go
    // through payment_list.
    if (paymentType == GACHA_PAYMENT_TYPE::PAY && gacha.gacha_type == GACHA_TYPE::STEP) return StepPrice(gacha);
    const auto* payment = FindPayment(gacha, paymentType);
    return payment ? payment->price : 0;
}

bool MasterGachaContainer::ExistsPaymentType(const api::MasterGacha& gacha, int paymentType) {
    return FindPayment(gacha, paymentType) != nullptr;
}

// A payment type that the offer lacks counts as 0, so the maximum picks the one it has: no FREE
// price and a PAY price of 300 give 300.
int MasterGachaContainer::QuartzPrice(const api::MasterGacha& gacha) {
    return std::max(Price(gacha, GACHA_PAYMENT_TYPE::FREE), Price(gacha, GACHA_PAYMENT_TYPE::PAY));
}

int MasterGachaContainer::TicketPrice(const api::MasterGacha& gacha) {
    return std::max(Price(gacha, GACHA_PAYMENT_TYPE::TICKET_SINGLE), Price(gacha, GACHA_PAYMENT_TYPE::TICKET_MULTI_11));
}

bool MasterGachaContainer::InTerm(const api::MasterGacha& gacha) {
    const std::int64_t gameTime = AppTime::GetNowLocalTime().UnixSeconds();
    // Both ends are exclusive: a term from 100 to 200 holds from 101 to 199. An offer that is not
    // sale-limited is in term at any time.
    return gacha.sale_limited_flag == 0 || (gacha.start_time < gameTime && gameTime < gacha.end_time);
}

std::string MasterGachaContainer::TermToString(const api::MasterGacha& gacha) {
    if (gacha.sale_limited_flag == 0) return "";
    return fmt::format("開催期間 :{} ～ {}まで", DateTime::FromUnixSeconds(gacha.start_time).ToString("yyyy年 M月d日"),
                       DateTime::FromUnixSeconds(gacha.end_time).ToString("M月d日 H:mm"));
}

void MasterGachaContainer::Print() {
    for (const Offer& offer : Offers())
        Log::Debug("id={} type={} sort={} priority={} name={} description={} number={}", offer->gacha_id,
                   offer->gacha_type, offer->sort_order, offer->priority_flag, offer->name, offer->description,
                   offer->number);
}

} // namespace orvane
