#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/ui/Button.h"

namespace orvane {

// What the player reads on the closed cover: the story so far, a tip or a banner. It holds the cover for two seconds,
// and for as long as the player pauses.
class LoadingIllust : public Component {
public:
    // A panel with something to read, and the buttons that hold the cover for it.
    struct ReadingParts {
        Part<Text> header{"headerText"};
        Part<Text> info{"infoText"};
        Part<Button> stop{"StopButton"};
        Part<Button> load{"LoadButton"};
    };
    struct Parts {
        Part<Node> summary{"SummaryPanel"};
        Part<Image> summaryPicture{"SummaryPanel/SummaryIllust"};
        Part<Text> summaryText{"SummaryPanel/SummaryText"};
        Part<Node> tips{"TipsPanel"};
        Part<Text> tipsText{"TipsPanel/TipsText"};
        Part<Node> ads{"AdsPanel"};
        Part<Text> adsHeader{"AdsPanel/headerText"};
        Part<Image> banner{"AdsPanel/bannerImage"};
    };

    void SetNone();
    void SetSummary(SpritePtr picture, const Markup& text);
    void SetTips(const Markup& text);
    void SetAds(SpritePtr picture);

    // Whether the cover may open.
    bool IsReady() const { return !stopped && !minimumWait.IsRunning(); }
    // It is shown, and can still be paused.
    bool IsRead() const { return !fadingOut; }
    // From now on it is too late to pause.
    void BeginFadeOut() { fadingOut = true; }

    Signal<bool> StopChanged;

    void OnCreate() override;

private:
    ReadingParts BindReadingPanel(const Node& panel, std::string_view header, std::string_view info);
    void Show(Node& panel);
    Routine WaitMinimumTime();
    void SetStopped(bool value);

    Parts parts;
    std::array<ReadingParts, 2> readingPanels;
    RunningRoutine minimumWait;
    bool stopped = false;
    bool fadingOut = true;
};

} // namespace orvane
