/*
 * Fills the cards that describe a party on a map, either from the player's sortie records or from
 * an enemy party. A card binds its parts, writes name, attack and HP, and then copies its cell
 * model once per slot; each copy becomes a unit that draws one member. Members are only references
 * by owner and record id, so they are looked up in the lists that the caller passes in, and one
 * that cannot be found reaches its unit as null. The status mark is a separate step after
 * Initialize, since it needs the bound parts and, for defence maps, the stored party number.
 */
#include "game/screens/quest/map/QuestMapPartyContent.h"

#include "engine/base/FindOrNull.h"
#include "game/data/character/CharacterData.h"
#include "game/data/character/CharacterGrowth.h"
#include "game/data/growth/CharacterStatusCalculator.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/quest/MapPartyData.h"
#include "game/data/text/Localization.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/screens/quest/helper/HelperCard.h"
#include "game/server/records/PartyRecords.h"
#include "game/ui/SpriteConstant.h"

namespace orvane {

namespace {

using Role = CommonIconFrameCharacter::Role;

const auto questMapPartyUnitCheck =
    PartsCheck::Of<QuestMapPartyUnit::Parts>(Archives::questMap, "QuestMapPartyContent", "Unit");

SpritePtr IconIn(const std::string& archive) {
    return AppAssetManager::GetAsset<Sprite>(archive, SpriteConstant::CharIcon::Square);
}

} // namespace

// Sets up the empty state, so that each Initialize can simply return for an empty slot. It has to
// have run before them, as they use the frame and the parts without a check.
void QuestMapPartyUnit::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    frame = CommonIconFrameCharacter::Create(*parts.slot);
    frame->SetEmpty();
    parts.level.SetActive(false);
    parts.attack.SetActive(false);
    parts.speed.SetActive(false);
}

// A character without master data ends here as well, because ShowCharacter then empties the frame
// and returns false. So no level is shown without an icon.
void QuestMapPartyUnit::Initialize(const api::UserCharacter* character, Role role) {
    if (!character || !ShowCharacter(*frame, character->character_id, role)) return;
    ShowLevel(character->level);

    // The speed is tied to the attack: with an attack of 0 both stay hidden, whatever the speed
    // is.
    const int attack = CharacterData::GetUserCharacterAttack(*character);
    parts.attack.SetActive(attack > 0);
    parts.speed.SetActive(attack > 0);
    parts.attackText->SetText(std::to_string(attack));
    parts.speedText->SetText(std::to_string(CharacterStatusCalculator::GetCharacterSpeed(*character)));
}

// A guardian gets a level only; attack and speed keep the hidden state from OnCreate.
void QuestMapPartyUnit::Initialize(const api::UserGuardian* guardian) {
    const auto master = guardian ? MasterContainer::GetGuardianMaster(guardian->guardian_id) : nullptr;
    if (!master) return;
    frame->SetDefault(*master, IconIn(UserContainer::GetGuardianKey(guardian->guardian_id)), Role::Guardian);
    ShowLevel(guardian->level);
}

// An enemy id of 0 or less counts as an empty slot, just as null does.
void QuestMapPartyUnit::Initialize(const api::BattleEnemy* monster) {
    if (!monster || monster->enemy_id <= 0) return;
    frame->SetEnemy();
    ShowLevel(monster->level);
}

// Uses nothing of a unit, so it works on a frame that belongs to something else. The icon is
// fetched only once the master record is found, so an unknown id asks for no archive.
bool QuestMapPartyUnit::ShowCharacter(CommonIconFrameCharacter& frame, int characterId, Role role) {
    const auto master = MasterContainer::GetCharacterMaster(characterId);
    if (master)
        frame.SetDefault(*master, IconIn(UserContainer::GetCharacterKeyIcon(characterId)), role);
    else
        frame.SetEmpty();
    return bool(master);
}

void QuestMapPartyUnit::ShowLevel(int level) {
    parts.level.SetActive(true);
    parts.levelText->SetText(std::to_string(level));
}

