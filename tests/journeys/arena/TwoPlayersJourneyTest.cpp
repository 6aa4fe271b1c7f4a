/*
 * Plays one attack with two clients on one sample server: the phone's player builds and saves a
 * defence map, the tablet's player takes it, and each then opens the record of it. During the
 * battles, ExpectToMeet checks that the saved parties and items have arrived. WalkTheRecord
 * collects what a side reads into a Seen, and the test ends by comparing the two crosswise, as one
 * side's own values are the other's rival values.
 */
#include "engine/ui/Slider.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/data/character/CharacterData.h"
#include "game/data/equipment/GuardianData.h"
#include "game/data/quest/MapShareData.h"
#include "sample/server/defence/DefencePlan.h"
#include "tests/support/Arena.h"
#include "tests/support/Battles.h"
#include "tests/support/Defence.h"
#include "tests/support/History.h"
#include "tests/support/Lists.h"
#include "tests/support/MapPlay.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

// Has no party in the prepared plan; BuildAndSave places party 2 on it.
constexpr int outpost = 4;
constexpr int bossStage = 6;

// Two parties, and a straight road that only party 1 guards, at its end.
void BeTheBuilder(sample::Player& player, sample::Possessions owned) {
    player.name = "とりでもり";
    FormDefenceParties(player, owned);
    api::PvpSave plan{.map_id = 5001, .map_name = "庭", .map_bg_id = 1};
    // Stages 1 to 6 first get the same vignette and no party; the first and the last are then
    // overwritten.
    for (int id = 1; id <= bossStage; ++id) plan.stage_list.push_back({.stage_id = id, .vignette_id = 11});
    plan.stage_list.front().vignette_id = 1;
    plan.stage_list.back().party_no = 1;
    plan.stage_list.back().vignette_id = 2;
    player.Area<sample::DefencePlan>().saved = plan;
}

void BeTheAttacker(sample::Player& player, sample::Possessions owned) {
    Contender{.level = 30}(player, owned);
    player.name = "せめのぼる";
}

// Party 2 on the outpost, with two attack items, and a name.
void BuildAndSave() {
    Tap("GotoDefenseMap");
    ArriveAt("PvpMapEditScene");
    Tap("StageEditButton");
    ZoomOnStage(outpost);
    Tap("PartyButton");
    Tap("NextArrow");
    // The arrow turns from party 1 to party 2, and the pause lets the change finish before it is
    // confirmed.
    StepSeconds(0.4);
    Tap("YesButton");
    Tap("ItemButton");
    Tap("Buff_1/BuffBase");
    while (TextOf("Buff/NumNowText") != "2") Tap("Buff/PlusButton");
    Tap("StageEditItem/DecisionButton");
    ReturnToEditorTop();

    Tap("CustomButton");
    Tap("MapNameEditButton");
    Tap("NameInputField");
    Type("鉄壁の庭");
    Tap("PvpMapMakeAnnounceNameDialog/YesButton");
    Tap("PvpMapMakeAnnounceDialog/YesButton");
    SaveDefenceMap();
}

void ExpectToMeet(const sample::Player& builder, int partyNo, float attackPercent) {
    const BattleContainer& battle = PresentBattle();
    std::vector<std::int64_t> placed, met;
    // partyNo counts from 1 and the list from 0. The ids are compared in order, so a swapped
    // position fails too.
    for (const auto& member : builder.pvpParties.at(partyNo - 1).main_member_list)
        placed.push_back(member.user_character_id);
    for (const auto& member : battle.pvpEnemyParty.mainMembers) met.push_back(member->UserCharacterId());
    EXPECT_EQ(met, placed);
    EXPECT_EQ(battle.pvpEnemyParty.guardian->UserGuardianId(), builder.guardians.at(0).user_guardian_id);
    // Every enemy must carry the stage's bonus: 10 on the outpost with its two items, 0 at the
    // boss.
    for (const EnemyUnit* unit : battle.units.GetEnemyParty())
        EXPECT_FLOAT_EQ(unit->enhances.GetValueRefine(EnhanceParameter::ParameterType::AttackRatio,
                                                      Enhance::SourceType::StageEnhance),
                        attackPercent);
}

