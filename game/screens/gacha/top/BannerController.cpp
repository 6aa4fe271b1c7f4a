#include "game/screens/gacha/top/BannerController.h"

#include "engine/scene/ElementType.h"
#include "engine/ui/AnimatedProperty.h"
#include "game/framework/tween/TweenKinds.h"
#include "game/screens/gacha/top/CharacterAnimation.h"

namespace orvane {

namespace {

const auto bannerElement = ElementType::Behaviour<BannerController>("BannerController");

} // namespace

void BannerController::Read(const Attributes& attributes) {
    from = attributes.Vector("from");
    to = attributes.Vector("to");
    param.delayTime = attributes.Float("delay", param.delayTime);
    param.tweenTime = attributes.Float("time", param.tweenTime);
    param.easeType = ReadEase(attributes);
    for (const Attributes& info : attributes.Children())
        if (const Handle<Node> object = info.Part("object")) banners.push_back({info.Int("character"), object});
}

void BannerController::Initialize() {
    for (const auto& [characterId, object] : banners)
        if (const Handle<Node> stand = object->Find("SkeletonModel")) stand->Add<CharacterAnimation>(characterId);
    ReStart();
}

void BannerController::ReStart() {
    if (banners.size() < 2) return;
    if (slide) slide->Destroy();
    for (const Info& banner : banners) banner.object->SetActive(false);
    resting = 0;
    banners.front().object->SetActive(true);
    banners.front().object->SetPosition({});
    MoveStart();
}

void BannerController::MoveStart() {
    Node& banner = *banners[Sliding()].object;
    banner.SetActive(true);
    banner.MoveToFront();
    banner.SetLocalPosition(from);
    slide = Tween::CreateTransformPositionFromTo(banner, {from.x, from.y, 0}, {to.x, to.y, 0}, param);
    slide->Then({this, [this] { MoveEnd(); }});
}

void BannerController::MoveEnd() {
    banners[resting].object->SetActive(false);
    resting = Sliding();
    MoveStart();
}

} // namespace orvane
