/*
 * Runs the loading cover and the waiting indicator and keeps the two from being seen together. A
 * caller closes the cover, polls until it is closed, later opens it and polls again until it is
 * gone. The cover changes its opacity one step per update. Its Gone signal brings back the
 * indicator if a wait is still under way. Waits come from a script flag and a counter, and a pause
 * suppresses both.
 */
#include "game/ui/layers/LayerLoading.h"

#include "engine/base/Clock.h"
#include "engine/scene/Template.h"
#include "game/ui/layers/LoadingIllust.h"

namespace orvane {
namespace {

constexpr double delaySeconds = 1.5;

constexpr int opaque = 100;
constexpr int alphaPerStep = 10;

constexpr int stepsPerSecond = 30;
constexpr int stepsPerSecondWhileCovered = 120;

} // namespace

void Waiting::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    Hide();
}

void Waiting::Show() {
    shownAt = Clock::RealTime();
    GetNode().SetActive(true);
}

void Waiting::Hide() {
    GetNode().SetActive(false);
    parts.shortWait.SetActive(false);
}

void Waiting::OnUpdate() {
    // Real time, so the faster steps under the cover do not shorten the delay: shown at 10.0, it
    // appears on the first update after 11.5.
    if (Clock::RealTime() > shownAt + delaySeconds) parts.shortWait.SetActive(true);
}

void Loading::OnCreate() {
    parts = BindParts<Parts>(GetNode());
}

void Loading::FadeIn(bool finished) {
    GetNode().SetActive(true);
    ShowStatus(false);
    // Replaces any earlier hold, so closing twice still leaves a single one for FinishFadingOut to
    // release.
    hold.emplace();
    state = finished ? State::FadeInFinish : State::FadeIn;
    SetAlpha(finished ? opaque : alpha); // A scene that passes under the closed cover must not blink it open.
}

void Loading::FadeOut(bool finished) {
    // A cover that is not shown still goes through the finish, so that its state becomes
    // FadeOutFinish and PollOpened can answer true.
    if (finished || !IsShown()) return FinishFadingOut();
    state = State::FadeOut;
    SetAlpha(opaque);
}

void Loading::OnUpdate() {
    if (state == State::FadeIn) {
        // From 0 the tenth update reaches 100. A cover that is already opaque is clamped there and
        // finishes on its next update.
        SetAlpha(alpha + alphaPerStep);
        if (alpha == opaque) state = State::FadeInFinish;
    } else if (state == State::FadeOut && (!illust || illust->IsReady())) {
        // Before the first step down, so that the pause button is refused from here on and cannot
        // stall a half-open cover.
        if (illust) illust->BeginFadeOut();
        SetAlpha(alpha - alphaPerStep);
        if (alpha == 0) FinishFadingOut();
    }
}

void Loading::InitLoadIllust(const Template& uiOrigin) {
    if (illust) illust->GetNode().Destroy();
    Node& panel = uiOrigin.Instantiate(GetNode());
    panel.SetSiblingIndex(parts.loadingText->Parent()->SiblingIndex()); // Over the scenery, under the status.
    illust = panel.Add<LoadingIllust>();
    illust->StopChanged.Connect(this, [this](bool stopped) { ShowStatus(stopped); });
}

Handle<LoadingIllust> Loading::Illust() const {
    return illust;
}

void Loading::SetAlpha(int percent) {
    alpha = std::clamp(percent, 0, opaque);
    GetNode().SetOpacity(float(alpha) / opaque);
}

void Loading::FinishFadingOut() {
    state = State::FadeOutFinish;
    SetAlpha(0);
    if (illust) illust->SetNone();
    hold.reset();
    GetNode().SetActive(false); // Unseen it would still take every touch, and whoever opened it may have failed since.
    // Last, because the listener asks IsShown and would not show the indicator while this node was
    // still active.
    Gone.Fire();
}

void Loading::ShowStatus(bool stopped) {
    parts.loadingText.SetActive(!stopped);
    parts.stoppingText.SetActive(stopped);
}

void LayerLoading::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    cover = parts.load->Add<Loading>();
    waiting = parts.wait->Add<Waiting>();
    cover->Gone.Connect(this, [this] { ShowWaitingIfDue(); });
}

void LayerLoading::CloseCover(bool finished) {
    // Drops the script's wait but not the counted ones, which can show again once the cover is
    // gone.
    scriptWaits = false;
    waiting->Hide();
    GetNode().SetActive(true);
    cover->FadeIn(finished);
}

bool LayerLoading::PollClosed() {
    if (cover->GetState() != Loading::State::FadeInFinish) return false;
    // The faster rate begins with the first poll that finds the cover closed, not with the closing
    // itself.
    Clock::SetStepsPerSecond(stepsPerSecondWhileCovered);
    return true;
}

void LayerLoading::OpenCover(bool finished) {
    Clock::SetStepsPerSecond(stepsPerSecond);
    cover->FadeOut(finished);
}

bool LayerLoading::PollOpened() {
    if (cover->GetState() != Loading::State::FadeOutFinish) return false;
    DeactivateIfEmpty();
    return true;
}

bool LayerLoading::IsCovered() const {
    return cover->GetState() == Loading::State::FadeIn || cover->GetState() == Loading::State::FadeInFinish;
}

void LayerLoading::ShowWaiting() {
    scriptWaits = true;
    ShowWaitingIfDue();
}

void LayerLoading::HideWaiting() {
    scriptWaits = false;
    HideWaitingIfOver();
}

void LayerLoading::BeginWait() {
    ++waits;
    ShowWaitingIfDue();
}

void LayerLoading::EndWait() {
    // Of two waits, the first to end leaves the indicator up and the second hides it, so each end
    // must match a begin.
    --waits;
    HideWaitingIfOver();
}

void LayerLoading::PauseWaits() {
    ++pauses;
    HideWaitingIfOver();
}

void LayerLoading::ResumeWaits() {
    --pauses;
    ShowWaitingIfDue();
}

void LayerLoading::ShowWaitingIfDue() {
    // A wait that begins while the indicator is already up passes this test too, and restarts its
    // delay.
    if (!IsWaitUnderWay() || cover->IsShown()) return;
    GetNode().SetActive(true);
    waiting->Show();
}

void LayerLoading::HideWaitingIfOver() {
    if (IsWaitUnderWay()) return;
    waiting->Hide();
    DeactivateIfEmpty();
}

void LayerLoading::ShowDialog(Node& dialog) {
    GetNode().SetActive(true);
    dialog.SetParent(*parts.canvas);
}

void LayerLoading::HideDialog(Node& dialog) {
    if (dialog.Parent() == parts.canvas.Get()) dialog.Destroy();
}

Handle<LoadingIllust> LayerLoading::Illust() const {
    return cover->GetNode().IsActiveInTree() ? cover->Illust() : nullptr;
}

void LayerLoading::DeactivateIfEmpty() {
    // Both must be gone: a wait that ends under the cover must not take the cover's layer away.
    if (!cover->IsShown() && !waiting->IsShown()) GetNode().SetActive(false);
}

} // namespace orvane
