/*
 * Joins the pieces of the party screen: it creates the editor, the member editor, the automatic
 * order and the skill list, and turns the editor's signals into lists, details and panel changes.
 * Tapping a slot opens a list over the screen, and holding it opens the detail. A pick closes the
 * list first and then goes to the member editor with the party and slot for which the list was
 * opened. What is displayed is redrawn through the editor's UpdateDisplayData.
 */
#include "game/screens/party/MainPartyBasePanelController.h"

#include "engine/scene/Template.h"
#include "engine/ui/TapArea.h"
#include "game/data/character/CharacterData.h"
#include "game/data/equipment/GuardianData.h"
#include "game/data/text/Localization.h"
#include "game/media/assets/Archives.h"
#include "game/screens/character/detail/CharacterDetail.h"
#include "game/screens/character/list/StrengthMainController.h"
#include "game/screens/equipment/guardian/GuardianDetail.h"
#include "game/screens/party/AutoOrderController.h"
#include "game/screens/party/PartyListPanelController.h"
#include "game/screens/party/PartySkillListPanelController.h"
#include "game/screens/party/editor/CharaIconPanelController.h"
#include "game/screens/party/editor/PartyMemberEditor.h"
#include "game/screens/party/editor/PartyOrderTopController.h"
#include "game/shell/menu/CommonHeader.h"

namespace orvane {

namespace {

constexpr char templateName[] = "MainPartyBasePanel";
const auto mainPartyBasePanelCheck = PartsCheck::Of<MainPartyBasePanelController::Parts>(Archives::party, templateName);

constexpr int guardianSlot = CharaIconPanelController::guardianSlot;

// Without a header the title is simply not set.
void SetHeaderTitle(Labels label) {
    if (const Handle<CommonHeader> header = CommonHeader::Instance())
        header->SetSceneName(Localization::GetText(label));
}

} // namespace

MainPartyBasePanelController& MainPartyBasePanelController::Create(Node& canvas) {
    return Instantiate(templateName, canvas).Add<MainPartyBasePanelController>();
}

// Undoes what opening a list did: it removes the backing node kept by OpenList and restores the
// party title. Both pick callbacks call it, so it relies on a list being open.
void MainPartyBasePanelController::CloseList() {
    list->Destroy();
    editor->UpdateDisplayData();
    SetHeaderTitle(Labels::KEY_PARTY_TITLE);
}

void MainPartyBasePanelController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    // The editor has to come first, since the member editor and the automatic order are both
    // constructed with it, and the latter with the member editor too.
    editor = parts.editor->Add<PartyOrderTopController>();
    members = GetNode().Add<PartyMemberEditor>(*editor);
    parts.editor->Add<AutoOrderController>(*editor, *members);
    skillList = parts.skillList->Add<PartySkillListPanelController>();

    // The guardian's slot shares the signals of the characters' slots and is told apart only by
    // its number, here and when a slot is held.
    editor->SlotTapped.Connect(
        this, [this](int slot) { slot == guardianSlot ? OpenGuardianList() : OpenCharacterList(slot); });
    editor->SlotHeld.Connect(
        this, [this](int slot) { slot == guardianSlot ? OpenGuardianDetail() : OpenCharacterDetail(slot); });
    editor->PartyListWanted.Connect(this, [this] { PartyListPanelController::Open(editor->Edits()); });
    editor->SkillListWanted.Connect(this, [this] { ShowSkillList(true); });
    skillList->Ended.Connect(this, [this] { ShowSkillList(false); });
}

void MainPartyBasePanelController::OpenCharacterList(int slot) {
    // Captured by the callback below, so the pick goes to the party for which the list was opened
    // rather than to whichever is displayed later.
    const int index = editor->GetDisplayPartyIndex();
    const Shared<CharacterData> member = editor->Edits().MemberAt(index, slot);
    const auto picked = [this, index, slot](std::int64_t id) {
        CloseList();
        members->PickCharacter(index, slot, id);
    };
    // An empty slot passes 0 as the id of the present member. OpenList also sets the node that
    // CloseList will destroy once a character is picked.
    StrengthMainController::Create(OpenList("CharacterList"))
        .InitializeCharacter(GetNode(), index, member ? member->UserCharacterId() : 0, {this, picked});
    SetHeaderTitle(Labels::KEY_PARTY_TXT_81);
}

void MainPartyBasePanelController::OpenGuardianList() {
    const int index = editor->GetDisplayPartyIndex();
    // The guardian belongs to the party as a whole, so unlike for a character no slot is needed,
    // neither here nor when the pick is passed on.
    const Shared<GuardianData> guardian = editor->Edits().At(index).guardian;
    const auto picked = [this, index](std::int64_t id) {
        CloseList();
        members->PickGuardian(index, id);
    };
    StrengthMainController::Create(OpenList("GuardianList"))
        .InitializeGuardian(GetNode(), guardian ? guardian->UserGuardianId() : 0, {this, picked});
    SetHeaderTitle(Labels::KEY_PARTY_TXT_82);
}

// It keeps every touch from the editor, and so also the flicks.
Node& MainPartyBasePanelController::OpenList(std::string name) {
    Node& backing = GetNode().AddChild(std::move(name));
    backing.SetPlacement(Placement::Filling());
    backing.Add<TapArea>();
    // Remembered for CloseList, which takes away the list by destroying this node.
    list = backing;
    return backing;
}

void MainPartyBasePanelController::OpenCharacterDetail(int slot) {
    // Holding an empty slot does nothing. Otherwise the detail gets a list of just this one
    // member, and a callback that redraws the editor.
    if (const auto member = editor->Edits().MemberAt(editor->GetDisplayPartyIndex(), slot))
        CharacterDetail::Open(GetNode(), {member}, Refresher());
}

void MainPartyBasePanelController::OpenGuardianDetail() {
    if (const auto guardian = editor->Edits().At(editor->GetDisplayPartyIndex()).guardian)
        GuardianDetail::Open(GetNode(), {guardian}, Refresher());
}

// Editor and skill list take turns, so that exactly one of the two nodes is switched on after each
// call.
void MainPartyBasePanelController::ShowSkillList(bool shown) {
    parts.editor.SetActive(!shown);
    parts.skillList.SetActive(shown);
    const int index = editor->GetDisplayPartyIndex();
    // Filled anew at each showing, so the list follows the party as it stands now. The index
    // counts from 0 and the number passed beside it from 1: the party at index 0 is passed as 1.
    if (shown) skillList->Initialize(editor->Edits().At(index), index + 1);
}

// The id is ignored, because the whole display is redrawn whichever character or guardian the
// detail reports.
Callback<std::int64_t> MainPartyBasePanelController::Refresher() {
    return {this, [this](std::int64_t) { editor->UpdateDisplayData(); }};
}

} // namespace orvane
