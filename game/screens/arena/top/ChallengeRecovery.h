#pragma once

#include "engine/base/Shared.h"
#include "game/server/records/PvpRecords.h"
#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

// Asks whether to buy the challenge points back. It answers `Yes` or `No`. The arena and the shop have a content each.
class PvpTopRestChallengeRecoveryDialog : public CommonDialogBase {
public:
    static PvpTopRestChallengeRecoveryDialog& Open(const DialogContent& content, int refillsLeft);

    struct Parts {
        Part<Text> question{"DescLabel"};
        Part<Text> refillsLabel{"RestLabel"};
        Part<Text> refills{"RestNumText"};
        Part<Text> quartz{"QuartzText"};
        Part<Button> yes{"YesButton"};
        Part<Button> no{"NoButton"};
    };
};

// Opens it and, after a yes, buys the points and says so. It gives the new points, with the header's Quartz brought up
// to date, or nothing.
Task<Shared<api::PvpPoint>> SellChallengePoints(DialogContent content, int refillsLeft);

// The same in the arena, where a player to whom none can be sold reads why.
Task<Shared<api::PvpPoint>> OfferChallengeRecovery(api::PvpPoint points);

} // namespace orvane
