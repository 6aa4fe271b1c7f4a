/*
 * Turns a picked character or guardian, or the wish to dissolve a party, into a change of the
 * parties and a save. Each routine first settles whether the change may go on, waiting for the
 * player's answer where one is needed, and ends without an edit if it may not. Only then does it
 * edit and call Save, which refreshes the view and hands the request to PartySaves. The party
 * index is fixed when the routine starts, so paging during a question does not redirect the edit.
 */
#include "game/screens/party/editor/PartyMemberEditor.h"

#include "game/data/text/Localization.h"
#include "game/data/user/UserContainer.h"
#include "game/media/sound/CharacterVoice.h"
#include "game/screens/party/PartySaves.h"
#include "game/screens/party/editor/PartyOrderTopController.h"
#include "game/ui/dialog/Ask.h"

namespace orvane {

namespace {

using Verdict = PartyEdits::Verdict;

// False after a refusal or a no. `partyNo` is that of the party in which the picked character stands.
Task<bool> Clear(Verdict verdict, int partyNo) {
    const Markup& title = Localization::GetText(Labels::KEY_PARTY_TXT_20);
    // The number goes in twice, so a text can name the party in two places.
    const auto text = [partyNo](Labels label) { return Format(Localization::GetText(label), partyNo, partyNo); };
    const auto refuse = [&](Labels label) {
        return Tell({.title = title, .text = text(label), .ok = "ＯＫ", .mood = DialogMood::Worried});
    };

    switch (verdict) {
    case Verdict::Remove:
    case Verdict::Place: co_return true;
    case Verdict::AskToLeave: co_return co_await Ask({.title = title, .text = text(Labels::KEY_PARTY_TXT_21)});
    case Verdict::AskToDissolve:
        co_return co_await Ask({.title = title,
                                .text = text(Labels::KEY_PARTY_TXT_78),
                                .size = DialogSizeType::MEDIUM,
                                .mood = DialogMood::Worried});
    // The refusals wait for their message and then leave the switch for the false below, so no
    // edit follows them.
    case Verdict::RefuseRemovingFirstLeader: co_await refuse(Labels::KEY_PARTY_TXT_76); break;
    case Verdict::RefuseMovingFirstLeader: co_await refuse(Labels::KEY_PARTY_TXT_23); break;
    case Verdict::RefuseMovingLoneLeader: co_await refuse(Labels::KEY_PARTY_TXT_77); break;
    }
    co_return false;
}

} // namespace

PartyMemberEditor::PartyMemberEditor(PartyOrderTopController& editor) : editor(editor) {}

// The edit must be made before this call, since the request is built from the edits as they stand
// now.
void PartyMemberEditor::Save(int index) {
    editor->UpdateDisplayData();
    Service<PartySaves>().Add(editor->Edits().SaveRequest(index), editor->Edits().WasExchange());
}

void PartyMemberEditor::OnCreate() {
    voice = GetNode().Add<CharacterVoice>();
    Service<PartySaves>().TakenBack.Connect(this, [this] { editor->UpdateDisplayData(); });
    // The index is read when the signal fires, so the party shown at that moment is the one to be
    // dissolved.
    editor->DissolutionWanted.Connect(this, [this] { Start(Dissolve(editor->GetDisplayPartyIndex())); });
}

Routine PartyMemberEditor::JudgeCharacter(int index, int slot, std::int64_t pickedId) {
    const Verdict verdict = editor->Edits().Judge(index, slot, pickedId);
    // Indices count from 0 but the player reads numbers from 1: a character standing in the party
    // of index 2 is reported as being in party 3.
    if (!co_await Clear(verdict, editor->Edits().PlaceOf(pickedId).index + 1)) co_return;

    if (verdict == Verdict::Remove) {
        editor->Edits().RemoveCharacter(index, slot);
    } else {
        // A yes to leaving or dissolving the other party comes here too, just like a plain Place.
        editor->Edits().SetCharacter(index, slot, pickedId);
        voice->Say(*UserContainer::GetCharacter(pickedId), CommonConstant::CHARACTER_VOICE_SITUATION::PARTY);
    }
    Save(index);
}

Routine PartyMemberEditor::JudgeGuardian(int index, std::int64_t pickedId) {
    const DialogQuestion question{.title = Localization::GetText(Labels::KEY_PARTY_TXT_25),
                                  .text = Localization::GetText(Labels::KEY_PARTY_TXT_21)};
    // The question is put only for a guardian that is taken; a free one is set at once.
    if (editor->Edits().IsGuardianTaken(index, pickedId) && !co_await Ask(question)) co_return;

    editor->Edits().SetGuardian(index, pickedId);
    Save(index);
}

Routine PartyMemberEditor::Dissolve(int index) {
    const DialogQuestion question{.title = Localization::GetText(Labels::KEY_PARTY_TXT_35),
                                  .text = Format(Localization::GetText(Labels::KEY_PARTY_TXT_36), index + 1),
                                  .mood = DialogMood::Worried};
    if (!co_await Ask(question)) co_return;

    editor->Edits().Dissolve(index);
    Save(index);
}

} // namespace orvane
