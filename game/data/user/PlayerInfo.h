#pragma once

#include "engine/base/Numbers.h"
#include "engine/base/Signal.h"
#include "game/server/records/CommonRecords.h"
#include "game/server/records/UserRecords.h"

#include <algorithm>

namespace orvane {

enum class PlayerValue { All, Name, Rank, Stamina, Coin, Quartz, Badges };

// Who is logged in, and the values that the header bar and the home screen show of that player. The one instance is
// `GlobalMemoryData::Player()`. Nothing is checked.
class PlayerInfo {
public:
    // Names what a setter below has just stored. The header listens, so a screen only stores an answer's values.
    Signal<PlayerValue> Changed;

    void SetHeaderUi(const api::HeaderUi& record) { Store(PlayerValue::All, values, record); }
    const std::string& Name() const { return values.name; }
    void SetName(const std::string& name) { Store(PlayerValue::Name, values.name, name); }
    // The points count as those of this moment.
    void SetStamina(const api::Stamina& stamina) { Store(PlayerValue::Stamina, values.stamina, stamina); }
    const api::Stamina& GetStamina() const { return values.stamina; }
    // For an item or a new rank that has filled it while no answer tells the new value.
    void FillStamina() {
        const int full = std::max(values.stamina.stamina, values.stamina.stamina_max);
        Store(PlayerValue::Stamina, values.stamina.stamina, full);
    }
    void SetExp(int rank, int exp, int expMax) {
        values.exp = exp;
        values.exp_max = expMax;
        Store(PlayerValue::Rank, values.rank, rank);
    }

    void SetCoin(int coin) { Store(PlayerValue::Coin, values.coin, coin); }
    void SetQuartz(int free, int charge) {
        values.quartz_free = free;
        Store(PlayerValue::Quartz, values.quartz_charge, charge);
    }
    void SetQuartz(const api::Quartz& balance) { SetQuartz(balance.quartz_free, balance.quartz_charge); }
    // Several balances of one kind add up. An empty list says nothing, and changes nothing.
    void SetQuartz(const std::vector<api::Currency>& balances);
    // Free and paid together.
    int TotalQuartz() const { return ClampToInt(std::int64_t{values.quartz_charge} + values.quartz_free); }

    void SetPresentCount(int count) { Store(PlayerValue::Badges, values.present_count, count); }
    void SetChallengeCount(int count) { Store(PlayerValue::Badges, values.challenge_count, count); }
    void SetNoticeCount(int count) { Store(PlayerValue::Badges, values.notice_count, count); }
    void SetGachaNewFlag(int flag) { Store(PlayerValue::Badges, values.gacha_new_flag, flag); }
    void SetNewFollowerCount(int count) { Store(PlayerValue::Badges, values.follower_count, count); }
    void SetDefenseRecordCount(int count) { Store(PlayerValue::Badges, values.defense_record_count, count); }

    std::int64_t userId = 0;
    std::string currentTitle;
    std::vector<int> currentMedals;
    api::UserCharacter favoriteCharacter; // Its `character_id` is 0 until an answer names one.

    const api::HeaderUi& header = values; // To read.

private:
    template <class T> void Store(PlayerValue which, T& value, const T& given) {
        value = given;
        Changed.Fire(which);
    }

    api::HeaderUi values;
};

} // namespace orvane
