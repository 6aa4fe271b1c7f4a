#pragma once

#include "engine/base/Handle.h"
#include "engine/base/Routine.h"
#include "engine/scene/Component.h"

namespace orvane {

class CharacterVoice;
class PartyOrderTopController;

// Carries out the player's picks for a party's slots, and its dissolution: it asks or refuses where another party would
// suffer, changes the parties, and saves. Each edit names its party, whichever page is shown by the time it is
// answered.
class PartyMemberEditor : public Component {
public:
    explicit PartyMemberEditor(PartyOrderTopController& editor);

    void PickCharacter(int index, int slot, std::int64_t pickedId) { Start(JudgeCharacter(index, slot, pickedId)); }
    void PickGuardian(int index, std::int64_t pickedId) { Start(JudgeGuardian(index, pickedId)); }
    // Shows an edited party and sends it. Of another party that the edit has changed, the server knows by the same
    // rules.
    void Save(int index);

    void OnCreate() override;

private:
    Routine JudgeCharacter(int index, int slot, std::int64_t pickedId);
    Routine JudgeGuardian(int index, std::int64_t pickedId);
    Routine Dissolve(int index);

    Handle<PartyOrderTopController> editor;
    Handle<CharacterVoice> voice;
};

} // namespace orvane
