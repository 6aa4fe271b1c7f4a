#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/TapArea.h"
#include "game/screens/home/MyPageParts.h"
#include "game/ui/paging/PageDots.h"

namespace orvane {

// The banners, which turn by themselves and can be swiped. Three pictures lie side by side on a strip: the current
// banner and its neighbours. After each slide the strip jumps back to its middle and the pictures move up.
class MyPageBannerController : public MyPagePart, public DragReceiver {
public:
    void Initialize(MyPageSceneController& home) override;
    void StartTweenIn() override;

    // The banner of which the player sees most.
    int CurrentPage() const;
    // Prepares a change from `page` to the next (1) or the previous (-1) banner, without starting the slide.
    void ChangeBannerReady(int direction, int page);

    void OnUpdate() override;
    void OnDragBegin(const PointerInfo& pointer) override;
    void OnDrag(const PointerInfo& pointer) override;
    void OnDragEnd(const PointerInfo& pointer) override;

    struct Parts {
        Part<TapArea> touch{"Mask"};
        Part<Node> strip{"Images"};
        Part<Image> previous{"PrevImage"};
        Part<Image> current{"NowImage"};
        Part<Image> next{"NextImage"};
        Part<Node> dots{"Dots"};
        Part<Node> dot{"dot"};
    };

private:
    int Neighbour(int page, int direction) const;
    void ShowPicturesAround(int page);
    void ChangeBanner(int direction);
    void SnapBack();
    void ChangeBannerComplete();

    float PageWidth() const { return parts.current.GetNode().Size().x; }
    float Offset() const { return parts.strip->Position().x; }
    void SetOffset(float x) { parts.strip->SetPosition({x, 0}); }

    Parts parts;
    PageDots dots;
    std::vector<SpritePtr> pictures;
    int nowPage = 0;
    int nextPage = 0;
    float targetOffset = 0;
    int slideFramesLeft = 0;
    bool isSliding = false; // Also in the frame after the last step, which ends the change.
    double restingSince = 0;
    std::optional<double> dragStart;
};

} // namespace orvane
