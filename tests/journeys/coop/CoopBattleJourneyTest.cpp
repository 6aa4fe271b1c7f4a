// Several real clients against one boss.

#include "engine/scene/Pace.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/scene/BattleSceneController.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/coop/MultiShareData.h"
#include "game/data/coop/RelayManager.h"
#include "game/data/user/PlayerInfo.h"
#include "game/server/Send.h"
#include "game/server/requests/MultiRequests.h"
#include "game/ui/layers/LayerController.h"
#include "sample/server/coop/CoopHall.h"
#include "sample/server/coop/YellBox.h"
#include "tests/support/CoopBattles.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/Lists.h"
#include "tests/support/Lobby.h"
#include "tests/support/Road.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

using CommonConstant::MULTI_BATTLE_RESULT;

// Many expected values below are derived from bossHp, so it has to agree with the HP that the
// battle really gives the boss.
constexpr int bossHp = 26'000, snailHp = 1200;

Condition BossHas(int hp) {
    return {fmt::format("the boss has {} HP", hp), [hp] { return BossHp() == hp; }};
}

// Dereferences the result of the client in use, so that client must already have received one. The
// callers wait for the result scene first.
const api::MultiResult& Result() {
    return *MultiShareData::Get().multiResult;
}

// Straight to the server, as no screen would; null after a refusal.
Shared<api::MultiResult> ReportEnd(std::vector<api::MultiClearMember> members) {
    // A shared slot that holds a shared result. The callback owns a copy of the outer pointer, so
    // it can still write after this function has returned, and the inner one stays null until an
    // answer fills it.
    const auto result = std::make_shared<Shared<api::MultiResult>>();
    Send(api::MultiEndRequest{{1, std::move(members)}},
         [result](const auto& content) { *result = MakeShared<api::MultiResult>(content.multi_result); },
         {.handlesRefusals = true});
    // The answer comes later, while the clients run, so the slot may be read once the line is
    // quiet.
    RunUntil(LineIsQuiet());
    return *result;
}

