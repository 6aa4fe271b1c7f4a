/*
 * Plays a small figure defined in JSON and checks its poses, its events and how it takes damaged
 * data. The fixture mounts the data and two pictures, builds the figure and writes events and
 * completed passes into one string, so a single comparison covers what was reported and in which
 * order. Poses are judged by where the hand bone is. The world advances by 1/30 s per step, so 30
 * steps play one second at normal speed. The last tests leave the fixture aside and examine the
 * data itself, first broken on purpose, then as shipped.
 */
#include "engine/draw/Skeleton.h"

#include "engine/base/Log.h"
#include "engine/draw/Bitmap.h"
#include "tests/support/Content.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

// An arm, 100 long, that points right from 50 above the feet and holds a stick.
constexpr const char* armJson = R"({
    "origin": [200, 400],
    "bones": {"arm": {"at": [200, 350]}, "hand": {"parent": "arm", "at": [300, 350]}},
    "pictures": {"stick": ["short", 300, 345]},
    "skins": {"weapon_1": {"stick": ["long", 300, 345]}},
    "slots": [{"name": "stick", "bone": "hand"}],
    "poses": {"up": {"arm": -90}},
    "animations": {
        "wait": {"duration": 0.5, "events": [{"time": 0, "string": "tick"}]},
        "lift": {"duration": 1, "keys": [{"time": 1, "pose": "up", "ease": "linear", "show": {"stick": ""}}],
                 "events": [{"time": 0.2, "string": "start"}, {"time": 0.6, "string": "end", "int": 7, "float": 0.5},
                            {"time": 0.6, "string": "after"}]},
        "reach": {"duration": 1, "waves": {"hand": {"swing": [0, 20, 0]}}}
    }})";

// The JSON measures y downward from its own origin at (200, 400), so the hand at (300, 350) stands
// at (100, 50) in the world. A mix time of 0 lets animations switch without blending, which keeps
// the expected positions exact.
struct SkeletonTest : testing::Test, Owner {
    void SetUp() override {
        MountFiles(
            {{"arm.skeleton", armJson}, {"short.png", Bitmap(20, 10).ToPng()}, {"long.png", Bitmap(60, 10).ToPng()}});
        skeleton = Build("<Template name='Test'><Skeleton data='arm' mix='0'/></Template>").Get<Skeleton>();
        skeleton->EventPassed.Connect(this, [this](const SkeletonEvent& event) { heard += event.text + " "; });
        skeleton->Completed.Connect(this, [this](std::string_view name) { heard += fmt::format("[{}] ", name); });
    }
    float HandIsFrom(Vec2 place) const { return (skeleton->FindBone("hand")->transform.origin - place).Length(); }

    // Turns false once the figure is destroyed, which one of the tests relies on.
    Handle<Skeleton> skeleton;
    std::string heard;
};

TEST_F(SkeletonTest, PlaysOnceAndHoldsItsLastPose) {
    skeleton->Play("lift", false);
    Step(10);
    // After 10 of 30 steps the arm has turned by 30 of its 90 degrees, which puts the hand at 100
    // cos 30 = 86.6 and 50 + 100 sin 30 = 100.
    EXPECT_LT(HandIsFrom({86.6f, 100}), 0.1f);
    Step(19);
    EXPECT_EQ(heard, "start end after ");
    Step();
    EXPECT_EQ(heard, "start end after [lift] ");
    Step(40);
    EXPECT_EQ(heard, "start end after [lift] ");
    EXPECT_LT(HandIsFrom({0, 150}), 0.1f);
    EXPECT_TRUE(skeleton->Bounds().IsEmpty()) << "the last key hides the stick";
}

TEST_F(SkeletonTest, ReportsEveryPassAndEventHoweverFastItRuns) {
    skeleton->Play("wait", true);
    skeleton->SetSpeed(36);
    Step();
    // One step at speed 36 covers 1.2 s of an animation that lasts 0.5 s. It therefore meets the
    // event at 0, 0.5 and 1 and completes two passes, each reported before the event that opens
    // the next.
    EXPECT_EQ(heard, "tick [wait] tick [wait] tick ");
    skeleton->SetSpeed(0);
    Step(30);
    // The track time runs on across passes and is not wrapped to the duration.
    EXPECT_NEAR(skeleton->TrackTime(), 1.2f, 1e-4);
}

TEST_F(SkeletonTest, OnlyClearingTheNameRestartsTheSameAnimation) {
    skeleton->SetLoop(false);
    skeleton->SetAnimationName("lift");
    // These 0.1 s end before the first event at 0.2 s, so the restart below leaves no double entry
    // in the string.
    Step(3);
    skeleton->SetAnimationName("lift");
    EXPECT_GT(skeleton->TrackTime(), 0);
    skeleton->SetAnimationName("");
    skeleton->SetAnimationName("lift");
    EXPECT_EQ(skeleton->TrackTime(), 0);

    skeleton->SetLoop(true);
    Step(90);
    EXPECT_EQ(heard, "start end after [lift] ") << "the loop flag is for the next animation";
}

TEST_F(SkeletonTest, AListenerMayRewindToRepeatASection) {
    skeleton->EventPassed.Connect(this, [this](const SkeletonEvent& event) {
        if (event.number == 7 && event.value == 0.5f) skeleton->SetTrackTime(0.2f);
    });
    skeleton->Play("lift", false);
    // The "end" event at 0.6 s takes 18 steps to reach, and each rewind to 0.2 s is followed by 12
    // more. "after" shares the time of "end" but is dropped by the rewind, and "start", exactly at
    // the time rewound to, is not reported again.
    Step(18 + 12 + 12);
    EXPECT_EQ(heard, "start end end end ");
}

