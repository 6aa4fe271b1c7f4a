#pragma once

#include "game/server/records/ResultRecords.h"
#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

// The choice of a yell. A kind of which none is left today cannot be pressed.
class YellSendModalController : public CommonDialogBase {
public:
    // Its answers, beside `Closed`.
    static constexpr DialogAnswer nice = DialogAnswer::Yes;
    static constexpr DialogAnswer strong = DialogAnswer::Other;

    static YellSendModalController& Open(const std::vector<api::YellPoint>& yells);

private:
    void SetContent(const std::vector<api::YellPoint>& yells);
};

} // namespace orvane