TEST(CoopBattleJourney, TwoShareOneBossALatecomerJoinsAndAllWinOnce) {
    Journey journey(Start{});
    const int coins = journey.OnServer().coin;
    const std::int64_t battle = BeginCoopBattle(journey, 2);
    // The exact HP expected below leaves no room for other damage, so both clients calm the field
    // before the scripted hits.
    OnEachClient(journey, 2, CalmTheField);
    RunUntil(Reads("現在、2/8人で戦闘中！"));
    EXPECT_TRUE(Shown("MultiSettingButton"));

    HitTheBoss(3'000);
    EXPECT_EQ(PresentBattle().units.GetEnemyParty().front()->ShownHp(), bossHp - 3'000) << "the bar does not wait";
    // A cure of the local unit must not reach the shared HP: 26,000 - 3,000 - 2,000 leaves 21,000
    // on both clients, with no trace of the 5,000.
    PresentBattle().units.GetEnemyParty().front()->HpCure(5000);
    journey.Use("tablet");
    EXPECT_FALSE(Shown("MultiSettingButton"));
    HitTheBoss(2'000);
    OnEachClient(journey, 2, [] { RunUntil(BossHas(bossHp - 5'000), 3); });

    journey.AddClient("third");
    JoinCoopBattle(battle, "");
    // Sends from the phone and leaves "third" in use, whichever client was in use before.
    const auto cheer = [&](int type) {
        journey.Use("phone");
        RelayManager::Room().Send(rpc::AddYellBuff{type, 4});
        journey.Use("third");
    };
    // One yell comes before the latecomer opens the scene and the other during the boss's
    // entrance. Both must still be in effect once the battle has opened.
    cheer(CommonConstant::MULTI_YELL_TYPE::START);
    StepSeconds(0.5);
    OpenCoopScene();
    RunUntil(Shown("CanvasBossAnim"));
    cheer(CommonConstant::MULTI_YELL_TYPE::GOOD_FIGHT);
    RunUntil(IsSeated());
    const EnhanceList& buffs = PresentBattle().units.GetPlayerUnits().front()->enhances;
    EXPECT_GT(buffs.GetValue(EnhanceParameter::ParameterType::DamageRatio), 0) << "a yell waits for the battle";
    EXPECT_GT(buffs.GetValue(EnhanceParameter::ParameterType::SpeedAdd), 0) << "yells count from the opening on";
    EXPECT_EQ(BossHp(), bossHp - 5'000);
    Tap("StampSelect/Main/Tab");
    StepSeconds(0.4);
    Picture("coop_battle_stamps");
    Tap("CurrentButton");
    StepSeconds(0.4);
    Picture("coop_battle_auto"); // The tray has gone from where the choices come out.
    EXPECT_TRUE(IsWithinReach(*World::Current().FindActive("ManualButtonBattle")));
    Tap("StampSelect/Main/Tab");
    RunUntil(Gone("ManualButtonBattle"));
    Tap(World::Current().FindActive("StampContent1")->ChildAt(2)); // It also sends the tray away.
    StepSeconds(0.4);
    EXPECT_FALSE(IsWithinReach(World::Current().FindActive("StampContent1")->ChildAt(2)));
    journey.Use("phone");
    RunUntil(Shown("Stamp"), 1);
    RunUntil(Reads("現在、3/8人で戦闘中！"));
    StepSeconds(0.5);
    Picture("coop_battle");

    journey.Use("third");
    Tap("StampSelect/Main/Tab");
    StepSeconds(8);
    EXPECT_FALSE(IsWithinReach(World::Current().FindActive("StampContent1")->ChildAt(2))) << "forgotten, it lets go";
    // Sent without a step in between, so that they reach the phone as a burst.
    for (int stamp = 0; stamp < 20; ++stamp) RelayManager::Room().Send(rpc::SendStampInBattle{1});
    journey.Use("phone");
    StepSeconds(0.5);
    const auto isStamp = [](const Node* node) { return node->Name() == "Stamp"; };
    EXPECT_LE(std::ranges::count_if(World::Current().FindActive("Stamp")->Parent()->Children(), isStamp), 2)
        << "a flood of stamps must not cover the battle";

    journey.Use("tablet");
    // More than the 21,000 that are left, so this single hit surely decides the battle.
    HitTheBoss(bossHp);
    RunUntil(Shown("CanvasAnimWin"));
    StepSeconds(1.5);
    Picture("coop_battle_win");
    // The coins were read from the first player alone, so comparing the other clients with them
    // relies on all three having started with the same amount.
    OnEachClient(journey, 3, [&] {
        RunUntil(Scene("MultiResultScene"));
        EXPECT_EQ(Result().result, MULTI_BATTLE_RESULT::WIN);
        ASSERT_EQ(Result().result_member.size(), 3u);
        EXPECT_EQ(Result().result_member[0].total_damage, 3'000);
        // This rank is no placing by damage: the member dealt 3,000, while the tablet dealt the
        // rest of the boss's HP.
        EXPECT_EQ(Result().result_member[0].rank, 1) << "as in the battle, whoever has been rewarded since";
        EXPECT_EQ(journey.OnServer().coin, coins + coinsOfAWin);
        EXPECT_FALSE(RelayManager::IsConnected());
    });
    // Every client reports the end of the shared battle for itself, which makes three calls for
    // one battle.
    EXPECT_EQ(CountCalls(journey.Server(), "multi/end"), 3);
    RunUntil(Reads("スタミナが全回復しました"));
    StepSeconds(0.4);
    Tap(Vec2{0, 0});
    RunUntil(Gone("TinyPopup"));
    StepSeconds(2);
    EXPECT_EQ(GlobalMemoryData::Player().header.coin, coins + coinsOfAWin);
    EXPECT_EQ(TextOf("PlayerMVPInfo/NameText"), "なかま1");
    Picture("coop_result");
}

// The guest loads for ten seconds less than the host, who then also hangs in the boss's entrance.
TEST(CoopBattleJourney, TheClocksAgreeAndHitsOfTheLastMomentWinForAll) {
    Journey journey(Start{});
    GatherForCoop(journey, 2);
    // Set before either scene opens, so that both clients take their time from the same limit.
    RelayManager::Data().SetLimitTime(30);
    journey.Use("tablet");
    OpenCoopScene();
    StepSeconds(10);
    journey.Use("phone");
    OpenCoopScene();
    RunUntil({"the boss comes", [] { return Shown("CanvasBossAnim") && !LayerController::IsCovered(); }});
    StepSeconds(0.7);
    // Pace 0 freezes the entrance, and the four seconds that follow put the host further behind.
    // Pace 1 below lets it go on.
    Pace::Set(*World::Current().FindActive("CanvasBossAnim"), 0);
    EXPECT_FALSE(Reads("タップしてバトル開始")) << "nobody waits for a tap";
    StepSeconds(4);
    Pace::Set(*World::Current().FindActive("CanvasBossAnim"), 1);
    OnEachClient(journey, 2, [] { RunUntil(IsSeated()); });
    OnEachClient(journey, 2, CalmTheField);

    const auto secondsShown = [&](const char* device) {
        journey.Use(device);
        return PresentBattle().limitTime.MultiLimitTime();
    };
    // If the shown values count whole seconds, two clocks half a second apart differ in about half
    // of the frames. That is where the limit of 45 out of 90 comes from.
    int framesApart = 0;
    for (int frame = 0; frame < 90; ++frame) {
        Step();
        framesApart += secondsShown("tablet") != secondsShown("phone");
    }
    EXPECT_LE(framesApart, 45) << "half a second in each";

    RunUntil({"a moment is left", [] { return PresentBattle().limitTime.MultiTimeLeft() < 0.4; }}, 40);
    // Neither half of 13,000 fells the boss alone, so the victory depends on both late hits being
    // added up before the time runs out.
    HitTheBoss(bossHp / 2);
    journey.Use("tablet");
    HitTheBoss(bossHp / 2);
    OnEachClient(journey, 2, [] { RunUntil(Shown("CanvasAnimWin")); });
    OnEachClient(journey, 2, [] {
        RunUntil(Scene("MultiResultScene"));
        EXPECT_EQ(Result().result, MULTI_BATTLE_RESULT::WIN);
    });
}

TEST(CoopBattleJourney, AWipedPartyIsCheeredBackAndTheTimeRunsOutForAll) {
    // Without free or paid Quartz the player cannot buy a retry, so the first "yes" must fail and
    // a later one can succeed through a retry right alone.
    Journey journey(Start{.prepare = [](sample::Player& player, auto) { player.freeQuartz = player.paidQuartz = 0; }});
    const int coins = journey.OnServer().coin;
    GatherForCoop(journey, 2);
    RelayManager::Data().SetLimitTime(36);
    OnEachClient(journey, 2, OpenCoopScene);
    OnEachClient(journey, 2, [] { RunUntil(IsSeated()); });

    WipeOutTheParty();
    RunUntil(Reads("リトライ権がありません。"));
    CalmPicture("coop_battle_retry");
    Tap("YesButton");
    RunUntil(Reads("リトライ失敗"));
    Tap("OkButton");

    Tap("StampSelect/Main/Tab"); // Whoever has fallen can still cheer.
    StepSeconds(0.4);
    Picture("coop_battle_fallen");
    Tap(World::Current().FindActive("StampContent1")->ChildAt(1));
    RunUntil(Shown("Stamp"), 1);
    // The stamp tray has just worked for the fallen player, while these four controls must be
    // disabled. SupportOpen is checked again after the revival.
    for (const char* button : {"Items/HP", "SupportOpen", "CurrentButton", "PauseBtn"})
        EXPECT_FALSE(World::Current().FindActive(button)->Get<Button>()->IsInteractable()) << button;
    Tap(Vec2{0, 90});
    // The question is opened while there is still no right. The changed text further down must
    // therefore appear in a dialog that is already open.
    RunUntil(Reads("リトライ権がありません。"));
    RunUntil(Shown("StampYellReceive"));
    StepSeconds(2.5);
    Picture("coop_battle_yells");
    EXPECT_TRUE(Reads("リトライ権を消費して")) << "the question follows the rights";
    Tap("YesButton");
    RunUntil(Reads("タップしてバトル再開"));
    // Opens and closes the tray while the battle waits for its tap to resume. BeginBattle must
    // still work after that.
    Tap("StampSelect/Main/Tab");
    RunUntil(Shown("StampContent1"), 1);
    Tap("StampSelect/Main/Tab");
    BeginBattle();
    EXPECT_EQ(PresentBattle().party.TotalHp(), PresentBattle().party.MaxTotalHp());
    EXPECT_TRUE(World::Current().FindActive("SupportOpen")->Get<Button>()->IsInteractable());
    // Rights are counted by member: the first has spent one, the second still has one.
    EXPECT_EQ(RelayManager::Data().GetUserRetryCount(1), 0);
    EXPECT_EQ(RelayManager::Data().GetUserRetryCount(2), 1);

    RunUntil(Shown("TimeUp"));
    StepSeconds(1.8);
    Picture("coop_battle_time_up");
    OnEachClient(journey, 2, [&] {
        RunUntil(Scene("MultiResultScene"));
        EXPECT_EQ(Result().result, MULTI_BATTLE_RESULT::LOSE);
        EXPECT_EQ(journey.OnServer().coin, coins + coinsOfALoss);
        EXPECT_GT(journey.OnServer().Area<sample::YellBox>().received, 0);
    });
    ArriveAt("MultiResultScene");
    StepSeconds(2);
    Picture("coop_result_lost");
}

TEST(CoopBattleJourney, WhoeverWasAwayWhenABuffCameGetsItOnReturning) {
    Journey journey(Start{});
    BeginCoopBattle(journey, 2);
    journey.Use("tablet");
    // The lines go down before the tablet is dropped. In the other order it could reconnect at
    // once and be present when the buff comes.
    journey.Server().Hall().Lines().SetReachable(false);
    journey.Server().Hall().Rooms().Drop(journey.OnServer().id);
    StepSeconds(1);
    journey.Use("phone");
    // The yell goes two ways, into the room's data and out as a message. The tablet misses the
    // message, so what it gets on returning has to come from the room.
    RelayManager::Data().SetYell(CommonConstant::MULTI_YELL_TYPE::GOOD_FIGHT, 5);
    RelayManager::Room().Send(rpc::AddYellBuff{CommonConstant::MULTI_YELL_TYPE::GOOD_FIGHT, 5});
    RelayManager::Room().UpdateRoomData();
    StepSeconds(1);
    journey.Server().Hall().Lines().SetReachable(true);
    OnEachClient(journey, 2, [] {
        // Both clients must come to the same 20, so the one who was away ends up neither short of
        // the buff nor ahead with it.
        RunUntil({"the party is quicker", [] {
                      const EnhanceList& buffs = PresentBattle().units.GetPlayerUnits().front()->enhances;
                      return buffs.GetValue(EnhanceParameter::ParameterType::SpeedAdd) == 20;
                  }});
    });
}

TEST(CoopBattleJourney, YellsReachTheBattleAsBuffsAndAnotherPlayersAsHealing) {
    Journey journey(Start{});
    const ExpectedError lost("onHttpComplete"); // Both questions are asked again, and the fight goes on meanwhile.
    for (const char* path : {"multi/send_support_request", "multi/get_yell"})
        journey.Server().FailNext(path, Failure::ClosedConnection);
    const std::int64_t battle = BeginCoopBattle(journey);
    CalmTheField();
    // The product is taken before the division, as 6 / 10 alone is 0 in integers. The hit is
    // 15,600 and leaves the boss 10,400, and the party loses the same share of its HP below.
    HitTheBoss(bossHp * 6 / 10);
    BattleParty& party = PresentBattle().party;
    party.EntryDamage(party.MaxTotalHp() * 6 / 10);
    const auto asked = [&] { return CountCalls(journey.Server(), "multi/send_support_request"); };
    StepSeconds(5);
    EXPECT_EQ(asked(), 1) << "the next waits until the first has been heard";
    // Three calls for two questions: the one that failed, its repetition, and the second question,
    // which had to wait for the first.
    RunUntil({"both have been asked for", [&] { return asked() >= 3; }});
    RunUntil(LineIsQuiet());
    journey.AddClient("tablet", {.scene = "MultiYellTreasureBoxScene"});
    const std::string row = fmt::format("MultiYellTarget_{}_3", battle);
    TurnWheel(*World::Current().FindActive("YellListPanel"), -20);
    RunUntil(Shown(row));
    Tap(row + "/MultiYellTarget");
    RunUntil(Gone(row));

    journey.Use("phone");
    // 1 + 20 / 4 is 6, so the single yell from the tablet is not enough to end the wait.
    RunUntil(
        {"the yells have come, with the neighbours'", [] { return RelayManager::Data().GetYell(3) >= 1 + 20 / 4; }});
    const EnhanceList& buffs = PresentBattle().units.GetPlayerUnits().front()->enhances;
    EXPECT_GE(buffs.GetValue(EnhanceParameter::ParameterType::DamageRatio), 5) << "for up to four who cheer the start";
    EXPECT_GE(buffs.GetValue(EnhanceParameter::ParameterType::SpeedAdd), 10) << "for up to four who cheer a good fight";
    // The party lost six tenths of its HP earlier and the item has to make up for some of it, so
    // the value is read just before the tap.
    const int hp = party.TotalHp();
    Tap("Items/HP");
    EXPECT_GT(party.TotalHp(), hp);
    Step(8);
    Picture("battle_item");
}

TEST(CoopBattleJourney, AWipedPartyWinsByTheOthersAndIsNotAskedToPay) {
    Journey journey(Start{});
    BeginCoopBattle(journey, 2);
    StepSeconds(8); // Nobody would believe in a quicker win.
    WipeOutTheParty();
    StepSeconds(1);
    journey.Use("tablet");
    HitTheBoss(bossHp);
    journey.Use("phone");
    // The expectation sits inside the condition and so runs at each check. A retry question that
    // appears briefly and goes away again would also be noticed.
    RunUntil({"the result is shown", [] {
                  EXPECT_FALSE(Reads("リトライ"));
                  return bool(Scene("MultiResultScene"));
              }});
    EXPECT_EQ(Result().result, MULTI_BATTLE_RESULT::WIN);
}

TEST(CoopBattleJourney, AVictoryCountsInAMaintenanceAndAfterANewStartOfTheServer) {
    Journey journey(Start{});
    const ExpectedError unanswered("Request was Fatal");
    const auto win = [&] {
        StepSeconds(8); // Nobody would believe in a quicker win.
        HitTheBoss(bossHp);
    };
    BeginCoopBattle(journey);
    // Switched on after the battle has begun, so the maintenance meets its end and not its start.
    journey.Server().SetMaintenance(true);
    win();
    RunUntil(Scene("MultiResultScene"));
    EXPECT_EQ(Result().result, MULTI_BATTLE_RESULT::WIN);

    journey.Server().SetMaintenance(false);
    JumpTo("MyPageScene");
    BeginCoopBattle(journey);
    // Makes the report of the victory fail, which leaves the client in an error dialog with the
    // report still to be sent.
    journey.Server().FailNext("multi/end", Failure::Fatal);
    win();
    RunUntil(Reads("通信エラー"));
    // The hall starts anew while the dialog is open. The retry then brings the victory to a hall
    // that did not see the fight.
    journey.Server().Hall().StartAnew();
    TapLabel("リトライする");
    RunUntil(Scene("MultiResultScene"));
    EXPECT_EQ(Result().result, MULTI_BATTLE_RESULT::WIN);
}

TEST(CoopBattleJourney, AnEnemyFallsBeforeTheOthersAndAClockBreakOutlastsTheVictory) {
    Journey journey(Start{});
    GatherForCoop(journey, 2);
    OnEachClient(journey, 2, [] {
        // The second enemy is added to a copy, which then replaces the shared stage. Both clients
        // need it before their scene opens, or their enemy lists would differ.
        const auto stage = MakeShared<api::MultiBattleStage>(*MultiShareData::Get().multiBattleStage);
        stage->enemy_party.enemy_list.push_back({.slot_no = 2, .enemy_id = 1, .hp = snailHp, .position_x = 120});
        MultiShareData::Get().multiBattleStage = stage;
        OpenCoopScene();
    });
    OnEachClient(journey, 2, [] { RunUntil(IsSeated()); });
    OnEachClient(journey, 2, CalmTheField);
    // The added enemy is last in the list and loses its whole 1,200 HP on one client. The other
    // has to learn of it through the room.
    PresentBattle().units.GetEnemyParty().back()->HpCal(snailHp);
    OnEachClient(journey, 2, [] {
        RunUntil(BossHas(bossHp), 3);
        Step();
        // One enemy has gone on both clients, the boss is untouched, and the battle must still be
        // running.
        EXPECT_EQ(PresentBattle().units.GetEnemyUnit().size(), 1u);
        EXPECT_TRUE(PresentBattle().run.IsRun());
    });

    journey.Use("tablet");
    // A full gauge lets the tablet start a Clock Break without having to earn it first.
    PresentBattle().guardianGauge.SetExp(PresentBattle().guardianGauge.Max());
    const auto strikes = [] { return PresentBattle().clockBreak.Status() == ClockBreakStatus::Action; };
    // PlayOn runs at each check and drives the fight. The status is looked at when PlayOn returns
    // false, because && stops at the first false operand.
    RunUntil({"the party strikes together", [&] { return !PlayOn() && strikes(); }});
    StepSeconds(0.5);
    Picture("coop_battle_clock_break");
    journey.Use("phone");
    // The phone ends the battle while the tablet is still in its Clock Break, and both must reach
    // the result.
    HitTheBoss(bossHp);
    RunUntil(Shown("CanvasAnimWin"));
    OnEachClient(journey, 2, [] {
        RunUntil(Scene("MultiResultScene"));
        EXPECT_EQ(Result().result, MULTI_BATTLE_RESULT::WIN);
    });
    journey.Use("tablet");
    EXPECT_GT(MultiShareData::Get().multiRoomProperty.multiMembers.at(1).totalDamage.front(), 0)
        << "the Clock Break's damage reaches the room";
}

TEST(CoopBattleJourney, TheMasterGivesUpAndTheNextTakesOverAfterALostConnection) {
    Journey journey(Start{});
    BeginCoopBattle(journey, 2);
    OnEachClient(journey, 2, CalmTheField);
    HitTheBoss(1000);
    WipeOutTheParty();
    TapLabel("マイページ");
    RunUntil(Reads("復帰できません"));
    CalmPicture("coop_battle_leaving");
    Tap("YesButton");
    ArriveAt("MyPageScene");
    EXPECT_FALSE(RelayManager::IsConnected());

    journey.Use("tablet");
    // In the first test this button was hidden from the guest. Seeing it here shows that the
    // tablet has taken over as master.
    EXPECT_TRUE(Shown("MultiSettingButton"));
    journey.Server().Hall().Lines().SetReachable(false);
    journey.Server().Hall().Rooms().Drop(journey.OnServer().id);
    // Hit while cut off: the boss stays at 25,000 on the tablet and falls to 24,500 once the line
    // is back, so the damage is kept and not lost.
    HitTheBoss(500);
    StepSeconds(3);
    EXPECT_EQ(BossHp(), bossHp - 1000) << "its own damage waits for the room";
    journey.Server().Hall().Lines().SetReachable(true);
    RunUntil(BossHas(bossHp - 1500));

    Tap("MultiSettingButton");
    Tap("IdSearchOff");
    Tap("RankOff");
    CalmPicture("coop_battle_conditions");
    Tap("OkButton");
    // The wait is for the id setting alone. The ranker setting is checked right after it, so both
    // must have arrived by then.
    RunUntil({"the room is found by its id alone", [] { return RelayManager::Data().GetRoomCondition().id; }});
    EXPECT_TRUE(RelayManager::Data().GetRoomCondition().ranker);

    Tap("PauseBtn");
    RunUntil(Reads("効果継続中"));
    // The boss falls while the pause dialog is open, which must not hold up the way to the result.
    HitTheBoss(bossHp);
    RunUntil(Scene("MultiResultScene"));
    EXPECT_EQ(Result().result_member.size(), 2u) << "who has left is reported all the same";
}

TEST(CoopBattleJourney, AGuestOpensTheBattleWhenTheMasterNeverComes) {
    Journey journey(Start{});
    GatherForCoop(journey, 2);
    journey.Use("tablet");
    OpenCoopScene();
    // The guest is ready but may not act, as the master has not opened the battle yet.
    StepSeconds(5);
    EXPECT_FALSE(PlayerMayAct());
    journey.Use("phone");
    // The master leaves without having opened the scene, so the guest has to prepare the room. The
    // boss's maximum HP found there below shows that it did.
    RelayManager::Disconnect();
    journey.Use("tablet");
    RunUntil(IsSeated());
    EXPECT_EQ(RelayManager::Data().GetEnemyMaxHp(0), bossHp);
}

TEST(CoopBattleJourney, WhoComesBackBeginsFallenAndPaysToRise) {
    Journey journey(
        Start{.prepare = [](sample::Player& player, auto) { player.freeQuartz = 5, player.paidQuartz = 0; }});
    GatherForCoop(journey, 1);
    // Has to be set before the scene opens, which then begins with the player fallen, at 0 HP in
    // the room.
    MultiShareData::Get().isResume = true;
    OpenCoopScene();
    RunUntil(Shown("MultiRetryHint"));
    StepSeconds(5);
    // Five seconds pass without any question about Quartz, because it waits for the player's tap.
    EXPECT_FALSE(Reads("クォーツ"));
    EXPECT_EQ(RelayManager::Data().GetUserPartyHp(1), 0);
    Picture("coop_battle_resumed");

    Tap(Vec2{0, 90});
    Tap("YesButton");
    BeginBattle();
    // Rising costs 3 of the 5 Quartz. The server and the client's own header must both come to 2.
    EXPECT_EQ(journey.OnServer().freeQuartz, 2);
    EXPECT_EQ(GlobalMemoryData::Player().header.quartz_free, 2);
    EXPECT_EQ(PresentBattle().gear.GaugeRatio(), 1);
}

TEST(CoopBattleJourney, WhoClosesTheProgramInAFightIsLedBackToItOrToItsResult) {
    Journey journey(Start{});
    const int coins = journey.OnServer().coin;
    const auto startAgain = [&] {
        journey.Restart();
        WalkHome();
    };
    BeginCoopBattle(journey, 2);
    // The first restart happens while the fight is still going on, so the banner must lead back
    // into it.
    startAgain();
    RunUntil(PlayerMayAct());
    Picture("home_boss_fight");
    Tap("Banner/Mask");
    RunUntil(Shown("MultiRetryHint"));

    // The second restart leaves the phone out of the battle while the tablet wins it, so this time
    // the button must lead to the result.
    startAgain();
    journey.Use("tablet");
    StepSeconds(8); // Nobody would believe in a quicker win.
    HitTheBoss(bossHp);
    RunUntil(Scene("MultiResultScene"));
    EXPECT_EQ(Result().result_member.size(), 2u) << "without any damage";
    journey.Use("phone");
    Tap("MultiButton");
    RunUntil(Scene("MultiResultScene"));
    EXPECT_EQ(Result().result, MULTI_BATTLE_RESULT::WIN);
    EXPECT_EQ(journey.OnServer().coin, coins + coinsOfAWin);
    ArriveAt("MultiResultScene");

    JumpTo("MyPageScene");
    // The offline round comes second because nothing makes the lines reachable again after it, and
    // the battle begun in each round needs them.
    for (const bool isOnline : {true, false}) {
        const int stamina = journey.OnServer().stamina;
        BeginCoopBattle(journey);
        EXPECT_LT(journey.OnServer().stamina, stamina);
        journey.Server().Hall().StartAnew(); // The server was in the same program.
        startAgain();
        // This cuts the line to the hall but not the news of the refund, which is expected in both
        // rounds.
        journey.Server().Hall().Lines().SetReachable(isOnline);
        Tap("MultiButton");
        RunUntil(Reads("消費したスタミナなどは、すべてお返ししました"));
        StepSeconds(1);
        if (isOnline) Picture("coop_broken_off");
        // A lower bound is enough, since any stamina above the earlier amount is accepted. The
        // coins below are exact: a broken-off battle pays nothing.
        EXPECT_GE(journey.OnServer().stamina, stamina);
        EXPECT_EQ(GlobalMemoryData::Player().header.stamina.stamina, journey.OnServer().stamina);
        EXPECT_EQ(journey.OnServer().coin, coins + coinsOfAWin);
        Tap("ErrorDialog/OkButton");
        // Offline, a second dialog about the lost connection follows, and the way then leads to
        // the home page instead of the co-op one.
        if (!isOnline) RunUntil(Reads("サーバーとの接続が切れました"));
        if (!isOnline) Tap("ErrorDialog/OkButton");
        RunUntil(Scene(isOnline ? "MultiTopScene" : "MyPageScene"));
        RunUntil(PlayerMayAct());
        JumpTo("MyPageScene");
    }
}

TEST(CoopBattleJourney, ACloseRaceHasOneBest) {
    Journey journey(Start{});
    const std::int64_t host = journey.OnServer().id;
    GatherForCoop(journey, 2);
    journey.Use("tablet");
    const std::int64_t guest = journey.OnServer().id;
    journey.Server().AdvanceTime(10 * 60);
    // The count becomes a bool, so one or more best-attack rewards make it true.
    const auto isBest = [](const Shared<api::MultiResult>& result) {
        return std::ranges::count(result->multi_reward, CommonConstant::MULTI_BATTLE_REWARD_TYPE::MVP_ATTACK,
                                  &api::MultiRewardArray::type);
    };
    // The guest reports first, and its 21,000 against 20,000 earn the title.
    EXPECT_TRUE(isBest(ReportEnd({{host, 20'000}, {guest, 21'000}})));
    journey.Use("phone");
    // By its own figures the host leads with 22,000 to 21,000, but the title has already been
    // given and must not be given twice.
    EXPECT_FALSE(isBest(ReportEnd({{host, 22'000}, {guest, 21'000}}))) << "whose last second the other had not seen";
}

TEST(CoopBattleJourney, TheLastReportDecidesADefeatAndNobodyIsRewardedTwice) {
    Journey journey(Start{});
    const sample::Player host = journey.OnServer();
    const std::int64_t battle = GatherForCoop(journey, 2);
    journey.Server().AdvanceTime(10 * 60);
    // The host's 25,000 fall short of the boss's 26,000. If the id 999, which is not in the room,
    // were counted too, the sum would be a victory.
    const std::vector<api::MultiClearMember> lost{{host.id, bossHp - 1000}, {999, bossHp}};
    EXPECT_EQ(ReportEnd(lost)->result, MULTI_BATTLE_RESULT::LOSE) << "a stranger's damage does not count";
    // The same report again is refused, so ReportEnd returns null.
    EXPECT_FALSE(ReportEnd(lost));
    // Starts the same battle once more under its old result id. The report after it must not bring
    // a second payment, so the coins rise by one defeat in total.
    Send(api::MultiStartRequest{{.multi_battle_id = 1, .multi_battle_result_id = battle, .party_no = 1}});
    ReportEnd(lost);
    EXPECT_EQ(journey.OnServer().coin, host.coin + coinsOfALoss);

    journey.Use("tablet");
    // The late report claims 5 for the host. The host's own 25,000 must stand, while the 700 are
    // taken as the tablet's own.
    const Shared<api::MultiResult> late = ReportEnd({{host.id, 5}, {journey.OnServer().id, 700}});
    EXPECT_EQ(late->result, MULTI_BATTLE_RESULT::LOSE);
    EXPECT_EQ(late->result_member.at(0).total_damage, bossHp - 1000);
    EXPECT_EQ(late->result_member.at(1).total_damage, 700);
    const int quartz = journey.OnServer().freeQuartz;
    // The refusal is expected here, and the unchanged Quartz shows that nothing was charged.
    Send(api::MultiContinueRequest{{CommonConstant::MULTI_CONTINUE_TYPE::PRICE}}, {.handlesRefusals = true});
    RunUntil(LineIsQuiet());
    EXPECT_EQ(journey.OnServer().freeQuartz, quartz) << "a decided battle takes no payment";
}

TEST(CoopBattleJourney, StandInsComeFightAndStampAndANewPartyWinsWithThem) {
    Journey journey(Start{});
    journey.Server().Hall().SetStandIns(true);
    BeginCoopBattle(journey);
    PresentBattle().run.SetAuto(true);
    RunUntil(Shown("Stamp"), 45);
    StepSeconds(0.4);
    Picture("coop_battle_stand_ins");

    // One of them becomes master, and goes on asking for yells.
    journey.Server().Hall().Rooms().Drop(journey.OnServer().id);
    RunUntil({"the good fight is cheered", [] { return RelayManager::Data().GetYell(2) > 0; }}, 120);
    // By now the player is back in the room, but as an ordinary member, so the yells asked for
    // meanwhile came through another master.
    EXPECT_TRUE(RelayManager::Room().InRoom() && !RelayManager::Room().IsMaster());
    RunUntil(Scene("MultiResultScene"), 240);
    EXPECT_EQ(Result().result, MULTI_BATTLE_RESULT::WIN);
    EXPECT_GE(Result().result_member.size(), 3u);
    EXPECT_GT(Result().result_member[1].total_damage, 0);
}

// By a player who strikes whenever it is possible, and never shields.
TEST(CoopBattleJourney, TheLimitedBossFallsToAGrownPartyAndItsCompany) {
    Journey journey(Start{.prepare = [](sample::Player& player, sample::Possessions owned) {
        for (api::UserCharacter& character : player.characters) character.level = 20;
        player.rank = 3;
        owned.Receive({.type = CommonConstant::RESOURCE_TYPE::GOODS, .id = 41, .number = 1});
    }});
    journey.Server().Hall().SetStandIns(true);
    HostCoopBattle(2);
    int falls = 0;
    // The condition also plays the battle: each check goes on fighting and answers a retry
    // question when one is up, counting the falls. The limit of 400 ends a fight that is not
    // decided.
    RunUntil({"the battle is over",
              [&] {
                  PlayOn();
                  // The others may win while the question comes.
                  if (PlayerMayAct() && (Reads("リトライしますか") || Reads("リトライ権を消費して"))) {
                      ++falls;
                      Tap("YesButton");
                      BeginBattle();
                  }
                  return bool(Scene("MultiResultScene"));
              }},
             400);
    EXPECT_EQ(Result().result, MULTI_BATTLE_RESULT::WIN);
    EXPECT_EQ(Result().multi_battle.multi_battle_type, CommonConstant::MULTI_BATTLE_TYPE::LIMITED);
    EXPECT_LE(falls, 5) << "a retry may cost 3 Quartz";
}

} // namespace
} // namespace orvane::test