TEST_F(SkeletonTest, AListenerMayBeginAnotherAnimationOrDestroyTheFigure) {
    skeleton->Completed.Connect(this, [this](std::string_view) { skeleton->Play("lift", true); });
    skeleton->EventPassed.Connect(this, [this](const SkeletonEvent& event) {
        if (event.text == "end") skeleton->GetNode().Destroy();
    });
    skeleton->Play("wait", true);
    Step(60);
    // The fixture's own listener was connected first, so it still notes "end" before the figure is
    // destroyed. Neither a second "tick" nor "after" may follow, because the animation or the
    // figure they belong to is gone.
    EXPECT_EQ(heard, "tick [wait] start end ");
    EXPECT_FALSE(skeleton);
}

TEST_F(SkeletonTest, HigherTracksAddAndANewAnimationBlendsIn) {
    skeleton->Play("lift", false);
    Step(30);
    skeleton->Play("reach", true, 1);
    skeleton->SetTrackTime(0.25f, 1);
    // The raised arm holds the hand at 150, and the second track adds 20 at a quarter of its wave.
    // SetTrackTime takes effect without a step.
    EXPECT_LT(HandIsFrom({0, 170}), 0.1f);

    skeleton->ClearTrack(1);
    skeleton->SetMixTime(0.2f);
    skeleton->SetAnimationName("");
    skeleton->SetAnimationName("wait");
    Step(3);
    // Three steps are half of the mix time of 0.2 s, so the arm is halfway between 90 and 0
    // degrees. At 45 degrees the hand is at 70.7 and 50 + 70.7. Clearing the name in between must
    // not lose the pose to blend from.
    EXPECT_LT(HandIsFrom({70.7f, 120.7f}), 0.1f);
    skeleton->SetToSetupPose();
    EXPECT_LT(HandIsFrom({100, 50}), 0.1f);
}

TEST_F(SkeletonTest, ASkinReplacesPicturesAndUnknownNamesChangeNothing) {
    // The short picture, 20 x 10, has its upper left corner at the hand's x and 5 above it. The
    // long one of the skin is 60 wide and thus reaches 160.
    EXPECT_EQ(skeleton->Bounds(), (Rect{{100, 45}, {120, 55}}));
    skeleton->SetSkin("weapon_1");
    skeleton->Play("wait", true);
    const ExpectedError skin("no skin \"weapon_9\""), animation("no animation \"dance\"");
    skeleton->SetSkin("weapon_9");
    skeleton->SetAnimationName("dance");
    EXPECT_EQ(skeleton->Bounds().max.x, 160);
    EXPECT_EQ(skeleton->AnimationName(), "wait");
}

TEST(SkeletonData, DamageGivesOneLineWithFileAndPlace) {
    const struct {
        std::string good;
        const char* bad;
        const char* message;
    } cases[] = {
        {R"("slots": [)", R"("slots": [[)", "line"},
        {R"("parent": "arm")", R"("parent": "hand")", R"(bones.hand: there is no bone "hand")"},
        {"[300, 350]", "[300]", "bones.hand.at[1]: a number is expected"},
        {R"("pose": "up")", R"("pose": "down")", "animations.lift.keys[0].pose"},
        {R"("time": 0.2)", R"("time": 0.7)", "animations.lift.events[1].time"},
        {R"("duration": 0.5)", R"("duration": 0)", "animations.wait.duration"},
    };
    for (const auto& [good, bad, message] : cases) {
        // Replaces the first occurrence, so "[300, 350]" hits the place of the hand and
        // "duration": 0.5 hits "wait". The good text must occur in the JSON, or replace throws. An
        // event moved to 0.7 is reported at the next entry, whose 0.6 is then out of order.
        RestartWorld();
        std::string json = armJson;
        json.replace(json.find(good), good.size(), bad);
        MountFiles({{"arm.skeleton", json}, {"short.png", Bitmap(1, 1).ToPng()}, {"long.png", Bitmap(1, 1).ToPng()}});
        std::string logged;
        const LogSink sink([&](LogLevel, std::string_view text) { logged += text; });
        const ExpectedError error("test.ab/arm.skeleton");
        Build("<Template name='Test'><Skeleton data='arm' animation='wait' skin='weapon_1'/></Template>");
        Step();
        EXPECT_EQ(error.Count(), 1);
        EXPECT_THAT(logged, testing::HasSubstr(message));
    }
}

TEST(SkeletonData, EverySampleFigureHasWhatABattleAsksFor) {
    const auto figures = MountArchive("ab/builtin/figures.ab");
    int count = 0;
    for (const std::string& name : figures->Names()) {
        const auto data = figures->Get<SkeletonData>(name);
        // The archive also holds names that are not skeletons. The count at the end keeps the test
        // from passing when no figure was found.
        if (!data) continue;
        SCOPED_TRACE(name);
        ++count;
        EXPECT_EQ(std::ranges::count(data->bones, "target", &SkeletonData::Bone::name), 1);
        for (const char* motion : {"wait", "standby", "damage", "win"})
            EXPECT_TRUE(data->FindAnimation(motion)) << motion;
        for (const char* motion : {"attack", "special1", "special2", "special3"}) {
            // Ends the test if the motion is missing, since the next check reads through the
            // pointer.
            ASSERT_TRUE(data->FindAnimation(motion)) << motion;
            EXPECT_GT(std::ranges::count(data->FindAnimation(motion)->events, "attack", &SkeletonEvent::text), 0)
                << motion;
        }
    }
    EXPECT_GT(count, 0);
}

} // namespace
} // namespace orvane::test
