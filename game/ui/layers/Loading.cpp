/*
 * Fades the loading cover in and out by a small state machine. FadeIn and FadeOut only set the
 * state and the starting opacity, and OnUpdate then moves it one step at a time. Opening also
 * waits for the illustration, if one is installed, to be ready. Both ways of opening end in
 * FinishFadingOut, which releases the input.
 */
#include "game/ui/layers/Loading.h"

#include "engine/scene/Template.h"
#include "game/ui/layers/LoadingIllust.h"

namespace orvane {

namespace {

constexpr int opaque = 100;
constexpr int alphaPerStep = 10;

} // namespace

void Loading::OnCreate() {
    parts = BindParts<Parts>(GetNode());
}

void Loading::FadeIn(bool finished) {
    GetNode().SetActive(true);
    ShowStatus(false);
    hold.emplace();
    state = finished ? State::FadeInFinish : State::FadeIn;
    SetAlpha(finished ? opaque : alpha); // A scene that passes under the closed cover must not blink it open.
}

void Loading::FadeOut(bool finished) {
    // A cover that is not shown has nothing to fade, but its state must still become
    // FadeOutFinish.
    if (finished || !IsShown()) return FinishFadingOut();
    state = State::FadeOut;
    SetAlpha(opaque);
}

void Loading::OnUpdate() {
    if (state == State::FadeIn) {
        SetAlpha(alpha + alphaPerStep);
        if (alpha == opaque) state = State::FadeInFinish;
    } else if (state == State::FadeOut && (!illust || illust->IsReady())) {
        // Locks the pause buttons before the opacity drops, so the fade cannot be halted halfway.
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
    // The cast keeps the fraction: 30 gives 0.3, where integer division would give 0.
    GetNode().SetOpacity(float(alpha) / opaque);
}

void Loading::FinishFadingOut() {
    state = State::FadeOutFinish;
    SetAlpha(0);
    if (illust) illust->SetNone();
    hold.reset();
    GetNode().SetActive(false); // Unseen it would still take every touch, and whoever opened it may have failed since.
}

void Loading::ShowStatus(bool stopped) {
    parts.loadingText.SetActive(!stopped);
    parts.stoppingText.SetActive(stopped);
}

} // namespace orvane
