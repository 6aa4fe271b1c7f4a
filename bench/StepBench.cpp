#include "bench/Target.h"
#include "engine/base/Clock.h"
#include "engine/draw/Skeleton.h"
#include "tests/support/Content.h"
#include "tests/support/TestWorld.h"

namespace orvane::bench {
namespace {

class Drifter : public Component {
public:
    void OnUpdate() override { GetNode().SetPosition(GetNode().Position() + Vec2{Clock::DeltaTime(), 0}); }
};

// As a figure's shadow does. A skeleton places its bones only when somebody asks, so without this they would be free.
class BoneFollower : public Component {
public:
    explicit BoneFollower(Skeleton& skeleton) : skeleton(skeleton) {}
    void OnUpdate() override { GetNode().SetPosition(skeleton->FindBone("target")->transform.origin); }

private:
    Handle<Skeleton> skeleton;
};

// 2,000 active nodes with 500 updating components, 100 tweens and 20 skeletons of 20 bones, without drawing.
void StepBusyWorld(benchmark::State& state) {
    test::RestartWorld();
    test::MountBuiltinArchives();
    for (int group = 0; group < 20; ++group) {
        std::string xml = R"(<Template name="Group"><Skeleton data="tika" animation="wait"/>)";
        for (int index = 0; index < 5; ++index)
            xml += R"(<Object><Tween kind="scale" from="1" to="2" time="1" ease="EaseOutBack" repeat="0"/></Object>)";
        Node& root = test::Build(xml + "</Template>");
        root.AddChild("Shadow").Add<BoneFollower>(*root.Get<Skeleton>());
        for (int index = 0; index < 24; ++index) root.AddChild("Moving").Add<Drifter>();
        while (root.ChildCount() < 99) root.AddChild("Still");
    }
    World::Current().Step();
    for (auto _ : state) World::Current().Step();
    TargetMilliseconds(state, 1);
}
BENCHMARK(StepBusyWorld);

} // namespace
} // namespace orvane::bench
