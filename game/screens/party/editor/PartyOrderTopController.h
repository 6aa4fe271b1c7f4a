#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/screens/party/PartyEdits.h"
#include "game/ui/button/ChangeButtonGroup.h"
#include "game/ui/paging/PagedStrip.h"

namespace orvane {

class CharaIconPanelController;

// The party editor's main view: one party at a time, of the quest or the PvP parties, with its totals. It pages and
// switches the mode itself, and tells of every other wish of the player by a signal. Nothing is told while a page
// slides, the mode changes or a proposal is shown.
class PartyOrderTopController : public Component {
public:
    // With the slot, as `CharaIconPanelController` counts them.
    Signal<int> SlotTapped;
    Signal<int> SlotHeld;
    Signal<> PartyListWanted;
    Signal<> SkillListWanted;
    Signal<> DissolutionWanted;
    Signal<> RecommendationWanted;

    PartyEdits& Edits() { return edits; }
    int GetDisplayPartyIndex() const { return parts.pages->CurrentPage(); }
    // Without a slide.
    void SetDisplayPartyIndex(int index);
    // Shows the party as the store has it now.
    void UpdateDisplayData();

    // Puts another party in the place of the shown one, to be looked at only, until `EndProposal`.
    void ShowProposal(const Party& proposal);
    void EndProposal();

    void OnCreate() override;

    struct Parts {
        Part<PagedStrip> pages{"Pages"};
        Part<Node> cards{"CharacterListPanel"};
        Part<Text> title{"TitleBaseTitle"};
        Part<Button> mode{"TitleBaseMain"};
        Part<Button> partyList{"ListCmnButton"};
        Part<Node> infoPanel{"PartyInfoPanel"};
        Part<Text> totalAttack{"PartyInfoPanel/TotalAttackValue"};
        Part<Text> totalHp{"PartyInfoPanel/HpValue"};
        Part<Text> supportAttack{"PartyInfoPanel/AtkValue"};
        Part<Text> supportSpeed{"PartyInfoPanel/SPDValue"};
        Part<Text> leaderSkill{"PartyInfoPanel/LeaderSkillText"};
        Part<Button> dissolve{"DissolutionButton"};
        Part<Button> recommend{"RecommendButton"};
        Part<Node> invitation{"Invitation", Presence::Optional}; // Shines round that button for an empty party.
        Part<Button> skills{"SkillButton"};
    };

private:
    bool PermitOperation() const { return !parts.pages->IsSliding() && !isSwitchingMode && !showsProposal; }
    void Bind(Button& button, std::function<void()> action);
    Handle<CharaIconPanelController> AddPanel(const char* name);
    void SlideInPage();
    void SwitchMode();
    void ShowBar();
    void ShowTotals();

    PartyEdits edits;
    Parts parts;
    std::array<Part<ChangeButton>, CommonConstant::MAP_PARTY_MAX> partyButtons;
    Handle<CharaIconPanelController> shownPanel;
    Handle<CharaIconPanelController> sparePanel; // Brings the next page in.
    bool isSwitchingMode = false;
    bool showsProposal = false;
};

} // namespace orvane
