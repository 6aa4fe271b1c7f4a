#pragma once

#include "engine/base/Shared.h"
#include "game/server/records/GachaRecords.h"

namespace orvane {

// The player's side of the gacha: the state of each offer, the means to pay, and what the last draw gave.
class UserGachaContainer {
public:
    using State = Shared<const api::UserGacha>;
    using Goods = Shared<const api::UserGachaGoods>;

    // Forgets everything, so that nothing of a former account remains.
    static void Clear();

    // The state of each offer. Without one every flag is off.
    static void SetGacha(api::UserGacha state);
    static State GetGacha(std::int64_t gachaId);
    static bool DailyGachaFlag(const State& state) { return state && state->daily_gacha_flag > 0; }
    static bool BonusGachaFlag(const State& state) { return state && state->bonus_gacha_flag > 0; }
    static bool SelectGachaFlag(const State& state) { return state && state->select_gacha_flag > 0; }
    static bool SelectFlag(const State& state) { return state && state->select_flag > 0; }

    // Quartz and tickets; absent before the first answer, and then nothing can be paid.
    static void SetGachaGoods(api::UserGachaGoods goods);
    static Goods GetGachaGoods();
    // Free and paid together.
    static std::int64_t TotalQuartz(const api::UserGachaGoods& goods);
    static int SingleTicket(const Goods& goods);
    // No goods stand for an eleven-draw ticket, so none is ever held.
    static int MultiTicket(const Goods&) { return 0; }
    // A paid price is met by bought Quartz alone, a free price by all Quartz.
    static bool CanPayFromQuartz(const Goods& goods, const api::MasterGacha& gacha);
    static bool CanPayFromTicket(const Goods& goods, const api::MasterGacha& gacha);

    // The last draw.
    static std::int64_t PlayGachaId();
    static void SetPlayGachaId(std::int64_t gachaId);
    static int PresentCount();
    static void SetPresentCount(int count);
    static void ResetGachaResult();
    static void SetGachaResult(api::GachaResult result); // Appends.
    static std::vector<Shared<const api::GachaResult>> GetGachaResultList();
    // The presentation found no results and played made-up ones.
    static bool IsDevelop();
    static void SetDevelop(bool value);

    // Bonus items of draws: the latest of each `CommonConstant::RESOURCE_TYPE`.
    static void SetRewardArray(api::RewardArray reward);

    // No caller yet.
    static Shared<const api::RewardArray> GetRewardArray(int type);
    static std::vector<Shared<const api::RewardArray>> GetRewardArrayList();
};

} // namespace orvane
