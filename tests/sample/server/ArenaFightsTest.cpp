// What a defence map is worth against the real rules. Whoever changes heroes, attacks or `invincibleMilliseconds` of an
// attack learns here what that does to the maps. For more than the quick share, and a table:
//
//     ORVANE_ATTACKS=60 build/release/orvane_tests --gtest_filter='ArenaFights.*'

#include "engine/base/Random.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/BattleReport.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/quest/MapPartyData.h"
#include "game/data/quest/MapShareData.h"
#include "game/data/user/UserContainer.h"
#include "game/server/requests/MapRequests.h"
#include "game/server/requests/MasterRequests.h"
#include "game/server/requests/PvpRequests.h"
#include "sample/server/PartyForming.h"
#include "sample/server/arena/ChallengePoints.h"
#include "sample/server/arena/Standing.h"
#include "sample/server/defence/BaseMap.h"
#include "sample/server/defence/DefencePlan.h"
#include "sample/server/maps/MapLayout.h"
#include "sample/server/maps/MapRun.h"
#include "tests/sample/server/SampleFight.h"
#include "tests/sample/server/ServerClient.h"
#include "tests/support/Content.h"
#include "tests/support/Veteran.h"

namespace orvane::test {
namespace {

using namespace CommonConstant;

// Sees to it that the player has that hero, with the best weapon of its kind. Gives the hero's id.
std::int64_t Arm(sample::Player& player, sample::Possessions& owned, int characterId, int level) {
    const api::MasterPack& master = SampleTables().master;
    const auto& row =
        sample::RequireRow(master.master_character, &api::CacheMasterCharacter::character_id, characterId);
    // Raising the same player again, first to 15 and then to 40, finds the row and changes its
    // level instead of adding the hero twice.
    if (!sample::FindRow(player.characters, &api::UserCharacter::character_id, characterId))
        owned.Receive({.type = RESOURCE_TYPE::CHARACTER, .id = characterId, .number = 1});
    auto& own = sample::RequireRow(player.characters, &api::UserCharacter::character_id, characterId);
    own.level = std::min(level, row.level_max);
    const auto weapons =
        sample::RowsWith(master.master_weapon, &api::CacheMasterWeapon::weapon_category, row.weapon_category);
    // Among equally strong weapons the first is taken. Every category in use needs at least one
    // row, as the result is dereferenced.
    const auto best = std::ranges::max_element(weapons, {}, &api::CacheMasterWeapon::attack);
    owned.Receive({.type = RESOURCE_TYPE::WEAPON, .id = best->weapon_id, .number = 1});
    // The weapon just received is expected at the end of the list, so nothing else may be received
    // in between.
    player.weapons.back().user_character_id = own.user_character_id;
    return own.user_character_id;
}

// `client` attacks what `defender` has built. Raise equips both, Fortify lays out the defence, and
// Attack plays one whole run over the map with the local battle rules while the server keeps the
// score.
class ArenaFights : public SampleServerTest {
protected:
    // The local rules read their tables from a global container. It is filled from the server's
    // own answer, so both sides reckon with the same numbers.
    ArenaFights() {
        defender.Login();
        MountBuiltinArchives();
        MasterContainer::SetMasterPack(client.Ask(api::MasterGetRequest{}).master_pack);
    }

    // Gives every hero in both forms. They attack in parties of six, and defend the own map in parties of three.
    void Raise(const ServerClient& who, int level) {
        server.Change(who.userId, [&](sample::Player& player, sample::Possessions owned) {
            std::vector<std::int64_t> ids;
            // Form 2 comes first: ids 0 to 5 are heroes 1012 to 1062, ids 6 to 11 are 1011 to
            // 1061. The parties below are cut out of this order.
            for (const int form : {2, 1})
                for (int hero = 1010; hero <= 1060; hero += 10) ids.push_back(Arm(player, owned, hero + form, level));
            const auto party = [&](int first, int size, std::int64_t guardian) {
                return sample::PartyWith({&ids[first], &ids[first] + size}, guardian);
            };
            const std::int64_t guardian = player.guardians.at(0).user_guardian_id;
            owned.FormParty(PARTY_TYPE::QUEST, 1, party(0, 6, guardian));
            owned.FormParty(PARTY_TYPE::QUEST, 2, party(6, 6, 0));
            // Heroes 1012 to 1032, 1042 to 1062 and 1011 to 1031 defend. Only the first party has
            // the guardian, here as in the attack.
            owned.FormParty(PARTY_TYPE::PVP, 1, party(0, 3, guardian));
            owned.FormParty(PARTY_TYPE::PVP, 2, party(3, 3, 0));
            owned.FormParty(PARTY_TYPE::PVP, 3, party(6, 3, 0));
        });
    }

    // The parties stand before the boss's stage and on it, with all the help that may be had.
    void Fortify(int mapId) {
        // The plan starts blank each time, so nothing of the map fortified before is left in it.
        api::PvpSave plan = sample::BaseMap::Of(SampleTables(), mapId).BlankPlan(SampleTables());
        plan.map_name = "守りの庭";
        const std::vector<int> way = sample::WayToTheBoss(sample::LayOutMap(SampleTables(), mapId));
        for (int number = 1; number <= 3; ++number) {
            // Counted from the end of the way: party 1 stands on the boss's stage, 2 one before it
            // and 3 two before it. With five stages these are indexes 4, 3 and 2, and a way
            // shorter than three would throw.
            auto& stage =
                sample::RequireRow(plan.stage_list, &api::PvpSaveStage::stage_id, way.at(way.size() - number));
            stage.party_no = number;
            stage.buff_item_list = {
                {std::array{BUFF_ITEM_TYPE::ATK_UP, BUFF_ITEM_TYPE::HP_UP, BUFF_ITEM_TYPE::SPD_UP}.at(number - 1), 3}};
            if (number < 3) stage.buff_bonus_list = {{BUFF_BONUS_TYPE::POWER, 10}};
        }
        server.Change(defender.userId,
                      [&](sample::Player& player, auto) { player.Area<sample::DefencePlan>().saved = plan; });
    }

