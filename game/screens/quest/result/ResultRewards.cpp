/*
 * Evaluates a quest's result and writes it into the player's data. The reading functions depend on
 * their arguments and master data alone, so they can be called in any order. The storing functions
 * change the shared UserContainer and PlayerInfo: StoreQuestResult handles characters and
 * guardians and leaves the rest to StoreRankAndBalances. Quartz is stored as a difference, so
 * storing one result twice would add it twice.
 */
#include "game/screens/quest/result/ResultRewards.h"

#include "engine/base/Numbers.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/character/CharacterData.h"
#include "game/data/equipment/GuardianData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/server/CommonConstant.h"

namespace orvane {
namespace {

void StoreLevel(const api::LevelUpCharacter& change) {
    const Shared<CharacterData> character = UserContainer::GetCharacter(change.user_character_id);
    if (!character) return;
    // Works on a copy of the record, so the fields not named here keep their values when it is set
    // again.
    api::UserCharacter record = *character->UserData();
    record.level = change.level;
    record.exp = change.exp;
    record.support_action_id = change.support_action_id;
    UserContainer::SetCharacter(std::move(record));
}

void StoreLevel(const api::LevelUpGuardian& change) {
    const Shared<GuardianData> guardian = UserContainer::GetGuardian(change.user_guardian_id);
    // A guardian that the player's data does not hold is passed over, and the others are still
    // stored.
    if (!guardian) return;
    api::UserGuardian record = *guardian->GetGuardianData();
    record.level = change.level;
    record.exp = change.exp;
    UserContainer::SetGuardian(record);
}

} // namespace

// Keeps the order of the table below. With a clear count of 3, flags 1, 2, 1 on missions 11, 12,
// 13 and paid ids 11, 13 and 0, the labels are 22, 24 and 25.
std::vector<Labels> AchievementsOf(const api::QuestResult& result) {
    const auto isPaid = [&](int missionId) {
        return std::ranges::count(result.reward_mission_list, missionId, &api::RewardMission::mission_id);
    };
    const std::vector<api::UserQuestMission>& missions = result.user_quest.user_quest_mission;
    // The index is tested first, so a quest with fewer than three missions is not read past its
    // end. A new clear alone is not enough; the mission must be among the paid ones.
    const auto isNew = [&](std::size_t index) {
        return index < missions.size() && missions[index].clear_flag == 1 && isPaid(missions[index].quest_mission_id);
    };
    const std::pair<bool, Labels> achievements[] = {
        {result.user_quest.clear_count == 1, Labels::KEY_QUESTRESULT_21},
        {isNew(0), Labels::KEY_QUESTRESULT_22},
        {isNew(1), Labels::KEY_QUESTRESULT_23},
        {isNew(2), Labels::KEY_QUESTRESULT_24},
        {!missions.empty() && isPaid(0), Labels::KEY_QUESTRESULT_25}, // All three.
    };
    std::vector<Labels> paid;
    for (const auto& [isAchieved, name] : achievements)
        if (isAchieved) paid.push_back(name);
    return paid;
}

// The first list is taken by value and extended, so the caller's own list stays as it is.
std::vector<api::RewardArray> AllRewards(std::vector<api::RewardArray> rewards,
                                         const std::vector<api::RewardTreasureBox>& boxes) {
    for (const api::RewardTreasureBox& box : boxes)
        rewards.insert(rewards.end(), box.reward_list.begin(), box.reward_list.end());
    return rewards;
}

// Boxes of other types are skipped. With step boxes of rarity 2 and then 4, First gives 2 and Last
// runs on to 4.
int RareChestOf(const std::vector<api::RewardTreasureBox>& boxes, WhichChest which) {
    int rarity = 0;
    for (const api::RewardTreasureBox& box : boxes) {
        if (box.treasure_box_type != CommonConstant::TREASURE_BOX_TYPE::STEP) continue;
        rarity = box.treasure_box_rarity;
        if (which == WhichChest::First) break;
    }
    return rarity;
}

std::string ArchiveOf(const api::RewardArray& reward) {
    using CommonConstant::RESOURCE_TYPE;
    // Generic because the three masters differ in type. A missing master gives an empty path, like
    // a reward type not listed below.
    const auto pathOf = [](const auto& master) { return master ? master->resource_path : std::string(); };
    switch (reward.type) {
    case RESOURCE_TYPE::CHARACTER: return pathOf(MasterContainer::GetCharacterMaster(reward.id));
    case RESOURCE_TYPE::GUARDIAN: return pathOf(MasterContainer::GetGuardianMaster(reward.id));
    case RESOURCE_TYPE::WEAPON: return pathOf(MasterContainer::GetWeaponMaster(reward.id));
    default: return {};
    }
}

void StoreQuestResult(const api::QuestResult& result, const Shared<api::ChangeCoin>& coin,
                      const Shared<api::ChangeCurrency>& quartz) {
    for (const api::LevelUpCharacter& change : result.levelup_character) StoreLevel(change);
    for (const api::LevelUpGuardian& change : result.levelup_guardian) StoreLevel(change);
    StoreRankAndBalances(result.levelup_user, coin, quartz);
}

void StoreRankAndBalances(const api::LevelUpUser& user, const Shared<api::ChangeCoin>& coin,
                          const Shared<api::ChangeCurrency>& quartz) {
    // A result counts experience from the first rank, the header from the present one.
    PlayerInfo& player = GlobalMemoryData::Player();
    // With a total of 1250 and bounds of 1000 and 1500, the record gets 250 of 500.
    player.SetExp(user.level, ClampToInt(std::int64_t{user.exp} - user.exp_min),
                  ClampToInt(std::int64_t{user.exp_max} - user.exp_min));
    if (coin) player.SetCoin(coin->coin);
    if (!quartz) return;
    int free = player.header.quartz_free, charge = player.header.quartz_charge;
    int& held = quartz->currency_type == CommonConstant::CURRENCY_TYPE::PAY ? charge : free;
    // Adds the change instead of taking over the balance: 100 held, with a balance going from 90
    // to 120, becomes 130. The reference picks which of the two local copies changes, and both are
    // then written back.
    held = ClampToInt(std::int64_t(held) + quartz->balance - quartz->balance_before);
    player.SetQuartz(free, charge);
}

} // namespace orvane
