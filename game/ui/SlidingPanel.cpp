/*
 * Moves a panel through its states with named tweens. Opening and closing set the state and start
 * a tween; the tween's end then sets the next state, runs the subclass's hook and fires the
 * signal. A shared counter changes with each start or stop, so that a late end is recognised and
 * dropped.
 */
#include "game/ui/SlidingPanel.h"

#include "game/framework/tween/NamedTweens.h"

namespace orvane {

bool SlidingPanel::Open() {
    if (state != Proc::None) return false;
    SetBodyVisible(true);
    SlideIn();
    return true;
}

bool SlidingPanel::Close() {
    if (!IsRun()) return false;
    SlideOut();
    return true;
}

void SlidingPanel::ShowAtOnce() {
    StopSliding();
    state = Proc::Run;
    SetBodyVisible(true);
    GetNode().SetPosition({});
}

void SlidingPanel::HideAtOnce() {
    StopSliding();
    state = Proc::None;
    SetBodyVisible(false);
}

void SlidingPanel::SlideIn(std::string_view tweenName) {
    state = Proc::FadeIn;
    Slide(tweenName, &SlidingPanel::FinishSlidingIn);
}

void SlidingPanel::SlideOut(std::string_view tweenName) {
    state = Proc::FadeOut;
    Slide(tweenName, &SlidingPanel::FinishSlidingOut);
}

void SlidingPanel::StopSliding() {
    // Counted before the tweens are stopped, so that an end reported during the stop already finds
    // another number and is ignored.
    ++slides;
    hold.reset();
    if (!slideName.empty()) StopNamed(SlidingPart(), std::exchange(slideName, {}), TweenScope::Node);
}

void SlidingPanel::OnFadeOutFinish() {
    HideAtOnce();
}

void SlidingPanel::SetBodyVisible(bool visible) {
    for (const char* name : {"Base", "Front"})
        if (const Handle<Node> body = GetNode().Child(name)) body->SetActive(visible);
}

void SlidingPanel::Slide(std::string_view tweenName, void (SlidingPanel::*finish)()) {
    StopSliding();
    slideName = tweenName;
    if (HoldsInput()) hold.emplace();
    const auto ended = [this, finish, slide = slides] {
        if (slide != slides) return;
        slideName.clear();
        // Released before the finish, whose hook or listeners may start another slide with a hold
        // of its own.
        hold.reset();
        (this->*finish)();
    };
    PlayNamed(SlidingPart(), tweenName, {this, ended}, TweenScope::Node);
}

// The hooks are guarded apart, so that an error in one cannot leave the panel's listeners waiting.
void SlidingPanel::FinishSlidingIn() {
    state = Proc::Run;
    Guard::Run(*this, [this] { OnFadeInFinish(); });
    FadedIn.Fire();
}

void SlidingPanel::FinishSlidingOut() {
    state = Proc::Finish;
    // The default hook hides the panel, so listeners to `FadedOut` find the state `None` and may
    // open it again.
    Guard::Run(*this, [this] { OnFadeOutFinish(); });
    FadedOut.Fire();
}

} // namespace orvane
