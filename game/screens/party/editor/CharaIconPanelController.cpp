/*
 * Fills one page of the party editor and turns touches on its cards into slot numbers. OnCreate
 * attaches a controller to each card's node and joins its signals to the panel's own, adding the
 * slot; Show then hands the cards their members or the empty state. The first main member is the
 * leader, and whether there is one decides if empty support and guardian slots can be tapped. The
 * cards are made once and filled anew by each Show.
 */
#include "game/screens/party/editor/CharaIconPanelController.h"

#include "game/data/character/CharacterData.h"
#include "game/data/equipment/GuardianData.h"
#include "game/data/user/Party.h"
#include "game/media/assets/Archives.h"
#include "game/screens/party/editor/GuardianInfoController.h"
#include "game/server/CommonConstant.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/growth/LimitBreakView.h"
#include "game/ui/growth/ValueTexts.h"
#include "game/ui/icon/ArchivePicture.h"
#include "game/ui/icon/CharacterIconFrame.h"
#include "game/ui/icon/CharacterMarks.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {

// One member's card in the party editor: a big one for a main slot, a small one for a support.
class CharacterInfoController : public Component {
public:
    Signal<> Tapped;
    Signal<> Held;

    // Each for its own template. An absent member is an empty slot.
    void Initialize(const Shared<CharacterData>& member, bool isLeader);
    // An empty one takes no taps while the party has no leader.
    void InitializeSmall(const Shared<CharacterData>& member, int partyIndex, bool hasLeader);

    void OnCreate() override;

private:
    Part<Button> button;
};

namespace {

struct BigParts {
    Part<Node> filled{"Character"};
    Part<Node> empty{"Empty"};
    Part<Image> ground{"BackColor"};
    Part<CharacterImageDisplayController> picture{"CharaImage"};
    Part<Node> leaderMark{"LeaderMark"};
    Part<RarityImageController> stars{"Rarity"};
    Part<AttributeAndWeaponIconController> kind{"Kind"};
    Part<Text> name{"NameText"};
    Part<Text> level{"LvText2"};
    ValueTexts values{"HPText", "ATKText", "SPDText"};
    Part<Node> limitBreaks{"LimitBreak"};
    RarityFrames frames;
};

struct SmallParts {
    Part<Node> filled{"Character"};
    Part<Node> empty{"Empty"};
    Part<Node> icon{"CharaIconParent"};
    Part<Text> level{"LvText2"};
    Part<Text> attack{"ATKText"};
    Part<SupportActionIconController> action{"SupportAction"};
};

const auto bigCheck = PartsCheck::Of<BigParts>(Archives::party, "PartyMainCard");
const auto smallCheck = PartsCheck::Of<SmallParts>(Archives::party, "PartySupportCard");
const auto guardianCheck = PartsCheck::Of<GuardianInfoController::Parts>(Archives::party, "PartyGuardianCard");

constexpr int mainSlots = CommonConstant::PARTY_MAIN_CHARACTER_MAX;

} // namespace

// Shows either the filled or the empty half. An absent member ends the work there, before anything
// is read from it, so the remaining parts keep what the last member left in them.
void CharacterInfoController::Initialize(const Shared<CharacterData>& member, bool isLeader) {
    const auto parts = BindParts<BigParts>(GetNode());
    parts.filled.SetActive(member != nullptr);
    parts.empty.SetActive(!member);
    if (!member) return;

    ShowSprite(parts.ground, SpriteConstant::GetCharacterIconBgSpriteName(member->Attribute()));
    parts.picture->SetCharacterImage(member->ResourcePath(), SpriteConstant::CharIcon::Vertical);
    parts.leaderMark.SetActive(isLeader);
    parts.stars->Initialize(member->Rarity());
    parts.kind->SetAttributeAndWeaponTypeIconImage(member->Attribute(), member->WeaponCategory());
    parts.name->SetText(member->Name());
    parts.level->SetText(std::to_string(member->Level()));
    parts.values.Show(CharacterValues::Of(*member));
    ShowLimitBreakMarks(*parts.limitBreaks, member->UpperCount(), member->UpperLimit());
    parts.frames.Show(member->Rarity());
}

