/*
 * Plays attacks on another player's map through requests to a running server and checks what
 * becomes of points, grades, yells, reports and weekly payments. An attack goes from an offer and
 * its key to a started map, through the fights, and ends by retiring or at the boss. Stored
 * players are read and changed directly, to set up a standing or to see what was recorded. The
 * tests lean on the server's clock, which moves only when they move it or a fight is played.
 */
#include "engine/data/Files.h"
#include "game/server/requests/BattleRequests.h"
#include "game/server/requests/MapRequests.h"
#include "game/server/requests/PvpRequests.h"
#include "game/server/requests/RewardRequests.h"
#include "sample/server/arena/AttackRecord.h"
#include "sample/server/arena/Standing.h"
#include "sample/server/defence/DefencePlan.h"
#include "sample/server/maps/MapLayout.h"
#include "sample/server/rewards/Deeds.h"
#include "tests/sample/server/ServerClient.h"
#include "tests/support/TestWorld.h"

namespace orvane::test {
namespace {

using namespace api;
using CommonConstant::ERROR_CODE;
using CommonConstant::GRADE_PVP;
using CommonConstant::YELL_TYPE;
using sample::AttackHistory;
using sample::Standing;

// The player attacks a second one, who has the weakest neighbour's map.
class ArenaCalls : public SampleServerTest {
protected:
    // The login comes first, since the change below needs the defender's userId. The copied plan
    // gets a name of its own, by which Offer finds this defender among the others.
    ArenaCalls() {
        defender.Login();
        auto plan = server.PlayerWith(6).Area<sample::DefencePlan>();
        plan.saved->map_name = "守りの庭";
        server.Change(defender.userId,
                      [&](sample::Player& player, auto) { player.Area<sample::DefencePlan>() = plan; });
    }

    void Place(const ServerClient& who, int grade, int points) {
        server.Change(who.userId, [&](sample::Player& player, auto) {
            player.Area<Standing>() = {.grade = grade, .points = points, .bestGrade = grade};
        });
    }

    // Asks for a new matching each time, which makes the keys of the one before stale. Throws when
    // the defender is not on offer, as happens once their grade has moved too far away.
    MapStartRequest Offer() {
        for (const PvpMatching& offer : client.Ask(PvpGetMatchingRequest{}).pvp_matching_list)
            if (offer.map_name == "守りの庭")
                return {{.map_id = offer.map_id, .pvp_matching_key = offer.pvp_matching_key}};
        throw std::runtime_error("The defender is not on offer");
    }

    // By default the attack is given up before any fight. With afterAFight the first battle on the
    // way is played and left with the foes at 700 HP, for tests in which the defender is to hear
    // of it.
    PvpResult GiveUp(bool afterAFight = false) {
        const Map map = client.Ask(Offer()).map;
        if (afterAFight) {
            client.Ask(BattleStartRequest{{1, 1}});
            Fight(sample::WayToTheBoss(map).front(), 100, 700);
        }
        return *client.Ask(MapRetireRequest{{map.map_id}}).pvp_result;
    }

    // A foesHp of 0 is a victory and an ownHp of 0 a defeat; with both above 0 the stage stays
    // undecided and can be fought again. Four foes are reported whatever the stage holds.
    BattleEndRequest::ResponseParam Fight(int stageId, int ownHp, int foesHp) {
        client.Ask(BattleStartRequest{{stageId, 1}});
        server.AdvanceTime(60);
        return client.Ask(
            BattleEndRequest{{.stage_id = stageId,
                              .party_no = 1,
                              .invincible_time = 1000,
                              .remnant_hp = ownHp,
                              .enemy_list = {{0, foesHp}, {1, foesHp}, {2, foesHp}, {3, foesHp}},
                              .battle_score_party_list = {{.user_id = client.userId, .party_no = 1, .damage = 500},
                                                          {.user_id = 999, .party_no = 1, .damage = 500}}}});
    }

    PvpResult Win() {
        const Map map = client.Ask(Offer()).map;
        client.Ask(BattleStartRequest{{1, 1}});
        Shared<PvpResult> result;
        // The fights before the boss only open the way; the result that counts is the last one.
        for (const int stageId : sample::WayToTheBoss(map)) result = Fight(stageId, 100, 0).pvp_result;
        return *result;
    }

