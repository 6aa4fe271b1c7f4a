/*
 * Plays the treasure effect once for each tap. Every tap starts a routine of its own with its own
 * copy of the effect, so several can be in flight together.
 */
#include "engine/base/Log.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "game/screens/debug/OnTap.h"
#include "game/ui/Particles.h"
#include "game/ui/view/CompleteEvents.h"

namespace orvane {
namespace {

// A button that lets a treasure's sparks fly from the part "CreateParticlePos" to the part "MoveToPos".
class TreasureBoxGetTestController : public Component {
    void OnCreate() override {
        OnTap(*this, "Create", [this] { Start(CreateParticle()); });
    }

    Routine CreateParticle() {
        const Handle<Node> effect = Instantiate("TreasureBoxGet", *Part<Node>(GetNode(), "CreateParticlePos"));
        effect->Add<ParticleOrbitalTracking>().SetMoveToPos(*Part<Node>(GetNode(), "MoveToPos"));
        Part<Node>(*effect, "GetEffect")
            ->Add<ParticleSystemCompleteEvent>()
            .SetAnimationFinishFunction({this, [] { Log::Debug("アニメーション終了"); }});
        // The time alone decides when the effect goes; the finish callback above only logs. An
        // effect that lasts longer than 2.5 seconds is cut off.
        co_await Seconds(2.5);
        effect->Destroy();
    }
};

const auto treasureBoxGetTestElement =
    ElementType::Behaviour<TreasureBoxGetTestController>("TreasureBoxGetTestController");

} // namespace

} // namespace orvane
