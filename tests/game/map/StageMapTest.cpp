/*
 * Loads a stage map from archives, lays four stages and three roads on it, and checks what is seen
 * as stages are cleared, units move and screens change. The fixture's constructor loads the
 * catalogs first, because stages, roads and units are made from their assets. The tests then
 * change a stage's data or its cleared state and call the method that brings the display up to
 * date. Effects that take time are driven with Step and StepSeconds, so the seconds in a test are
 * part of what it expects.
 */
#include "engine/draw/Camera.h"
#include "engine/draw/Skeleton.h"
#include "engine/scene/Template.h"
#include "engine/ui/Collider.h"
#include "game/framework/input/Gesture.h"
#include "game/map/CommonMapCameraController.h"
#include "game/map/CommonMapController.h"
#include "game/map/CommonMapRouteController.h"
#include "game/map/CommonMapStageController.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/ui/layers/LayerController.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/Journey.h"
#include "tests/support/Near.h"

namespace orvane::test {
namespace {

using UnitType = CommonMapUnit::UnitType;

constexpr char hero[] = "ab/unit/ch/tika.ab";
constexpr char snail[] = "ab/unit/enemy/snail.ab";

// Four stages in a row from left to right: the start, two ordinary ones, and the boss.
class StageMapTest : public testing::Test {
protected:
    StageMapTest() {
        World::Current().Scene().DestroyChildren();
        World::Current().Overlays().Find("CommonHeader")->SetActive(false);
        map = Instantiate("StageMap", World::Current().Scene()).Get<CommonMapController>();
        for (const char* path : {"ab/ui/questmap/questmap.ab", "ab/ui/questmap/roadchip.ab", "ab/map/bg/town.ab",
                                 "ab/map/bg/mine.ab", hero, snail})
            map->AddCatalog(path);
        map->AddCatalog("vignette_start", "ab/map/vignette/start.ab");
        const RunningRoutine loading = map->Start(map->LoadCatalogs());
        RunUntil({"the map is loaded", [&] { return !loading.IsRunning(); }});

        std::vector<Shared<api::Stage>> stages;
        // Braced initialisers are evaluated in order, so stage_id reads id before position_x
        // raises it: stages 1 to 4 stand at x 300, 600, 900 and 1200.
        for (int id = 1; const int type : {2, 1, 1, 3})
            stages.push_back(MakeShared<api::Stage>(api::Stage{
                .stage_id = id, .stage_type = type, .vignette_id = 1, .position_x = 300 * id++, .position_y = 600}));
        const api::MapVignette vignettes[] = {{1, "vignette_start"}};
        map->CreateStage("ab/ui/questmap/questmap.ab", "QuestMapStage", vignettes, stages, routes);
        map->CreateRoute(routes, map->GetAsset<Template>("ab/ui/questmap/roadchip.ab", "RoadChip"));
        map->GetNode().GetBelow<CommonMapCameraController>()->Initialize(3, 2);
    }

    CommonMapStage& Stage(int id) const { return *map->GetStage(id); }
    bool Shows(int id, std::string_view part) const { return Stage(id).GetNode().Find(part)->IsActiveInTree(); }
    // The model's archive must be loaded, since MakeUnit returns an empty handle otherwise and the
    // handle is used at once.
    CommonMapUnit& Stand(const char* model, UnitType type, int stageId) const {
        const Handle<CommonMapUnit> unit = map->MakeUnit(model, type);
        unit->MoveTo(Stage(stageId));
        return *unit;
    }
    // How many chips of each road are seen.
    std::vector<int> ChipsSeen() const {
        std::vector<int> counts;
        for (const auto& road : map->GetNode().GetAllBelow<CommonMapRoadChipController>())
            counts.push_back(
                int(std::ranges::count_if(road->Chips(), [](const auto& chip) { return chip->IsActiveInTree(); })));
        return counts;
    }

