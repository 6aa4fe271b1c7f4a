#pragma once

#include "engine/base/Shared.h"
#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

class CharacterData;

// Asks whether a weapon may be taken from the character who holds it.
class CharacterWeaponChangeCheck : public CommonDialogBase {
public:
    // A holder that the store does not have is shown as an empty frame.
    static Task<bool> Ask(Shared<CharacterData> holder);

    explicit CharacterWeaponChangeCheck(Shared<CharacterData> holder) : holder(std::move(holder)) {}

private:
    void Initialize() override;

    Shared<CharacterData> holder;
};

} // namespace orvane
