/*
 * Opens another player's profile and reads its texts, icons and slots back from the scene. Open
 * runs the Load routine to its end, so the tests can look at a finished dialog straight away.
 * Further tests fill single cells by hand, search for a player by key, and let
 * CommonPlayerDetailManager open a profile by itself.
 */
#include "engine/scene/Template.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/screens/friends/FriendRequestController.h"
#include "game/screens/friends/detail/CommonPlayerDetailDialog.h"
#include "game/screens/friends/detail/CommonPlayerDetailManager.h"
#include "game/waiting/player/PlayerDetailCells.h"
#include "tests/support/Lists.h"

namespace orvane::test {
namespace {

using api::PlayerPartyCharacter;

class PlayerDetail : public testing::Test, public Owner {
protected:
    // Steps the game until the routine has finished. The routine gets its own copy of the record,
    // so a temporary may be passed in.
    void Open(const PlayerRecord& player) {
        const RunningRoutine opening = Start(Load(MakeShared<PlayerRecord>(player)));
        RunUntil({"the dialog is open", [&] { return !opening.IsRunning(); }});
    }

    // The archives named for this player are awaited before the dialog is built from them. A
    // dialog left from an earlier Open is removed first; otherwise a search for a text by name
    // could meet two of them.
    Routine Load(Shared<PlayerRecord> player) {
        assets = co_await AppAssetManager::Load(CommonPlayerDetailDialog::ArchivesFor(*player));
        if (dialog) dialog->Remove();
        dialog = CommonPlayerDetailDialog::Open(player);
    }

    // The key is taken by value because the coroutine outlives the call that starts it; a
    // reference to a temporary would dangle across the wait.
    Routine Search(std::string key) { found = co_await FriendRequestController::PlayerGet(key); }

    static bool Shows(const Node& root, std::string_view image, std::string_view sprite) {
        return root.Find<Image>(image)->GetSprite() == Sprite::Named(sprite);
    }

