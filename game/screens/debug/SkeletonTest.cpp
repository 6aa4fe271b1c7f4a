/*
 * Copies the chosen model onto a stand and tries motions, weapon skins and a flash on it.
 * `OnStart` binds the buttons and fills the model list; choosing a row goes to `MakeUnit`, which
 * replaces the one figure and lists its bones. From then on `OnUpdate` moves the overlays with the
 * bone in each frame. The buttons and `OnUpdate` share `unit`, so they act on the figure that was
 * chosen last.
 */
#include "engine/draw/Skeleton.h"
#include "engine/base/Clock.h"
#include "engine/scene/ElementType.h"
#include "game/battle/field/units/AttackFlash.h"
#include "game/screens/debug/ChoiceList.h"
#include "game/screens/debug/OnTap.h"

namespace orvane {

namespace {

constexpr float flushSeconds = 3;
constexpr float shadowGoneAt = 350; // Units above the bone's place at rest.

// One figure, to try its motions, its weapons' skins and the white flash, with the battle's aura, target mark and
// shadow on its bone "target". The models are the children of the part "Models".
class SkeletonTest : public Component {
    void OnStart() override {
        parts = BindParts<Parts>(GetNode());
        const std::pair<const char*, const char*> motions[] = {
            {"Attack", "attack"},     {"standby", "standby"}, {"Special1", "special1"}, {"Special2", "special2"},
            {"Special3", "special3"}, {"Special", "special"}, {"Support", "support"},   {"wait", "wait"},
            {"win", "win"},           {"damage", "damage"}};
        for (const auto& [button, motion] : motions) OnTap(*this, button, [this, motion] { SetAction(motion); });
        for (const int number : {1, 2, 3})
            OnTap(*this, fmt::format("Weapon{}", number), [this, number] { Arm(number); });
        for (const auto& [button, overlay] :
             {std::pair("Aura", parts.aura), {"Target", parts.mark}, {"Shadow", parts.shadow}})
            OnTap(*this, button, [overlay] { overlay.SetActive(!overlay->IsActive()); });
        OnTap(*this, "WhiteFlush", [this] { flash.Begin(flushSeconds); });

        for (const Handle<Node> model : parts.models->Children())
            parts.modelList->Add(Markup::Plain(model->Name()), {this, [this, model] { MakeUnit(*model); }});
        parts.modelList->Choose(0);
    }

    void OnUpdate() override {
        if (!unit) return;
        const float white = flash.Advance(Clock::DeltaTime(), *unit);
        unit->SetDarkTint({white, white, white});

        const Vec2 bone = TargetBone();
        parts.aura->SetLocalPosition(bone);
        parts.mark->SetLocalPosition(bone);
        parts.shadow->SetLocalPosition({bone.x, 0});
        // With `restHeight` 100, a bone at 275 gives 1 - 175 / 350 = 0.5, and from 450 upwards the
        // shadow is gone. Below the rest height the term exceeds 1, hence the clamp.
        parts.shadow->SetOpacity(std::clamp(1 - (bone.y - restHeight) / shadowGoneAt, 0.f, 1.f));
    }

    void MakeUnit(const Node& model) {
        // The same `flash` serves one figure after another, so it ends before the old figure goes.
        flash.End();
        if (unit) unit->GetNode().Destroy();
        unit = model.Copy(*parts.stand).GetOrAdd<Skeleton>();
        unit->Completed.Connect(this, [this](std::string_view motion) {
            if (motion == "damage") SetAction("wait");
        });
        // Taken before a motion is played on the new copy, as `OnUpdate` measures the shadow's
        // fading from this height.
        restHeight = TargetBone().y;

        parts.boneList->Clear();
        for (const Skeleton::Bone& bone : unit->Bones()) parts.boneList->Add(Markup::Plain(bone.name));
    }

    void SetAction(std::string_view motion) {
        // The fallback comes before the comparison below, so a figure without a damage motion
        // waits like with any other missing motion.
        if (!unit->HasAnimation(motion)) motion = "wait";
        unit->Play(motion, motion != "damage"); // Which goes back to waiting.
    }

    void Arm(int number) {
        // Both names are tried in this order; where a figure has both, the one ending in "a" is
        // set last.
        for (const std::string& skin : {fmt::format("weapon_{}", number), fmt::format("weapon_{}a", number)})
            if (unit->Data().FindSkin(skin)) unit->SetSkin(skin);
        unit->SetToSetupPose();
    }

    Vec2 TargetBone() const {
        // Without the bone this is the zero point: the overlays stay there, and the shadow keeps
        // its full opacity, 1 - (0 - 0) / 350 = 1.
        const Skeleton::Bone* bone = unit->FindBone("target");
        return bone ? bone->transform.origin : Vec2();
    }

    struct Parts {
        Part<Node> models{"Models"};
        Part<Node> stand{"Unit/Stand"};
        Part<Node> aura{"Unit/AccelAura"};
        Part<Node> mark{"Unit/TargetTemplate"};
        Part<Node> shadow{"Unit/shadowTemplate"};
        Part<ChoiceList> modelList{"ModelList"};
        Part<ChoiceList> boneList{"BoneList"};
    };

    Parts parts;
    Handle<Skeleton> unit;
    AttackFlash flash;
    float restHeight = 0;
};

const auto skeletonTestElement = ElementType::Behaviour<SkeletonTest>("SkeletonTest");

} // namespace

} // namespace orvane
