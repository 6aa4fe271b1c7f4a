/*
 * Checks the static store of everything the player owns: materials, items, characters, weapons,
 * guardians and parties. Server records enter through the Set methods, which replace, or through
 * SetUpdateUserData, which adds counts and merges voices, and are read back by user id or master
 * id. Characters, weapons and parties are linked: a stored character shares its weapon with the
 * weapon list, and a party shares its members with the store. The last test covers the container
 * of support requests, which keeps an order as well as a key.
 */
#include "game/data/user/UserContainer.h"

#include "engine/data/Json.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/character/CharacterData.h"
#include "game/data/coop/MultiYellTreasureBoxContainer.h"
#include "game/data/equipment/GuardianData.h"
#include "game/data/gacha/UserGachaContainer.h"
#include "game/data/user/Party.h"
#include "game/data/user/PlayerInfo.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/Records.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using User = UserContainer;

constexpr std::int64_t me = 100;

class UserContainerTest : public testing::Test {
    void SetUp() override {
        GlobalMemoryData::Player().userId = me;
        // The store looks master ids up, so a record whose id is absent here is refused. The odd
        // resource path of character 1 serves the archive key test.
        LoadMasters(R"({"master_character": [{"character_id": 1, "resource_path": "ab/a.ab/b.ab"}, {"character_id": 2}],
            "master_character_voice": [{"character_voice_id": 21, "character_id": 2}],
            "master_weapon": [{"weapon_id": 31}], "master_guardian": [{"guardian_id": 41}],
            "master_material": [{"material_id": 1, "effect_type": 1}, {"material_id": 2, "effect_type": 2}]})");
    }
};

std::vector<long> Voices(std::int64_t userCharacterId) {
    return Ids(*User::GetCharacterVoices(userCharacterId), &api::UserCharacterVoice::character_voice_id);
}

std::vector<long> Weapons() {
    return Ids(User::GetWeaponList(), &WeaponData::UserWeaponId);
}

TEST_F(UserContainerTest, AnUpdateAddsCountsWhereAListReplacesThem) {
    User::SetItemRequestResponse({.user_material = {{.user_material_id = 10, .material_id = 1, .number = 12}},
                                  .user_item = {{.user_item_id = 20, .number = 3, .limit_time = 99}}});
    const auto held = User::GetUserMaterial(10);

    User::SetUpdateUserData({.user_material_list = {{.user_material_id = 10, .material_id = 1, .number = 5},
                                                    {.user_material_id = 11, .material_id = 2, .number = 5}},
                             .user_item_list = {{.user_item_id = 20, .number = -3}},
                             .user_goods_list = {{.user_goods_id = 30, .goods_id = 1, .number = 2},
                                                 {.user_goods_id = 30, .goods_id = 1, .number = 2}}});

    // The record taken before the update shows 12 + 5, so counts are changed in place and holders
    // see them.
    EXPECT_EQ(held->number, 17);
    // Material 1 has effect_type 1 and stays out of this selection.
    EXPECT_THAT(Ids(User::GetUserMaterialSelectList(2), &api::UserMaterial::number), ElementsAre(5));
    // 3 - 3 leaves the item in the store with 0, and the update, which carries no limit_time, does
    // not wipe the old one.
    EXPECT_EQ(User::GetUserItem(20)->number, 0);
    EXPECT_EQ(User::GetUserItem(20)->limit_time, 99);
    // The same goods appear twice in one update, and both are counted: 2 + 2.
    EXPECT_EQ(User::GetUserGoodsId(1)->number, 4);

    User::SetUserMaterial({.user_material_id = 10, .material_id = 1, .number = 2});
    // A single set replaces: 2, not 17 + 2.
    EXPECT_EQ(User::GetUserMaterialId(1)->number, 2);
}

TEST_F(UserContainerTest, AnUpdatedCharacterKeepsItsPlaceAndItsVoices) {
    // Character 7 is stored before 5 so that the list shows the order of storing and not of ids.
    User::SetCharacter({.user_character_id = 7, .character_id = 1, .level = 1});
    User::SetCharacter({.user_character_id = 5, .character_id = 2, .level = 1});
    User::SetUserCharacterVoices(7, {{11}, {12}}, true);
    const auto old = User::GetCharacter(7);

    User::SetUpdateUserData(
        {.user_character_list = {{.user_character_id = 7, .character_id = 1, .level = 2, .voice_list = {{12}, {13}}}}});

    // Unlike a material, a character is replaced by a new object, so a handle from before the
    // update keeps the old level.
    EXPECT_EQ(old->Level(), 1);
    EXPECT_THAT(Ids(User::GetCharacterList(), &CharacterData::Level), ElementsAre(2, 1));
    // The update brings 12 and 13, and the known 12 is not doubled. A direct set with true, as
    // below, replaces the whole list instead.
    EXPECT_THAT(Voices(7), ElementsAre(11, 12, 13));
    User::SetUserCharacterVoices(7, {{13}}, true);
    EXPECT_THAT(Voices(7), ElementsAre(13));
}

