/*
 * Declares the calls under `quest/` as plain types that tie a fixed `path` to the content sent and
 * the content that comes back. `path` and `ResponseParam` belong to the type, so generic sending
 * code can take both from the request it is given. `param` is the sole data member, so
 * `QuestBuyRequest{{.user_quest_id = 5}}` fills it directly. Each answer opens with `update_user`,
 * followed by what the call itself has to tell. Nothing is kept between calls, so the caller
 * carries an id such as `user_quest_id` from one request to the next.
 */
#pragma once

#include "game/server/records/CommonRecords.h"
#include "game/server/records/PartyRecords.h"
#include "game/server/records/ProgressRecords.h"
#include "game/server/records/ResultRecords.h"
#include "game/server/records/UserRecords.h"
#include "game/server/requests/Request.h"

#include <cstdint>
#include <string_view>
#include <vector>

// Quest lists, stamina and helpers.
namespace orvane::api {

struct QuestGetRequest {
    static constexpr std::string_view path = "quest/get";
    struct RequestParam {
        int category = 0; // QUEST_CATEGORY
    };
    struct ResponseParam {
        UpdateUser update_user;
        // A list here, but one object under the same key in the answers of `quest/buy`,
        // `quest/begin` and `quest/result`. The two shapes are not interchangeable in JSON.
        std::vector<UserQuest> user_quest;
        int character_quest_not_cleared_count = 0;
    };
    RequestParam param;
};

struct QuestGetCurrentMissionRequest {
    static constexpr std::string_view path = "quest/get_current_mission";
    using RequestParam = NoMembers;
    struct ResponseParam {
        UpdateUser update_user;
        std::vector<UserQuestMission> user_quest_mission;
    };
    RequestParam param;
};

struct QuestStaminaCheckRequest {
    static constexpr std::string_view path = "quest/stamina_check";
    struct RequestParam {
        std::int64_t user_quest_id = 0;
        int buy_item_id = 0;
    };
    struct ResponseParam {
        UpdateUser update_user;
        // False is also what an answer without this key reads as, so a caller that needs a yes
        // must test for true.
        bool begin_flag = false;
        Stamina stamina;
        // The key is the member's name and not the name of its type, so this list of `UserItem`
        // has to keep its long name.
        std::vector<UserItem> stamina_recovery_item_list;
        Quartz quartz;
    };
    RequestParam param;
};

struct QuestBuyRequest {
    static constexpr std::string_view path = "quest/buy";
    struct RequestParam {
        std::int64_t user_quest_id = 0;
    };
    struct ResponseParam {
        UpdateUser update_user;
        UserQuest user_quest;
        ChangeCoin change_coin;
    };
    RequestParam param;
};

struct QuestBeginRequest {
    static constexpr std::string_view path = "quest/begin";
    struct RequestParam {
        std::int64_t user_quest_id = 0;
        // `{{.user_quest_id = 5}}` leaves this at 0, which is no helper. When both members are
        // named they must stand in this order, because C++20 rejects designators that leave the
        // order of declaration.
        std::int64_t user_helper_id = 0;
    };
    struct ResponseParam {
        UpdateUser update_user;
        UserQuest user_quest;
    };
    RequestParam param;
};

struct QuestResultRequest {
    static constexpr std::string_view path = "quest/result";
    struct RequestParam {
        std::int64_t user_quest_id = 0;
        std::vector<RequestParamUserQuestMission> user_quest_mission;
    };
    struct ResponseParam {
        UpdateUser update_user;
        LevelUpUser reward_quest_user;
        std::vector<LevelUpCharacter> reward_quest_character;
        int treasure_rarity = 0;
        // This list and the two below share one element type, so nothing but the key tells their
        // rewards apart. Swapping two names would still compile and would mix up the rewards.
        std::vector<RewardArray> reward_treasure;
        std::vector<RewardArray> reward_clear;
        std::vector<RewardArray> reward_gem;
        UserQuest user_quest;
    };
    RequestParam param;
};

struct QuestHelperGetRequest {
    static constexpr std::string_view path = "quest/helper/get";
    using RequestParam = NoMembers;
    struct ResponseParam {
        UpdateUser update_user;
        std::vector<HelperUserCharacter> helper_user_character;
    };
    RequestParam param;
};

struct QuestHelperRegisterRequest {
    // The address ends in `regist` although the type says Register. The string is what the server
    // is asked for, so it must not be adjusted to match the type.
    static constexpr std::string_view path = "quest/helper/regist";
    struct RequestParam {
        std::int64_t user_character_id = 0;
    };
    struct ResponseParam {
        UpdateUser update_user;
        UserCharacter user_character;
        // Held by value, so an answer that releases nobody and leaves the key out yields a blank
        // character, not a null.
        UserCharacter release_user_character;
    };
    RequestParam param;
};

struct QuestCharacterGetRequest {
    static constexpr std::string_view path = "quest/character/get";
    struct RequestParam {
        std::int64_t user_character_id = 0;
    };
    struct ResponseParam {
        UpdateUser update_user;
        std::vector<UserQuest> user_quest;
    };
    RequestParam param;
};

struct QuestCharacterListRequest {
    static constexpr std::string_view path = "quest/character/list";
    using RequestParam = NoMembers;
    struct ResponseParam {
        UpdateUser update_user;
        std::vector<UserQuestCharacter> user_quest_character;
        int character_quest_not_cleared_count = 0;
    };
    RequestParam param;
};

} // namespace orvane::api
