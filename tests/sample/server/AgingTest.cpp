// Content changes under players who have been here for a year: rows leave the tables while the players keep what they
// have of them. Whatever leaves, everybody still gets home, to their lists, their presents and into a battle, and what
// comes back is theirs again.
//
// All tables together lose every seventh row, then the next ones; but what a map is made of goes one table at a time,
// or nothing would be left to fight. ORVANE_EACH_ROW=1 takes every row by itself, which takes the release build some
// minutes.

#include "game/server/requests/AccountRequests.h"
#include "game/server/requests/BattleRequests.h"
#include "game/server/requests/FriendRequests.h"
#include "game/server/requests/GachaRequests.h"
#include "game/server/requests/MapRequests.h"
#include "game/server/requests/MultiRequests.h"
#include "game/server/requests/PlayerRequests.h"
#include "game/server/requests/PvpRequests.h"
#include "game/server/requests/QuestRequests.h"
#include "game/server/requests/RewardRequests.h"
#include "sample/server/Shelf.h"
#include "sample/server/arena/AttackRecord.h"
#include "sample/server/coop/CoopBattle.h"
#include "sample/server/defence/BaseMap.h"
#include "sample/server/defence/DefencePlan.h"
#include "sample/server/gacha/GachaPool.h"
#include "sample/server/maps/MapLayout.h"
#include "sample/server/maps/MapRun.h"
#include "sample/server/quests/QuestBook.h"
#include "tests/sample/server/SampleCallTest.h"
#include "tests/support/TestWorld.h"
#include "tests/support/Veteran.h"

namespace orvane::test {
namespace {

using namespace api;
using namespace CommonConstant;
using sample::Player;

// What every visit asks for, by whatever way the player goes.
constexpr std::string_view lists[] = {"mypage/get",
                                      "player/get",
                                      "character/get",
                                      "guardian/get",
                                      "weapon/get",
                                      "item/get",
                                      "party/get",
                                      "challenge/get",
                                      "quest/helper/get",
                                      "novel/get",
                                      "gacha/get",
                                      "friend/get_list",
                                      "pvp/get_grade",
                                      "pvp/top",
                                      "pvp/get_map_list",
                                      "pvp/get_history",
                                      "pvp/get_matching",
                                      "multi/top",
                                      "multi/get",
                                      "multi/get_room_list",
                                      "multi/get_yell_treasure",
                                      "bonus/get_login",
                                      "present/get",
                                      "ranking/get_pvp_top"};

// The year is lived once, in the constructor; each Lose then starts from the same store, clock and
// tables. Accounts fits a player to the tables when loading them, so the tables in force at a Find
// decide what the player seems to own. That is why Lose keeps switching between full and reduced
// tables.
class Aging : public SampleCallTest {
protected:
    static constexpr std::int64_t hour = 60 * 60;

    Aging() {
        accounts.Save(call.player);
        for (const char* device : {"questing", "attacking"}) {
            Player player = accounts.Create();
            sample::Possessions owned(player, tables, call.now);
            owned.SetUpNewPlayer();
            MakeVeteran(player, owned);
            accounts.Save(player);
            // The 1 has to agree with platform_type in Visit, whose login knows the player only by
            // the device.
            accounts.BindDevice(player, sample::DeviceName(1, device));
            players.emplace_back(device, player.id);
        }
        // Quest and attack come last and are left open, for Visit to find them unfinished. The
        // clock is shared, so a whole day has gone by before the first player sets out.
        for (const auto& [device, id] : players) LiveThrough(id);
        SetOutForAQuest(players[0].second);
        SetOutForAnAttack(players[1].second);
    }

