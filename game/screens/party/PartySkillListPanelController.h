#pragma once

#include "engine/base/Shared.h"
#include "engine/base/Signal.h"
#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/ui/Button.h"

namespace orvane {

class CharacterData;
class GuardianData;
class SkillPopupController;
struct Party;
struct SkillDescription;

// All that one party can do, on one sheet: its leader skill, each main member's special attacks, skills and weapon
// skills, the guardian's gear abilities and the supports' actions. A tap on an icon tells more.
class PartySkillListPanelController : public Component {
public:
    // The player wants to go back to the editor.
    Signal<> Ended;

    void Initialize(const Party& party, int partyNo);

    void OnCreate() override;

    struct Parts {
        Part<Text> partyName{"PartyName"};
        Part<Node> leaderIcon{"LeaderSkill/SkillIcon"};
        Part<Text> leaderSkillName{"LeaderSkillText"};
        Part<Text> leaderSkillText{"LeaderSkillContents"};
        Part<Node> gear{"Gear"};
        Part<Node> supports{"Support/Icon"};
        Part<Node> popupA{"SkillPopupA"};
        Part<Node> popupB{"SkillPopupB"};
        Part<Button> back{"SkillButton"};
    };

private:
    void ShowLeaderSkill(const Shared<CharacterData>& leader);
    void ShowMember(int slot, const Shared<CharacterData>& member);
    void ShowGear(const Shared<GuardianData>& guardian);
    void ShowSupport(int position, const Shared<CharacterData>& member);
    // The button at that position of a group opens the popup; without a description it is hidden.
    void Offer(const Node& group, int position, SkillPopupController& popup, Vec2 place,
               std::optional<SkillDescription> description);

    Parts parts;
    Handle<SkillPopupController> memberPopup;
    Handle<SkillPopupController> sidePopup;
};

} // namespace orvane
