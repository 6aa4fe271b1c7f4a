/*
 * Runs small view components in a stepped world: scrolling text, a detail page, animation hooks,
 * colour keys and particles. Each test builds its nodes from a template, lets a chosen time pass
 * and then reads positions, colours or the words its callbacks left in `heard`. The times are
 * picked to fall inside a phase or just past its end, so changing a duration means changing the
 * steps too.
 */
#include "engine/draw/ParticleSystem.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/ui/Image.h"
#include "game/media/assets/Archives.h"
#include "game/ui/Graphics.h"
#include "game/ui/Particles.h"
#include "game/ui/growth/PagedDetail.h"
#include "game/ui/view/CompleteEvents.h"
#include "tests/game/ui/UiTest.h"
#include "tests/support/ExpectedError.h"

namespace orvane::test {
namespace {

using Views = UiTest;

// A detail whose entry always throws when it is shown. `Open` gives the test a way to call
// `Begin`.
struct BrokenDetail : PagedDetail {
    void Open() { Begin(1, {}); }
    std::int64_t ShownId() const override { return 0; }
    std::string ShownArchive() const override { return ""; }
    void ShowEntry() override { throw std::runtime_error("broken entry"); }
};

// The line starts at the right edge of its field, at 100, and rests at 0. At 4 seconds it is
// halfway out, so leaving began near 1.5 and ends near 6.5, within the 2.8 seconds allowed. A text
// that fits stays at 0.
TEST_F(Views, AMarqueeEntersRestsAndLeavesUnlessItsTextFits) {
    Node& field = Build(R"(<Template name="T" size="100 30"><TextFieldScroll/>
        <Text name="Line" at="left" size="0 30" grow="width" text="あいうえおかきくけこ"/></Template>)");
    Node& line = *field.Find("Line");
    Step();
    EXPECT_EQ(line.Position().x, 100);
    StepSeconds(1.4);
    EXPECT_EQ(line.Position().x, 0);
    StepSeconds(2.6); // Half of its five seconds.
    EXPECT_NEAR(line.Position().x, -line.Size().x / 2, 5);
    EXPECT_TRUE(StepUntil([&] { return line.Position().x == 100; }, 2.8));

    line.Get<Text>()->SetText("あ");
    Step();
    EXPECT_EQ(line.Position().x, 0);
}

TEST_F(Views, ADetailThatFailsToShowItsEntryCanBeLeft) {
    for (const char* path : {Archives::background, Archives::characterDetail}) MountArchive(path);
    // Announces the error before `Open` can cause it, and has to stay in scope while the world
    // steps.
    const ExpectedError error("broken entry");
    Node& node = Instantiate("DetailStage", World::Current().Scene());
    const Handle<BrokenDetail> detail = node.Add<BrokenDetail>();
    detail->Open();
    Step();
    Tap(*node.Find("BackButton"));
    // The handle turns false once the detail is gone, which shows that the back button still
    // worked after the exception.
    EXPECT_FALSE(detail);
}

TEST_F(Views, AnimationHooksFireAtTheEventAndOncePerArmingAtTheEnd) {
    Node& node = Build(R"(<Template name="T"><AnimationCompleteEvent/><AnimatorCompleteEvent/>
        <State name="Loop" loop="true" time="0.1"/><State name="Other" time="0.1"/>
        <State name="Once" time="0.3"><Event name="Step" at="0"/><Event name="FinishAnim" at="0.1"/></State>
        </Template>)");
    node.Get<AnimationCompleteEvent>()->SetAnimationFinishFunction(Note("event"));
    AnimatorCompleteEvent& hook = *node.Get<AnimatorCompleteEvent>();
    hook.SetAnimationFinishFunction(Note("any"));
    // The looping state goes round several times here without reaching an end, so "any" is not
    // heard.
    StepSeconds(0.5);
    // This limits the hook to the state "Once". The next call sets only the function and keeps
    // that limit, which is why the end of "Other" adds nothing.
    hook.SetAnimationFinishFunction(nullptr, "Once");
    hook.SetAnimationFinishFunction(Note("end"));
    for (const char* state : {"Other", "Once"}) {
        hook.GetAnimator()->Play(state);
        StepSeconds(0.5);
    }
    EXPECT_EQ(heard, "event end");
    // The animation still stands at its end, so arming the hook again makes it report once more
    // without another `Play`.
    hook.Reset();
    Step(3);
    EXPECT_EQ(heard, "event end end");
}

// The new colour keeps the image's own alpha, here 0. An unknown key leaves the last colour, blue,
// in place, and an inactive image is not touched.
TEST_F(Views, AColourKeyRecoloursWhatShows) {
    Node& node = Build(R"(<Template name="T"><UIChangeColorChildren key="Red" keepAlpha="true">
          <Color key="Red" color="#FF0000"/><Color key="Blue" color="#0000FF"/></UIChangeColorChildren>
        <Image name="Glass" color="#FFFFFF00"/><Image name="Hidden" active="false"/></Template>)");
    const Image& glass = *node.Find<Image>("Glass");
    EXPECT_EQ(glass.GetColor(), (Color{1, 0, 0, 0}));
    node.Get<UIChangeColorChildren>()->SetKeyName("Blue");
    node.Get<UIChangeColorChildren>()->SetKeyName("Unknown");
    EXPECT_EQ(glass.GetColor(), (Color{0, 0, 1, 0}));
    EXPECT_EQ(node.Find<Image>("Hidden")->GetColor(), Color());
}

// The particles' positions are relative to the effect, so the box at (400, 200) lies at (500, 200)
// for an effect at (-100, 0). Glow has another seed than Lead but still follows it particle by
// particle, while Free stays where it was born.
TEST_F(Views, SparksHomeInOnTheirTargetAndTheirEndIsReported) {
    Node& root = Build(R"(<Template name="T"><Object name="Box" at="400 200" size="1 1"/>
        <Object name="Effect" at="-100 0" size="1 1"><ParticleOrbitalTracking/><Alias name="moveToPosObject" to="Box"/>
          <Particles name="Lead" burst="12" life="2" seed="1"><ParticleSystemCompleteEvent/></Particles>
          <Particles name="Glow" burst="12" life="2" seed="2"/>
          <Particles name="Free" burst="1" life="2" speed="0"/>
        </Object></Template>)");
    root.Find<ParticleSystemCompleteEvent>("Lead")->SetAnimationFinishFunction(Note("dead"));
    const auto& tracking = *root.Find<ParticleOrbitalTracking>("Effect");
    StepSeconds(1.9);
    EXPECT_GT(tracking.ParticleGoalCount(), 0);
    const auto lead = root.Find<ParticleSystem>("Lead")->Particles();
    const auto glow = root.Find<ParticleSystem>("Glow")->Particles();
    EXPECT_EQ(std::ranges::count(lead, Vec2{500, 200}, &Particle::position), tracking.ParticleGoalCount());
    ASSERT_EQ(glow.size(), 12);
    for (int i = 0; i < 12; ++i) EXPECT_LT((glow[i].position - lead[i].position).Length(), 0.01);
    EXPECT_EQ(root.Find<ParticleSystem>("Free")->Particles()[0].position, Vec2());

    // This brings the time to 2.4 seconds, past the particles' life of 2.
    StepSeconds(0.5);
    EXPECT_TRUE(tracking.IsFinish());
    EXPECT_EQ(heard, "dead");
}

TEST_F(Views, OnlyOldParticlesAreSuckedIn) {
    Node& root = Build(R"(<Template name="T"><Object name="Gauge" at="300 0" size="1 1"/>
        <Particles name="Dust" at="100 0" burst="1" life="2" speed="0" radius="50"><ObjectParticleMove target="Gauge"/>
        </Particles></Template>)");
    const auto position = [&] { return root.Find<ParticleSystem>("Dust")->Particles()[0].position; };
    StepSeconds(0.9);
    EXPECT_NEAR(position().Length(), 50, 0.01);
    StepSeconds(1);
    EXPECT_LT((position() - Vec2{200, 0}).Length(), 5);
}

} // namespace
} // namespace orvane::test
