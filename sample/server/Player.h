#pragma once

#include "game/server/records/AccountRecords.h"
#include "game/server/records/BattleRecords.h"
#include "game/server/records/MapRecords.h"
#include "game/server/records/ProgressRecords.h"
#include "game/server/records/UserRecords.h"
#include "sample/server/Areas.h"

#include <array>
#include <map>
#include <optional>

namespace orvane::sample {

// How far a player has come in a quest. What the tables say of it is not kept: `QuestBook::Describe` adds it. Members
// keep the names under which they have always been stored.
struct OpenQuest {
    struct Mission {
        int quest_mission_id = 0;
        int clear_flag = 0; // Earlier builds stored those, too, that were not cleared.
        std::int64_t clear_time = 0;
    };

    std::int64_t user_quest_id = 0;
    int quest_id = 0;
    int clear_flag = 0;
    int play_count = 0;
    int clear_count = 0;
    std::vector<Mission> user_quest_mission; // Those that are cleared.
};

// All that the server knows of one player, but for the secrets. It is stored as one JSON text, so a member can be
// added freely, while renaming one loses its value. Its members are who the player is and what they own; what only
// one area of the game knows is a struct of that area.
struct Player {
    // An id for something that the player gets, unlike those of all other players: each has a block of 100,000 ids, and
    // then one of a further row of blocks.
    std::int64_t NewId() {
        constexpr std::int64_t block = 100'000, row = block * 1'000'000'000;
        ++idsTaken;
        return idsTaken / block * row + id * block + idsTaken % block;
    }

    // See `Areas`.
    template <class T> T& Area() { return areas.Get<T>(); }
    template <class T> const T& Area() const { return areas.Get<T>(); }

    // Each of the player's calls begins with it.
    void Greet(std::int64_t now) {
        if (lastLoginTime > now) latestLogin = std::max<std::int64_t>(latestLogin, lastLoginTime);
        for (PastTime* time : {&staminaTime, &lastLoginTime}) LeaveTheFuture(*time, now);
        areas.SetNow(now);
    }

    std::int64_t id = 0;
    int idsTaken = 0;

    std::string key; // The id that others search for.
    std::string name;
    int rank = 1;
    int exp = 0;
    int medalId = 0;
    int favoriteCharacterId = 0;
    std::array<int, 3> commentIds{};
    std::vector<api::Setting> settings;
    std::vector<int> clearedTutorials;
    std::vector<std::int64_t> follows;
    int followerCount = 0;

    int coin = 0;
    int freeQuartz = 0;
    int paidQuartz = 0;
    int stamina = 0;
    PastTime staminaTime; // When `stamina` was counted.

    std::vector<api::UserCharacter> characters; // Without `weapon`: a weapon says who holds it.
    std::vector<api::UserGuardian> guardians;
    std::vector<api::UserGuardianAbility> abilities;
    std::vector<api::UserWeapon> weapons;
    int weaponLimit = 100;
    std::vector<api::UserItem> items;
    std::vector<api::UserMaterial> materials;
    std::vector<api::UserGoods> goods;
    std::vector<api::UserMedal> medals;
    std::vector<api::UserPresent> presents;
    std::vector<api::UserPartyQuest> questParties;
    std::vector<api::UserPartyPvp> pvpParties;

    std::vector<OpenQuest> quests; // In the order in which they opened.

    PastTime lastLoginTime;
    // By a clock that was ahead of the present one, if any. Should it have been the right one, then presents that come
    // now must last until it is back.
    std::int64_t latestLogin = 0;

    Areas areas;
};

} // namespace orvane::sample