TEST_F(UserContainerTest, ARewardedVoiceGoesToItsSpeaker) {
    {
        // The inner block limits the expected error to the first call. Voice 21 belongs to
        // character 2, whom the player does not hold yet.
        ExpectedError notHeld("ユーザキャラクタデータがありません");
        User::SetUserCharacterVoiceData({21}, false);
    }
    User::SetCharacter({.user_character_id = 5, .character_id = 2});
    User::SetUserCharacterVoiceData({21}, false);
    User::SetUserCharacterVoiceData({22}, false); // Unknown to the master data.
    EXPECT_THAT(Voices(5), ElementsAre(21));

    ExpectedError locked("userCharaId:5、characterVoiceId:22");
    // Asking for a voice the character lacks reports an error and gives an empty result.
    EXPECT_FALSE(User::GetCharacterVoice(5, 22));
}

// Broken entries are skipped one by one: those after them must still arrive, and character 7 is
// kept despite its damaged skills and null attacks.
TEST_F(UserContainerTest, AnAnswerFullOfHolesLeavesTheStoreUsable) {
    ExpectedError unknown("there is no ");
    User::SetUpdateUserData(FromJson<api::UpdateUser>(R"({
        "user_character_list": [{}, {"user_character_id": 8, "character_id": 404},
            {"user_character_id": 7, "character_id": 1, "skills": [{"slot_number": 0}, {"slot_number": 9}, 5],
             "special_attacks": null, "weapon": {"user_weapon_id": 1, "user_weapon_skill": [{}]}}],
        "user_guardian_list": [{"guardian_id": "x"}, {"user_guardian_id": 9, "guardian_id": 41}],
        "user_weapon_list": [[], {"user_weapon_id": 3, "user_id": 100, "weapon_id": 31}],
        "user_item_list": [{"number": 2147483647}, {"number": 1}]})")
                                .value());

    EXPECT_EQ(unknown.Count(), 4);
    EXPECT_THAT(Ids(User::GetGuardianList(), &GuardianData::UserGuardianId), ElementsAre(9));
    EXPECT_THAT(Weapons(), ElementsAre(3));
    EXPECT_THAT(Ids(User::GetCharacterList(), &CharacterData::UserCharacterId), ElementsAre(7));
    // Neither item has an id, so both count towards item 0. The sum stops at the largest int
    // instead of overflowing.
    EXPECT_EQ(User::GetUserItem(0)->number, 2147483647);
}

TEST_F(UserContainerTest, OnlyStoringACharacterStoresItsWeapon) {
    const api::UserCharacter record{
        .user_character_id = 7, .character_id = 1, .weapon = {.user_weapon_id = 3, .user_id = me, .weapon_id = 31}};
    // Building a CharacterData gives it a weapon of its own but leaves the store alone, so a
    // character can be built just for display.
    EXPECT_TRUE(CharacterData(record).GetWeapons(0));
    EXPECT_THAT(Weapons(), IsEmpty());

    User::SetCharacter(record);
    // Both ways lead to the same object, so a change made through one is seen through the other.
    EXPECT_EQ(User::GetWeapon(record.weapon).Get(), User::GetCharacter(7)->GetWeapons(0).Get());
    EXPECT_THAT(Weapons(), ElementsAre(3));
}

TEST_F(UserContainerTest, RebuildingACharacterDoesNotBringItsWeaponsNewMarkBack) {
    const api::UserWeapon weapon{.user_weapon_id = 3, .user_id = me, .weapon_id = 31, .new_flag = 1};
    User::SetCharacter({.user_character_id = 7, .character_id = 1, .weapon = weapon});
    const auto former = User::GetWeapon(weapon);
    former->SetNewFlag(0);

    // Storing the character again builds it anew from its record. The mark was cleared on the
    // weapon and must stay 0, not return to the 1 it first came with.
    User::SetCharacter(*User::GetCharacter(7)->UserData());
    EXPECT_EQ(User::GetWeapon(weapon)->NewFlag(), 0);
    EXPECT_EQ(former->UserWeaponId(), 3); // Still readable, though its character is gone.
}

TEST_F(UserContainerTest, OtherPlayersWeaponsStayOutOfTheList) {
    // Shares its user_weapon_id 2 with one of the player's own weapons, so the user id has to be
    // part of the key.
    const api::UserWeapon foreign{.user_weapon_id = 2, .user_id = 200, .weapon_id = 31};
    User::SetWeapon(foreign);
    for (const int id : {1, 2, 3, 4}) User::SetWeapon({.user_weapon_id = id, .user_id = me, .weapon_id = 31});
    EXPECT_THAT(Weapons(), ElementsAre(1, 2, 3, 4));

    // Takes away the player's weapon 2, while the other player's weapon 2 stays until
    // DeleteOtherUserWeapon.
    User::DeleteWeapon(api::UserWeapon{.user_weapon_id = 2, .user_id = me});
    User::SetWeapon({.user_weapon_id = 3, .user_id = me, .weapon_id = 31, .lock_flag = 1});
    // The remaining weapons are 1, 3, 4; the replaced weapon 3 keeps its place and is the locked
    // one.
    EXPECT_THAT(Ids(User::GetWeaponList(), &WeaponData::LockFlag), ElementsAre(0, 1, 0));
    EXPECT_TRUE(User::GetWeapon(foreign));

    User::DeleteOtherUserWeapon();
    EXPECT_FALSE(User::GetWeapon(foreign));
    EXPECT_THAT(Weapons(), ElementsAre(1, 3, 4));
}

