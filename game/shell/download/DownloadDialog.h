#pragma once

#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

// Shows how far a download has got. It has no buttons: whoever shows it removes it.
class DownloadDialog : public CommonDialogBase {
public:
    static constexpr char contentTemplate[] = "BunchDownloadDialog";

    struct Parts {
        Part<Text> mainText{"MainText"};
        Part<Node> subText{"SubText"};
        Part<Slider> slider{"DownloadSlider"};
        Part<Text> percent{"DownloadText"};
        Part<Button> yes{"YesButton"};
        Part<Button> no{"NoButton"};
        Part<Button> ok{"OkButton"};
    };

    // On no layer until `Show`.
    static DownloadDialog& Create();

    void SetMainText(std::string_view text) { parts.mainText->SetText(text); }
    // From 0 to 1.
    void SetProgress(float share);

protected:
    void Initialize() override;

    Parts parts;
};

} // namespace orvane