    Journey journey{Start{}};
    // The second route runs from 3 to 2, against the row, so that a lookup that minds the
    // direction would fail.
    const std::vector<api::StageRoute> routes{{1, 2}, {3, 2}, {3, 4}};
    Handle<CommonMapController> map;
};

TEST_F(StageMapTest, TheGroundIsAWindowOnItsTilesAndCanBeExchanged) {
    api::Town town{.position_x = 1, .position_y = 1, .size_w = 3, .size_h = 2, .town_ab_key = "ab/map/bg/town.ab"};
    map->CreateBg(town);
    const auto tile = [&](const char* name) { return map->Bg().Find(name)->Find<Image>("Image")->GetSprite(); };
    // Tile names count row and column from 0 and sprite names from 1, so Town_01_02 shows
    // map_02_03. A tile is 512 wide and high: column 2 and row 1 give (1024, -512), and 3 by 2
    // tiles give a box of 1536 by 1024.
    EXPECT_EQ(tile("Town_01_02"), map->GetAsset<Sprite>("ab/map/bg/town.ab", "map_02_03"));
    EXPECT_THAT(map->Bg().Find("Town_01_02")->LocalPosition(), Near(1024, -512));
    EXPECT_EQ(map->Bg().Get<Collider>()->Box(), (Rect{{0, -1024}, {1536, 0}}));

    map->ReplaceBg(town, "ab/map/bg/mine.ab");
    EXPECT_EQ(tile("Town_00_00"), map->GetAsset<Sprite>("ab/map/bg/mine.ab", "map_01_01"));
    const ExpectedError logged("has no tile Town_02");
    // The ground has only rows 0 and 1, so a height of 3 asks for a row 2 that does not exist.
    // This is logged and does not throw.
    map->ReplaceBg({.size_w = 1, .size_h = 3}, "ab/map/bg/mine.ab");
}

TEST_F(StageMapTest, OnlyTheNeighboursOfSafeGroundMayBeEnteredWhicheverWayTheRouteRuns) {
    const auto enterable = [&] {
        std::string ids;
        for (const auto& stage : map->Stages())
            ids += stage->IsBattleStartOrMoveStage() ? std::to_string(stage->Id()) : "";
        return ids;
    };
    // At first only the start and its neighbour 2 may be entered. Clearing 2 opens 3 through the
    // route {3, 2}, which must count backwards too.
    EXPECT_EQ(enterable(), "12");
    Stage(2).SetStageClear();
    EXPECT_EQ(enterable(), "123");

    const CommonMapUnit& near = Stand(snail, UnitType::Enemy, 3);
    const CommonMapUnit& far = Stand(snail, UnitType::Enemy, 4);
    map->SetDisableStage(routes);
    EXPECT_EQ(near.GetSkeleton()->GetColor().r, 1);
    EXPECT_EQ(far.GetSkeleton()->GetColor().r, 0.5f);
}

TEST_F(StageMapTest, EnemiesHaveOnePercentForAsLongAsTheyLive) {
    // The percentage is rounded down, 999 of 1000 giving 99, but living enemies keep at least 1,
    // where 1 of 1000 would otherwise give 0. A maximum of 0 gives 0 instead of a division by it.
    for (const auto [hp, most, rate] :
         {std::array{1, 1000, 1}, {0, 1000, 0}, {999, 1000, 99}, {1000, 1000, 100}, {5, 0, 0}}) {
        Stage(2).Info().enemy_party = {.hp_total = hp, .hp_max_total = most};
        EXPECT_EQ(Stage(2).GetEnemyHpRateInt(), rate);
        Stage(2).SetHp(rate);
        EXPECT_EQ(Shows(2, "EnemyHP"), rate < 100);
    }
    Stage(2).Info().pvp_enemy_party =
        MakeShared<api::PlayerEnemyParty>(api::PlayerEnemyParty{.hp_total = 1, .hp_max_total = 2});
    EXPECT_EQ(Stage(2).GetEnemyHpRateInt(), 0) << "defenders without a party number do not count";
    Stage(2).Info().pvp_enemy_party->party_no = 1;
    EXPECT_EQ(Stage(2).GetEnemyHpRateInt(), 50);

    Stage(1).SetHp(50);
    EXPECT_FALSE(Shows(1, "EnemyHP"));
}

TEST_F(StageMapTest, RoadsIntoTheUnknownOpenWhenAPartyArrives) {
    EXPECT_EQ(ChipsSeen(), (std::vector{0, 0, 0}));
    Stage(2).SetStageClear();
    Stand(hero, UnitType::Player, 2);
    map->SetDisableRoute(routes, 2);
    EXPECT_EQ(ChipsSeen(), (std::vector{3, 0, 0}));

    const RunningRoutine reveal = map->Start(map->ShowNextRoadAnim(routes, 2));
    // The reveal puts up one chip at once. The road was laid from 3 to 2, so the chip next to the
    // party is the last in Chips(), and the reveal has to run backwards.
    EXPECT_EQ(ChipsSeen(), (std::vector{3, 1, 0}));
    EXPECT_TRUE(map->GetNode().Find("Route_3_2")->Get<CommonMapRoadChipController>()->Chips().back()->IsActive());
    StepSeconds(0.5);
    EXPECT_TRUE(reveal.IsRunning());
    StepSeconds(0.4);
    EXPECT_FALSE(reveal.IsRunning());

    Stage(3).SetStageClear();
    map->SetDisableRoute(routes, 0);
    EXPECT_EQ(ChipsSeen(), (std::vector{3, 3, 3})) << "a road that was hidden is found again";
}

TEST_F(StageMapTest, FiguresFaceEachOtherAndAStageHoldsOneOfEachSide) {
    const CommonMapUnit& enemy = Stand(snail, UnitType::Enemy, 2);
    CommonMapUnit& first = Stand(hero, UnitType::Player, 2);
    // A negative x scale mirrors a figure: the party is turned towards the enemy and stands 100 to
    // the left of its parent's origin.
    EXPECT_THAT(enemy.GetNode().Scale(), Near(0.7, 0.7));
    EXPECT_THAT(first.GetNode().Scale(), Near(-0.7, 0.7));
    EXPECT_THAT(first.GetNode().LocalPosition(), Near(-100, 0));
    EXPECT_EQ(first.GetSkeleton()->SkinName(), "weapon_1");

    CommonMapUnit& second = Stand(hero, UnitType::Player, 2);
    EXPECT_FALSE(first.GetNode().IsActiveInTree());
    // This unit lost its place to the second one, so moving it on must not clear stage 2, which by
    // now holds the other.
    first.MoveTo(Stage(1));
    EXPECT_EQ(Stage(2).GetPlayer().Get(), &second) << "the one that was pushed off takes nobody along";
    second.MoveTo(nullptr);
    EXPECT_FALSE(Stage(2).GetPlayer() || second.GetNode().IsActiveInTree());
    EXPECT_FALSE(map->MakeUnit("not loaded", UnitType::Enemy));

    first.SetSelectMotion(true);
    StepSeconds(10);
    EXPECT_LT(first.GetSkeleton()->TrackTime(), first.GetSkeleton()->Data().FindAnimation("standby")->duration);

    const auto model = map->GetAsset<Template>(snail, "SkeletonModel");
    // One template serves for all three, so only the archive name can decide the size. Both enemy
    // names end in 0048 and two names contain 0006, yet the results differ, so no single number in
    // the name is enough. Facing left makes the x scale negative.
    for (const auto& [archive, scale] : {std::pair("enemy_0048", 0.4f), {"enemy_0006_0048", 0.6f}, {"ch_0006", 0.7f}})
        EXPECT_EQ(
            CommonMapUnit::Create(map->GetNode(), *model, archive, UnitType::Enemy, CommonMapUnit::DirectionType::Left)
                .GetNode()
                .Scale()
                .x,
            -scale);
}

TEST_F(StageMapTest, OnADefenceMapAnItemAndABonusTakeTurns) {
    CommonMapStage& stage = Stage(2);
    const auto opacities = [&] {
        return Vec2{stage.GetBuffItemObject().Opacity(), stage.GetNode().Find("BuffBonus")->Opacity()};
    };
    stage.Info().buff_item_list = {{1, 0}, {1, 2}};
    stage.PvpMapEditSetBuff(Sprite::Named("cmnicn_atkL"), 2);
    EXPECT_FALSE(Shows(2, "BuffItem")) << "only the first entry counts";

    stage.Info().buff_item_list = {{1, 2}};
    stage.Info().buff_bonus_list = {{1, 120}};
    stage.PvpMapEditSetBuff(Sprite::Named("cmnicn_atkL"), 2);
    stage.PvpMapEditSetBuffBonus(120);
    stage.PvpBuffAnimStart();
    StepSeconds(0.5);
    // The pair is the item's opacity, then the bonus's: the item is seen at 0.5 seconds and the
    // bonus at 1.85.
    EXPECT_THAT(opacities(), Near(1, 0));
    StepSeconds(1.35);
    EXPECT_THAT(opacities(), Near(0, 1));
    Stage(3).ShowPvpLogMapStage(12);
    EXPECT_TRUE(Shows(3, "PvpLog"));
    Picture("map_defence_marks");

    // The item is faded out at the moment the bonus goes away, so the end of the alternation has
    // to bring its opacity back to 1.
    stage.Info().buff_bonus_list.clear();
    stage.PvpMapEditSetBuffBonus(0);
    Step();
    EXPECT_TRUE(Shows(2, "Buff/Bg") && !Shows(2, "BuffBonus") && opacities().x == 1);
}

TEST_F(StageMapTest, AnEditorShrinksTheRoadsAndStartsOver) {
    const Handle<CommonMapRouteController> roads = map->GetNode().GetBelow<CommonMapRouteController>();
    const Handle<CommonMapRoadChipController> road = roads->Find(Stage(1), Stage(2));
    roads->PvpBaseScale(0.5f);
    roads->SetDisableColor(Stage(1), Stage(2));
    // The same road is named from its other end. The colour must be 0.5 and not 0.25, so darkening
    // sets a value rather than halving it again.
    roads->SetDisableColor(Stage(2), Stage(1));
    EXPECT_THAT(road->Chips().at(0)->Scale(), Near(0.5, 0.5));
    EXPECT_EQ(road->GetNode().Get<Drawable>()->GetColor().r, 0.5f);

    roads->ClearRouteAll();
    EXPECT_FALSE(road || roads->ShowRoadAnim(Stage(1), Stage(2), true));
    map->GetNode().GetBelow<CommonMapStageController>()->ClearStageAll();
    EXPECT_FALSE(map->GetStageStart());
    map->RemoveCatalog("ab/map/bg/mine.ab");
    EXPECT_FALSE(AppAssetManager::GetAssetNames("ab/map/bg/mine.ab"));
}

TEST_F(StageMapTest, OnlyTheStartHearsALongPress) {
    StepSeconds(0.5); // The cover is still opening.
    std::string heard;
    auto& gesture = map->GetNode().Add<Gesture>();
    for (const int id : {1, 2}) {
        Stage(id).SetStageEvent(gesture,
                                {&gesture, [&](CommonMapStage& stage) { heard += fmt::format("tap{} ", stage.Id()); }},
                                {&gesture, [&](CommonMapStage&) { heard += "hold "; }});
        Press(LocalToCanvas(Stage(id).GetNode()));
        StepSeconds(2);
        Release();
    }
    // The two-second press on the start gives a hold and, on release, still a tap. On stage 2 the
    // same press is just a tap.
    EXPECT_EQ(heard, "hold tap1 tap2 ");
}

TEST_F(StageMapTest, KeptArchivesStayUntilTheNextScreenHasOpened) {
    LayerController::SceneFadeOut(true);
    // The list names what to keep: the snail stays through the fade-out while the town's archive
    // goes, and it is freed only after the next fade-in.
    map->Dispose(std::array<std::string, 1>{snail});
    Step(5);
    EXPECT_TRUE(AppAssetManager::GetAssetNames(snail));
    EXPECT_FALSE(AppAssetManager::GetAssetNames("ab/map/bg/town.ab"));
    LayerController::SceneFadeIn(true);
    Step(2);
    EXPECT_FALSE(AppAssetManager::GetAssetNames(snail));
}

} // namespace
} // namespace orvane::test
