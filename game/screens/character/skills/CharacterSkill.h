#pragma once

#include "engine/base/Routine.h"
#include "engine/base/Shared.h"
#include "engine/base/Signal.h"
#include "engine/scene/Part.h"

#include <array>

namespace orvane {

class Button;
class CharacterData;
class SkillExplanation;
class SkillIconFrame;

// The detail's skill tab: eight icons, of which the selected one is explained below them. They are the leader skill,
// three special attacks, the support action and three slots for skills.
class CharacterSkill : public Component {
public:
    // A skill or special attack has changed in the store; the second only when it has risen in level.
    Signal<> Changed;
    Signal<> Enhanced;

    // Selects the leader skill. Only the player's own characters can be given anything.
    void Initialize(Shared<CharacterData> shown, bool isOwn);

    void OnCreate() override;

private:
    struct Icon {
        Part<Button> button;
        Handle<SkillIconFrame> frame;
    };

    void Select(int place);
    void Show(bool celebrates = false);
    void ShowIcon(int place, bool celebrates);
    void Explain();
    Routine Give();
    Routine Enhance();
    void Refetch();

    std::array<Icon, 8> icons;
    Handle<SkillExplanation> explanation;
    Shared<CharacterData> character;
    bool isMine = false;
    int selected = 0;
};

} // namespace orvane