    // Friends, draws, stories, missions, a map of their own, attacks on it, and a co-op battle that was left.
    void LiveThrough(std::int64_t id) {
        Ask(id, FriendAddFollowRequest{{1}});
        Ask(id, GachaPlayRequest{{tables[sample::gachas].front().gacha_id, GACHA_PAYMENT_TYPE::FREE}});
        Ask(id, ChallengeReceiveRewardRequest{{.category = CHALLENGE_CATEGORY::NORMAL}});
        // Background, vignettes and comment tie the saved map to more tables, whose losses then
        // touch it. Stage 0 takes the first vignette, stage 1 the second; at throws if the
        // vignettes run out.
        PvpSave plan = sample::BaseMap::Of(tables, 5001).BlankPlan(tables);
        plan.map_bg_id = tables.master.master_map_bg.back().map_bg_id;
        for (std::size_t index = 0; index < plan.stage_list.size(); ++index)
            plan.stage_list[index].vignette_id = tables.master.master_map_vignette.at(index).map_vignette_id;
        plan.stage_list.back().party_no = 2;
        plan.comment_list = {{1, tables.master.master_comment.front().comment_id}};
        plan.map_name = "庭";
        Ask(id, PvpSaveMapRequest{{plan}});
        Ask(id, PvpTopRequest{});
        // Attacks on the new map are made up for the time since the last visit, so the second
        // PvpTopRequest needs these hours behind it.
        call.now += 12 * hour;
        Ask(id, PvpTopRequest{});

        const auto room = Ask(id, MultiCreateRequest{{1}});
        auto battle = sample::CoopBattle::Find(call, room.multi_battle_result_id);
        // Presence is noted on the battle directly and must be saved before MultiStartRequest,
        // which gets only ids. The battle is never ended here; Visit meets it as a resume status.
        battle->NotePresence(call, {id}, {});
        battle->Save(call);
        Ask(id, MultiStartRequest{
                    {.multi_battle_id = 1, .multi_battle_result_id = room.multi_battle_result_id, .party_no = 1}});
    }

    void SetOutForAQuest(std::int64_t id) {
        const UserQuest quest = Ask(id, QuestGetRequest{{QUEST_CATEGORY::MAIN}}).user_quest.back();
        Fight(id, Ask(id, MapStartRequest{{.map_id = quest.map_id, .user_quest_id = quest.user_quest_id}}).map);
    }

    void SetOutForAnAttack(std::int64_t id) {
        // The key goes with this one offer: another matching request would make it stale, so none
        // may come between.
        const PvpMatching offer = Ask(id, PvpGetMatchingRequest{}).pvp_matching_list.front();
        Fight(id, Ask(id, MapStartRequest{{.map_id = offer.map_id, .pvp_matching_key = offer.pvp_matching_key}}).map);
    }

    // Opens the first battle on the way.
    BattleStage Fight(std::int64_t id, const Map& map) {
        // Enters the START stage, then the first one on the way to the boss, and returns the
        // second battle, the one Win can end. With no way to the boss at(0) throws, which
        // BeginSomeQuest takes as a refusal.
        const int party = map.player_list.front().party_list.front().party_no;
        Ask(id, BattleStartRequest{
                    {sample::RequireRow(map.stage_list, &Stage::stage_type, STAGE_TYPE::START).stage_id, party}});
        return Ask(id, BattleStartRequest{{sample::WayToTheBoss(map).at(0), party}}).battle_stage;
    }

    // ---- A call as the server runs it, but for the transaction: one holds all calls of a year.

    std::string Ask(std::int64_t id, std::string_view path, std::string_view content) {
        // Players are loaded anew for each call and saved only after an answer, so a refused call
        // leaves the stored player as they were. Id 0 stands for somebody not logged in yet, as in
        // Visit's login.
        call.player = id == 0 ? Player() : accounts.Find(id).value();
        call.secret = sample::RandomText();
        try {
            std::string answer = sample::Routes::Find(path)->answer(call, content);
            accounts.Save(call.player);
            return answer;
        } catch (const sample::Rejection& rejection) {
            // Both kinds of trouble leave as runtime_error with the path in front, so that a
            // failed visit names the call that spoiled it.
            throw std::runtime_error(fmt::format("{} is refused: {}", path, rejection.message));
        } catch (const std::exception& error) {
            throw std::runtime_error(fmt::format("{} fails: {}", path, error.what()));
        }
    }
    template <class Request> sample::Reply<Request> Ask(std::int64_t id, const Request& request) {
        return FromJson<sample::Reply<Request>>(Ask(id, Request::path, ToJson(request.param))).value();
    }

    // ---- A visit after the change

