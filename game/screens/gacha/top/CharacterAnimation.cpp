/*
 * Puts a character's skeleton on a banner and plays its motions. OnCreate builds the model and
 * SetSkeleton starts the waiting loop; from then on taps come in through ChangeMotion and
 * completed animations through the Completed handler, and both steer the same skeleton.
 * `returning` links the two, as a tap has to cancel a pending return.
 */
#include "game/screens/gacha/top/CharacterAnimation.h"

#include "engine/base/Log.h"
#include "engine/draw/Skeleton.h"
#include "engine/scene/Template.h"
#include "engine/ui/Collider.h"
#include "game/data/master/MasterContainer.h"
#include "game/framework/input/Gesture.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/screens/gacha/GachaVoices.h"

namespace orvane {

namespace {

constexpr std::array motions{"win", "standby", "damage", "attack"};
constexpr Vec2 modelPosition{-12, -160};
constexpr Vec2 touchCenter{0, 180};
constexpr Vec2 touchSize{500, 350};

} // namespace

void CharacterAnimation::OnCreate() {
    const auto master = MasterContainer::GetCharacterMaster(characterId);
    const auto look = master ? AppAssetManager::GetAsset<Template>(master->resource_path, "SkeletonModel") : nullptr;
    // A missing master and a missing template end alike here, before a voice is added or a touch
    // area made.
    if (!look) return Log::Warn("The banner's character {} has no figure.", characterId);
    GachaVoices::Add(characterId);

    Node& model = look->Instantiate(GetNode());
    model.SetLocalPosition(modelPosition);
    model.Add<Collider>(touchCenter, touchSize);
    GetNode().Add<Gesture>().AddEventListener(&model, GestureEvent::OnClick,
                                              {this, [this](const TouchStatus&) { ChangeMotion(); }});
    SetSkeleton(model);
}

// Hiding it may have ended the way back from a motion.
void CharacterAnimation::OnEnable() {
    if (skeleton) Wait();
}

void CharacterAnimation::SetSkeleton(Node& model) {
    // The model must have a Skeleton below it, as the result is used at once.
    skeleton = model.GetBelow<Skeleton>();
    const auto& skins = skeleton->Data().skins;
    const auto dressed = std::ranges::find_if(skins, [](const auto& skin) { return skin.name != "default"; });
    if (dressed != skins.end()) {
        skeleton->SetSkin(dressed->name);
        skeleton->SetToSetupPose();
    }
    Wait();
    skeleton->Completed.Connect(this, [this](std::string_view name) {
        OnAnimationEnd.Fire(name);
        returning = Start(EndToWait());
    });
}

void CharacterAnimation::ChangeMotion() {
    returning.Stop();
    // Starting from 0, successive taps give 1, 2, 3 and then 0 again.
    motionId = (motionId + 1) % motions.size();
    Log::Debug("ChangeMotion/id:{}", motionId);
    skeleton->SetLoop(false);
    skeleton->SetAnimationName(motions[motionId]);
    OnAnimationStart.Fire(motions[motionId]);
}

Routine CharacterAnimation::EndToWait() {
    // During this frame ChangeMotion can still stop the routine, and the new motion then plays on
    // undisturbed.
    co_await NextFrame();
    Wait();
}

void CharacterAnimation::Wait() {
    skeleton->SetLoop(true);
    skeleton->SetAnimationName("wait");
}

} // namespace orvane