void CharacterInfoController::InitializeSmall(const Shared<CharacterData>& member, int partyIndex, bool hasLeader) {
    const auto parts = BindParts<SmallParts>(GetNode());
    parts.filled.SetActive(member != nullptr);
    parts.empty.SetActive(!member);
    // Opacity and taps are set before the early return, so a card that was barred while empty
    // opens again once it gets a member. Without a leader an empty card is dimmed and shut, while
    // a filled one can still be tapped.
    parts.empty->SetOpacity(hasLeader ? 1 : barredSlotOpacity);
    button->SetInteractable(member || hasLeader);
    if (!member) return;

    // Show runs again at every refresh, so the frame of an earlier run is reused; creating one
    // each time would pile them up under the same parent.
    const Handle<CharacterIconFrame> icon = parts.icon->GetBelow<CharacterIconFrame>();
    (icon ? *icon : CharacterIconFrame::Create(*parts.icon)).InitializeParty(*member, partyIndex, true);
    parts.level->SetText(std::to_string(member->Level()));
    parts.attack->SetText(std::to_string(CharacterValues::Of(*member).attack));
    parts.action->SetSupportActionIcon(member->SupportAction() ? member->SupportAction()->ActionType() : 0);
}

// InitializeSmall works on this button, so it must be bound before the first Show. The same button
// serves a filled and an empty card.
void CharacterInfoController::OnCreate() {
    button = Part<Button>(GetNode(), "CharaIconPosition");
    button->Clicked.Connect(this, [this] { Tapped.Fire(); });
    button->SetOnLongClickEvent({this, [this](Button&) { Held.Fire(); }});
}

void CharaIconPanelController::Show(const Party& party, int partyIndex) {
    const bool hasLeader = party.mainParty.at(0) != nullptr;
    // Main and support cards share one array, the supports after the mains: with three main slots,
    // slot 1 fills cards 1 and 4. Only slot 0 of the main party counts as the leader.
    for (int slot = 0; slot < mainSlots; ++slot) {
        cards[slot]->Initialize(party.mainParty.at(slot), slot == 0);
        cards[mainSlots + slot]->InitializeSmall(party.subParty.at(slot), partyIndex, hasLeader);
    }

    const Shared<GuardianData>& guardian = party.guardian;
    // The id 0 alone selects the empty state, so the texts may stay blank.
    if (!guardian) return guardianCard->Initialize(0, "", "", "", !hasLeader);
    guardianCard->Initialize(guardian->UserGuardianId(), guardian->ResourcePath(), std::to_string(guardian->GetLevel()),
                             std::to_string(guardian->GetShield()), !hasLeader);
}

// Reaches the buttons found below the panel at the time of the call, the guardian's included. It
// goes through SetEnabled, whereas the cards bar an empty slot through SetInteractable.
void CharaIconPanelController::InputActive(bool active) {
    for (const Handle<Button>& button : GetNode().GetAllBelow<Button>()) button->SetEnabled(active);
}

void CharaIconPanelController::OnCreate() {
    // Slots count from 0 but node names from 1: slot 0 is CharacterFrame1, and with three main
    // slots, slot 3 is CharacterSmallFrame1. The handlers capture the slot by value, since the
    // loop variable is gone when a tap comes.
    for (int slot = 0; slot < guardianSlot; ++slot) {
        const std::string name = slot < mainSlots ? fmt::format("CharacterFrame{}", slot + 1)
                                                  : fmt::format("CharacterSmallFrame{}", slot - mainSlots + 1);
        cards[slot] = Part<Node>(GetNode(), name)->Add<CharacterInfoController>();
        cards[slot]->Tapped.Connect(this, [this, slot] { Tapped.Fire(slot); });
        cards[slot]->Held.Connect(this, [this, slot] { Held.Fire(slot); });
    }
    guardianCard = Part<Node>(GetNode(), "GuardianFrame")->Add<GuardianInfoController>();
    guardianCard->InitializeOnClick({this, [this] { Tapped.Fire(guardianSlot); }},
                                    {this, [this] { Held.Fire(guardianSlot); }});
}

} // namespace orvane
