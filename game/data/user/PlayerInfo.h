#pragma once

#include "game/server/records/CommonRecords.h"
#include "game/server/records/UserRecords.h"

namespace orvane {

// Who is logged in, and the values that the header bar and the home screen show of that player.
// The one instance is `GlobalMemoryData::Player()`. Nothing is checked, and nobody is told of a change.
class PlayerInfo {
public:
    const std::string& Name() const { return header.name; }
    void SetName(std::string name) { header.name = std::move(name); }
    const api::Stamina& GetStamina() const { return header.stamina; }
    void SetStamina(const api::Stamina& stamina) { header.stamina = stamina; }
    void SetCoin(int coin) { header.coin = coin; }
    void SetQuartz(int free, int charge) {
        header.quartz_free = free;
        header.quartz_charge = charge;
    }
    void SetExp(int rank, int exp, int expMax) {
        header.rank = rank;
        header.exp = exp;
        header.exp_max = expMax;
    }

    // The badges.
    void SetPresentCount(int count) { header.present_count = count; }
    void SetChallengeCount(int count) { header.challenge_count = count; }
    void SetNoticeCount(int count) { header.notice_count = count; }
    void SetGachaNewFlag(int flag) { header.gacha_new_flag = flag; }
    void SetNewFollowerCount(int count) { header.follower_count = count; }
    void SetDefenseRecordCount(int count) { header.defense_record_count = count; }

    std::int64_t userId = 0;
    api::HeaderUi header; // An answer replaces it whole, through `CommonHeader::StoreHeaderUi`.
    std::string currentTitle;
    std::vector<int> currentMedals;
    api::UserCharacter favoriteCharacter; // Its `character_id` is 0 until an answer names one.
};

} // namespace orvane
