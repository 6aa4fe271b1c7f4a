/*
 * Builds a battle HUD around a real battle container and checks how its items are used up. Show
 * prepares the battle, attaches the HUD and lets it slide in; the tests then use items by tap or
 * by direct call and compare the party's hit points with the list of items used.
 */
#include "game/battle/hud/BattleHud.h"

#include "game/battle/rules/BattleContainer.h"
#include "game/data/character/CharacterData.h"
#include "game/server/AppTime.h"
#include "game/server/records/BattleRecords.h"
#include "tests/support/Content.h"
#include "tests/support/Journey.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

class BattleHudTest : public testing::Test {
protected:
    BattleHudTest() {
        MountBuiltinArchives();
        MountArchive("ab/ui/common/battleui.ab");
    }
    // The canvas hangs in the world's scene and its HUD was built on the battle. This body runs
    // before the members are destroyed, so the HUD goes before the battle it works on.
    ~BattleHudTest() override { canvas->Destroy(); }

    BattleHud& Show(Shared<api::BattleStage> stage, BattleKind kind = BattleKind::Quest) {
        battle.emplace(std::move(stage), kind);
        const auto row = MakeShared<const api::CacheMasterEnemy>();
        battle->units.AddUnit(MakeShared<CharacterData>(row), BattleSide::Player, MotionSet::Standard());
        // The party starts 150 short of its maximum, so a healing item has something to restore.
        battle->party.InitHp(850, 1000);
        canvas->SetPlacement(Placement::Filling());
        BattleHud& hud = canvas->Add<BattleHud>(*battle);
        hud.Start(hud.SlideIn());
        StepSeconds(0.5);
        return hud;
    }

    std::optional<BattleContainer> battle;
    Handle<Node> canvas = World::Current().Scene().AddChild("Canvas");
};

TEST_F(BattleHudTest, InCoopAHealingItemIsUsedOnlyWhenItHelps) {
    MapStatusView& items = Show(MakeShared<api::BattleStage>(), BattleKind::Coop).Items();
    items.SetMultiBuff(1, 7);
    items.SetMultiBuff(3, 4);

    battle->run.Pause();
    Tap("Items/HP");
    EXPECT_EQ(battle->party.TotalHp(), 850);
    battle->run.PauseRelease();
    // The first two taps bring 850 up to 1000. The third finds the party full and is not counted,
    // which is why the number used is 2.
    for (int taps = 0; taps < 3; ++taps) Tap("Items/HP");
    Tap(*canvas->Find("Items/Attack"));

    battle->limitTime.SetMultiLimitTime(125, AppTime::GetNowTime());
    StepSeconds(0.3);
    Picture("battle_items");
    EXPECT_EQ(battle->party.TotalHp(), 1000);
    ASSERT_EQ(items.GetUseItem().size(), 1);
    EXPECT_EQ(items.GetUseItem()[0].buff_item_type, 4);
    EXPECT_EQ(items.GetUseItem()[0].number, 2);
    EXPECT_EQ(canvas->Find<DigitRow>("Digits")->Prefix(), "multi_numl_on_");
}

TEST_F(BattleHudTest, AQuestCountsTheStagesItemsButOffersNone) {
    const auto stage = MakeShared<api::BattleStage>();
    // Both entries have the same type and the later one counts: of the two uses below only one is
    // recorded, where a stock of 9 would have allowed both.
    stage->buff_item_list = {{.buff_type = 3, .number = 9}, {.buff_type = 3, .number = 1}};
    MapStatusView& items = Show(stage).Items();
    EXPECT_FALSE(Shown("Items/Speed"));

    for (int uses = 0; uses < 2; ++uses) items.Use(MapStatusView::Item::Speed);
    ASSERT_EQ(items.GetUseItem().size(), 1);
    EXPECT_EQ(items.GetUseItem()[0].number, 1);
}

} // namespace
} // namespace orvane::test
