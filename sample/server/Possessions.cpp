/*
 * Keeps what one player owns: gifts come in, costs go out, and the rows follow the master tables.
 * `HandOver` asks `ObstacleTo` and then either receives the gift or puts it in the present box.
 * `Receive` goes by the type of the gift; new characters, guardians and weapons are first added as
 * rows and then filled by `Follow` or `ApplyLevel`. `FollowTables` runs these again over the rows
 * that the player has, so they must update or add without doubling. The methods share `player`,
 * `tables` and `now`, and take the ids of new rows from `NewId`.
 */
#include "sample/server/Possessions.h"

#include "engine/data/Record.h"
#include "sample/server/Amount.h"
#include "sample/server/Masters.h"
#include "sample/server/PartyForming.h"
#include "sample/server/Rows.h"
#include "sample/server/Schooling.h"

namespace orvane::sample {

// Voices that wait for their character, or for their row to come back.
struct EarlyVoices {
    static constexpr std::string_view area = "earlyVoices";

    // `ReceiveVoice` enters an id here once at most, and `ReceiveEarlyVoices` takes them all out
    // to try them again.
    std::vector<int> ids;
};

namespace {

using namespace api;
using CommonConstant::PARTY_TYPE;

constexpr std::int64_t secondsPerStamina = 180;
constexpr std::int64_t presentLifeSeconds = 30 * 24 * 60 * 60;

// Items, materials and goods alike begin with an id of their own, then their master's id and their number.
template <class Stack> void AddToStack(Player& player, std::vector<Stack>& stacks, int Stack::* key, const Gift& gift) {
    // There is one stack for each id. One that was spent down to 0 is still in the list, so it is
    // found here and filled again.
    Stack* stack = FindRow(stacks, key, gift.id);
    if (!stack) stack = &stacks.emplace_back(player.NewId(), gift.id);
    AddTo(stack->number, gift.number);
}

// Leaves the rows that are new or differ in any member that the JSON text shows. Rows that were in
// `before` and are gone now are not reported.
template <class Row>
std::vector<Row> ChangedRows(std::vector<Row> rows, const std::vector<Row>& before, std::int64_t Row::* key) {
    std::erase_if(rows, [&](const Row& row) {
        const Row* former = FindRow(before, key, row.*key);
        return former && ToJson(*former) == ToJson(row);
    });
    return rows;
}

// Leaves what has come in: 5 before and 8 now make 3, while 5 before and 2 now make -3 and drop
// out. A stack that is new keeps its whole number.
template <class Stack>
std::vector<Stack> AddedCounts(std::vector<Stack> stacks, const std::vector<Stack>& before, int Stack::* key) {
    for (Stack& stack : stacks)
        if (const Stack* former = FindRow(before, key, stack.*key)) stack.number -= former->number;
    std::erase_if(stacks, [](const Stack& stack) { return stack.number <= 0; });
    return stacks;
}

// The tables hold such lists as JSON text. A text that cannot be read counts as an empty list, so
// its row brings nothing.
std::vector<int> IdsIn(std::string_view list) {
    return FromJson<std::vector<int>>(list).value_or(std::vector<int>());
}

// Does nothing for a voice that the character has, as `Follow` offers the initial ones at every
// run.
void GiveVoice(UserCharacter& speaker, const CacheMasterCharacterVoice& voice) {
    if (!FindRow(speaker.voice_list, &UserCharacterVoice::character_voice_id, voice.character_voice_id))
        speaker.voice_list.push_back({voice.character_voice_id});
}

} // namespace

void Possessions::SetUpNewPlayer() {
    player.name = "旅人";
    player.commentIds = {1, 2, 3};
    player.lastLoginTime = player.staminaTime = now;
    player.stamina = Stamina().stamina_max;
    // The gifts come before the rest, since the medal, the favourite and the parties below are
    // chosen from what they brought. There must be a character among them, or `at(0)` throws.
    for (const Gift& gift : tables[starterGifts]) HandOver(gift, "旅立ちの贈り物です。");
    if (!player.medals.empty()) player.medalId = player.medals.front().medal_id;
    player.favoriteCharacterId = player.characters.at(0).character_id;

    // `FormParty` looks a party up by its number and makes none, so the empty ones must exist
    // first.
    for (int number = 1; number <= CommonConstant::MAP_PARTY_MAX; ++number)
        player.questParties.push_back({.user_id = player.id, .party_no = number});
    player.pvpParties = player.questParties;
    std::vector<std::int64_t> ids;
    for (const UserCharacter& character : player.characters) ids.push_back(character.user_character_id);
    const std::int64_t guardian = player.guardians.empty() ? 0 : player.guardians.front().user_guardian_id;
    // The characters take their places in the order in which they came, and any after the sixth
    // stays out.
    for (const int type : {PARTY_TYPE::QUEST, PARTY_TYPE::PVP}) FormParty(type, 1, PartyWith(ids, guardian));

    OpenDueQuests();
}

// Opens the quests that have no predecessor or whose predecessor is cleared. A quest that is in
// the player's list is passed over, so this can run after every change. As a quest opens
// uncleared, a chain opens one step at a time: with 2 after 1 and 3 after 2, a new player gets 1,
// and 3 has to wait until 2 is cleared.
void Possessions::OpenDueQuests() {
    for (const CacheMasterQuest& master : tables.master.master_quest) {
        if (master.quest_type == CommonConstant::QUEST_TYPE::TUTORIAL && !player.Area<Schooling>().isPupil) continue;
        if (FindRow(player.quests, &OpenQuest::quest_id, master.quest_id)) continue;
        // Points into `player.quests`, which the `push_back` below may move, so it is looked up
        // anew for each row.
        const OpenQuest* previous = FindRow(player.quests, &OpenQuest::quest_id, master.pre_quest_id);
        if (master.pre_quest_id == 0 || (previous && previous->clear_flag))
            player.quests.push_back({.user_quest_id = player.NewId(), .quest_id = master.quest_id});
    }
}

// Returns what the player got, which may differ from the gift: a character or guardian that they
// have already can turn into material.
Gift Possessions::Receive(const Gift& gift) {
    RequireSense(gift.number > 0);
    // Types without a case there are rejected as well, so the switch below needs no default.
    Describe(gift); // Rejects what no table knows.
    switch (gift.type) {
    case RESOURCE_TYPE::MONEY: AddTo(player.coin, gift.number); break;
    case RESOURCE_TYPE::CURRENCY: AddTo(player.freeQuartz, gift.number); break;
    case RESOURCE_TYPE::ITEM: AddToStack(player, player.items, &UserItem::item_id, gift); break;
    case RESOURCE_TYPE::MATERIAL: AddToStack(player, player.materials, &UserMaterial::material_id, gift); break;
    case RESOURCE_TYPE::GOODS: AddToStack(player, player.goods, &UserGoods::goods_id, gift); break;
    case RESOURCE_TYPE::CHARACTER: return ReceiveCharacter(gift);
    case RESOURCE_TYPE::GUARDIAN: return ReceiveGuardian(gift);
    case RESOURCE_TYPE::WEAPON:
        // Each weapon is a row of its own with its own id, not a number in a stack.
        for (int count = 0; count < gift.number; ++count) ReceiveWeapon(gift.id);
        break;
    case RESOURCE_TYPE::CHARACTER_VOICE: ReceiveVoice(gift.id); break;
    // A medal is held once, whatever the number; a second one changes nothing.
    case RESOURCE_TYPE::MEDAL:
        if (!FindRow(player.medals, &UserMedal::medal_id, gift.id)) player.medals.push_back({gift.id, now});
    }
    return gift;
}

// Only a lack of room for weapons sends a gift to the box; with any other obstacle it still goes
// to `Receive`. The gift is not split: with 98 weapons, a limit of 100 and a gift of 3, all three
// go into the box.
RewardArray Possessions::HandOver(const Gift& gift, std::string occasion) {
    if (ObstacleTo(gift) != ERROR_CODE::WEAPON_POSSESSION_LIMIT) return Describe(Receive(gift));
    PutInPresentBox(gift, std::move(occasion));
    return Describe(gift);
}

// The first unit becomes a row, and the rest come back through this method, where they count as
// units that the player has already. With a gift of 3 and a cost of 50, a new character brings one
// row and 2 * 50 = 100 of the material. The returned gift names just the one character.
Gift Possessions::ReceiveCharacter(Gift gift) {
    const auto& master = RequireRow(tables.master.master_character, &CacheMasterCharacter::character_id, gift.id);
    if (FindRow(player.characters, &UserCharacter::character_id, gift.id)) {
        // The cost depends on the rarity alone. Without a row for it the gift is returned as it
        // came and nothing is added.
        const auto* cost = FindRow(tables.master.master_character_limit_break_default,
                                   &CacheMasterCharacterLimitBreakDefault::rarity, master.rarity);
        return cost ? ReceiveInstead(gift, cost->material_id, cost->number) : gift;
    }

    player.characters.push_back({.user_character_id = player.NewId(),
                                 .user_id = player.id,
                                 .character_id = gift.id,
                                 .level = 1,
                                 .support_action_id = master.support_action_id,
                                 .get_time = now,
                                 .new_flag = 1});
    Follow(player.characters.back());
    // Must come after the row is in `player.characters`, where `ReceiveVoice` looks for the
    // speaker.
    ReceiveEarlyVoices();
    if (--gift.number > 0) ReceiveCharacter(gift);
    return {.type = gift.type, .id = gift.id, .number = 1};
}

// For units that the player has already.
Gift Possessions::ReceiveInstead(const Gift& unit, int materialId, int number) {
    Gift material{.type = RESOURCE_TYPE::MATERIAL, .id = materialId};
    // Multiplied in 64 bits, so that a large gift does not overflow before `AddTo` sees the
    // product.
    AddTo(material.number, std::int64_t{number} * unit.number);
    // When the tables do not know the material, nothing is received and the unit is returned in
    // its place.
    return IsKnown(tables.master, material.type, material.id) ? Receive(material) : unit;
}

// Works like `ReceiveCharacter`, but finds the material by the guardian's own id instead of a
// rarity.
Gift Possessions::ReceiveGuardian(Gift gift) {
    const auto& master = RequireRow(tables.master.master_guardian, &CacheMasterGuardian::guardian_id, gift.id);
    if (FindRow(player.guardians, &UserGuardian::guardian_id, gift.id)) {
        const auto* cost =
            FindRow(tables.master.master_guardian_limit_break, &CacheMasterGuardianLimitBreak::guardian_id, gift.id);
        return cost ? ReceiveInstead(gift, cost->material_id, cost->material_number) : gift;
    }

    player.guardians.push_back({.user_guardian_id = player.NewId(),
                                .user_id = player.id,
                                .guardian_id = gift.id,
                                .level = 1,
                                .shield_ability_id = master.shield_ability_id,
                                .charge_ability_id = master.charge_ability_id,
                                .accel_ability_id = master.accel_ability_id,
                                .defense_ability_id = master.shield_ability_id,
                                .get_time = now,
                                .new_flag = 1});
    // The row starts without a value for its shield; this works it out for level 1 and teaches the
    // abilities that belong to that level.
    ApplyLevel(player.guardians.back());
    if (--gift.number > 0) ReceiveGuardian(gift);
    return {.type = gift.type, .id = gift.id, .number = 1};
}

// Brings a player's rows up to the present tables. It may run any number of times: levels and ids
// of rows that still match stay, and what is missing is added. The waiting voices are tried again
// too, as their rows may be back.
void Possessions::FollowTables() {
    for (UserCharacter& character : player.characters) Follow(character);
    for (UserGuardian& guardian : player.guardians) ApplyLevel(guardian);
    for (UserWeapon& weapon : player.weapons) Follow(weapon);
    ReceiveEarlyVoices();
}

void Possessions::Follow(UserCharacter& character) {
    const CacheMasterCharacter& master = MasterOf(tables.master, character);
    character.leader_skill_id = master.leader_skill_id;
    // Slots count from 1 along the table's list. `++slot` runs even for a skill that the table
    // lacks, so the later ones keep their places: of 11, 12 and 13 with 12 unknown, 11 goes to
    // slot 1 and 13 to slot 3.
    for (int slot = 0; const int skillId : IdsIn(master.skill_id_json)) {
        const auto* skill = FindRow(tables.master.master_skill, &CacheMasterSkill::skill_id, skillId);
        UserSkill* own = FindRow(character.skills, &UserSkill::slot_number, ++slot);
        if (!skill || (own && !own->unique_flag)) continue; // Players may exchange any but a unique one.
        if (!own)
            own = &character.skills.emplace_back(UserSkill{.user_skill_id = player.NewId(),
                                                           .slot_number = slot,
                                                           .level = 1,
                                                           .user_character_id = character.user_character_id,
                                                           .get_time = now});
        // In a slot that exists, the unique skill changes while its level and the id of its row
        // stay.
        own->skill_id = skillId;
        own->unique_flag = skill->unique_flag;
    }
    for (const int attackId : IdsIn(master.special_attack_id_json)) {
        const auto* attack =
            FindRow(tables.master.master_special_attack, &CacheMasterSpecialAttack::special_attack_id, attackId);
        if (!attack) continue;
        // The mode and not the attack tells which row is meant. If the table now names another
        // attack for that mode, it takes over the row with its level; `Equipped` sees to a level
        // that the new one does not have.
        UserSpecialAttack* own = FindRow(character.special_attacks, &UserSpecialAttack::mode, attack->mode);
        if (!own)
            own = &character.special_attacks.emplace_back(
                UserSpecialAttack{.user_special_attack_id = player.NewId(),
                                  .user_character_id = character.user_character_id,
                                  .mode = attack->mode,
                                  .level = 1});
        own->special_attack_id = attackId;
    }
    for (const auto& voice : tables.master.master_character_voice)
        if (voice.initial_flag && voice.character_id == character.character_id) GiveVoice(character, voice);
}

void Possessions::Follow(UserWeapon& weapon) {
    const CacheMasterWeapon& master = MasterOf(tables.master, weapon);
    weapon.sale_amount = master.sale_amount;
    const std::vector<int> skillIds = IdsIn(master.weapon_skill_id_json);
    // Compares the ids in their order. If they match, the rows keep the ids under which they are
    // known; otherwise all of them are made anew with ids of their own.
    if (std::ranges::equal(weapon.user_weapon_skill, skillIds, {}, &UserWeaponSkill::weapon_skill_id)) return;
    weapon.user_weapon_skill.clear();
    for (const int skillId : skillIds)
        weapon.user_weapon_skill.push_back({.user_weapon_skill_id = player.NewId(),
                                            .user_id = player.id,
                                            .user_weapon_id = weapon.user_weapon_id,
                                            .weapon_skill_id = skillId});
}

// Gives a guardian the shield of its level and the abilities of that level and those below. At
// level 3 the growth rows 1, 2 and 3 each teach their ability, and row 3 sets the shield to `hp`
// plus its `add_hp`. If the group has no row for the very level, the shield stays as it was.
void Possessions::ApplyLevel(UserGuardian& guardian) {
    const auto& master = MasterOf(tables.master, guardian);
    for (const int ability : {master.accel_ability_id, master.charge_ability_id, master.shield_ability_id})
        Learn(guardian.guardian_id, ability);
    for (const auto& row : tables.master.master_guardian_growth) {
        if (row.growth_group_id != master.growth_group_id || row.level > guardian.level) continue;
        if (row.level == guardian.level) guardian.shield = master.hp + row.add_hp;
        Learn(guardian.guardian_id, row.guardian_ability_id);
    }
}

// One that has left the tables is on the shelf, or learned when it comes back.
void Possessions::Learn(int guardianId, int abilityId) {
    // An ability belongs to the kind of guardian and is learned once, though `ApplyLevel` offers
    // the earlier ones at each run.
    if (!FindAbility(player.abilities, guardianId, abilityId) &&
        FindRow(tables.master.master_guardian_ability, &CacheMasterGuardianAbility::guardian_ability_id, abilityId))
        player.abilities.push_back({.user_guardian_ability_id = player.NewId(),
                                    .user_id = player.id,
                                    .guardian_id = guardianId,
                                    .guardian_ability_id = abilityId});
}

void Possessions::ReceiveWeapon(int weaponId) {
    // Checked for each single weapon: with a limit of 100, one more gets in while 99 are held, but
    // not at 100.
    Require(std::ssize(player.weapons) < player.weaponLimit, ERROR_CODE::WEAPON_POSSESSION_LIMIT,
            "武器の所持数が上限に達しています。");
    player.weapons.push_back({.user_weapon_id = player.NewId(),
                              .user_id = player.id,
                              .weapon_id = weaponId,
                              .get_time = now,
                              .new_flag = 1});
    // Needs the finished row, as the master is found by its `weapon_id` and the skills carry its
    // `user_weapon_id`.
    Follow(player.weapons.back());
}

// A voice needs both its row in the table and its speaker among the player's characters. If either
// is missing, the id waits in `EarlyVoices`, entered once even if the voice is given again.
void Possessions::ReceiveVoice(int voiceId) {
    const auto* master =
        FindRow(tables.master.master_character_voice, &CacheMasterCharacterVoice::character_voice_id, voiceId);
    UserCharacter* speaker =
        master ? FindRow(player.characters, &UserCharacter::character_id, master->character_id) : nullptr;
    std::vector<int>& early = player.Area<EarlyVoices>().ids;
    if (speaker)
        GiveVoice(*speaker, *master);
    else if (std::ranges::count(early, voiceId) == 0)
        early.push_back(voiceId);
}

void Possessions::ReceiveEarlyVoices() {
    // The list is emptied before the loop, because `ReceiveVoice` puts those that must go on
    // waiting back into it. Walking the list itself would mean adding to it on the way.
    for (const int voiceId : std::exchange(player.Area<EarlyVoices>().ids, {})) ReceiveVoice(voiceId);
}

// Returns the error code that stands against the gift, or 0 if there is room. It changes nothing,
// and it does not ask whether the tables know the gift.
int Possessions::ObstacleTo(const Gift& gift) const {
    // `held` is 64 bits wide, so the sum cannot overflow before it is compared.
    const auto unlessRoom = [&](std::int64_t held) {
        return held + gift.number > mostOfAnything ? int(ERROR_CODE::POSSESSION_LIMIT) : 0;
    };
    const auto stacked = [&](const auto& stacks, auto key) {
        const auto* stack = FindRow(stacks, key, gift.id);
        return stack ? stack->number : 0;
    };
    switch (gift.type) {
    case RESOURCE_TYPE::MONEY: return unlessRoom(player.coin);
    // Quartz that is given is free quartz, so the paid balance does not count here.
    case RESOURCE_TYPE::CURRENCY: return unlessRoom(player.freeQuartz);
    case RESOURCE_TYPE::ITEM: return unlessRoom(stacked(player.items, &UserItem::item_id));
    case RESOURCE_TYPE::MATERIAL: return unlessRoom(stacked(player.materials, &UserMaterial::material_id));
    case RESOURCE_TYPE::GOODS: return unlessRoom(stacked(player.goods, &UserGoods::goods_id));
    case RESOURCE_TYPE::WEAPON:
        return std::ssize(player.weapons) + gift.number > player.weaponLimit ? ERROR_CODE::WEAPON_POSSESSION_LIMIT : 0;
    default: return 0;
    }
}

// A limit of 0 means that the present waits for ever. A present whose limit is this very second
// has expired.
bool Possessions::HasExpired(const UserPresent& present) const {
    return present.limit_time != 0 && present.limit_time <= now;
}

// A copy without the expired ones, which stay in `player.presents` until `PutInPresentBox` clears
// them out.
std::vector<UserPresent> Possessions::Presents() const {
    std::vector<UserPresent> presents = player.presents;
    std::erase_if(presents, [this](const UserPresent& present) { return HasExpired(present); });
    return presents;
}

void Possessions::PutInPresentBox(const Gift& gift, std::string description) {
    // `Describe` also rejects a gift that no table knows before it gets into the box. The limit
    // runs from the later of now and `latestLogin`: with 1,000 and 5,000 it is 5,000 + 2,592,000 =
    // 2,597,000.
    UserPresent present{.user_present_id = player.NewId(),
                        .user_id = player.id,
                        .resource_type = gift.type,
                        .resource_id = gift.id,
                        .resource_name = Describe(gift).name,
                        .number = gift.number,
                        .get_time = now,
                        .description = std::move(description),
                        .limit_time = std::max(now, player.latestLogin) + presentLifeSeconds};
    constexpr std::size_t most = CommonConstant::PRESENT_BOX_LIMIT::UNOPENED;
    if (player.presents.size() >= 2 * most) player.presents = Presents(); // No sooner, as the clock may be ahead.
    // A full box does not turn the present away. It first takes in another of the same thing,
    // which keeps the count level; if there is none, the box grows beyond `most`.
    if (Presents().size() >= most) JoinAnother(present);
    player.presents.push_back(std::move(present));
}

// Takes a present of the same thing out of the box, if there is one, and adds it to this.
void Possessions::JoinAnother(UserPresent& present) {
    // The largest number is reduced by the present's instead of adding the two, so that the test
    // cannot overflow. An expired present is left out, or it would come back to life in this one.
    const auto same = std::ranges::find_if(player.presents, [&](const UserPresent& held) {
        return !HasExpired(held) && held.resource_type == present.resource_type &&
               held.resource_id == present.resource_id && held.number <= mostOfAnything - present.number;
    });
    if (same == player.presents.end()) return;
    // The merged present keeps the id and the date of the new one.
    present.number += same->number;
    if (same->limit_time == 0) present.limit_time = 0; // It waits for ever.
    if (present.description != same->description) present.description = "いくつかのプレゼントをまとめました。";
    // Comes last, as `same` is read until here.
    player.presents.erase(same);
}

// Names the gift for the client, and serves as the test of whether it exists: an unknown id is
// rejected by `RequireRow` and an unknown type by the default.
RewardArray Possessions::Describe(const Gift& gift) const {
    const MasterPack& master = tables.master;
    const auto named = [&](std::string_view name, std::string description = {}) {
        return RewardArray{.type = gift.type,
                           .id = gift.id,
                           .number = gift.number,
                           .name = std::string(name),
                           .description = std::move(description),
                           .view_flag = 1};
    };
    const auto namedIn = [&](const auto& rows, auto key) {
        const auto& row = RequireRow(rows, key, gift.id);
        RewardArray reward = named(row.name);
        // Some tables have no description. For those this line is not compiled, and the text stays
        // empty.
        if constexpr (requires { row.description; }) reward.description = row.description;
        return reward;
    };
    switch (gift.type) {
    case RESOURCE_TYPE::MONEY: return named(CommonConstant::TERM_MONEY, "時限クエストを開くのに使うお金です。");
    case RESOURCE_TYPE::CURRENCY:
        return named(CommonConstant::TERM_CURRENCY, "召喚やバトルのコンティニューに使う結晶です。");
    case RESOURCE_TYPE::ITEM: return namedIn(master.master_item, &CacheMasterItem::item_id);
    case RESOURCE_TYPE::MATERIAL: return namedIn(master.master_material, &CacheMasterMaterial::material_id);
    case RESOURCE_TYPE::GOODS: return namedIn(master.master_goods, &CacheMasterGoods::goods_id);
    case RESOURCE_TYPE::MEDAL: return namedIn(master.master_medal, &CacheMasterMedal::medal_id);
    case RESOURCE_TYPE::CHARACTER: return namedIn(master.master_character, &CacheMasterCharacter::character_id);
    case RESOURCE_TYPE::GUARDIAN: return namedIn(master.master_guardian, &CacheMasterGuardian::guardian_id);
    case RESOURCE_TYPE::WEAPON: return namedIn(master.master_weapon, &CacheMasterWeapon::weapon_id);
    // The id is not looked up, so a voice without a row gets through and can wait in
    // `EarlyVoices`.
    case RESOURCE_TYPE::CHARACTER_VOICE: return named("キャラクターボイス");
    default: throw Rejection{ERROR_CODE::NOT_FOUND_MASTER_DATA, "この種類の報酬は受け取れません。"};
    }
}

// Compares the player with a copy taken before the changes. Guardians, weapons, abilities and
// characters come as whole rows if new or changed, while materials, items and goods come with the
// number added.
UpdateUser Possessions::GainsSince(const Player& before) const {
    UpdateUser gains{
        .user_guardian_list = ChangedRows(player.guardians, before.guardians, &UserGuardian::user_guardian_id),
        .user_weapon_list = ChangedRows(player.weapons, before.weapons, &UserWeapon::user_weapon_id),
        .user_guardian_ability_list =
            ChangedRows(player.abilities, before.abilities, &UserGuardianAbility::user_guardian_ability_id),
        .user_material_list = AddedCounts(player.materials, before.materials, &UserMaterial::material_id),
        .user_item_list = AddedCounts(player.items, before.items, &UserItem::item_id),
        .user_goods_list = AddedCounts(player.goods, before.goods, &UserGoods::goods_id)};
    // Compared as they are stored, without a weapon, and equipped after that. A character whose
    // weapon alone has changed is therefore not in the list.
    for (const UserCharacter& character :
         ChangedRows(player.characters, before.characters, &UserCharacter::user_character_id))
        gains.user_character_list.push_back(Equipped(character));
    return gains;
}

// Returns the stack as it is after the payment. One that reaches 0 stays in the list.
UserMaterial Possessions::SpendMaterial(int materialId, int number) {
    RequireSense(number > 0);
    UserMaterial* held = FindRow(player.materials, &UserMaterial::material_id, materialId);
    Require(held && held->number >= number, ERROR_CODE::SHORT_MATERIAL, "素材が足りません。");
    held->number -= number;
    return *held;
}

// Takes the free quartz first: a price of 50 with 30 free and 100 paid leaves 0 and 80. The check
// comes before either balance changes, so a rejection costs nothing.
void Possessions::SpendQuartz(int price) {
    const int free = std::min(price, player.freeQuartz);
    Require(player.paidQuartz >= price - free, ERROR_CODE::SHORT_CURRENCY, "クォーツが足りません。");
    player.freeQuartz -= free;
    player.paidQuartz -= price - free;
}

std::vector<Currency> Possessions::QuartzBalances() const {
    return {{CommonConstant::CURRENCY_TYPE::FREE, player.freeQuartz},
            {CommonConstant::CURRENCY_TYPE::PAY, player.paidQuartz}};
}

// Works out the present stamina without storing it; `AddStamina` does that.
api::Stamina Possessions::Stamina() const {
    const int most = RowAtLevel(tables[ranks], &RankRow::rank, player.rank).stamina_max;
    // Whole points only. A clock that is behind `staminaTime` would make this negative and take
    // points away, hence the 0.
    const std::int64_t regained = std::max<std::int64_t>(now - player.staminaTime, 0) / secondsPerStamina;
    // At the maximum the clock starts afresh from now. More than the maximum is kept: 60 of 50
    // stays 60 and regains nothing.
    if (player.stamina + regained >= most)
        return {.stamina = std::max(player.stamina, most),
                .stamina_max = most,
                .stamina_base_time = now,
                .stamina_tick = secondsPerStamina};
    // The base time moves by whole points, so the seconds left over are not lost. With 10 points
    // and 400 seconds gone, 2 are regained: that makes 12, and the base moves by 360, leaving 40
    // seconds towards the next.
    return {.stamina = player.stamina + static_cast<int>(regained),
            .stamina_max = most,
            .stamina_base_time = player.staminaTime + regained * secondsPerStamina,
            .stamina_tick = secondsPerStamina};
}

void Possessions::AddStamina(int points) {
    // The regained points are settled first, and the time with them. Storing one without the other
    // would count them twice or lose them.
    const api::Stamina current = Stamina();
    player.stamina = current.stamina;
    player.staminaTime = current.stamina_base_time;
    AddTo(player.stamina, points);
}

void Possessions::FillStamina(int percent) {
    const api::Stamina current = Stamina();
    // Fills up to a share of the maximum and never lowers: at 50 percent of 50 the aim is 25, so
    // 10 points gain 15 and 30 gain none. The share is rounded down, 50 percent of 45 being 22.
    AddStamina(std::max(current.stamina_max * percent / 100 - current.stamina, 0));
}

// Works on a copy, so the weapon and the adjusted levels go to the caller and the stored character
// keeps its own.
UserCharacter Possessions::Equipped(UserCharacter character) const {
    for (UserSpecialAttack& attack : character.special_attacks) { // One in the place of another may have fewer levels.
        using Row = CacheMasterSpecialAttackDetail;
        const auto rows =
            RowsWith(tables.master.master_special_attack_detail, &Row::special_attack_id, attack.special_attack_id);
        // An attack for which the table has no details keeps its level.
        if (!rows.empty()) attack.level = RowAtLevel(rows, &Row::level, attack.level).level;
    }
    if (const auto* weapon = FindRow(player.weapons, &UserWeapon::user_character_id, character.user_character_id))
        character.weapon = *weapon;
    return character;
}

const UserPartyQuest& Possessions::FormParty(int type, int number, const PartyMember& members) {
    // The `sample::` is needed, as the bare name would find this method and not the function.
    return sample::FormParty(player, type, number, members);
}

} // namespace orvane::sample
