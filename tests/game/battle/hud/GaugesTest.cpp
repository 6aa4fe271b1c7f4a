/*
 * Checks the small gauges of the battle HUD: hit point bars and numbers, the clock, the item ring
 * and the signs for buffs. Make builds one gauge from its template and remembers it as the root,
 * and the helpers then look up parts of that root by name. Most tests set a value, step time where
 * something is animated, and compare fill amounts, text or positions.
 */
#include "game/battle/hud/Gauges.h"
#include "engine/scene/Template.h"
#include "game/battle/hud/BuffIcons.h"
#include "game/battle/hud/CommonBattleLimitTime.h"
#include "tests/support/Content.h"
#include "tests/support/TestWorld.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

class BattleGauges : public testing::Test {
protected:
    BattleGauges() {
        MountBuiltinArchives();
        MountArchive("ab/ui/common/battleui.ab");
    }

    template <class T> T& Make(std::string_view templateName) {
        root = Instantiate(templateName, World::Current().Scene());
        return *root->Get<T>();
    }
    float Fill(std::string_view part) const { return root->Find<Image>(part)->FillAmount(); }
    // Asks about the whole tree, so a part under a hidden parent counts as hidden too.
    bool IsShown(std::string_view part) const { return root->Find(part)->IsActiveInTree(); }

    Handle<Node> root;
};

TEST_F(BattleGauges, ALossShakesTheBarAndDrainsASecondAfterTheLastHit) {
    auto& bar = Make<EnemyHPBar>("Hpbar");
    bar.InitHp(1000, 1000);
    bar.SetHp(800, 1000);
    EXPECT_LT(root->Find("Hp")->Position().x, -8);

    StepSeconds(0.8);
    EXPECT_EQ(root->Find("Hp")->Position(), Vec2{});
    bar.SetHp(500, 1000);
    StepSeconds(0.9);
    EXPECT_FLOAT_EQ(Fill("Fill"), 0.5f);
    // This is 1.7 seconds after the first hit but only 0.9 after the second, so the wait of one
    // second must have begun again.
    EXPECT_FLOAT_EQ(Fill("FillDamage"), 1);

    ASSERT_TRUE(StepUntil([&] { return Fill("FillDamage") < 1; }, 0.2));
    // StepUntil stops on the first frame below 1, so this is the size of the first drop: about
    // 0.27 of the 0.5 that has to drain.
    EXPECT_NEAR(Fill("FillDamage"), 0.73f, 0.02f);
    StepSeconds(0.25);
    EXPECT_FLOAT_EQ(Fill("FillDamage"), 0.5f);

    bar.SetHp(900, 1000);
    // A gain moves both bars at once, with no wait and no shake.
    EXPECT_FLOAT_EQ(Fill("FillDamage"), 0.9f);
    EXPECT_EQ(root->Find("Hp")->Position(), Vec2{});
}

TEST_F(BattleGauges, HitPointsKeepThePlacesOfTheirMaximum) {
    HpNum& number = *Build(R"(<Template name="T"><HpNum name="N" viewMax="true"/></Template>)").Find<HpNum>("N");
    // The value is padded with spaces to the digits of its maximum, and a negative one counts as
    // 0. A maximum of 0 leaves only the slash.
    const std::tuple<int, int, std::string> cases[] = {{1234, 99999, " 1234/99999"},
                                                       {-5, 100, "  0/100"},
                                                       {7, 0, "/"},
                                                       {2000000000, 2147483647, "2000000000/2147483647"}};
    for (const auto& [value, maximum, text] : cases) {
        number.Initialize(value, maximum);
        EXPECT_EQ(number.GetText(), text);
    }

    Make<EnemyHPBar>("Hpbar").InitHp(0, 0);
    // A maximum of zero must give an empty bar and not the result of 0 / 0.
    EXPECT_EQ(Fill("Fill"), 0);
}

