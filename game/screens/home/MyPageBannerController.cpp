/*
 * Turns the banners by moving a strip of three images. OnUpdate drives both the slide and the
 * timed change, while the drag methods move the strip directly and end in ChangeBanner or
 * SnapBack. Both of these set a target and a number of frames, OnUpdate uses the frames up, and
 * ChangeBannerComplete then makes nextPage the current one and centres the strip.
 */
#include "game/screens/home/MyPageBannerController.h"

#include "engine/base/Clock.h"
#include "game/framework/input/Gesture.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/screens/home/MyPageSceneController.h"

#include <cmath>

namespace orvane {

namespace {

constexpr double secondsBetweenChanges = 5;
constexpr float unitsPerSlideFrame = 15; // Gives a slide its length. Each frame covers a quarter of what is left.
constexpr int snapBackFrames = 30;

const auto myPageBannerCheck = MyPagePart::Check<MyPageBannerController::Parts>("Banner");

} // namespace

void MyPageBannerController::Initialize(MyPageSceneController& home) {
    // Off until StartTweenIn's callback runs, so the resting time does not count under the cover.
    SetUpdating(false);
    for (const api::Banner& banner : home.BannerList()) pictures.push_back(home.GetBannerSprite(banner.image_url));
    if (pictures.empty()) return GetNode().SetActive(false);

    parts = BindParts<Parts>(GetNode());
    parts.touch->Clicked.Connect(&home, [&home] { home.OnClickBanner(); });
    dots = PageDots(*parts.dot, *parts.dots);
    dots.SetCount(std::ssize(pictures));
    ChangeBannerComplete();
}

void MyPageBannerController::StartTweenIn() {
    if (pictures.empty()) return;
    const auto run = [this] {
        restingSince = Clock::Time();
        SetUpdating(true);
    };
    PlayNamed(GetNode(), entryTween, {this, run});
}

int MyPageBannerController::CurrentPage() const {
    // After a snap back nextPage equals nowPage, so either branch gives the same banner.
    return isSliding && std::abs(Offset()) > PageWidth() / 2 ? nextPage : nowPage;
}

void MyPageBannerController::OnUpdate() {
    if (slideFramesLeft > 0) {
        // From 0 towards -600 the strip goes to -150, then to -262.5, and so on. It never quite
        // arrives, so the frame count ends the slide.
        SetOffset(Offset() - (Offset() - targetOffset) / 4);
        --slideFramesLeft;
    } else if (!dragStart) {
        if (isSliding) ChangeBannerComplete();
        if (Clock::Time() - restingSince > secondsBetweenChanges) ChangeBanner(1);
    }
}

void MyPageBannerController::OnDragBegin(const PointerInfo&) {
    if (pictures.size() < 2) return;
    // A drag that begins during a slide finishes that slide at once, so the offset starts from 0.
    ChangeBannerComplete();
    dragStart = Clock::Time();
}

void MyPageBannerController::OnDrag(const PointerInfo& pointer) {
    if (dragStart) SetOffset(std::clamp(Offset() + pointer.delta.x, -PageWidth(), PageWidth()));
}

void MyPageBannerController::OnDragEnd(const PointerInfo&) {
    if (!dragStart) return;
    // A quick swipe turns the page however short it is; a slow one must pass half the width. An
    // offset of 0 has no direction and cannot be a flick.
    const bool isFlick = Clock::Time() - *dragStart <= Gesture::Limits().flickTime && Offset() != 0;
    dragStart.reset();
    if (isFlick || std::abs(Offset()) > PageWidth() / 2)
        ChangeBanner(Offset() < 0 ? 1 : -1);
    else
        SnapBack();
}

int MyPageBannerController::Neighbour(int page, int direction) const {
    const int count = std::ssize(pictures);
    // Adding count keeps the sum from going negative: with 3 banners, page 0 and direction -1 give
    // (0 + 3 - 1) % 3 = 2.
    return (page + count + (direction > 0 ? 1 : -1)) % count;
}

void MyPageBannerController::ShowPicturesAround(int page) {
    parts.previous->SetSprite(pictures.at(Neighbour(page, -1)));
    parts.current->SetSprite(pictures.at(page));
    parts.next->SetSprite(pictures.at(Neighbour(page, 1)));
}

void MyPageBannerController::ChangeBannerReady(int direction, int page) {
    ShowPicturesAround(page);
    nextPage = Neighbour(page, direction);
    targetOffset = -direction * PageWidth();
}

void MyPageBannerController::ChangeBanner(int direction) {
    ChangeBannerReady(direction, nowPage);
    // With a width of 600, a slide from rest takes 600 / 15 = 40 frames, and one let go at -450
    // takes 10. Less than 15 units gives 0 frames, and the next update completes the change.
    slideFramesLeft = static_cast<int>(std::abs(targetOffset - Offset()) / unitsPerSlideFrame);
    isSliding = true;
    restingSince = Clock::Time();
    dots.SetCurrent(nextPage);
}

void MyPageBannerController::SnapBack() {
    nextPage = nowPage;
    targetOffset = 0;
    slideFramesLeft = snapBackFrames;
    isSliding = true;
    restingSince = Clock::Time();
}

void MyPageBannerController::ChangeBannerComplete() {
    nowPage = nextPage;
    slideFramesLeft = 0;
    isSliding = false;
    SetOffset(0);
    ShowPicturesAround(nowPage);
    dots.SetCurrent(nowPage);
}

} // namespace orvane
