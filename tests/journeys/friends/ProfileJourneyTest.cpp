/*
 * Edits the name, the comment and the favorite character in the profile's dialogs and checks the
 * labels, the client's data and the server's record. Counting the server's calls tells an edit
 * that was really sent from one the client dropped or turned down itself. Saved sort conditions
 * and amended answers steer what a dialog lists, so they are set before the scene or dialog that
 * reads them opens. RowAt then reads the resulting order from the names of the rows.
 */
#include "engine/scene/World.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/screens/friends/profile/NameChangeModalController.h"
#include "game/screens/friends/profile/SortedPickerDialog.h"
#include "sample/server/Rows.h"
#include "tests/journeys/friends/Friends.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

using SettingKey = AppLocalSettings::Key;

// Row names carry the id, such as Word_5 or 1021, so an order can be compared without reading
// labels. RowAt(0) is child 1, and the list must have that many rows.
std::string RowAt(int place) {
    return World::Current().FindActive("Front/List/Content")->ChildAt(place + 1).Name(); // After the pattern.
}

TEST(ProfileJourney, NameCommentAndFavoriteAreChangedAndSeenAtHome) {
    Journey journey(Start{});
    JumpTo("PlayerInfoScene");
    CalmPicture("friend_profile");
    EXPECT_EQ(TextOf("UserID"), journey.OnServer().key);
    EXPECT_NE(TextOf("AttackValue"), "0");
    EXPECT_TRUE(Gone("WeaponMain_0/Figures") && Gone("FollowAddButton"));

    Tap("NameEdit");
    FillIn("InputField", "とけいや");
    CalmPicture("friend_name");
    Tap("ChangeButton");
    AwaitNoDialog();
    EXPECT_EQ(TextOf("MyInfo/UserNameText"), "とけいや");

    Tap("CommentEdit");
    for (const auto& [button, word] : {std::pair{"Button1", "毎日"}, {"Button2", "全力で"}, {"Button3", "冒険中"}}) {
        Tap(button);
        // `button` is a plain char pointer; the string_view makes this compare the text and not
        // the addresses.
        if (button == std::string_view("Button3")) CalmPicture("friend_words");
        TapLabel(word);
    }
    CalmPicture("friend_comment");
    Tap("ChangeButton");
    AwaitNoDialog();
    // The words are joined in the order of the buttons, and the server keeps their ids in the same
    // order, 4, 6, 7.
    EXPECT_EQ(TextOf("UserInfo/CommentText"), "毎日全力で冒険中");

    Tap("ChangeFavoriteButton");
    CalmPicture("friend_favorite");
    Tap("Content/1021");
    AwaitNoDialog();
    CalmPicture("friend_profile_changed");
    EXPECT_EQ(GlobalMemoryData::Player().favoriteCharacter.character_id, 1021);

    Tap("BackButton");
    ArriveAt("MyPageScene");
    CalmPicture("friend_home");
    EXPECT_TRUE(Reads("とけいや") && Reads("ガロ"));
    EXPECT_EQ(journey.OnServer().commentIds, (std::array{4, 6, 7}));
}

TEST(ProfileJourney, APartyWithoutAGuardianHasNoPlaceForOne) {
    Journey journey(Start{.scene = "PlayerInfoScene"});
    EXPECT_TRUE(Shown("MemberGuardian"));
    // Changes the next answer only, and in it only the guardian list: the support members are
    // still shown. The jump loads the scene again and so fetches that answer.
    journey.Server().AmendNext("player/get", R"({"player_party": {"guardian_list": []}})");
    JumpTo("PlayerInfoScene");
    EXPECT_TRUE(Shown("MemberSupport_2") && Gone("MemberGuardian"));
}

TEST(ProfileJourney, ABadNameGetsItsReasonAndChangesNothing) {
    Journey journey(Start{.scene = "PlayerInfoScene"});
    const std::string name = journey.OnServer().name;
    Tap("NameEdit");
    Tap("ChangeButton");
    EXPECT_EQ(TextOf("ErrorMessage"), "") << "an untouched name is no change";

    // Only two of these four names reach the server, as the count of change_name calls below
    // shows; the others are turned down before a call.
    const std::pair<const char*, const char*> cases[] = {{"　　　", "空白のみの名前は指定できません。"},
                                                         {"", "名前を入力してください。"},
                                                         {"運営です", "使用できない文字列が含まれています"},
                                                         {"a<b>c", "使用できない文字列が含まれています"}};
    for (const auto& [typed, reason] : cases) {
        FillIn("InputField", typed);
        // Typing alone has to clear the reason left by the case before.
        EXPECT_EQ(TextOf("ErrorMessage"), "") << typed;
        Tap("ChangeButton");
        RunUntil(Reads(reason));
    }
    // The refused part is masked as a whole: the three characters of the tag become one star.
    EXPECT_TRUE(Reads("a*c"));
    EXPECT_EQ(CountCalls(journey.Server(), "change_name"), 2);
    EXPECT_EQ(journey.OnServer().name, name);
    EXPECT_EQ(TextOf("MyInfo/UserNameText"), name);

    // Seventeen letters are typed and fifteen stay. The second half of the check is needed because
    // the shorter text would also be found within a longer one.
    FillIn("InputField", "abcdefghijklmnopq");
    EXPECT_TRUE(Reads("abcdefghijklmno") && !Reads("abcdefghijklmnop")) << "the field takes what the server takes";
}