    void Visit(const std::string& device, std::int64_t id) {
        // Empty tokens mean that nothing was left open. A refusal ends the visit as an exception,
        // so the steps below ask for more only when an answer shows there is something to ask for.
        const AppResume run = Ask(0, AccountLoginRequest{{.platform_type = 1, .platform_user_id = device}}).app_resume;
        if (id == players.front().second) // The other would see the same.
            for (const std::string_view path : lists) Ask(id, path, "{}");
        if (!Ask(id, PvpGetMapListRequest{}).pvp_map_group_list.empty()) Ask(id, PvpLoadMapRequest{});
        for (const auto& attack : Ask(id, PvpGetHistoryRequest{}).pvp_defense_record_list)
            Ask(id, PvpGetRecordDetailRequest{{attack.pvp_record_id}});
        if (!run.map_token.empty()) Ask(id, MapResumeRequest{{run.map_token}});
        if (!run.battle_token.empty()) Win(id, Ask(id, BattleResumeRequest{{run.battle_token}}).battle_stage);
        if (Ask(id, MultiTopRequest{}).multi_resume_status.resume_status != MULTI_BATTLE_RESUME_STATUS::NONE)
            Ask(id, MultiEndRequest{{1}});
        if (!Ask(id, PresentGetRequest{}).user_present.empty()) Ask(id, PresentReceiveRequest{});
        BeginSomeQuest(id);
        Ask(id, MypageGetRequest{});
    }

    void Win(std::int64_t id, const BattleStage& stage) {
        // Battles take an hour; Lose puts the clock back. Four foes are reported with 0 HP
        // whatever the stage holds, and the player's side keeps 1.
        call.now += hour;
        Ask(id, BattleEndRequest{{.stage_id = stage.stage_id,
                                  .party_no = stage.player_party.party_no,
                                  .remnant_hp = 1,
                                  .enemy_list = {{0, 0}, {1, 0}, {2, 0}, {3, 0}}}});
    }

    // A quest that has lost its map or its enemies can't be begun, but others can.
    void BeginSomeQuest(std::int64_t id) {
        // The first quest that can be started, entered and won ends the search. A failure in Fight
        // counts as a refusal too, though the player has by then been saved with the map begun,
        // and the next quest starts from there. If none succeeds, or the list is empty, the
        // collected reasons are thrown.
        std::string refusals;
        for (const UserQuest& quest : Ask(id, QuestGetRequest{{QUEST_CATEGORY::MAIN}}).user_quest) try {
                const Map map =
                    Ask(id, MapStartRequest{{.map_id = quest.map_id, .user_quest_id = quest.user_quest_id}}).map;
                return Win(id, Fight(id, map));
            } catch (const std::exception& refusal) {
                refusals += fmt::format("\n  quest {}: {}", quest.quest_id, refusal.what());
            }
        throw std::runtime_error("no quest can be begun" + refusals);
    }

    // What a player has, whatever its order.
    std::vector<std::string> Belongings(std::int64_t id) {
        // Shows the player as the current tables allow, so they have to be set before. The type
        // name keeps a character 1 apart from a weapon 1. Lose needs the sorted order, as
        // std::ranges::includes works on sorted ranges only.
        const Player player = accounts.Find(id).value();
        std::vector<std::string> all;
        const auto add = [&](const auto& things, auto key) {
            for (const auto& thing : things) all.push_back(fmt::format("{} {}", TypeName(typeid(thing)), thing.*key));
        };
        add(player.characters, &UserCharacter::user_character_id);
        add(player.guardians, &UserGuardian::user_guardian_id);
        add(player.abilities, &UserGuardianAbility::user_guardian_ability_id);
        add(player.weapons, &UserWeapon::user_weapon_id);
        add(player.medals, &UserMedal::medal_id);
        add(player.presents, &UserPresent::user_present_id);
        for (const UserItem& item : player.items) all.push_back(fmt::format("{} × {}", item.item_id, item.number));
        std::ranges::sort(all);
        return all;
    }

    // Without what a visit uses up.
    static std::vector<std::string> ForGood(std::vector<std::string> belongings) {
        // Relies on the wording in Belongings: the type name for presents, the × for items.
        // Erasing leaves the rest sorted.
        std::erase_if(belongings,
                      [](const std::string& thing) { return thing.contains("Present") || thing.contains(" × "); });
        return belongings;
    }

