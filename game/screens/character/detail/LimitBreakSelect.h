#pragma once

#include "engine/base/Shared.h"
#include "game/ui/dialog/ChoiceDialog.h"

namespace orvane {

class CharacterData;

// The dialog in which the player chooses the material, by its id, that pays for a character's limit break.
class LimitBreakSelect : public ChoiceDialog<int> {
public:
    static LimitBreakSelect& Create(Shared<CharacterData> character);

    explicit LimitBreakSelect(Shared<CharacterData> character) : character(std::move(character)) {}

private:
    void Initialize() override;
    void FillSlot(int number, int materialId, int cost);

    Shared<CharacterData> character;
};

} // namespace orvane
