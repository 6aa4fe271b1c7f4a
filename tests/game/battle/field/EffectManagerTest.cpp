/*
 * Plays effects from two small templates and checks how long they live, what a name resolves to
 * and when the end callback runs. The fixture hangs one manager on a stage node and registers that
 * stage as the Front layer. The tests add effects, step time and read the returned handles, which
 * turn false once their node is gone.
 */
#include "game/battle/field/EffectManager.h"

#include "engine/draw/Camera.h"
#include "engine/draw/ParticleSystem.h"
#include "game/battle/field/FieldLooks.h"
#include "game/battle/show/InvincibleShow.h"
#include "tests/support/Content.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestWorld.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

class Effects : public testing::Test {
protected:
    Effects() {
        // The ring crosses 30 units in the one second that the particles live, so its x tells how
        // long its animation has run: 15 means half a second.
        MountFiles({{"Spark.xml", R"(<Template name="Spark" as="Particles" burst="3" life="1" scale="2">
                                       <Object name="Ring" size="0">
                                         <State name="Go"><Tween kind="rect" from="0 0" to="30 0" time="1"/></State>
                                       </Object>
                                     </Template>)"},
                    {"Zoom.xml", R"(<Template name="Zoom" scale="1.2"/>)"}});
        effects.AddLayer(EffectLayer::Front, stage);
    }

    Callback<> CountEnds() {
        return {&stage, [this] { ++ends; }};
    }

    Node& stage = Build("<Template name='Stage' z='100'><Camera/></Template>");
    EffectManager& effects = stage.Add<EffectManager>();
    int ends = 0;
};

TEST_F(Effects, OneShowsInItsFirstFrameAndGoesWhenItHasPlayedOut) {
    const Handle<Node> spark = effects.AddEffect("/Spark", EffectLayer::Front, {10, 20, -5}, CountEnds(), true);
    EXPECT_EQ(spark->Get<ParticleSystem>()->Particles().size(), 3u);
    EXPECT_EQ(spark->LocalPosition(), (Vec2{10, 20}));
    // The trailing true mirrors the effect, turning the template's scale of 2 into -2 on x only.
    EXPECT_EQ(spark->Scale(), (Vec2{-2, 2}));
    SetViewPriority(*spark, ViewPriorityType::UNIT_EFFECT);
    EXPECT_EQ(spark->WorldZ(), 1000);

    StepSeconds(0.9);
    EXPECT_TRUE(spark);
    StepSeconds(0.3);
    EXPECT_FALSE(spark);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(effects.LiveCount(), 0);
}

TEST_F(Effects, ANameKeepsItsMeaningUntilItIsRemoved) {
    const auto played = [&] { return effects.AddEffect("Spark", stage)->Name(); };
    effects.PreLoad("Spark", "Spark", "Ring");
    // A name that is already registered keeps its first meaning, so this call changes nothing; the
    // same call works once Remove has freed the name.
    effects.PreLoad("Spark", "Zoom", "");
    EXPECT_EQ(played(), "Ring");
    effects.Remove("Spark");
    effects.PreLoad("Spark", "Zoom", "");
    EXPECT_EQ(played(), "Zoom");
    effects.RemoveAll();
    EXPECT_EQ(played(), "Spark");
}

TEST_F(Effects, APauseHoldsParticlesAndAnimationsAlike) {
    const Handle<Node> spark = effects.AddEffect("Spark", stage);
    StepSeconds(0.5);
    effects.PauseAll();
    const Handle<Node> late = effects.AddEffect("Spark", stage);
    StepSeconds(5);
    ASSERT_TRUE(spark && late);
    EXPECT_NEAR(spark->Find("Ring")->Position().x, 15, 0.1);
    EXPECT_EQ(late->Find("Ring")->Position().x, 0);

    effects.PauseRelease();
    // The first has now run 0.5 + 0.7 = 1.2 seconds, past its life of one; the second, added
    // during the pause, has run only 0.7.
    StepSeconds(0.7);
    EXPECT_FALSE(spark);
    EXPECT_TRUE(late);
}

TEST_F(Effects, AnEndMayAddAndDestroyEffectsButADestroyedOneHasNoEnd) {
    Handle<Node> first, second;
    const auto replace = [&] {
        effects.DestroyEffect(first);
        second = effects.AddEffect("Spark", stage, {}, CountEnds());
    };
    first = effects.AddEffect("Spark", stage, {}, {&stage, replace});
    StepSeconds(1.2);
    ASSERT_TRUE(second);

    effects.DestroyEffectTree(stage);
    // The second effect would have ended by itself within these two seconds, so a count of zero
    // shows that destroying it dropped its callback.
    StepSeconds(2);
    EXPECT_FALSE(second);
    EXPECT_EQ(ends, 0);
}

TEST_F(Effects, AMissingOneIsLoggedAndEndsAtOnce) {
    const ExpectedError missing("指定されたエフェクトが登録されていません:Nothing");
    // The handle is empty, yet the callback must still run, or a caller waiting for the end would
    // wait for ever.
    EXPECT_FALSE(effects.AddEffect("Nothing", stage, {}, CountEnds()));
    Step(2);
    EXPECT_EQ(ends, 1);
}

TEST_F(Effects, TheCameraMoveZoomsUntilItIsDestroyed) {
    Camera& camera = *stage.GetBelow<Camera>();
    const Handle<Node> zoom = effects.AddEffect("Zoom", stage);
    zoom->Add<EffectInvincibleCameraMove>(camera);
    StepSeconds(3);
    // The camera has closed in to 300 / 375 = 0.8 of its half height and still holds there after
    // three seconds.
    EXPECT_FLOAT_EQ(camera.HalfHeight(), 300);

    effects.DestroyEffect(zoom);
    Step();
    EXPECT_FLOAT_EQ(camera.HalfHeight(), 375);
}

} // namespace
} // namespace orvane::test
