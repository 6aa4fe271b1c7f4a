/*
 * Fills an icon frame for a character, a guardian or a gacha result. OnCreate binds the parts and
 * gets the frame and badge components that the other methods work on. Each filling sets the plain
 * frame and hides the marks before it shows its own, so an icon used again keeps no mark of its
 * last entry. ArchivePicture brings the picture, at once or after a load.
 */
#include "game/ui/icon/CharacterIconFrame.h"

#include "engine/scene/Template.h"
#include "game/data/character/CharacterData.h"
#include "game/data/equipment/GuardianData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/user/UserContainer.h"
#include "game/server/records/GachaRecords.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ArchivePicture.h"
#include "game/ui/icon/PartyBadge.h"

namespace orvane {

namespace {

constexpr int guardianRarity = 5;

// Empty unless the first reward for a duplicate is a limit-break item.
std::string_view ItemMarkOf(const api::GachaResult& result) {
    if (result.overlap_item_list.empty()) return {};
    const api::RewardArray& reward = result.overlap_item_list.front();
    if (reward.type != CommonConstant::RESOURCE_TYPE::MATERIAL) return {};
    switch (reward.id) {
    case 4001: return "cmnicn_lbitem_s";
    case 4002: return "cmnicn_lbitem_m";
    case 4003: return "cmnicn_lbitem_l";
    default: return {};
    }
}

} // namespace

CharacterIconFrame& CharacterIconFrame::Create(Node& parent) {
    return CommonIconFrameCharacter::Create(parent).GetNode().Add<CharacterIconFrame>();
}

void CharacterIconFrame::Initialize(const CharacterData& character) {
    ShowCharacter(*character.MasterData());
}

void CharacterIconFrame::InitializeList(const CharacterData& character) {
    // Must come first, as it hides the badge and the new mark that the next lines may show.
    Initialize(character);
    badge->Show(character.QuestPartyNo(), character.PvpPartyNo());
    frame->ShowNew(character.NewFlag());
}

void CharacterIconFrame::InitializeParty(const CharacterData& character, int partyIndex, bool supportIcon) {
    Initialize(character);
    // The index counts from 0 and the parties from 1, so index 2 stands for party 3. For a support
    // the badge stays hidden, as Initialize left it.
    if (!supportIcon) badge->Show(character.QuestPartyNo(), character.PvpPartyNo(), partyIndex + 1);
    parts.levelNumber->SetText(std::to_string(character.Level()));
}

void CharacterIconFrame::InitializeGachaResult(const api::GachaResult& result) {
    ShowCharacter(*MasterContainer::GetCharacterMaster(result.character_id));
    frame->ShowNew(result.new_flag == 1);
    parts.rareEffect.SetActive(false);
    const std::string_view mark = ItemMarkOf(result);
    // ShowCharacter has already hidden the item, so nothing is left to do without a mark. Material
    // 4002 goes on and shows "cmnicn_lbitem_m".
    if (mark.empty()) return;
    parts.item->SetSprite(mark);
    parts.item.SetActive(true);
}

void CharacterIconFrame::InitializeGuardian(const GuardianData& guardian, bool isLevelUp) {
    frame->SetDefault(*guardian.MasterData(), nullptr);
    // Guardians share the character frame of this one rarity, whatever their master data hold.
    frame->SetCharacterFrame(guardianRarity);
    HideMarks();
    // After HideMarks, which would switch the level-up mark off again.
    frame->ShowLevelUp(isLevelUp);
    ArchivePicture::Show(*parts.icon, guardian.ResourcePath(), SpriteConstant::GuardianIcon::Square);
}

void CharacterIconFrame::SetEmpty(bool isEmpty) {
    parts.filled.SetActive(!isEmpty);
    parts.empty.SetActive(isEmpty);
}

void CharacterIconFrame::SetRareEffect(const Template& effect) {
    // Without a sprite the image itself is disabled, while its node is still activated to carry
    // the effect.
    parts.rareEffect->SetEnabled(parts.rareEffect->GetSprite() != nullptr);
    parts.rareEffect.SetActive(true);
    effect.Instantiate(parts.rareEffect.GetNode());
}

void CharacterIconFrame::OnCreate() {
    parts = BindParts<CommonIconFrameCharacter::Parts>(GetNode());
    // An icon made by Create already has this component; on another node it is added here.
    frame = GetNode().GetOrAdd<CommonIconFrameCharacter>();
    badge = parts.partyNumber.GetNode().GetOrAdd<PartyBadge>();
}

void CharacterIconFrame::ShowCharacter(const api::CacheMasterCharacter& master) {
    frame->SetDefault(master, nullptr);
    HideMarks();
    ArchivePicture::Show(*parts.icon, UserContainer::GetCharacterKeyIcon(master.character_id),
                         SpriteConstant::CharIcon::Square);
}

void CharacterIconFrame::HideMarks() {
    badge->Hide();
    parts.newMark.SetActive(false);
    parts.level.SetActive(false);
    parts.levelUp.SetActive(false);
    parts.item.SetActive(false);
}

} // namespace orvane