TEST_F(UserContainerTest, APartyIsBuiltOverTheStoredMembers) {
    User::SetCharacter({.user_character_id = 7, .character_id = 1});
    User::SetCharacter({.user_character_id = 5, .character_id = 2});
    User::SetGuardian({.user_guardian_id = 9, .guardian_id = 41});
    User::SetParty({.party_no = 2, .main_member_list = {{5}, {404}, {7}}, .user_guardian_id = 9});

    const auto party = User::GetParty(2);
    // The party was fetched before these calls and still shows the new numbers, because its
    // members are the stored objects. The flag chooses between the quest number (true) and the PvP
    // number (false); an id that is not held is ignored.
    User::SetCharacterParty(5, 2, true);
    User::SetGuardianParty(9, 3, false);
    User::SetCharacterParty(404, 2, true);

    // The unknown member 404 leaves an empty place with id 0, so the members behind it do not move
    // up.
    EXPECT_THAT(Ids(party->mainParty, &CharacterData::UserCharacterId), ElementsAre(5, 0, 7));
    EXPECT_THAT(party->subParty, IsEmpty());
    EXPECT_EQ(party->mainParty[0]->QuestPartyNo(), 2);
    EXPECT_EQ(party->guardian->PvpPartyNo(), 3);
    // Quest and PvP parties are numbered separately.
    EXPECT_FALSE(User::GetPvpParty(2));
}

TEST_F(UserContainerTest, NothingOfAFormerAccountRemains) {
    User::SetCharacter(
        {.user_character_id = 7, .character_id = 1, .weapon = {.user_weapon_id = 3, .user_id = me, .weapon_id = 31}});
    User::SetParty({.party_no = 1});
    UserGachaContainer::SetGacha({.gacha_id = 1});

    User::Clear();

    // Clear also has to empty the gacha container, which is a class of its own.
    EXPECT_FALSE(User::HaveCharacter(1) || User::GetParty(1) || UserGachaContainer::GetGacha(1));
    EXPECT_THAT(Weapons(), IsEmpty());
}

TEST_F(UserContainerTest, ArchiveKeysComeFromTheMasterPath) {
    // The suffix goes in before each ".ab", so both the archive and the asset name get it, while
    // the leading folder "ab" stays as it is.
    EXPECT_EQ(User::GetCharacterKeyIcon(1), "ab/a_icon.ab/b_icon.ab");
    // The cue sheet name is the voice key without its slashes and dots.
    EXPECT_EQ(User::GetCharacterVoiceCueSheetName(User::GetCharacterKeyVoice(1)), "aba_voiceabb_voiceab");
    ExpectedError unknown("Find Not Guardian Master Id : 4");
    EXPECT_EQ(User::GetGuardianKey(4), "");
}

TEST(MultiYellTreasureBoxContainer, SortsByYellsThenByTimeAndStillFindsByKey) {
    using Box = MultiYellTreasureBoxContainer;
    const auto add = [](int battle, int type, int yells, int time) {
        Box::SetMultiSupportRequest(
            {.yell_type = type, .yell_number = yells, .support_request_time = time, .multi_battle_result_id = battle});
    };
    const auto times = [] {
        return Ids(Box::GetAllMultiSupportRequest(), &api::MultiSupportRequest::support_request_time);
    };
    add(42, 1, 9, 1);
    add(42, 3, 5, 200);
    add(43, 1, 7, 50);
    // Has the same battle and type as the first request and replaces it in its place, so time 1 is
    // gone and 100 comes first.
    add(42, 1, 5, 100);
    EXPECT_THAT(times(), ElementsAre(100, 200, 50));

    Box::OrderByDescending();
    // The 7 yells come first; the two requests with 5 yells follow with the later time ahead, 200
    // before 100.
    EXPECT_THAT(times(), ElementsAre(50, 200, 100));
    // Sorting moves the entries, so finding and deleting by key must still hit the right ones
    // afterwards.
    Box::DeleteMultiSupportRequest(42, 3);
    EXPECT_FALSE(Box::GetMultiSupportRequest(42, 3));
    EXPECT_EQ(Box::GetMultiSupportRequest(42, 1)->support_request_time, 100);
}

} // namespace
} // namespace orvane::test
