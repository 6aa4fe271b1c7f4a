#include "game/waiting/ui/CommonWindowBase.h"

#include "game/framework/tween/NamedTweens.h"
#include "game/framework/tween/TweenKinds.h"
#include "game/media/assets/PathConstant.h"

namespace orvane {

namespace {

const auto commonWindowBaseCheck =
    PartsCheck::Of<CommonWindowBase::HeaderParts>(PathConstant::BuiltIn::Dialog::Path, "CommonWindowBase");

void DefineSlide(Node& node, std::string_view name, Vec3 from, Vec3 to) {
    Handle<TweenTransformRect> tween = FindTween<TweenTransformRect>(node, name);
    if (!tween) tween = node.Add<TweenTransformRect>();
    tween->Initialize(node, from, to, {.delayTime = 0, .easeType = Ease::EaseOutQuart, .tweenTime = 0.5f});
    tween->tweenName = name;
    tween->startSoon = tween->ValueInitialize = tween->completeDelete = false;
}

} // namespace

bool CommonWindowBase::Open() {
    if (State() != Proc::None) return false;
    SlideFromBelow();
    SlidingPanel::Open();
    HttpConnectionOnce();
    return true;
}

void CommonWindowBase::SlideFromBelow() {
    const Vec3 below{0, -GetNode().Size().y};
    DefineSlide(GetNode(), "Begin", below, {});
    DefineSlide(GetNode(), "End", {}, below);
}

void CommonWindowBase::OnCreate() {
    header = BindParts<HeaderParts>(GetNode());
    header.back->Clicked.Connect(this, [this] { Close(); });
    Initialize();
    HideAtOnce();
}

} // namespace orvane