// Everything that a walk through the newest record reads, by the side that it is about.
struct Seen {
    std::string opponent;
    std::string ownHp, othersHp;
    std::string ownDamage, othersDamage;
};

// Starts on PvpScene and stays in the MVP lists at the end. The outcome is the one that the reader
// sees for their own party, Win or Lose, and becomes part of a node's name.
Seen WalkTheRecord(HistoryTab tab, std::string_view outcome) {
    Seen seen;
    Tap("History");
    ArriveAt("PvpLogScene");
    OpenRecord(tab);
    OpenBattleLog(bossStage);
    EXPECT_TRUE(Shown(fmt::format("SelfPartyTitle/{}", outcome)));
    seen.ownHp = TextOf("SelfParty/HpText");
    seen.othersHp = TextOf("OtherParty/HpText");
    Picture(fmt::format("arena_duel_log_{}", outcome));
    Tap("CloseButton");

    OpenPartyLog();
    if (outcome == "Lose") EXPECT_EQ(World::Current().FindActive("PartyArea/Slider")->Get<Slider>()->Value(), 0);
    Tap("RivalTeamTab");
    seen.opponent = TextOf("PlayerNameText");
    Tap("CloseButton");

    OpenMvpLists();
    Tap("DetailButtonOpen");
    seen.ownDamage = TextOf("GiveDamageNumText");
    Tap("RivalTab");
    seen.othersDamage = TextOf("GiveDamageNumText");
    return seen;
}

TEST(ArenaDuel, OnePlayerBuildsAMapAndAnotherTakesIt) {
    Journey journey(Start{.scene = "PvpScene", .prepare = BeTheBuilder});
    BuildAndSave();
    // Taken before the second client is added, because OnServer then answers for the attacker
    // until the phone is used again.
    const sample::Player builder = journey.OnServer();

    journey.AddClient("tablet", {.scene = "PvpScene", .prepare = BeTheAttacker});
    OpenOpponents();
    Challenge("鉄壁の庭");
    SendOutParty();
    for (const int stageId : WayToTheBoss()) {
        if (stageId == outpost) {
            RunUntil(MapIsAtRest());
            Picture("arena_duel_map");
        }
        Attack(stageId);
        BeginBattle();
        if (stageId == outpost) ExpectToMeet(builder, 2, 10);
        if (stageId == bossStage) ExpectToMeet(builder, 1, 0);
        if (stageId == bossStage) Picture("arena_duel_battle");
        WinBattle();
    }
    HurryToResultsOk();
    EXPECT_EQ(TextOf("GetRankPointText"), "80");
    Tap("OkButtonBase");
    Tap("Yell1");
    Tap("YellResultDialog/OkButton");
    ArriveAt("PvpScene");
    const Seen attackers = WalkTheRecord(HistoryTab::Attacks, "Win");

    // The phone was left where the map was saved, so it has to go back to PvpScene before the
    // history can be opened.
    journey.Use("phone");
    Tap("SceneTextArea/BackButton");
    ArriveAt("PvpScene");
    const Seen builders = WalkTheRecord(HistoryTab::Defences, "Lose");
    EXPECT_EQ(journey.OnServer().presents.back().description, "せめのぼるさんからのエールです。");

    EXPECT_EQ(attackers.opponent, "とりでもり");
    EXPECT_EQ(builders.opponent, "せめのぼる");
    // With equal health on both sides, the crosswise comparisons would also pass with the sides
    // mixed up. Likewise, a damage of 0 could hide a value that was never recorded.
    EXPECT_NE(attackers.ownHp, attackers.othersHp);
    EXPECT_EQ(attackers.ownHp, builders.othersHp);
    EXPECT_EQ(attackers.othersHp, builders.ownHp);
    EXPECT_NE(attackers.ownDamage, "0");
    EXPECT_EQ(attackers.ownDamage, builders.othersDamage);
    EXPECT_EQ(attackers.othersDamage, builders.ownDamage);
}

} // namespace
} // namespace orvane::test