TEST_F(BattleGauges, TheClockRoundsUpAndTurnsRedThenDark) {
    auto& clock = Make<CommonBattleLimitTime>("LimitTime");
    const Handle<DigitRow> digits = root->Find<DigitRow>("Digits");
    const auto shown = [&] { return digits->Prefix() + digits->GetText(); };
    // Ten seconds exactly is already red, the dark digits are kept for zero, and anything too long
    // for the four digits stops at 99.99.
    const std::pair<float, std::string> cases[] = {{12.345f, "inv_numl_on_12.35"},
                                                   {10, "inv_numl_red_10.00"},
                                                   {0.001f, "inv_numl_red_00.01"},
                                                   {0, "inv_numl_off_00.00"},
                                                   {120, "inv_numl_on_99.99"}};
    for (const auto& [seconds, text] : cases) {
        clock.SetLimitTime(seconds);
        EXPECT_EQ(shown(), text);
    }
    // Many hundredths have no exact float. The one nearest to 0.1 is slightly larger, so plain
    // rounding up would show 00.11; each value must come back as itself.
    for (int hundredths = 1; hundredths < 10000; ++hundredths) {
        clock.SetLimitTime(static_cast<float>(hundredths) / 100);
        ASSERT_EQ(digits->GetText(), fmt::format("{:02}.{:02}", hundredths / 100, hundredths % 100));
    }

    clock.SetMultiLimitTime(125);
    // The multi clock shows minutes and seconds: 125 = 2 * 60 + 5.
    EXPECT_EQ(shown(), "multi_numl_on_02.05");
    clock.SetGearGauge(1);
    // A full gauge covers only 0.845 of its picture.
    EXPECT_FLOAT_EQ(Fill("geargauge"), 0.845f);
}

TEST_F(BattleGauges, FiveItemsFillTheRingAndMoreLightItsLastLamp) {
    auto& item = Make<CommonBattleBuffItem>("BuffItem");
    item.SetItem(3);
    EXPECT_FLOAT_EQ(Fill("BuffGauge"), 0.6f);
    item.SetItem(7);
    // There are five lamps, so the sixth lights the fifth, and the ring stays at 1 instead of 7 /
    // 5.
    item.LightLamp(6, true);
    EXPECT_FLOAT_EQ(Fill("BuffGauge"), 1);
    EXPECT_TRUE(IsShown("buffAct5") && IsShown("buffBlink5"));
    EXPECT_FALSE(IsShown("buffAct4"));
}

TEST_F(BattleGauges, ThePlateOfBuffsComesWithTheFirstAndFadesWithTheLast) {
    auto& plate = Make<BuffInfo>("status");
    plate.SetCounts(0, 2, {100, -100});
    StepSeconds(0.3);
    // The plate comes to rest 66 below the point it was given.
    EXPECT_EQ(root->LocalPosition(), (Vec2{100, -166}));
    EXPECT_FALSE(IsShown("buffIcon"));
    EXPECT_EQ(root->Find("debuffIcon")->LocalPosition().x, -11);
    EXPECT_EQ(root->Find<Text>("debuffText")->GetText(), "2");

    plate.SetCounts(0, 0, {});
    StepSeconds(0.3);
    EXPECT_EQ(root->Opacity(), 0);
}

TEST_F(BattleGauges, EveryBuffHasItsSignAndALongRowTurnsItsPages) {
    const std::pair<int, std::string> cases[] = {{100, "buff017"},   {113, "buff007"},   {200, "buff003"},
                                                 {202, "buff001"},   {319, "buff027"},   {324, "buff022"},
                                                 {510, "debuff008"}, {575, "debuff017"}, {620, "debuff022"}};
    for (const auto& [code, sign] : cases) EXPECT_EQ(BuffIcons::GetBuffIcon(code), "icn_battle_" + sign);

    root = World::Current().Scene().AddChild("Unit");
    root->Add<BuffIcons>().Refresh({101, 101, 101, 101, 102, 102, 102, 102, 103});
    StepSeconds(2.5);
    // Four signs make a page, so nine codes give pages of 4, 4 and 1. At 2.5 seconds the third
    // page shows code 103 alone; a second later the row is back on a full page.
    EXPECT_EQ(root->Find<Image>("icon_0")->GetSprite()->Name(), "icn_battle_buff002");
    EXPECT_FALSE(IsShown("icon_1"));
    StepSeconds(1);
    EXPECT_TRUE(IsShown("icon_3"));
}

} // namespace
} // namespace orvane::test
