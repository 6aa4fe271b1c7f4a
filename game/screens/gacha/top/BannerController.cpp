/*
 * Runs a banner whose pictures slide over one another in turn, and the figures that stand on them.
 * Read collects the pictures from the template's attributes, Initialize gives the stands their
 * CharacterAnimation, and ReStart begins a cycle in which MoveStart and MoveEnd follow each other
 * through the end of a tween. The index `resting` drives that cycle, as the sliding picture is
 * derived from it. A figure loops its waiting animation until a tap puts a motion in its place,
 * and goes back to waiting when that completes.
 */
#include "game/screens/gacha/top/BannerController.h"

#include "engine/base/Log.h"
#include "engine/draw/Skeleton.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "engine/ui/AnimatedProperty.h"
#include "engine/ui/Collider.h"
#include "game/data/master/MasterContainer.h"
#include "game/framework/input/Gesture.h"
#include "game/framework/tween/TweenKinds.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/screens/gacha/GachaCharacters.h"

namespace orvane {

namespace {

// The figure on a banner. It waits, and answers each tap with the next of four motions.
class CharacterAnimation : public Component {
public:
    explicit CharacterAnimation(int characterId) : characterId(characterId) {}

    // Both carry the animation's name: that of a motion that a tap began, and that of each pass that ended.
    Signal<std::string_view> OnAnimationStart;
    Signal<std::string_view> OnAnimationEnd;

    void OnCreate() override;
    void OnEnable() override;

private:
    void SetSkeleton(Node& model);
    void ChangeMotion();
    Routine EndToWait();
    void Wait();

    int characterId;
    Handle<Skeleton> skeleton;
    // Index of the last motion played. It is raised before use, so the first tap plays "standby",
    // the next two "damage" and "attack", and the fourth "win".
    std::size_t motionId = 0;
    // Held so that a tap can stop a return to waiting that is already under way.
    RunningRoutine returning;
};

constexpr std::array motions{"win", "standby", "damage", "attack"};
constexpr Vec2 modelPosition{-12, -160};
constexpr Vec2 touchCenter{0, 180};
constexpr Vec2 touchSize{500, 350};

void CharacterAnimation::OnCreate() {
    const auto master = MasterContainer::GetCharacterMaster(characterId);
    const auto look = master ? AppAssetManager::GetAsset<Template>(master->resource_path, "SkeletonModel") : nullptr;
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
    // Empty when OnCreate found no figure, and then there is nothing to animate.
    if (skeleton) Wait();
}

void CharacterAnimation::SetSkeleton(Node& model) {
    skeleton = model.GetBelow<Skeleton>();
    const auto& skins = skeleton->Data().skins;
    // Takes the first skin not named "default". If there is none, skin and pose stay as they were
    // loaded.
    const auto dressed = std::ranges::find_if(skins, [](const auto& skin) { return skin.name != "default"; });
    if (dressed != skins.end()) {
        skeleton->SetSkin(dressed->name);
        skeleton->SetToSetupPose();
    }
    Wait();
    // The name is passed on but not examined: whatever completes leads back to waiting.
    skeleton->Completed.Connect(this, [this](std::string_view name) {
        OnAnimationEnd.Fire(name);
        returning = Start(EndToWait());
    });
}

void CharacterAnimation::ChangeMotion() {
    // Without this, a tap in the frame between completion and return would start a motion that
    // Wait replaces at once.
    returning.Stop();
    motionId = (motionId + 1) % motions.size();
    Log::Debug("ChangeMotion/id:{}", motionId);
    skeleton->SetLoop(false);
    skeleton->SetAnimationName(motions[motionId]);
    OnAnimationStart.Fire(motions[motionId]);
}

Routine CharacterAnimation::EndToWait() {
    co_await NextFrame();
    Wait();
}

void CharacterAnimation::Wait() {
    skeleton->SetLoop(true);
    skeleton->SetAnimationName("wait");
}

const auto bannerElement = ElementType::Behaviour<BannerController>("BannerController");

} // namespace

void BannerController::Read(const Attributes& attributes) {
    from = attributes.Vector("from");
    to = attributes.Vector("to");
    param.delayTime = attributes.Float("delay", param.delayTime);
    param.tweenTime = attributes.Float("time", param.tweenTime);
    param.easeType = ReadEase(attributes);
    // Entries whose object is not found are dropped, so the code below uses the handles without a
    // check.
    for (const Attributes& info : attributes.Children())
        if (const Handle<Node> object = info.Part("object")) banners.push_back({info.Int("character"), object});
}

void BannerController::Initialize() {
    for (const auto& [characterId, object] : banners)
        if (const Handle<Node> stand = object->Find("SkeletonModel")) stand->Add<CharacterAnimation>(characterId);
    ReStart();
}

void BannerController::ReStart() {
    // With one picture, Sliding would give the resting picture itself, and with none it would take
    // a remainder by zero.
    if (banners.size() < 2) return;
    // The old tween would otherwise still call MoveEnd and push the new cycle on too early.
    if (slide) slide->Destroy();
    for (const Info& banner : banners) banner.object->SetActive(false);
    resting = 0;
    banners.front().object->SetActive(true);
    banners.front().object->SetPosition({});
    MoveStart();
}

// Places the next picture in front at its starting point. The tween's delay is the time for which
// the resting one stays in view.
void BannerController::MoveStart() {
    Node& banner = *banners[Sliding()].object;
    banner.SetActive(true);
    banner.MoveToFront();
    banner.SetLocalPosition(from);
    slide = Tween::CreateTransformPositionFromTo(banner, {from.x, from.y, 0}, {to.x, to.y, 0}, param);
    slide->Then({this, [this] { MoveEnd(); }});
}

// Hides the covered picture before the index moves on, since afterwards `resting` names the new
// one. With three pictures and `resting` at 0, picture 1 has just arrived: `resting` becomes 1,
// picture 2 slides next, and after it 0 comes round again.
void BannerController::MoveEnd() {
    banners[resting].object->SetActive(false);
    resting = Sliding();
    MoveStart();
}

} // namespace orvane