namespace {

// As many cells as ShowMembers adds for a player's party, 3 + 3 + 1, so both kinds of card have
// the same shape.
constexpr int cellCount = 7;

const auto questMapPartyContentCheck =
    PartsCheck::Of<QuestMapPartyContent::Parts>(Archives::questMap, "QuestMapPartyContent");

// These two give null when there is none.
const api::UserCharacter* RecordOf(const api::PartyCharacter& member, QuestMapPartyContent::Characters characters) {
    // An id of 0 or less is a slot without a character. Leaving early keeps it from matching a
    // record that happens to carry the same id.
    if (member.user_character_id <= 0) return nullptr;
    return FindIfOrNull(characters, [&](const api::UserCharacter& character) {
        // Owner and record id must both match, so another user's record with the same number is
        // not taken.
        return character.user_id == member.user_id && character.user_character_id == member.user_character_id;
    });
}

const api::UserGuardian* RecordOf(const api::PartyGuardian& member, QuestMapPartyContent::Guardians guardians) {
    if (member.user_guardian_id <= 0) return nullptr;
    return FindIfOrNull(guardians, [&](const api::UserGuardian& guardian) {
        return guardian.user_id == member.user_id && guardian.user_guardian_id == member.user_guardian_id;
    });
}

// Goes by slot_no and not by the place in the list, so gaps and order do not matter: with members
// in slots 1 and 3, slot 2 gives null. The member's type picks the RecordOf that is called.
template <class Member> auto RecordInSlot(const std::vector<Member>& members, int slot, const auto& records) {
    const Member* member = FindOrNull(members, slot, &Member::slot_no);
    return member ? RecordOf(*member, records) : nullptr;
}

// Follows party, leader, character and skill in turn; a missing link anywhere gives the text for
// "none".
std::string LeaderSkillName(const api::SortieParty& party) {
    const auto leader = MapPartyData::GetPartyLeader(party);
    const auto character = leader ? MasterContainer::GetCharacterMaster(leader->character_id) : nullptr;
    const auto skill = character ? MasterContainer::GetLeaderSkillMaster(character->leader_skill_id) : nullptr;
    return skill ? skill->name : "なし";
}

} // namespace

void QuestMapPartyContent::LayOutRun(Node& model, std::span<const api::SortieParty> parties) {
    model.SetActive(false);
    for (const api::SortieParty& party : parties) {
        Node& node = model.Copy();
        node.SetName(fmt::format("Party{}", party.party_no));
        node.SetActive(true);
        auto& card = node.Add<QuestMapPartyContent>();
        card.Initialize(party, MapPartyData::GetCharacterList(), MapPartyData::GetGuardianList());
        // Has to follow Initialize, which binds the parts that the status is written to.
        card.SetQuestMapPartyStatus(party);
    }
}

// The parts must be bound before the Show methods write to them. The number is kept for
// SetPvpMapPartyStatus, which is given only the stages.
void QuestMapPartyContent::Initialize(const api::SortieParty& party, Characters characters, Guardians guardians) {
    parts = BindParts<Parts>(GetNode());
    partyNo = party.party_no;
    parts.leaderSkill->SetText(LeaderSkillName(party));
    ShowParam(party, characters);
    ShowMembers(party, characters, guardians);
}

// The totals are masked, but the bar still shows what share of the HP is left. A slot without a
// monster gives null and so an empty cell, and partyNo stays 0.
void QuestMapPartyContent::Initialize(const api::EnemyParty& monsters) {
    parts = BindParts<Parts>(GetNode());
    parts.name->SetText("エネミー");
    parts.attack->SetText("?");
    parts.hpMax->SetText("?");
    ShowHp(monsters.hp_total, monsters.hp_max_total);
    for (int slot = 1; slot <= cellCount; ++slot)
        AddCell().Initialize(FindOrNull(monsters.enemy_list, slot, &api::BattleEnemy::slot_no));
}

// Adds one more cell at each call and removes none, so a card is meant to be initialized once.
// Hiding the model again each time changes nothing and saves a set-up step.
QuestMapPartyUnit& QuestMapPartyContent::AddCell() {
    parts.cell.SetActive(false);
    Node& cell = parts.cell->Copy();
    cell.SetActive(true);
    return cell.Add<QuestMapPartyUnit>();
}

