/*
 * Works out what a gacha offer costs and allows for one player, and books each play and pick. The
 * constructor copies the player's stored progress and fits it to the present tables; Pay and Pick
 * change that copy and write it back through Save. A play may earn a pick, which blocks the next
 * play until Pick has used it up. Master and State only describe the offer and change nothing.
 */
#include "sample/server/gacha/GachaOffer.h"

#include "engine/data/Record.h"
#include "sample/server/JapanTime.h"
#include "sample/server/gacha/GachaRatesPage.h"

ORVANE_RECORD(orvane::sample::GachaLog);

namespace orvane::sample {
namespace {

using CommonConstant::GACHA_PAYMENT_TYPE;
using CommonConstant::GACHA_TYPE;

// A text that does not parse gives an empty list, even if some numbers were read before the
// mistake.
std::vector<std::int64_t> NumbersIn(std::string_view list) {
    std::vector<std::int64_t> numbers;
    return ReadJson(list, numbers) ? numbers : std::vector<std::int64_t>();
}

// The sample has to work on any date, so a limited offer runs for the present month. Terms are told on Japan's clock.
void SetTerm(api::MasterGacha& gacha, std::int64_t now) {
    gacha.sale_limited_flag = 1;
    gacha.start_time = StartOfMonth(now) + japanOffset;
    gacha.end_time = StartOfMonth(now, 1) + japanOffset - 1;
}

} // namespace

// Limited offers renew each month, so there is news when the player last looked in an earlier
// month and the table has such an offer at all. Once seenTime lies in the present month, this is
// false.
bool HasNewOffer(Player& player, const Tables& tables, std::int64_t now) {
    return StartOfMonth(player.Area<GachaLog>().seenTime) < StartOfMonth(now) &&
           FindRow(tables[gachas], &GachaRow::gacha_type, int{GACHA_TYPE::LIMITED});
}

GachaOffer::GachaOffer(Call& call, const GachaRow& row)
    : call(call), row(row), stepPrices(NumbersIn(row.step_price_json)), choices(NumbersIn(row.select_character_json)) {
    const auto* stored = FindRow(call.player.Area<GachaLog>().offers, &GachaProgress::gachaId, row.gacha_id);
    progress = stored ? *stored : GachaProgress{.gachaId = row.gacha_id};
    // The tables may have lost steps and characters since.
    if (progress.step >= std::ssize(stepPrices)) progress.step = 0;
    std::erase_if(choices, [&](std::int64_t id) { return !IsKnown(call.master, RESOURCE_TYPE::CHARACTER, id); });
    // Without this, a pick left over from a list that is now empty could never be used, and it
    // would block every further play.
    progress.mayPick &= !choices.empty();
}

api::MasterGacha GachaOffer::Master() const {
    const std::string page = call.operation.assetAddress + GachaRatesPath(row.gacha_id);
    api::MasterGacha gacha{.gacha_id = row.gacha_id,
                           .resource_path = row.resource_path,
                           .gacha_type = row.gacha_type,
                           .gacha_group = row.gacha_group,
                           .sort_order = row.gacha_group,
                           .name = row.name,
                           .description = row.description,
                           .character_list_url = page,
                           .lottery_rate_url = page,
                           .number = row.number,
                           .bonus_count_flag = row.bonus_count > 0,
                           .bonus_count = row.bonus_count,
                           .select_character_id_list = choices,
                           .step_loop_flag = !stepPrices.empty() && row.rounds != 1,
                           .step_max_number = stepPrices.empty() ? 0 : row.rounds};
    for (const int type : {GACHA_PAYMENT_TYPE::FREE, GACHA_PAYMENT_TYPE::PAY, GACHA_PAYMENT_TYPE::TICKET_SINGLE})
        if (const int price = PriceOf(type); price > 0)
            gacha.payment_list.push_back({.payment_type = type,
                                          .goods_id = type == GACHA_PAYMENT_TYPE::TICKET_SINGLE ? ticketGoodsId : 0,
                                          .price = price});
    for (int step = 0; const std::int64_t price : stepPrices) gacha.step_list.push_back({++step, int(price)});
    // The pool is declared in the loop head so that it lives as long as the walk over the entries
    // it owns.
    for (const GachaPool pool(call.tables, row); const GachaRateRow& entry : pool.Entries())
        if (entry.pickup_flag) gacha.pickup_character_id_list.push_back(entry.character_id);
    if (row.gacha_type == GACHA_TYPE::LIMITED) SetTerm(gacha, call.now);
    return gacha;
}

api::UserGacha GachaOffer::State() const {
    api::UserGacha state{.gacha_id = row.gacha_id,
                         .step_number = progress.step,
                         .step_loop_count = stepPrices.empty() ? 0 : progress.rounds,
                         .select_flag = progress.mayPick,
                         .bonus_count = progress.bonusCount,
                         .bonus_gacha_flag = IsBonusDue(),
                         .daily_gacha_flag = row.gacha_type == GACHA_TYPE::DAILY && MayPlay(),
                         .select_gacha_flag = !choices.empty() && MayPlay()};
    for (const std::int64_t id : choices)
        if (FindRow(call.player.characters, &api::UserCharacter::character_id, id))
            state.has_select_character_id_list.push_back(id);
    return state;
}

bool GachaOffer::MayPlay() const {
    // Compares days, not hours: a daily offer played late one day is open again as soon as the
    // next day starts.
    const bool playedToday = StartOfDay(progress.lastPlayTime) >= StartOfDay(call.now);
    return HasRoundsLeft() && !progress.mayPick && !(row.gacha_type == GACHA_TYPE::DAILY && playedToday);
}

// A base price of 0 stays 0 at every step, so steps never open a way to pay that the row leaves
// out. With a pay_price of 300 and step prices of 100 and 200, step 1 costs 200. Tickets ignore
// the steps. The constructor and Pay keep progress.step within the list.
int GachaOffer::PriceOf(int paymentType) const {
    const auto now = [&](int first) {
        return first == 0 || stepPrices.empty() ? first : static_cast<int>(stepPrices[progress.step]);
    };
    switch (paymentType) {
    case GACHA_PAYMENT_TYPE::FREE: return now(row.free_price);
    case GACHA_PAYMENT_TYPE::PAY: return now(row.pay_price);
    case GACHA_PAYMENT_TYPE::TICKET_SINGLE: return row.ticket_price;
    default: return 0;
    }
}

void GachaOffer::Pay(int paymentType) {
    RequireSense(MayPlay());
    if (paymentType == GACHA_PAYMENT_TYPE::BONUS) {
        RequireSense(IsBonusDue());
        progress.bonusCount = 0;
    } else {
        // Charged before anything is counted, so a rejected payment leaves the progress as it was.
        if (row.gacha_type != GACHA_TYPE::TUTORIAL) Charge(paymentType);
        // Stops at bonus_count: if that is 10, twelve plays earn the same single free play as ten.
        // At 0 the count stays 0.
        progress.bonusCount = std::min(progress.bonusCount + 1, row.bonus_count);
    }
    // Without steps the list has size 0, so each play ends a round. With three steps, the third
    // play sets the step back to 0 and adds a round. Bonus plays move the step on as well.
    if (++progress.step >= std::ssize(stepPrices)) {
        progress.step = 0;
        ++progress.rounds;
    }
    progress.mayPick = !choices.empty();
    progress.lastPlayTime = call.now;
    Save();
}

void GachaOffer::Charge(int paymentType) {
    const int price = PriceOf(paymentType);
    // Turns away unknown ways to pay and those the offer does not take, as PriceOf gives 0 for
    // both. That leaves only tickets for the last branch.
    RequireSense(price > 0);
    if (paymentType == GACHA_PAYMENT_TYPE::FREE) {
        call.Owned().SpendQuartz(price);
    } else if (paymentType == GACHA_PAYMENT_TYPE::PAY) {
        Require(call.player.paidQuartz >= price, ERROR_CODE::SHORT_CURRENCY, "有償クォーツが足りません。");
        call.player.paidQuartz -= price;
    } else {
        api::UserGoods* tickets = FindRow(call.player.goods, &api::UserGoods::goods_id, ticketGoodsId);
        Require(tickets && tickets->number >= price, ERROR_CODE::SHORT_MATERIAL, "チケットが足りません。");
        tickets->number -= price;
    }
}

void GachaOffer::Pick(std::int64_t characterId) {
    RequireSense(progress.mayPick && std::ranges::count(choices, characterId) > 0);
    progress.mayPick = false;
    Save();
}

// Replaces the player's entry for this offer or adds the first, so the constructor finds one entry
// per offer. It can be const because the player changes, not this object.
void GachaOffer::Save() const {
    std::vector<GachaProgress>& offers = call.player.Area<GachaLog>().offers;
    std::erase_if(offers, [&](const GachaProgress& other) { return other.gachaId == row.gacha_id; });
    offers.push_back(progress);
}

} // namespace orvane::sample
