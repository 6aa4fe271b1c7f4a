#pragma once

#include "engine/base/Shared.h"
#include "game/data/character/CharacterValues.h"
#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

// The dialog in which the player chooses the material that pays for a character's limit break. The choice leads on to
// `LimitBreakExecute`.
class LimitBreakSelect : public CommonDialogBase {
public:
    // `done` runs after a limit break, with the values from before.
    static void Open(Shared<CharacterData> character, Callback<CharacterValues> done);

    LimitBreakSelect(Shared<CharacterData> character, Callback<CharacterValues> done)
        : character(std::move(character)), done(std::move(done)) {}

private:
    void Initialize() override;
    void FillSlot(int number, int materialId, int cost);

    Shared<CharacterData> character;
    Callback<CharacterValues> done;
};

} // namespace orvane
