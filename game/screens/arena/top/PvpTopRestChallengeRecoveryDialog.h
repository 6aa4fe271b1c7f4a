#pragma once

#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

// Asks whether to buy the challenge points back. It answers `Yes` or `No`.
class PvpTopRestChallengeRecoveryDialog : public CommonDialogBase {
public:
    static PvpTopRestChallengeRecoveryDialog& Open(int refillsLeft, std::int64_t heldQuartz);

private:
    void SetContent(int refillsLeft, std::int64_t heldQuartz);
};

} // namespace orvane
