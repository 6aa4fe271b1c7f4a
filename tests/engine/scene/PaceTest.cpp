/*
 * Checks that a pace set on a node governs state tweens, free tweens and particles below it, and
 * that nested paces multiply. The three movers run at the same 30 units a second, so one set of
 * numbers tells how much time each has lived through.
 */
#include "engine/scene/Pace.h"

#include "engine/draw/ParticleSystem.h"
#include "tests/support/TestWorld.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

constexpr std::string_view movers = R"(
<Template name="Test">
  <Object name="Inner">
    <Object name="ByState" size="0"><State name="Go"><Tween kind="rect" from="0 0" to="90 0" time="3"/></State></Object>
    <Object name="ByTween" size="0"><Tween kind="rect" from="0 0" to="90 0" time="3" delay="1"/></Object>
    <Particles name="Spark" burst="1" direction="0" speed="30" life="9"/>
  </Object>
</Template>)";

TEST(Pace, StopsAndSlowsAllThatMovesBelowItAndTheirDelays) {
    Node& outer = Build(movers);
    const auto expectAt = [&](float state, float tween, float spark) {
        // A step of 1/30 s moves a thing by 1 unit, so 1.1 forgives being one step off.
        EXPECT_NEAR(outer.Find("ByState")->Position().x, state, 1.1);
        EXPECT_NEAR(outer.Find("ByTween")->Position().x, tween, 1.1);
        EXPECT_NEAR(outer.Find<ParticleSystem>("Spark")->Particles()[0].position.x, spark, 1.1);
    };
    StepSeconds(0.5);
    Pace::Set(outer, 0);
    StepSeconds(5);
    // Half a second passed before the halt: 15 units for two movers, and half of the delay for the
    // third. The 5 seconds at pace 0 add nothing.
    expectAt(15, 0, 15);

    Pace::Set(outer, 2);
    Pace::Set(*outer.Find("Inner"), 0.25f);
    StepSeconds(2);
    // The paces make 2 * 0.25 = 0.5, so 2 seconds count as one: 15 + 30 = 45. The delayed tween
    // spends 0.5 s on the rest of its delay and moves for the other 0.5 s, to 15.
    expectAt(45, 15, 45);

    outer.Get<Pace>()->Destroy();
    EXPECT_EQ(Pace::Of(*outer.Find("Spark")), 0.25f);
}

} // namespace
} // namespace orvane::test