// A maximum of 0 gives an empty bar instead of a division by zero. The casts keep the fraction,
// which whole numbers would drop: 300 of 1200 gives 0.25.
void QuestMapPartyContent::ShowHp(int hp, int hpMax) {
    parts.hp->SetValue(hpMax > 0 ? float(hp) / float(hpMax) : 0);
}

void QuestMapPartyContent::ShowParam(const api::SortieParty& party, Characters characters) {
    parts.name->SetText(party.party_no > 0 ? fmt::format("パーティ{}", party.party_no) : "-");
    parts.attack->SetText(std::to_string(GetPartyTotalAttack(party, characters)));
    parts.hpMax->SetText(std::to_string(party.hp_max_total));
    ShowHp(party.hp_total, party.hp_max_total);
}

// The first cell of each group carries the group's name.
void QuestMapPartyContent::ShowMembers(const api::SortieParty& party, Characters characters, Guardians guardians) {
    // Slots count from 1. If slot 1 is empty its unit returns before it uses the role, and the
    // name does not pass to the next member.
    for (int slot = 1; slot <= CommonConstant::PARTY_MAIN_CHARACTER_MAX; ++slot)
        AddCell().Initialize(RecordInSlot(party.main_character_list, slot, characters),
                             slot == 1 ? Role::Main : Role::None);
    for (int slot = 1; slot <= CommonConstant::PARTY_SUPPORT_CHARACTER_MAX; ++slot)
        AddCell().Initialize(RecordInSlot(party.support_character_list, slot, characters),
                             slot == 1 ? Role::Support : Role::None);
    AddCell().Initialize(RecordInSlot(party.guardian_list, 1, guardians));
}

// The supports are summed first, without a bonus, and their share then goes to each main member
// found. With supports of 1000 each the sum is 3000 and the share 300, so three main members of
// 2000 each give 3 * 2300 = 6900. A member without a record adds neither attack nor bonus.
int QuestMapPartyContent::GetPartyTotalAttack(const api::SortieParty& party, Characters characters) {
    const auto sum = [&](const std::vector<api::PartyCharacter>& members, int bonusEach) {
        // Added up in 64 bits and brought back to int at the end, so large values do not overflow
        // on the way.
        std::int64_t total = 0;
        for (const api::PartyCharacter& member : members)
            if (const api::UserCharacter* record = RecordOf(member, characters))
                total += std::int64_t{CharacterData::GetUserCharacterAttack(*record)} + bonusEach;
        return ClampToInt(total);
    };
    return sum(party.main_character_list, SupportShare(sum(party.support_character_list, 0)));
}

// A party that is not out keeps the status as the model has it. For one that is, a total HP of 0
// picks the label of the fallen.
void QuestMapPartyContent::SetQuestMapPartyStatus(const api::SortieParty& party) {
    if (!party.sortie_flag) return;
    parts.status.SetActive(true);
    parts.statusText->SetText(
        Localization::GetText(party.hp_total != 0 ? Labels::KEY_ROUTE_MAP_12 : Labels::KEY_ROUTE_MAP_13));
}

// Compares the number that Initialize stored, so it must be called after it.
void QuestMapPartyContent::SetPvpMapPartyStatus(std::span<const api::Stage> stages) {
    if (!IsPvpMapSortieParty(partyNo, stages)) return;
    parts.status.SetActive(true);
    parts.statusText->SetText(Localization::GetText(Labels::KEY_DEFENSE_MAP_031));
}

// Stages without an enemy party are passed over.
bool QuestMapPartyContent::IsPvpMapSortieParty(int partyNo, std::span<const api::Stage> stages) {
    return std::ranges::any_of(stages, [&](const api::Stage& stage) {
        return stage.pvp_enemy_party && stage.pvp_enemy_party->party_no == partyNo;
    });
}

namespace {

struct HelperParts {
    HelperCard card;
    HelperFollowMarks marks;
};

const auto questMapRentalUnitCheck = PartsCheck::Of<HelperParts>(Archives::questMap, "QuestMapRentalUnit");

} // namespace

// The parts are bound into a local, since nothing here is needed after the call.
void QuestMapRentalUnit::Initialize(const api::HelperUserCharacter& helper) {
    const auto parts = BindParts<HelperParts>(GetNode());
    parts.card.Show(helper);
    parts.marks.Show(helper.follow_condition);
}

} // namespace orvane
