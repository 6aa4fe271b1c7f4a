/*
 * Plays a quest map from the first visit to retirement: sending parties out, moving over stages,
 * fighting, recovering and resuming. OnMap starts a journey on a given map, with optional changes
 * to the player and to the map data, and SendOutParty puts a party on the start. Battles are
 * mostly settled with a chosen outcome, so the tests look at what the map makes of it. The state
 * checked is shared between the screen, the client's map data and the open run on the server, and
 * waiting for the map to rest keeps these in step.
 */
#include "engine/draw/Skeleton.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/growth/CharacterStatusCalculator.h"
#include "game/data/quest/MapPartyData.h"
#include "game/data/quest/MapShareData.h"
#include "game/data/settings/OptionSetting.h"
#include "game/data/tutorial/Tutorial.h"
#include "game/data/user/PlayerInfo.h"
#include "game/map/CommonMapCameraController.h"
#include "game/map/CommonMapController.h"
#include "game/screens/quest/map/QuestMapSceneController.h"
#include "game/ui/Button.h"
#include "sample/server/maps/MapRun.h"
#include "tests/support/Battles.h"
#include "tests/support/MapPlay.h"
#include "tests/support/Near.h"
#include "tests/support/Road.h"

namespace orvane::test {
namespace {

using testing::ElementsAre;

// Looked up anew on each call, since a battle or a restart replaces the scene and a kept reference
// would dangle. It needs a map scene to be current.
CommonMapCameraController& MapCamera() {
    return *World::Current().Scene().GetBelow<CommonMapCameraController>();
}

bool IsEnabled(std::string_view button) {
    return World::Current().FindActive(button)->Get<Button>()->IsInteractable();
}

// Asks whether the part is really visible, that is, whether it and its parents are active, and not
// merely whether it exists.
bool StageShows(int stageId, std::string_view part) {
    return StageMap().GetStage(stageId)->GetNode().Find(part)->IsActiveInTree();
}

int HeldQuartz() {
    return GlobalMemoryData::Player().header.quartz_free;
}

void ChooseMode(std::string_view button) {
    RunUntil(MapIsAtRest());
    Tap("CurrentButton");
    Tap(button);
}

// Wins that many battles as the map starts them, and gives their stages.
std::vector<int> WinAutomatically(int battles) {
    std::vector<int> stages;
    for (int battle = 0; battle < battles; ++battle) {
        RunUntil(Scene("QuestBattleScene"));
        stages.push_back(MapShareData::GetBattleStage()->stage_id);
        // The last battle is left open, so that the automatic mode can't start another. Three
        // battles are therefore settled twice, and the caller ends inside the third.
        if (battle + 1 < battles) SettleBattle(Outcome::Win);
    }
    return stages;
}

TEST(MapJourney, AFirstVisitShowsTheQuestPansToTheStartAndAsksForAParty) {
    Journey journey(OnMap(102, {}, [](api::Map& map) {
        map.town = {
            .position_y = 1, .size_w = 4, .size_h = 2, .town_ab_key = map.town.town_ab_key}; // Larger than the screen.
    }));
    RunUntil(Shown("QuestTitle"));
    StepSeconds(1);
    EXPECT_TRUE(Reads("風車の丘のひみつ") && Reads("すべてのステージを制圧する"));
    // The title is shown with the camera away from the start. The dialog comes up after the pan,
    // 252 further left at the same height.
    EXPECT_THAT(MapCamera().Position(), Near(1020, -512));
    Picture("quest_map_title");

    RunUntil(Shown("QuestMapSortieDialog"));
    EXPECT_THAT(MapCamera().Position(), Near(768, -512));
    StepSeconds(0.5);
    EXPECT_FALSE(Shown("NextPage"));
    Picture("quest_map_sortie");

    // Turning the offer down leaves the player on the open map with a hint, and no battle has been
    // asked for.
    TapLabel("やめる");
    RunUntil(MapIsAtRest());
    EXPECT_EQ(CountCalls(journey.Server(), "battle/start"), 0);
    EXPECT_TRUE(Reads("画面右上の出撃可能ボタン"));
    ChooseMode("AutoMinButton");
    RunUntil(MapIsAtRest());
    // The automatic mode needs a party on the map. Chosen without one, it falls back to the manual
    // mode.
    EXPECT_EQ(MapShareData::QuestMapAutoMode(), MapAutoType::Manual) << "nobody is out";

    Tap("partyNum");
    SendOutParty();
    EXPECT_EQ(StageOfParty(1), 1);
    EXPECT_TRUE(Reads("行きたい地点をタップ"));
    // The start is taken by the party just sent out, so the button must be shut.
    EXPECT_FALSE(IsEnabled("partyNum"));
    StepSeconds(0.3);
    Picture("quest_map_start");
}

TEST(MapJourney, APartyFightsItsWayOnWalksBackForFreeAndFindsAnItem) {
    Journey journey(OnMap(102));
    SendOutParty();

    TapStage(4);
    EXPECT_FALSE(Shown("Popup")) << "the boss is out of reach";
    // Tapping a stage within reach asks a question and moves the mark from the party's stage to
    // the target. The answer No has to bring it back.
    TapStage(2);
    StepSeconds(0.4);
    EXPECT_TRUE(StageShows(2, "UnitSelect") && !StageShows(1, "UnitSelect"));
    Picture("quest_map_confirm");
    Tap("BattleStartConfirm/NoButton");
    RunUntil(MapIsAtRest());
    EXPECT_TRUE(StageShows(1, "UnitSelect") && !StageShows(2, "UnitSelect"));

    Attack(2);
    SettleBattle(Outcome::Win);
    RunUntil(MapIsAtRest());
    EXPECT_EQ(StageOfParty(1), 2);
    // Taking stage 2 uncovers what waits on the stage behind it.
    EXPECT_TRUE(StageShows(2, "Cleared") && StageShows(3, "Buff") && StageShows(3, "Danger"));

    // The count is taken before the walk. Going back to a cleared stage must move the party
    // without asking for a battle.
    const int callsBefore = CountCalls(journey.Server(), "battle/start");
    TapStage(1);
    EXPECT_EQ(StageOfParty(1), 1);
    EXPECT_EQ(CountCalls(journey.Server(), "battle/start"), callsBefore);

    // The party stands on stage 1 again, yet the boss is now in reach, because the way leads over
    // the cleared stage 2.
    Attack(4);
    SettleBattle(Outcome::Escape);
    RunUntil(MapIsAtRest());
    // After an escape the enemy keeps its wounds, so its health is shown on the stage.
    EXPECT_TRUE(StageShows(4, "EnemyHP") && Reads("プレイヤーユニットをタップ"));
    TapStage(StageOfParty(1));
    StepSeconds(0.3);
    Picture("quest_map_underway");

    // With the question switched off, the tap on stage 3 begins the battle directly, so no helper
    // has to answer it.
    OptionSetting::GetBattleStartConfirm().Show = 0;
    TapStage(3);
    SettleBattle(Outcome::Win);
    RunUntil(Shown("ItemGetEffect_ATK"));
    StepSeconds(0.45);
    Picture("quest_map_item");
    RunUntil(MapIsAtRest());
    // The item has moved from the stage into the party's list, where it is counted once.
    EXPECT_FALSE(StageShows(3, "Buff"));
    EXPECT_EQ(MapShareData::GetBuffItemList().at(0).number, 1);
}

TEST(MapJourney, TheShortestModeHeadsForTheBossAndTheCompleteOneTakesEveryStage) {
    // Each mode gets a fresh journey, since the first one ends in the middle of a battle.
    for (const auto& [button, stages] :
         {std::pair("AutoMinButton", std::vector{3, 4, 6}), std::pair("AutoAllButton", std::vector{2, 3, 4, 5, 6})}) {
        const auto addRoutes = [](api::Map& map) {
            map.stage_route_list.insert(map.stage_route_list.end(), {{3, 4}, {4, 6}});
        };
        Journey journey(OnMap(104, {}, [&](api::Map& map) {
            addRoutes(map);
            // Stage 5 gets the stronger enemy, with 9 against 5 elsewhere. The shortest way goes
            // round it by the added routes, and the complete mode comes to it after stage 4.
            for (api::Stage& stage : map.stage_list) stage.enemy_party.level_average = stage.stage_id == 5 ? 9 : 5;
        }));
        // The open run on the server has a map of its own. It needs the same two routes, or client
        // and server would disagree about which stages are joined.
        journey.ChangeOnServer(
            [&](sample::Player& player, auto) { addRoutes(player.Area<sample::MapRun>().openMap->map); });
        SendOutParty();
        Tap("CurrentButton");
        StepSeconds(3);
        Picture("quest_map_auto_select");
        Tap(button);
        RunUntil(MapIsAtRest());
        TapStage(2);
        EXPECT_FALSE(Shown("Popup")) << "taps count only in the manual mode";
        Picture("quest_map_auto");
        // The stages are compared in the order in which they were fought, not just as a set.
        EXPECT_EQ(WinAutomatically(int(stages.size())), stages);
    }
}

TEST(MapJourney, TheCompleteModeFightsAWholeQuestWithoutATouch) {
    Journey journey(OnMap(102));
    SendOutParty();
    ChooseMode("AutoAllButton");
    // The battles are not settled by the test but fought to their end. After stage 4 comes the
    // result in place of the map.
    for (const int stageId : {2, 3, 4}) {
        RunUntil(Scene("QuestBattleScene"));
        EXPECT_EQ(MapShareData::TargetStageId(), stageId);
        RunUntil(Scene(stageId == 4 ? "QuestResultScene" : "QuestMapScene"), 120);
    }
    const auto& missions = MapShareData::GetQuestResult()->user_quest.user_quest_mission;
    EXPECT_EQ(missions.at(2).clear_flag, 1) << "every stage was taken";
}

TEST(MapJourney, ARefusedBattleLeavesThePartyWhereItWasAndEndsTheAutomaticMode) {
    Journey journey(OnMap(101));
    SendOutParty();
    // Must be set before the mode is chosen, because the automatic mode asks for its first battle
    // by itself.
    journey.Server().FailNext("battle/start", Failure::Refused);
    ChooseMode("AutoMinButton");
    Tap("OkButton");
    RunUntil(MapIsAtRest());
    EXPECT_EQ(StageOfParty(1), 1);
    // Had the mode stayed on, it would go on asking for the battle that was just refused.
    EXPECT_EQ(MapShareData::QuestMapAutoMode(), MapAutoType::Manual);
}

TEST(MapJourney, TwoPartiesTakeTurnsEvenUnderTheSameLeader) {
    Journey journey(OnMap(104, FormTwoParties, [](api::Map& map) {
        auto& parties = map.player_list.at(0).party_list;
        // Both parties get the same leader, so a unit that was looked up by its character would be
        // the wrong one for one of them.
        parties.at(1).main_character_list.at(0).character_id = parties.at(0).main_character_list.at(0).character_id;
    }));
    SendOutParty();
    // The first party has to leave the start before a second can be sent out.
    Attack(2);
    SettleBattle(Outcome::Win);
    RunUntil(MapIsAtRest());

    Tap("partyNum");
    StepSeconds(0.5);
    // The dialog opens on the party that is already out, so it can't be confirmed until the drag
    // has brought up the next one.
    EXPECT_FALSE(IsEnabled("QuestMapSortieDialog/YesButton"));
    Picture("quest_map_sortie_out");
    Drag({200, 100}, {-200, 100});
    StepSeconds(0.4);
    SendOutParty();
    EXPECT_EQ(StageOfParty(1), 2);
    EXPECT_EQ(StageOfParty(3), 1);

    // A tap on a stage where a party stands selects that party. Both the attack here and the one
    // from stage 1 below depend on it.
    TapStage(2);
    EXPECT_EQ(MapScene().SelectedUnit()->PartyNo(), 1);
    Attack(5);
    SettleBattle(Outcome::Win);
    RunUntil(MapIsAtRest());
    EXPECT_EQ(StageOfParty(3), 1) << "a party that has not moved since it was sent out is still there";
    Picture("quest_map_two_parties");

    TapStage(1);
    Attack(3);
    SettleBattle(Outcome::Defeat);
    RunUntil(MapIsAtRest());
    // Stage 0 means that the party is not on the map.
    EXPECT_EQ(StageOfParty(3), 0);
    // One party is out and the other wiped out, so nobody is left to send, though the start itself
    // is free.
    EXPECT_FALSE(IsEnabled("partyNum"));
    Tap("MenuBtn");
    StepSeconds(0.5);
    EXPECT_TRUE(Reads("出撃しています") && Reads("全滅しています"));
    Picture("quest_map_menu_two_parties");
}

TEST(MapJourney, AfterAWipeOneQuartzBringsThePartyBackToTheStart) {
    Journey journey(OnMap(102));
    SendOutParty();
    Attack(2);
    SettleBattle(Outcome::Win);
    Attack(4);
    SettleBattle(Outcome::Defeat);

    // Refusing the recovery leads to the question about retiring, and refusing that leads back, so
    // the recovery is offered again.
    TapLabel("やめる");
    TapLabel("リタイアしない");
    StepSeconds(0.6);
    EXPECT_TRUE(MusicIs("bgm_map_normal_pinch"));
    Picture("quest_map_continue");
    // The first try is refused and acknowledged, and the same button must then work again.
    journey.Server().FailNext("map/recovery", Failure::Refused);
    TapLabel("全回復する");
    Tap("OkButton");
    TapLabel("全回復する");
    RunUntil(MapIsAtRest());
    EXPECT_EQ(HeldQuartz(), 49);
    // The client's count and the server's agree, and the refused try has cost nothing: 49 is also
    // what one recovery leaves in the menu test.
    EXPECT_EQ(journey.OnServer().freeQuartz, 49);
    EXPECT_EQ(MapPartyData::GetInvincibleTime(), 77770);
    EXPECT_TRUE(Shown("gaugeBlink") && MusicIs("bgm_map_normal_v07"));
    Picture("quest_map_recovered");

    // A recovery doesn't put the party back on the map. It has to be sent out again and begins at
    // the start.
    Tap("partyNum");
    SendOutParty();
    EXPECT_EQ(StageOfParty(1), 1);
    // Stage 4 can be attacked at once, so stage 2 has stayed cleared through the wipe.
    Attack(4);
    EXPECT_EQ(MapShareData::GetBattleStage()->player_party.hp_total,
              MapShareData::GetBattleStage()->player_party.hp_max_total);
}

TEST(MapJourney, WithoutQuartzARecoveryLeadsToTheShopAndBack) {
    Journey journey(OnMap(101, [](sample::Player& player, sample::Possessions) { player.freeQuartz = 0; }));
    SendOutParty();
    Tap("MenuBtn");
    Tap("RecoveryButton");
    // The menu's recovery asks about buying before it does anything else, and No leads back to the
    // menu, from which the game resumes.
    RunUntil(Reads("クォーツを購入しますか"));
    TapLabel("いいえ");
    Tap("ResumeButton");

    Attack(2);
    SettleBattle(Outcome::Defeat);
    TapLabel("全回復する");
    TapLabel("はい");
    Tap("OkButton");
    // After the shop the choice is offered again. The party is still wiped out, and no recovery
    // was requested in between.
    RunUntil(Shown("BattleContinueDialog"));
    EXPECT_EQ(CountCalls(journey.Server(), "map/recovery"), 0);
}

TEST(MapJourney, TheMenuLeadsToTheOptionsARecoveryAndOutOfTheQuest) {
    Journey journey(OnMap(101));
    SendOutParty();
    Tap("MenuBtn");
    StepSeconds(0.5);
    Picture("quest_map_menu");
    // The tabs are walked through first, so the recovery is also reached after the menu has shown
    // its other pages.
    Tap("OptionButton");
    Tap("PartyInfoButton");
    Tap("RecoveryButton");
    TapLabel("はい");
    RunUntil(MapIsAtRest());
    EXPECT_EQ(HeldQuartz(), 49);
    // Recovering from the menu takes the party off the map even without a defeat.
    EXPECT_EQ(StageOfParty(1), 0);

    Tap("MenuBtn");
    // With no party on the map a second recovery has no use, so the quartz can't be spent twice.
    EXPECT_FALSE(IsEnabled("RecoveryButton"));
    Tap("RetireButton");
    TapLabel("リタイアしない");
    Tap("RetireButton");
    StepSeconds(0.6);
    Picture("quest_map_retire");
    TapLabel("リタイアする");
    RunUntil(Scene("QuestScene"));
    // Retiring must close the run on the server too, or it would be taken up again later.
    EXPECT_FALSE(journey.OnServer().Area<sample::MapRun>().openMap);
}

TEST(MapJourney, AnInterruptedRunGoesOnAndItsRetirementLeadsHomeOnce) {
    Journey journey(OnMap(104, FormTwoParties));
    SendOutParty();
    Attack(2);
    SettleBattle(Outcome::Win);
    RunUntil(MapIsAtRest());
    // As if the second party had set out while the first was walking over cleared ground.
    journey.ChangeOnServer([](sample::Player& player, sample::Possessions) {
        // The second party is number 3. On the server it now stands on stage 2, where the first
        // party already is.
        api::SortieParty& second = sample::PartyOf(player.Area<sample::MapRun>().openMap->map, 3);
        second.sortie_flag = true;
        second.current_stage_id = 2;
    });

    journey.Restart("TitleScene");
    PlayThroughFirstLoad();
    RunUntil(MapIsAtRest());
    // After the restart the two must not share a stage: party 1 keeps stage 2 and party 3 is shown
    // on the start.
    EXPECT_THAT((std::array{StageOfParty(1), StageOfParty(3)}), ElementsAre(2, 1));

    Tap("MenuBtn");
    Tap("RetireButton");
    TapLabel("リタイアする");
    // A resumed run leads home after retiring, whereas one begun in the same session leads back to
    // the quest scene.
    RunUntil(Scene("MyPageScene"));
    // Were this still set, the run just given up would count as one to resume.
    EXPECT_FALSE(MapShareData::IsResume());
}

TEST(MapJourney, TheFirstTutorialHearsOfEachStepAndKeepsMenuAndModeShut) {
    using enum Tutorial::Step;
    Journey journey(OnMap(101));
    const Handle<Tutorial> tutorial = GlobalMemoryData::TutorialManager();
    // Set before the party is sent out, because the steps of that dialog are the first ones
    // expected below.
    tutorial->SetInitialScenarioRunning(true);
    std::vector<Tutorial::Step> steps{None};
    // Notes a step just when it differs from the last one noted. The list begins with None so that
    // there is always a last one to compare with.
    const StepHook listen([&](double) {
        if (tutorial->NowStep() != steps.back()) steps.push_back(tutorial->NowStep());
    });

    SendOutParty();
    // Both would normally open once the party is out, so it is the tutorial that keeps them shut.
    EXPECT_FALSE(IsEnabled("MenuBtn") || IsEnabled("CurrentButton"));
    Attack(2);
    EXPECT_THAT(steps, ElementsAre(None, QuestMapShowPartySortieDialog, QuestMapPartySortieButtonTap, QuestMapRunReady,
                                   QuestMapStageTap, QuestMapStageYesTap));
}

TEST(MapJourney, AQuestionOnTheOpenMapGreysTheButtonsThatWouldNotAnswer) {
    Journey journey(OnMap(204));
    // Menu and mode must be open together, while the party button has to match the argument
    // exactly, so one that is wrongly open fails as well.
    const auto areEnabled = [](bool sortie) {
        return IsEnabled("MenuBtn") && IsEnabled("CurrentButton") && IsEnabled("Header/partyNum") == sortie;
    };
    SendOutParty();
    RunUntil(MapIsAtRest());
    EXPECT_TRUE(areEnabled(false)) << "The party still stands on the start.";

    Tap("CurrentButton");
    StepSeconds(0.5);
    Picture("quest_map_modes");
    EXPECT_FALSE(IsEnabled("MenuBtn"));
    // The second tap on the same button closes the choice without changing the mode.
    Tap("CurrentButton");
    RunUntil(MapIsAtRest());
    EXPECT_TRUE(areEnabled(false));

    TapStage(2);
    StepSeconds(0.5);
    // The question about a battle shuts the mode button too. The choice of modes leaves it open,
    // as it is what closes the choice.
    EXPECT_FALSE(IsEnabled("MenuBtn") || IsEnabled("CurrentButton"));
    Tap("BattleStartConfirm/NoButton");
    RunUntil(MapIsAtRest());
    EXPECT_TRUE(areEnabled(false));
}

TEST(MapJourney, TheGroundFollowsTheMouseAndGlidesOnAfterAFling) {
    Journey journey(OnMap(204));
    SendOutParty();
    const Vec2 from = MapCamera().Position();
    Press(Vec2{200, 0});
    for (int frame = 1; frame <= 10; ++frame) {
        MoveTo({200.f - 7 * frame, -3.f * frame});
        // The ground follows the hand, so the camera goes the opposite way: 7 left and 3 down per
        // frame give 70 and 30 after ten.
        EXPECT_THAT(MapCamera().Position() - from, Near(7 * frame, 3 * frame));
    }
    // Two steps without movement let the speed die away before the button comes up.
    Step(2);
    Release();
    StepSeconds(0.5);
    EXPECT_THAT(MapCamera().Position() - from, Near(70, 30)) << "a hand that has come to rest flings nothing";

    // A mouse button comes up a moment after the last movement.
    Press(Vec2{200, 0});
    // Thirty units in each frame, so the speed at release is known and the glide can be reckoned
    // from it.
    for (int frame = 1; frame <= 3; ++frame) MoveTo({200.f - 30 * frame, 0});
    const float released = MapCamera().Position().x;
    Release();
    float lastStep = 30;
    for (int frame = 0; frame < 30; ++frame) {
        const float before = MapCamera().Position().x;
        Step();
        const float step = MapCamera().Position().x - before;
        // Each step must still go forward but be shorter than the one before. The first is
        // measured against the 30 of the hand itself.
        EXPECT_TRUE(step > 0 && step < lastStep) << step;
        lastStep = step;
    }
    Picture("quest_map_fling");
    StepSeconds(8);
    // The whole glide comes to ten times the last movement of 30. The allowance covers the part
    // still to come after the wait.
    EXPECT_NEAR(MapCamera().Position().x - released, 300, 1.5);

    Drag({500, -100}, {-500, 200});
    StepSeconds(1);
    EXPECT_THAT(MapCamera().Position(), Near(1280, -1024)) << "it stays over the ground";
    // None of the drags may count as a tap on a stage, so the party hasn't moved.
    EXPECT_EQ(StageOfParty(1), 1);
}

TEST(MapJourney, TheServerMustersAPartyAsTheScreensReckonIt) {
    Journey journey(OnMap(101, [](sample::Player& player, sample::Possessions owned) {
        owned.Receive({.type = CommonConstant::RESOURCE_TYPE::CHARACTER, .id = 1012, .number = 1});
        owned.Receive({.type = CommonConstant::RESOURCE_TYPE::WEAPON, .id = 8, .number = 1});
        // Taken after both have been received, since adding to the list could move its elements
        // and leave the reference dangling. The new character is the last one.
        api::UserCharacter& leader = player.characters.back();
        leader.level = 12;
        leader.upper_count = 2;
        player.weapons.back().user_character_id = leader.user_character_id;
        const auto id = [&](int index) { return player.characters.at(index).user_character_id; };
        // The second main and second support places stay empty on purpose. The client's list
        // closes the gaps, so the four are found at 0 to 3.
        owned.FormParty(CommonConstant::PARTY_TYPE::QUEST, 1,
                        {.main1_user_character_id = leader.user_character_id,
                         .main3_user_character_id = id(1),
                         .support1_user_character_id = id(2),
                         .support3_user_character_id = id(3)});
    }));
    SendOutParty();
    const auto hpOf = [](int index) {
        return CharacterStatusCalculator::GetCharacterHp(MapPartyData::GetCharacterList().at(index));
    };
    EXPECT_EQ(MapPartyData::GetMyPlayer()->party_list.at(0).hp_max_total,
              hpOf(0) + hpOf(1) + (hpOf(2) + hpOf(3) + 9) / 10);
    EXPECT_EQ(MapScene().SelectedUnit()->GetSkeleton()->SkinName(), "weapon_2");
}

} // namespace
} // namespace orvane::test
