#include "game/ui/layers/LayerLoading.h"

#include "engine/base/Clock.h"
#include "game/ui/layers/LoadingIllust.h"

namespace orvane {

namespace {

constexpr int stepsPerSecond = 30;
constexpr int stepsPerSecondWhileCovered = 120;

} // namespace

void LayerLoading::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    cover = parts.load->Add<Loading>();
    waiting = parts.wait->Add<Waiting>();
    Guard::Failed().Connect(this, [this](const Life& failed) {
        if (waiting->WasAskedForBy(failed)) HideWaiting();
    });
}

void LayerLoading::CloseCover(bool finished) {
    waiting->Hide();
    GetNode().SetActive(true);
    cover->FadeIn(finished);
}

bool LayerLoading::PollClosed() {
    if (cover->GetState() != Loading::State::FadeInFinish) return false;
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
    GetNode().SetActive(true);
    if (!cover->IsShown()) waiting->Show();
}

void LayerLoading::HideWaiting() {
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
    if (!cover->IsShown() && !waiting->IsShown()) GetNode().SetActive(false);
}

} // namespace orvane
