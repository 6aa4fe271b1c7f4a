/*
 * Builds the party panel by copying two patterns, one for units and one for weapons, and filling
 * the copies from the party record and the master data. Show makes a unit and a weapon for each
 * place, main members before support, and a last unit for the guardian. ShowOwn prepares a changed
 * copy of the record, runs Show on it and then edits the nodes that Show has left, finding them by
 * parent and name.
 */
#include "game/screens/friends/detail/PlayerDetailViewParty.h"

#include "engine/base/FindOrNull.h"
#include "game/data/character/CharacterData.h"
#include "game/data/growth/CharacterStatusCalculator.h"
#include "game/data/master/MasterContainer.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/PathConstant.h"
#include "game/server/CommonConstant.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/CharacterIconFrame.h"
#include "game/ui/icon/CommonIconFrameCharacter.h"
#include "game/ui/icon/ShowSprite.h"
#include "game/ui/icon/WeaponIconFrame.h"

namespace orvane {
namespace {

using PathConstant::Common::Dialog::PlayerDetail;

struct UnitSlot {
    Part<Node> icon{"IconPanel"};
    Part<Node> label{"Label"};
    Part<Text> level{"NumText"};
};

struct WeaponSlot {
    Part<Node> icon{"IconPanel"};
    Part<Node> empty{"EmptyIconPanel"};
    Part<Image> emptyIcon{"EmptyIcon"};
    Part<Node> figures{"Figures"};
    Part<Text> attack{"AttackText"};
    std::array<Part<Image>, 3> skills{Part<Image>("SkillIcon1"), Part<Image>("SkillIcon2"), Part<Image>("SkillIcon3")};
};

const auto playerDetailViewPartyChecks = {
    PartsCheck::Of<PlayerDetailViewParty>(PlayerDetail::Path, PlayerDetail::AssetDialog, "PartyInfo"),
    PartsCheck::Of<UnitSlot>(PlayerDetail::Path, PlayerDetail::AssetDialog, "UnitContent"),
    PartsCheck::Of<WeaponSlot>(PlayerDetail::Path, PlayerDetail::AssetDialog, "WeaponContent")};

// The copies pile up beside the pattern: Show does not clear earlier ones, so a second call on one
// instance would double the rows. The name matters later, as ShowOwn finds "MemberGuardian" by it.
template <class Slot> Slot AddSlot(const Node& pattern, std::string name) {
    Node& copy = pattern.Copy();
    copy.SetName(std::move(name));
    copy.SetActive(true);
    return BindParts<Slot>(copy);
}

// Neither ShowMember nor ShowGuardian turns the label and the level on again. That works because
// the slot is a fresh copy.
void ShowNobody(const UnitSlot& slot) {
    CommonIconFrameCharacter::Create(*slot.icon).SetEmpty();
    slot.label.SetActive(false);
    slot.level.SetActive(false);
}

void ShowMember(const UnitSlot& slot, const api::PlayerPartyCharacter& member) {
    const auto master = MasterContainer::GetCharacterMaster(member.character_id);
    if (!master) return ShowNobody(slot);
    CharacterIconFrame::Create(*slot.icon).Initialize(CharacterData(master));
    slot.level->SetText(std::to_string(member.character_level));
}

void ShowGuardian(const UnitSlot& slot, const api::PlayerParty& party) {
    // A master that is not null means that the guardian list has a first entry, so front() below
    // needs no check of its own.
    const auto master = PlayerDetailViewParty::GuardianOf(party);
    if (!master) return ShowNobody(slot);
    const auto icon = AppAssetManager::GetAsset<Sprite>(master->resource_path, SpriteConstant::GuardianIcon::Square);
    CommonIconFrameCharacter::Create(*slot.icon).SetDefault(*master, icon, CommonIconFrameCharacter::Role::Guardian);
    slot.level->SetText(std::to_string(party.guardian_list.front().guardian_level));
}

// Without a weapon it shows the kind that the member could hold.
void ShowWeapon(const WeaponSlot& slot, const api::PlayerPartyCharacter& member) {
    // Armed means that the weapon has a master row, not merely an id. A weapon unknown to this
    // client is drawn as the empty panel, with "---" for its attack.
    const bool isArmed = bool(MasterContainer::GetWeaponMaster(member.weapon_id));
    const auto holder = MasterContainer::GetCharacterMaster(member.character_id);
    if (isArmed) WeaponIconFrame::Create(*slot.icon).InitializeOther({.weapon_id = member.weapon_id});
    slot.empty.SetActive(!isArmed);
    ShowSprite(slot.emptyIcon, holder ? SpriteConstant::GetWeaponSpriteName(holder->weapon_category) : "");
    slot.attack->SetText(isArmed ? std::to_string(member.weapon_attack) : "---");
    for (std::size_t index = 0; index < slot.skills.size(); ++index)
        ShowSprite(slot.skills[index], PlayerDetailViewParty::WeaponSkillSprite(member, index));
}

} // namespace

void PlayerDetailViewParty::Show(const api::PlayerParty& party) const {
    const auto skill = MasterContainer::GetLeaderSkillMaster(party.leader_skill_id);
    attack->SetText(std::to_string(party.total_attack));
    hp->SetText(std::to_string(party.total_hp));
    leaderSkill->SetText(skill ? skill->name : "なし");

    for (const auto& [role, members] :
         {std::pair{"Main", &party.main_character_list}, {"Support", &party.support_character_list}})
        for (int index = 0; index < CommonConstant::PARTY_MAIN_CHARACTER_MAX; ++index) {
            // Slots count from 1 and node names from 0, so slot 1 lands in "MemberMain_0". An
            // unfilled slot becomes a default record, which spares the helpers a null case.
            const api::PlayerPartyCharacter* found = GetPlayerPartyCharacter(index + 1, *members);
            const api::PlayerPartyCharacter member = found ? *found : api::PlayerPartyCharacter();
            ShowMember(AddSlot<UnitSlot>(*unitSlot, fmt::format("Member{}_{}", role, index)), member);
            ShowWeapon(AddSlot<WeaponSlot>(*weaponSlot, fmt::format("Weapon{}_{}", role, index)), member);
        }
    ShowGuardian(AddSlot<UnitSlot>(*unitSlot, "MemberGuardian"), party);
}

void PlayerDetailViewParty::ShowOwn(const api::PlayerParty& party, std::int64_t userId) const {
    // The caller's record stays as it is; the new totals and slot numbers go into this copy.
    api::PlayerParty shown = party;
    shown.total_attack = CharacterStatusCalculator::CalcPartyAtk(party, userId, {});
    shown.total_hp = CharacterStatusCalculator::CalcPartyHp(party, userId, {});
    // The numbers follow the position in the list: members listed with slots 1 and 3 become 1 and
    // 2, so Show finds them side by side and the empty place moves to the end.
    for (auto* members : {&shown.main_character_list, &shown.support_character_list})
        for (int slotNo = 0; api::PlayerPartyCharacter & member : *members) member.slot_no = ++slotNo;
    Show(shown);

    // This has to come after Show, which makes the copies. It goes through every child of the
    // list, the pattern too, and binds each as a WeaponSlot.
    for (const Node* slot : weaponSlot->Parent()->Children()) BindParts<WeaponSlot>(*slot).figures.SetActive(false);
    if (!GuardianOf(party)) Part<Node>(*unitSlot->Parent(), "MemberGuardian")->Destroy();
}

// The pointer leads into the list, so it lasts no longer than the list does and can go stale when
// that grows.
const api::PlayerPartyCharacter*
PlayerDetailViewParty::GetPlayerPartyCharacter(int slotNo, const std::vector<api::PlayerPartyCharacter>& list) {
    return FindOrNull(list, slotNo, &api::PlayerPartyCharacter::slot_no);
}

// The first entry alone counts. Null comes back for an empty list and for a guardian without a
// master row.
MasterRow<api::CacheMasterGuardian> PlayerDetailViewParty::GuardianOf(const api::PlayerParty& party) {
    return party.guardian_list.empty() ? nullptr
                                       : MasterContainer::GetGuardianMaster(party.guardian_list.front().guardian_id);
}

std::string_view PlayerDetailViewParty::WeaponSkillSprite(const api::PlayerPartyCharacter& member, std::size_t index) {
    // A weapon with two skills fails the bounds test at index 2, so the third icon gets the sprite
    // of type 0, as does a skill without a master row.
    const bool hasOne = member.weapon_id != 0 && index < member.weapon_skill_id.size();
    const auto skill = hasOne ? MasterContainer::GetWeaponSkillMaster(member.weapon_skill_id[index]) : nullptr;
    return SpriteConstant::GetWeaponSkillTypeSpriteName(skill ? skill->skill_type : 0);
}

} // namespace orvane
