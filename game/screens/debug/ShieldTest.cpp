#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/scene/ElementType.h"
#include "game/battle/field/EffectManager.h"

namespace orvane {

namespace {

// The A key raises the battle's shield on this part, and lets it stand.
class ShieldTest : public Component {
    void OnCreate() override { effects = GetNode().Add<EffectManager>(); }

    void OnUpdate() override {
        if (Input::WasKeyPressed(Key{'a'}))
            effects->AddEffect("ShieldStart", GetNode(), place, {this, [this] { ShieldStartEnd(); }});
    }

    void ShieldStartEnd() {
        Log::Debug("おわたら呼ばれる");
        effects->AddEffect("ShieldActive", GetNode(), place);
    }

    static constexpr Vec3 place{0, 0, -10};
    Handle<EffectManager> effects;
};

const auto shieldTestElement = ElementType::Behaviour<ShieldTest>("ShieldTest");

} // namespace

} // namespace orvane
