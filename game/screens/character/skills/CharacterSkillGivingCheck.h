#pragma once

#include "engine/base/Shared.h"
#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

class CharacterSkillData;

// Shows the skill in a slot beside the one that a material would put there, and asks.
class CharacterSkillGivingCheck : public CommonDialogBase {
public:
    // `present` is absent for an empty slot.
    static Task<bool> Ask(Shared<const CharacterSkillData> present, int materialId);

    CharacterSkillGivingCheck(Shared<const CharacterSkillData> present, int materialId)
        : present(std::move(present)), materialId(materialId) {}

private:
    void Initialize() override;

    Shared<const CharacterSkillData> present;
    int materialId;
};

} // namespace orvane