    // Empties the challenge log and standing of both players, so that earlier attacks do not weigh
    // on this one, then starts the map through the offer that bears its name.
    api::Map SetOut(std::string_view mapName) {
        for (const ServerClient* who : {&client, &defender})
            server.Change(who->userId, [](sample::Player& player, auto) {
                player.Area<sample::ChallengeLog>() = {};
                player.Area<sample::Standing>() = {};
            });
        for (const auto& offer : client.Ask(api::PvpGetMatchingRequest{}).pvp_matching_list)
            if (offer.map_name == mapName)
                return client
                    .Ask(api::MapStartRequest{{.map_id = offer.map_id, .pvp_matching_key = offer.pvp_matching_key}})
                    .map;
        throw std::runtime_error("That map is not on offer");
    }

    // Begins the battle on the server, plays it out locally and hands in the report. Only a win
    // counts; a draw is a failure like a loss.
    bool Fight(int stageId, int partyNo, Hands hands) {
        const auto stage = client.Ask(api::BattleStartRequest{{stageId, partyNo}}).battle_stage;
        // Stages on the way that hold no defending party are fought by the quest rules.
        BattleContainer battle(MakeShared<api::BattleStage>(stage),
                               stage.pvp_enemy_party ? BattleKind::PvP : BattleKind::Quest);
        battle.playerUserId = client.userId;
        FightItOut(
            battle, hands,
            {.otherCharacter = MapPartyData::GetCharacterData, .defenderGuardian = MapPartyData::GetPvPGuardianData});
        // The fight took hardly any real time, and the server refuses a win that comes too soon
        // after the start.
        server.AdvanceTime(60);
        const auto answer = client.Ask(api::BattleEndRequest{BattleReport::End(battle)});
        return answer.battle_result->battle_result == BATTLE_RESULT::WIN;
    }

    // Whether the map falls. The parties go one after the other, but for the auto play, which sends nobody out after
    // the first.
    bool Attack(std::string_view mapName, Hands hands, int seed) {
        Random::Seed(seed);
        const api::Map map = SetOut(mapName);
        // The map lists the defender's heroes and guardians too. Only the attacker's own belong in
        // UserContainer.
        for (const auto& character : map.character_list)
            if (character.user_id == client.userId) UserContainer::SetCharacter(character);
        for (const auto& guardian : map.guardian_list)
            if (guardian.user_id == client.userId) UserContainer::SetGuardian(guardian);
        MapShareData::SetMapData(MakeShared<api::Map>(map));

        const std::vector<int> way = sample::WayToTheBoss(map);
        // Kept across the parties: the next one goes on at the stage where the last one failed,
        // not at the beginning of the way.
        auto next = way.begin();
        for (const api::SortieParty& party : sample::OwnSide(map).party_list) {
            client.Ask(api::BattleStartRequest{{1, party.party_no}});
            while (Fight(*next, party.party_no, hands))
                if (++next == way.end()) return true;
            if (hands == Hands::Auto) break;
        }
        return false;
    }

    ServerClient defender{server.Port(), "tablet"};
};

// Without the variable there are 2 attacks on 6 maps at 2 levels, 24 for each kind of play. Auto
// play must then win 6 to 18 of them, and skill at least 20, since 19 of 24 is still below 0.8.
TEST_F(ArenaFights, AWellBuiltMapHoldsEverySecondTimeAgainstTheAutoPlayOfAnEqualAndYieldsToSkill) {
    const char* const wanted = std::getenv("ORVANE_ATTACKS");
    const int attacks = wanted ? std::atoi(wanted) : 2;
    int all = 0, lostToAuto = 0, lostToSkill = 0;
    for (const int level : {15, 40}) {
        for (const ServerClient* who : {&client, &defender}) Raise(*who, level);
        for (const int mapId : {5001, 5002, 5003, 5011, 5012, 5013}) {
            Fortify(mapId);
            int toAuto = 0, toSkill = 0;
            for (int seed = 1; seed <= attacks; ++seed) {
                toAuto += Attack("守りの庭", Hands::Auto, seed);
                toSkill += Attack("守りの庭", Hands::Skilled, seed);
            }
            if (wanted)
                fmt::print("level {}, map {}: of {} attacks, {} won on auto and {} with skill\n", level, mapId, attacks,
                           toAuto, toSkill);
            // Only the sums are judged, so a single map or level may lie outside the bounds; the
            // printed table shows which.
            all += attacks, lostToAuto += toAuto, lostToSkill += toSkill;
        }
    }
    EXPECT_NEAR(double(lostToAuto) / all, 0.5, 0.25);
    EXPECT_GT(double(lostToSkill) / all, 0.8);
}

// Nobody is raised here, so the attacker goes with what a new player has, and each of the six
// attacks has to succeed.
TEST_F(ArenaFights, ANewcomerBeatsTheFirstNeighboursOnAutoPlay) {
    for (const char* const map : {"ひなたの庭", "つきみの庭"})
        for (int seed = 1; seed <= 3; ++seed) EXPECT_TRUE(Attack(map, Hands::Auto, seed)) << map;
}

} // namespace
} // namespace orvane::test