    // Declared first, so it is built before the members below and destroyed after them.
    Journey journey{test::Start{}};
    LoadedAssets assets;
    Handle<CommonPlayerDetailDialog> dialog;
    Shared<PlayerRecord> found;
};

TEST_F(PlayerDetail, SharesAreCutOffAndMissingFiguresAreDashes) {
    Open({.player_information = {.user_name = "<b>a", .comment_id2 = 2}});
    EXPECT_EQ(TextOf("FriendDetailDialog/UserNameText"), "<b>a");
    EXPECT_EQ(TextOf("HeaderInfo/CommentText"), "よろしく");
    EXPECT_EQ(TextOf("UserInfo/CommentText"), " よろしく ");
    // Without matches and without a rank there is a dash for each, and an exp_max of 0 reads as
    // 100% instead of dividing by zero.
    EXPECT_EQ(TextOf("PvpWinRateText") + TextOf("RankingText") + TextOf("ExpText"), "－－100%");

    // One win in three matches gives 33%. The 29 of 100 is a telling case: 0.29 * 100 in double
    // falls just below 29, and cutting that off would give 28%.
    Open({.player_information = {.exp = 29, .exp_max = 100, .pvp_win_count = 1, .pvp_lose_count = 2, .pvp_rank = 12}});
    EXPECT_EQ(TextOf("PvpWinRateText") + TextOf("RankingText") + TextOf("ExpText"), "33%12位29%");
}

TEST_F(PlayerDetail, MembersAndWeaponsStandInTheirSlots) {
    // The list order differs from the slots on purpose: slot_no counts from 1 and the nodes from
    // 0, so slot 3 is WeaponMain_2 and slot 2 is MemberMain_1. Of the two skills, 999 ends up with
    // the icon for none.
    const PlayerPartyCharacter armed{
        .slot_no = 3, .character_id = 1011, .weapon_id = 1, .weapon_skill_id = {1, 999}, .weapon_attack = 60};
    const PlayerPartyCharacter unarmed{.slot_no = 2, .character_id = 1021, .character_level = 7};
    Open({.player_party = {.main_character_list = {armed, unarmed}, .guardian_list = {{}}}});
    const Node& front = dialog->Front();

    EXPECT_EQ(TextOf("MemberMain_1/NumText"), "7");
    for (const std::string slot : {"MemberMain_0", "MemberSupport_1", "MemberGuardian"})
        EXPECT_TRUE(Shown(slot + "/EmptyIconPanel") && Gone(slot + "/NumText")) << slot;
    EXPECT_EQ(TextOf("WeaponMain_1/AttackText") + TextOf("WeaponMain_2/AttackText"), "---60");
    EXPECT_TRUE(Shows(front, "WeaponMain_1/EmptyIcon", "cmnicn_wep_ax"));
    EXPECT_FALSE(Shows(front, "WeaponMain_2/SkillIcon1", "cmnicn_wep_none"));
    EXPECT_TRUE(Shows(front, "WeaponMain_2/SkillIcon2", "cmnicn_wep_none"));
}

TEST_F(PlayerDetail, TheCellsShowAStarForEachRarity) {
    Open({});
    const PlayerPartyCharacter member{.character_id = 1011, .character_level = 7, .weapon_id = 3, .weapon_attack = 110};
    // The cells are placed under the dialog's front node, so a dialog must be open before this is
    // called.
    const auto cell = [this](std::string_view name) -> Node& { return Instantiate(name, dialog->Front()); };

    const auto hero = BindParts<PlayerDetailViewPartyMemberContent>(cell("PlayerDetailViewPartyMemberContent"));
    hero.ShowMember(true, false, &member);
    // Character 1011 has four stars and weapon 3 below has three; the parent holds one child
    // besides them.
    EXPECT_EQ(hero.star->Parent()->ChildCount(), 1 + 4);
    EXPECT_EQ(hero.level->GetText(), "7");

    const auto nobody = BindParts<PlayerDetailViewPartyMemberContent>(cell("PlayerDetailViewPartyMemberContent"));
    nobody.ShowGuardian(0);
    EXPECT_TRUE(nobody.empty->IsActive() && nobody.guardianMark->IsActive());

    const auto weapon = BindParts<PlayerDetailViewPartyWeaponContent>(cell("PlayerDetailViewPartyWeaponContent"));
    weapon.Show(&member);
    EXPECT_EQ(weapon.star->Parent()->ChildCount(), 1 + 3);
    EXPECT_EQ(weapon.attack->GetText(), "110");
}

TEST_F(PlayerDetail, APlayerIsFoundByKeyWithTheirParty) {
    const auto search = [this](std::string key) {
        const RunningRoutine searching = Start(Search(std::move(key)));
        RunUntil({"the search has ended", [&] { return !searching.IsRunning(); }});
    };
    search(journey.Server().PlayerWith(1).key);
    EXPECT_EQ(found->player_information.user_name, "ミナト");
    EXPECT_EQ(found->player_party.main_character_list.at(0).character_id, 1012);
    // A search without a match has to overwrite the player found before, or `found` would still
    // point to the first one.
    search("nobody");
    EXPECT_FALSE(found);
}

TEST_F(PlayerDetail, AProfileTakenAwayUnansweredLeavesNothingBehind) {
    const auto find = [](std::string_view name) { return World::Current().FindActive(name); };
    CommonPlayerDetailManager::ShowOther(1);
    RunUntil({"the profile is open", [&] { return bool(find("FriendDetailDialog")); }});
    EXPECT_TRUE(find("CommonPlayerDetailManager"));
    // Takes the dialog out of the scene without a button being pressed, so no answer reaches the
    // manager. One step later the manager must be gone as well.
    find("FriendDetailDialog")->GetAbove<CommonDialogBase>()->Remove();
    Step();
    EXPECT_FALSE(find("CommonPlayerDetailManager"));
}

} // namespace
} // namespace orvane::test