    // Says what goes wrong when those rows leave the tables.
    void Lose(const Loss& isLost) {
        const sample::Database::Transaction year(database); // Undone at the end.
        const std::int64_t before = call.now;
        const sample::Tables full = tables;
        LoseRows(tables, isLost);
        const sample::Tables less = tables;
        // First, loading and saving under the reduced tables must cost nothing: with all rows back
        // the belongings are equal. Then, after a visit without the rows, the lasting ones must
        // still be included, though there may be more by now. An exception ends the matter for
        // this player only; the next one begins with full tables again.
        for (const auto& [device, id] : players) try {
                tables = full;
                const std::vector<std::string> owned = Belongings(id);
                tables = less;
                accounts.Save(accounts.Find(id).value());
                tables = full;
                EXPECT_EQ(Belongings(id), owned) << device;
                tables = less;
                Visit(device, id);
                tables = full;
                EXPECT_TRUE(std::ranges::includes(Belongings(id), ForGood(owned))) << device << " has lost something";
            } catch (const std::exception& trouble) {
                ADD_FAILURE() << device << ": " << trouble.what();
            }
        tables = full;
        call.now = before;
    }

    void LoseEachRow() {
        std::vector<std::pair<std::string, std::size_t>> all;
        // Loses nothing: the predicate notes each row and, by the comma operator, answers false.
        // The numbers stay good in the loop below because Lose restores the full tables each time.
        LoseRows(tables, [&](auto table, std::size_t row, auto) { return all.emplace_back(table, row), false; });
        for (const auto& [wanted, number] : all) {
            SCOPED_TRACE(fmt::format("{} without row {}", wanted, number));
            Lose([&](auto table, std::size_t row, auto) { return table == wanted && row == number; });
        }
    }

