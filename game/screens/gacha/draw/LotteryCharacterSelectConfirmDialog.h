#pragma once

#include "game/ui/dialog/CommonDialogs.h"

namespace orvane {

// Shows the picked character once more, and warns if the player has it already.
class LotteryCharacterSelectConfirmDialog final : public CommonDialogYesNo {
public:
    explicit LotteryCharacterSelectConfirmDialog(std::int64_t characterId) : characterId(characterId) {}

private:
    void Initialize() override;

    std::int64_t characterId;
};

} // namespace orvane