TEST(ProfileJourney, WithOkAloneTheOldNameIsSentToo) {
    Journey journey(Start{.scene = "PlayerInfoScene"});
    Owner opener;
    std::string accepted;
    // Built directly, without the profile scene. The callback writes to `accepted` by reference,
    // so that local has to outlive the dialog.
    auto& dialog =
        NameChangeModalController::CreateModal({&opener, [&](const std::string& name) { accepted = name; }}, "旅人");
    dialog.ChangeEnableButton({.ok = true});
    dialog.Show();
    // The field starts empty although the old name was handed in, so the first OK asks for a name.
    // Typing the old one is then accepted here, while the profile's own dialog sends nothing for
    // an unchanged name.
    Tap("OkButton");
    RunUntil(Reads("名前を入力してください。"));
    EXPECT_TRUE(Gone("Base/CloseButton") && Gone("CancelButton"));
    FillIn("InputField", "旅人");
    Tap("OkButton");
    AwaitNoDialog();
    EXPECT_EQ(accepted, "旅人");
}

TEST(ProfileJourney, WordsAreSortedAsLastTimeAndACancelDropsTheEdits) {
    Journey journey(Start{});
    // Written in another case than the client's own "Dictionary/Asc", and still understood: the
    // times 100, 20, 3 give the words 5, 9, 8.
    AppLocalSettings::SavePlayerInfoSortCondition(SettingKey::PlayerInfoCommentSort, "getTime/desc");
    journey.Server().AmendNext("player/get", R"({"user_comment": [{"comment_id": 9, "get_time": 20},
        {"comment_id": 999}, {"comment_id": 5, "get_time": 100}, {"comment_id": 8, "get_time": 3}]})");
    JumpTo("PlayerInfoScene");
    const std::string comment = TextOf("MyInfo/CommentText");
    Tap("CommentEdit");
    Tap("Button2");
    EXPECT_EQ(RowAt(0) + RowAt(1) + RowAt(2), "Word_5Word_9Word_8");
    // Changing the type keeps the direction, so the words are still descending here. The order
    // button then turns them, which is why Asc is saved.
    Tap("SortTypeButton");
    EXPECT_EQ(RowAt(0) + RowAt(1) + RowAt(2), "Word_9Word_5Word_8");
    Tap("SortOrderButton");
    EXPECT_EQ(AppLocalSettings::GetPlayerInfoSortCondition(SettingKey::PlayerInfoCommentSort), "Dictionary/Asc");

    TapLabel("のんびり");
    Tap("Button1");
    EXPECT_TRUE(Shown("Word_5/ButtonOn") && Shown("Word_8/ButtonOff"));
    // Closes only the list of words and returns to the comment dialog; CancelButton then leaves
    // that one and drops the word picked.
    Tap("Base/CloseButton");
    RunUntil(Shown("Button2"));
    Tap("CancelButton");
    AwaitNoDialog();
    Tap("CommentEdit");
    EXPECT_FALSE(Reads("のんびり"));
    // With the words untouched, this closes the dialog without a call.
    Tap("ChangeButton");
    AwaitNoDialog();
    EXPECT_EQ(TextOf("MyInfo/CommentText"), comment);
    EXPECT_EQ(CountCalls(journey.Server(), "change_comment"), 0);
}

TEST(ProfileJourney, FavoritesGoRoundThreeOrdersAndTheChosenOneSendsNothing) {
    Journey journey(Start{.scene = "PlayerInfoScene", .prepare = [](sample::Player& player, sample::Possessions) {
                              // Level 9 is what brings 1021 to the top once the list is sorted by
                              // level, highest first.
                              sample::RequireRow(player.characters, &api::UserCharacter::character_id, 1021).level = 9;
                          }});
    // A condition that can't be read gives way to Rarity/Asc when the dialog opens.
    AppLocalSettings::SavePlayerInfoSortCondition(SettingKey::PlayerInfoFavoriteSort, "damaged");
    Tap("ChangeFavoriteButton");
    // Checks before it taps, so the two taps lead from rarity by way of the time of getting to the
    // level, which is read after the loop.
    for (const char* saved : {"Rarity/Asc", "GetTime/Asc"}) {
        EXPECT_EQ(AppLocalSettings::GetPlayerInfoSortCondition(SettingKey::PlayerInfoFavoriteSort), saved);
        Tap("SortTypeButton");
    }
    Tap("SortOrderButton");
    EXPECT_TRUE(Reads("レベル順") && Reads("▼"));
    EXPECT_EQ(RowAt(0), "1021");

    Tap(fmt::format("Content/{}", journey.OnServer().favoriteCharacterId));
    AwaitNoDialog();
    EXPECT_EQ(CountCalls(journey.Server(), "change_favorite"), 0);
}

} // namespace
} // namespace orvane::test