    std::vector<std::pair<std::string, std::int64_t>> players;
};

TEST_F(Aging, WhateverRowsLeaveTheTablesNobodyIsLockedOut) {
    // It is enough that the variable is set; 0 or an empty text also starts the long run.
    if (std::getenv("ORVANE_EACH_ROW")) return LoseEachRow();
    // The names must be those that LoseRows passes. One that matches nothing would let its own
    // round pass without a loss, and the table it was meant for would lose rows together with all
    // the others.
    const std::set<std::string_view> partsOfAMap{"map",          "map_stage",    "map_route",   "pvp_base_map",
                                                 "stage_battle", "master_enemy", "master_quest"};
    constexpr std::size_t step = 7;
    for (std::size_t first = 0; first < step; ++first) {
        SCOPED_TRACE(fmt::format("without the rows {}, {} and so on", first, first + step));
        // With first = 2 the rows 2, 9, 16 and so on leave; after seven rounds each row of these
        // tables has been away once.
        Lose([&](auto table, std::size_t row, auto) { return row % step == first && !partsOfAMap.contains(table); });
    }
    for (const std::string_view part : partsOfAMap) {
        SCOPED_TRACE(part);
        // Rows 3, 10, 17 and so on; a table whose numbers end before 3 loses nothing.
        Lose([&](auto table, std::size_t row, auto) { return table == part && row % step == 3; });
    }
}

// Nothing of this has left: it says something else.
TEST_F(SampleCallTest, WhatTheTablesSayTodayHoldsForWhatIsThereAlready) {
    MasterPack& master = tables.master;
    UserCharacter& leader = call.player.characters.at(0);
    leader.special_attacks.at(0).level = 3;
    call.player.quests.at(0).user_quest_mission = {{1011, 1}, {1012, 1}};
    accounts.Save(call.player);

    sample::RequireRow(master.master_quest, &CacheMasterQuest::quest_id, 101).map_id = 104;
    sample::RequireRow(master.master_quest_mission, &CacheMasterQuestMission::quest_mission_id, 1012).quest_mission_id =
        1019;
    auto& hero = sample::RequireRow(master.master_character, &CacheMasterCharacter::character_id, leader.character_id);
    hero.special_attack_id_json = "[201,202,203,204]";
    std::tie(hero.leader_skill_id, hero.support_action_id) = std::pair(5, 6);
    // The stored level 3 loses its row, so the character has to come out with level 2.
    std::erase_if(master.master_special_attack_detail,
                  [](const auto& row) { return row.special_attack_id == 201 && row.level == 3; });
    sample::RequireRow(master.master_guardian, &CacheMasterGuardian::guardian_id, 1).hp += 7;
    auto& sword = sample::RequireRow(master.master_weapon, &CacheMasterWeapon::weapon_id, 1);
    std::tie(sword.sale_amount, sword.weapon_skill_id_json) = std::pair(7, "[3]");

    // Read before the reload, while the player in memory still has the old value. Find then fits
    // the stored player to the changed tables, and the guardian's 7 hp arrive in the shield.
    const int shield = call.player.guardians.at(0).shield;
    call.player = accounts.Find(call.player.id).value();
    const UserQuest quest = sample::QuestBook(call).List(QUEST_CATEGORY::MAIN).at(0);
    EXPECT_EQ(quest.map_id, 104);
    std::vector<std::pair<int, int>> missions;
    for (const UserQuestMission& mission : quest.user_quest_mission)
        missions.emplace_back(mission.quest_mission_id, mission.clear_flag);
    // 1011 keeps its flag. 1019 stands where 1012 stood but does not inherit the flag, and 1013,
    // which was not among the missions set above, is listed as open.
    EXPECT_EQ(missions, (std::vector<std::pair<int, int>>{{1011, 1}, {1019, 0}, {1013, 0}}));

    const UserCharacter shown = call.Owned().Equipped(call.player.characters.at(0));
    EXPECT_EQ(shown.special_attacks.size(), 4u);
    EXPECT_EQ(shown.special_attacks.at(0).special_attack_id, 201);
    EXPECT_EQ(shown.special_attacks.at(0).level, 2) << "the new one has no third level";
    EXPECT_EQ(std::pair(shown.leader_skill_id, shown.support_action_id), std::pair(5, 6));
    EXPECT_EQ(call.player.guardians.at(0).shield, shield + 7);
    EXPECT_EQ(call.player.weapons.at(0).sale_amount, 7);
    EXPECT_EQ(call.player.weapons.at(0).user_weapon_skill.at(0).weapon_skill_id, 3);
    accounts.Save(call.player);
    // Save answers whether the player differs from what is stored. If fitting added the 7 hp again
    // at each load, it would be true here.
    call.player = accounts.Find(call.player.id).value();
    EXPECT_FALSE(accounts.Save(call.player)) << "nothing changes twice";
}

TEST_F(SampleCallTest, AVoiceIsHeardThoughItCameWhileItsCharacterWasAway) {
    const int hero = call.player.characters.at(1).character_id;
    const auto voice = std::ranges::find_if(tables.master.master_character_voice, [&](const auto& row) {
                           return row.character_id == hero && !row.initial_flag;
                       })->character_voice_id;
    const auto all = tables.master.master_character;
    std::erase_if(tables.master.master_character, [&](const auto& row) { return row.character_id == hero; });
    // This fit takes the character out of the player's reach and the second brings them back; the
    // voice arrives in between and has to wait for them.
    sample::FitToTables(call.player, tables);
    call.Owned().Receive({.type = RESOURCE_TYPE::CHARACTER_VOICE, .id = voice, .number = 1});
    tables.master.master_character = all;
    sample::FitToTables(call.player, tables);
    const UserCharacter& back = sample::RequireRow(call.player.characters, &UserCharacter::character_id, hero);
    EXPECT_TRUE(sample::FindRow(back.voice_list, &UserCharacterVoice::character_voice_id, voice));
}

TEST_F(SampleCallTest, AGuardianLearnsWhatHasLeftTheTablesOnce) {
    sample::FitToTables(call.player, tables);
    api::UserGuardian& guardian = call.player.guardians.at(0);
    guardian.level = 30;
    call.Owned().ApplyLevel(guardian);
    const std::size_t learned = call.player.abilities.size();
    // With the table empty the second ApplyLevel has nothing to learn from. At the end a larger
    // count would mean abilities learned twice, a smaller one abilities lost.
    const auto all = std::exchange(tables.master.master_guardian_ability, {});
    sample::FitToTables(call.player, tables);
    call.Owned().ApplyLevel(guardian);
    tables.master.master_guardian_ability = all;
    sample::FitToTables(call.player, tables);
    EXPECT_EQ(call.player.abilities.size(), learned);
}

} // namespace
} // namespace orvane::test
