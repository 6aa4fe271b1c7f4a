/*
 * Draws a single party member's card and reports its taps and long presses. Initialize fills the
 * big template and InitializeSmall the small one, and both look up their parts on every call, so a
 * card can be filled again with another member. Both first choose between the filled and the empty
 * half and go on only if there is a member. OnCreate has to come before InitializeSmall, which
 * sets the button bound there.
 */
#include "game/screens/party/editor/CharacterInfoController.h"

#include "game/data/character/CharacterData.h"
#include "game/media/assets/Archives.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/growth/LimitBreakView.h"
#include "game/ui/growth/ValueTexts.h"
#include "game/ui/icon/ArchivePicture.h"
#include "game/ui/icon/CharacterIconFrame.h"
#include "game/ui/icon/CharacterMarks.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {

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

// Equals barredSlotOpacity of the guardian's slot, so that barred slots look alike; change both
// together.
constexpr float barredOpacity = 0.45f;

} // namespace

void CharacterInfoController::Initialize(const Shared<CharacterData>& member, bool isLeader) {
    const auto parts = BindParts<BigParts>(GetNode());
    parts.filled.SetActive(member != nullptr);
    parts.empty.SetActive(!member);
    // Past this point the member is read without further tests, so an empty slot must leave here.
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
    parts.empty->SetOpacity(hasLeader ? 1 : barredOpacity);
    // Only the pair of no member and no leader shuts the button. This stands before the return so
    // that filling a barred slot opens it again.
    button->SetInteractable(member || hasLeader);
    if (!member) return;

    // A frame left by an earlier call is filled again instead of a second one being stacked under
    // the same node.
    const Handle<CharacterIconFrame> icon = parts.icon->GetBelow<CharacterIconFrame>();
    (icon ? *icon : CharacterIconFrame::Create(*parts.icon)).InitializeParty(*member, partyIndex, true);
    parts.level->SetText(std::to_string(member->Level()));
    parts.attack->SetText(std::to_string(CharacterValues::Of(*member).attack));
    // The support action may be absent, so it is tested before its type is read, and 0 is passed
    // in its place.
    parts.action->SetSupportActionIcon(member->SupportAction() ? member->SupportAction()->ActionType() : 0);
}

void CharacterInfoController::OnCreate() {
    button = Part<Button>(GetNode(), "CharaIconPosition");
    button->Clicked.Connect(this, [this] { Tapped.Fire(); });
    button->SetOnLongClickEvent({this, [this](Button&) { Held.Fire(); }});
}

} // namespace orvane