    static PvpSendYellRequest Yell(int type) { return {{{{type, 1}}}}; }
    PvpTop Top() { return client.Ask(PvpTopRequest{}).pvp_top; }

    ServerClient defender{server.Port(), "tablet"};
};

TEST_F(ArenaCalls, AKeyServesOneAttackOnItsOwnMap) {
    // Of two keys only the later is good. Refused with map 101, it still serves afterwards; used,
    // it costs one of the five points, and the refused repetition costs none.
    MapStartRequest stale = Offer();
    MapStartRequest request = Offer();
    EXPECT_EQ(client.Refusal(stale), ERROR_CODE::VALIDATION_REQUEST_NOT_DATA_MATCH);
    EXPECT_NE(client.Refusal(MapStartRequest{{.map_id = 101, .pvp_matching_key = request.param.pvp_matching_key}}), -1);
    EXPECT_EQ(client.Ask(request).pvp_point.pvp_point, 4);
    EXPECT_NE(client.Refusal(request), -1);
    EXPECT_EQ(Top().pvp_point.pvp_point, 4);
}

TEST_F(ArenaCalls, ChallengePointsComeBackByTheHourOrForQuartz) {
    EXPECT_NE(client.Refusal(PvpBuyPointRequest{}), -1);
    // Five attacks empty the points. The last line of each round also buys the refill, since
    // Refusal sends the request and gives -1 when it is accepted: three rounds are paid, the
    // fourth is refused.
    for (int refills = 3; refills >= 0; --refills) {
        for (int attack = 0; attack < 5; ++attack) GiveUp();
        Place(defender, GRADE_PVP::ROOKIE, 0); // Or the defences would carry them out of the matching.
        EXPECT_EQ(client.Refusal(Offer()), ERROR_CODE::SHORT_PVP_POINT);
        EXPECT_EQ(Top().pvp_point.rest_buy_count, refills);
        EXPECT_EQ(client.Refusal(PvpBuyPointRequest{}) == -1, refills > 0);
    }
    EXPECT_EQ(client.HeaderBar().quartz_free, 47);

    // One point returns each hour. After an hour and a half there is one, which GiveUp spends;
    // half an hour later the second is due, so the odd half hour was not lost with the attack. A
    // day then fills up to 5 and no further.
    server.AdvanceTime(hour * 3 / 2);
    GiveUp();
    server.AdvanceTime(hour / 2);
    EXPECT_EQ(Top().pvp_point.pvp_point, 1);
    server.AdvanceTime(24 * hour);
    EXPECT_EQ(Top().pvp_point.pvp_point, 5);
    EXPECT_EQ(Top().pvp_point.rest_buy_count, 3);
    EXPECT_EQ(server.PlayerWith(client.userId).Area<AttackHistory>().attacks.size(), 20); // Of 21.
}

TEST_F(ArenaCalls, PointsMoveTheGrade) {
    // The second case loses nothing against an equal grade, the third 40 points against a lower
    // one and with them GOLD_A. In the fourth the loss stops at 2800, so GOLD_C is kept. The last
    // gains 80 and reaches LEGEND.
    const struct {
        int grade, points, defendersGrade;
        bool wins;
        int gradeAfter, pointsAfter;
    } cases[] = {
        {GRADE_PVP::ROOKIE, 30, GRADE_PVP::BRONZE_C, true, GRADE_PVP::BRONZE_C, 130},
        {GRADE_PVP::GOLD_A, 4500, GRADE_PVP::GOLD_A, false, GRADE_PVP::GOLD_A, 4500},
        {GRADE_PVP::GOLD_A, 4500, GRADE_PVP::GOLD_C, false, GRADE_PVP::GOLD_B, 4460},
        {GRADE_PVP::GOLD_C, 2810, GRADE_PVP::SILVER_A, false, GRADE_PVP::GOLD_C, 2800},
        {GRADE_PVP::PLATINUM_A, 9050, GRADE_PVP::PLATINUM_A, true, GRADE_PVP::LEGEND, 9130},
    };
    for (const auto& expected : cases) {
        SCOPED_TRACE(&expected - cases);
        Place(client, expected.grade, expected.points);
        Place(defender, expected.defendersGrade, expected.points);
        const PvpResult result = expected.wins ? Win() : GiveUp();
        EXPECT_EQ(result.grade_change.grade, expected.gradeAfter);
        EXPECT_EQ(result.grade_point.grade_point, expected.pointsAfter);
        EXPECT_EQ(result.reward_grade_point_list.at(0).grade_point, expected.pointsAfter - expected.points);
        EXPECT_EQ(Top().grade, expected.gradeAfter);
    }
    EXPECT_EQ(Top().grade_point, 0);
    EXPECT_GT(Top().rank, 0);
}

TEST_F(ArenaCalls, AGradeIsRewardedOnlyTheFirstTime) {
    const auto climb = [&] {
        // Sets grade and points alone. Place would reset bestGrade too, and the second climb has
        // to find it as the first one left it.
        server.Change(client.userId, [](sample::Player& player, auto) {
            player.Area<Standing>().grade = GRADE_PVP::ROOKIE;
            player.Area<Standing>().points = 30;
        });
        const int before = client.HeaderBar().present_count;
        Win();
        return client.HeaderBar().present_count - before;
    };
    EXPECT_GT(climb(), 0);
    EXPECT_EQ(climb(), 0);
}

TEST_F(ArenaCalls, TheDefenderHearsOfAMapThatHeldAndOfTheYell) {
    const Map map = client.Ask(Offer()).map;
    client.Ask(BattleStartRequest{{1, 1}});
    std::vector<int> way = sample::WayToTheBoss(map);
    const int boss = way.back();
    way.pop_back();
    for (const int stageId : way) Fight(stageId, 100, 0);
    // The boss is fought twice: undecided at first, so the foes keep their 700 HP, then lost,
    // which ends the attack.
    EXPECT_EQ(Fight(boss, 100, 700).battle_result->battle_stage.pvp_enemy_party->hp_total, 700);
    ASSERT_TRUE(Fight(boss, 0, 300).pvp_result);
    client.Ask(Yell(YELL_TYPE::STRONG));
    EXPECT_NE(client.Refusal(Yell(YELL_TYPE::NICE)), -1);

    EXPECT_EQ(defender.HeaderBar().defense_record_count, 1);
    const PvpNotify report = defender.Ask(PvpTopRequest{}).pvp_top.pvp_notify;
    EXPECT_EQ(report.defense_count, 1);
    EXPECT_EQ(report.get_grade_point, 10);
    EXPECT_EQ(report.yell_point_list.at(0).yell_type, YELL_TYPE::STRONG);
    EXPECT_EQ(defender.Ask(PvpTopRequest{}).pvp_top.pvp_notify.defense_count, 0);

    const auto attack = server.PlayerWith(client.userId).Area<AttackHistory>().attacks.at(0);
    const auto defence = server.PlayerWith(defender.userId).Area<AttackHistory>().defences.at(0);
    EXPECT_EQ(attack.id, defence.id);
    EXPECT_EQ(defence.yellType, YELL_TYPE::STRONG);
}

TEST_F(ArenaCalls, TheThirdYellOfADayEarnsQuartz) {
    for (const int type : {YELL_TYPE::STRONG, YELL_TYPE::STRONG}) {
        GiveUp();
        EXPECT_TRUE(client.Ask(Yell(type)).yell_result.reward_list.empty());
    }
    // The two STRONG yells of the day are used up, so the third has to be NICE. It counts together
    // with the others towards the reward.
    GiveUp();
    EXPECT_EQ(client.Refusal(Yell(YELL_TYPE::STRONG)), ERROR_CODE::SHORT_YELL_POINT);
    const YellResult third = client.Ask(Yell(YELL_TYPE::NICE)).yell_result;
    EXPECT_EQ(third.reward_list.at(0).number, 3);
    EXPECT_EQ(third.yell_point_list.at(0).point, 2);

    server.AdvanceTime(24 * hour);
    EXPECT_EQ(GiveUp().yell_point_list.at(1).point, 2);
}

TEST_F(ArenaCalls, EachDefenceIsToldOnceAndWhenTheClientWillListen) {
    const auto defend = [&](int yell) {
        GiveUp(true);
        if (yell != YELL_TYPE::NONE) client.Ask(Yell(yell));
        return defender.Ask(PvpTopRequest{}).pvp_top.pvp_notify.defense_count;
    };
    // A report of 1 right after a report of 1 is held back and given at the next request, once a 0
    // has come between. The defence without a yell waits until a later one has a yell, so the last
    // report has 2.
    EXPECT_EQ(defend(YELL_TYPE::STRONG), 1);
    EXPECT_EQ(defend(YELL_TYPE::STRONG), 0) << "it would pass for a repetition";
    EXPECT_EQ(defender.Ask(PvpTopRequest{}).pvp_top.pvp_notify.defense_count, 1);
    EXPECT_EQ(defend(YELL_TYPE::NONE), 0) << "nothing is told without a yell";
    EXPECT_EQ(defend(YELL_TYPE::NICE), 2);
    defender.Login();
    EXPECT_EQ(defender.Ask(PvpTopRequest{}).pvp_top.pvp_notify.defense_count, 0);
}

TEST_F(ArenaCalls, AFullWeaponBoxDoesNotUndoAVictory) {
    const auto file = TestFolder() / "arena_reward.tsv";
    Files::Write(file, "kind\ttype\tid\tnumber\n3\t12\t1\t1\n").value();
    server.ChangeTables([&](sample::Tables& tables) { tables.Read(file).value(); });
    // With the limit at the number of weapons owned the box is full, so the weapon won has to turn
    // up among the presents.
    server.Change(client.userId, [](sample::Player& player, auto) { player.weaponLimit = int(player.weapons.size()); });
    EXPECT_FALSE(Win().reward_treasure_list.empty());
    EXPECT_EQ(server.PlayerWith(client.userId).presents.at(0).resource_type, CommonConstant::RESOURCE_TYPE::WEAPON);
}

TEST(ArenaStanding, WhatWasWonWhileTheClockWasAheadIsPaidOnceTheClockIsRight) {
    // Now is period 10. The unpaid 30 points of 62 move to 11, the next period, while the paid 61
    // stays at the end of the list with its mark. The second pass must leave all as it is.
    Standing legend{.grade = GRADE_PVP::LEGEND,
                    .scores = {{.period = 9, .points = 50, .isRewarded = true},
                               {.period = 10, .points = 100, .isRewarded = true},
                               {.period = 61, .points = 7, .isRewarded = true},
                               {.period = 62, .points = 30}}};
    for (int visit = 0; visit < 2; ++visit) {
        legend.LeaveTheFuture({10});
        ASSERT_EQ(legend.scores.size(), 4u);
        EXPECT_EQ(legend.ShownPoints({10}), 100);
        EXPECT_EQ(legend.ShownPoints({11}), 30);
        EXPECT_FALSE(legend.scores.at(2).isRewarded);
        EXPECT_TRUE(legend.scores.at(3).isRewarded) << "or it would be paid again when its time comes";
        EXPECT_EQ(legend.RewardedUntil({10}), sample::Week{10}.End());
    }
}

// A clock that runs ahead for months and comes back.
TEST_F(ArenaCalls, NoPeriodIsPaidTwiceWhateverTheClockDoes) {
    for (const ServerClient* who : {&client, &defender}) Place(*who, GRADE_PVP::LEGEND, 9100);
    const auto scores = [&] { return server.PlayerWith(client.userId).Area<Standing>().scores; };
    std::map<int, int> payments;
    for (int round = 0; round < 2; ++round)
        for (int week = 0; week < 15; ++week) {
            server.SetTime(testDate + week * sample::weekSeconds);
            // Compared with the scores after Top, so that a mark which is new counts as one
            // payment. The sum below enters a period even when it adds 0; payments.size()
            // therefore counts the periods seen, not those paid.
            const std::vector<Standing::Score> before = scores();
            Top();
            for (const Standing::Score& score : scores()) {
                const auto* known = sample::FindRow(before, &Standing::Score::period, score.period);
                payments[score.period] += score.isRewarded && !(known && known->isRewarded);
            }
            Win();
        }
    EXPECT_EQ(payments.size(), 15u);
    for (const auto& [period, times] : payments) EXPECT_LE(times, 1) << period;
}

// Neighbours' attacks are made up at the next visit, and may have happened in the week before.
TEST_F(ArenaCalls, EachPeriodIsPaidOnceAndCountsEveryPoint) {
    const auto plan = server.PlayerWith(6).Area<sample::DefencePlan>();
    server.Change(client.userId, [&](sample::Player& player, auto) { player.Area<sample::DefencePlan>() = plan; });
    std::int64_t earned = 0;
    std::map<int, int> paid; // The points of each period.
    const auto check = [&] {
        const sample::Player player = server.PlayerWith(client.userId);
        const std::vector<Standing::Score>& scores = player.Area<Standing>().scores;
        // Looks for two neighbours of which the first is not smaller; finding none means that the
        // periods ascend without doubles.
        EXPECT_EQ(std::ranges::adjacent_find(scores, std::greater_equal(), &Standing::Score::period), scores.end());
        // emplace keeps the first value, so a period once paid must show the same points ever
        // after.
        for (const Standing::Score& score : scores)
            if (score.isRewarded) EXPECT_EQ(paid.emplace(score.period, score.points).first->second, score.points);
        const auto& defences = player.Area<AttackHistory>().defences;
        EXPECT_TRUE(std::ranges::is_sorted(defences, std::greater(), &sample::AttackSummary::time));
        // A defence is worth 10 points. The count covers all defences so far, so it is added to
        // earned only once, at the end.
        return 10 * sample::CountDeeds(player, sample::CHALLENGE_TYPE::PVP_DEFENSE, 0);
    };
    for (const ServerClient* who : {&client, &defender}) Place(*who, GRADE_PVP::LEGEND, 9100);

    constexpr int weeks = 24;
    for (int week = 1; week <= weeks; ++week) {
        SCOPED_TRACE(week);
        const std::int64_t monday = sample::Week{sample::Week::At(testDate).number + week}.Start();
        // Three visits about the turn of each week: an hour and a half before it, a minute after
        // it, and more than an hour and a half after it. In even weeks Top is also asked before
        // the victory.
        server.SetTime(monday - hour * 3 / 2);
        client.HeaderBar();
        check();
        server.SetTime(monday + 60);
        if (week % 2 == 0) Top();
        earned += Win().reward_grade_point_list.at(0).grade_point;
        check();
        server.SetTime(monday + hour * 3 / 2 + 300);
        client.HeaderBar();
        Top();
        check();
    }
    // Closes the last week, or its points would be missing from paid and the balance could not
    // come to 0.
    server.AdvanceTime(sample::weekSeconds);
    Top();
    earned += check();
    EXPECT_EQ(paid.size(), weeks);
    for (const auto& [period, points] : paid) earned -= points;
    EXPECT_EQ(earned, 0) << "points that no period has paid";
}

TEST_F(ArenaCalls, AnAttackThatIsLeftLyingCountsAsLostAndNotBefore) {
    const auto losses = [&] { return client.Ask(PlayerGetRequest{}).player_information.pvp_lose_count; };
    // This attack is simply left. It turns into a loss when the next one is begun, which is itself
    // still open when the losses are counted, hence one and not two.
    client.Ask(Offer());
    EXPECT_EQ(losses(), 0);
    client.Ask(Offer());
    EXPECT_EQ(losses(), 1);

    client.Ask(Yell(YELL_TYPE::STRONG));
    const PvpNotify report = defender.Ask(PvpTopRequest{}).pvp_top.pvp_notify;
    EXPECT_EQ(report.defense_count + report.get_grade_point, 0) << "nobody has fought";
    EXPECT_TRUE(defender.Ask(PresentGetRequest{}).user_present.empty());
}

} // namespace
} // namespace orvane::test
