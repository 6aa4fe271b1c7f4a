/*
 * Follows missions from the deed that achieves them to the reward, the badges and the history,
 * with the screen on one side and the sample server on the other. Journeys prepare deeds, limits
 * or the clock, or amend the server's next answer to bring about cases it would not produce by
 * itself. An amendment is used up by the next call of its name, so it has to be set right before
 * the step that makes that call. The MissionData tests check sorting and percentages without a
 * screen.
 */
#include "game/data/user/UserContainer.h"
#include "game/screens/rewards/missions/ChallengeDataContainer.h"
#include "game/screens/rewards/missions/UserChallengeCheck.h"
#include "sample/server/JapanTime.h"
#include "sample/server/rewards/Deeds.h"
#include "tests/journeys/rewards/Rewards.h"
#include "tests/support/Battles.h"
#include "tests/support/MapPlay.h"
#include "tests/support/QuestRoad.h"
#include "tests/support/TestDate.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::Not;

constexpr auto missions = "DescriptionTextArea/Text";

TEST(MissionJourney, AQuestThatIsPlayedAchievesMissionsWhoseRewardsAreReceived) {
    Journey journey(OnMap(101));
    SendOutParty();
    for (const int stage : {2, 3}) {
        Attack(stage);
        WinBattle();
    }
    ArriveAt("QuestResultScene");
    JumpTo("MyPageScene");
    // One normal and one daily mission are achieved: the home badge adds them up to 2, and the two
    // tabs, read below as one string, say 1 and 1.
    EXPECT_EQ(TextOf("ChallengeButton/Badge/Text"), "2");
    Tap("ChallengeButton");
    ArriveAt("ChallengeScene");
    CalmPicture("reward_missions");
    EXPECT_EQ(TextOf("NormalButton/Badge/Text") + TextOf("DailyButton/Badge/Text"), "11");
    // An achieved row hides its progress, and RowTexts gives an empty string for a hidden text,
    // hence the first entry.
    EXPECT_THAT(RowTexts("ProcessTextArea/NumText"), ElementsAre("", "33%", "20%", "20%", "0%"));

    // Counted on the server before the reward is taken, then compared with the device's own list,
    // which must have gained the weapon too.
    const std::size_t weapons = journey.OnServer().weapons.size();
    TapLabel("受け取る");
    Acknowledge("1件の報酬");
    EXPECT_EQ(UserContainer::GetWeaponList().size(), weapons + 1);
    EXPECT_EQ(TextOf("HomeButton/Badge/Text"), "2") << "with the present that tells of the story";
    EXPECT_EQ(RowTexts(missions).front(), "メインクエスト 1-4 をクリアしよう") << "the next of its line";
    EXPECT_FALSE(Works("AllButton"));

    EXPECT_EQ(TextOf("DailyButton/Front/Text"), "デイリー");
    Tap("DailyButton");
    CalmPicture("reward_missions_daily");
    EXPECT_EQ(RowTexts("DateTimeTextShortArea/Text").front(), "あと19時間");
    const int coin = journey.OnServer().coin;
    Tap("AllButton");
    Acknowledge("1件の報酬");
    EXPECT_EQ(TextOf("CoinArea/NumText"), std::to_string(coin + 1000));
    EXPECT_EQ(TextOf("HomeButton/Badge/Text"), "1");

    Tap("HistoryTab");
    CalmPicture("reward_mission_history");
    EXPECT_EQ(TextOf("NumberText"), "2/50 件");
    EXPECT_THAT(RowTexts(missions), ElementsAre("クエストを1回クリアしよう", "メインクエスト 1-1 をクリアしよう"));
}

TEST(MissionJourney, TheDayTurnsUnderWhoeverLooks) {
    Journey journey(Start{});
    journey.ChangeOnServer([](sample::Player& player, sample::Possessions) {
        sample::NoteDeed(player, testDate, {sample::CHALLENGE_TYPE::CLEAR_QUEST, 101});
    });
    // Ten seconds before the day ends; the twelve below carry the clock past it. The achieved
    // daily mission can then no longer be received, and the time left, just under 24 hours, is
    // rounded up to 24.
    journey.Server().SetTime(sample::StartOfDay(testDate) + sample::daySeconds - 10);
    JumpTo("ChallengeScene");
    Tap("DailyButton");
    EXPECT_TRUE(Works("AllButton"));
    StepSeconds(12);
    RunUntil(LineIsQuiet());
    EXPECT_FALSE(Works("AllButton"));
    EXPECT_EQ(RowTexts("DateTimeTextShortArea/Text").front(), "あと24時間");
}

TEST(MissionJourney, AServerThatStillListsYesterdayIsAskedOnce) {
    Journey journey(Start{});
    const std::int64_t today = sample::StartOfDay(testDate);
    journey.Server().SetTime(today + sample::daySeconds - 10);
    JumpTo("ChallengeScene");
    const int asked = CountCalls(journey.Server(), "challenge/get");
    // Set after the scene's own load, which would otherwise use up the amendment. The doubled
    // braces are literal ones for fmt, and only the empty pair takes the time. The answer still
    // dates the mission to the day just ended, yet the count of requests may rise by one and no
    // more.
    journey.Server().AmendNext(
        "challenge/get",
        fmt::format(R"({{"user_challenge": [{{"challenge_id": 1, "status": 2, "daily_challenge_time": {}}}]}})",
                    today));
    StepSeconds(16);
    EXPECT_EQ(CountCalls(journey.Server(), "challenge/get"), asked + 1);
    EXPECT_TRUE(PlayerMayAct());
}

TEST(MissionJourney, ACharactersMissionsLieBehindTheirIcon) {
    Journey journey(Start{.scene = "ChallengeScene", .prepare = [](sample::Player& player, sample::Possessions) {
                              player.characters.at(0).level = player.characters.at(1).level = 10;
                          }});
    Tap("CharacterButton");
    CalmPicture("reward_mission_characters");
    EXPECT_EQ(TextOf("CharacterButton/Badge/Text") + TextOf("Character_1011/Badge/Text"), "21");
    EXPECT_FALSE(Works("AllButton"));
    for (const char* wayBack : {"CharacterButton", "BackButton"}) {
        Tap("Character_1011");
        EXPECT_EQ(RowTexts(missions).front(), "ティカをLv10にしよう");
        Tap(wayBack);
    }

    Tap("Character_1011");
    CalmPicture("reward_missions_character");
    // The amendment brings an empty update_user and no character missions. The voice must be in
    // the container all the same, and the screen must be back at the list of characters, from
    // where BackButton leaves for the home screen.
    journey.Server().AmendNext("challenge/receive_reward", R"({"update_user": {}, "user_character_challenge": []})");
    Tap("AllButton");
    Acknowledge("1件の報酬");
    EXPECT_TRUE(UserContainer::GetCharacterVoice(UserContainer::GetUserCharacterId(1011), 101103));
    EXPECT_TRUE(Shown("CharacterListArea/NoneItemBase")) << "nothing is left of that character, or of any";
    Tap("BackButton");
    ArriveAt("MyPageScene");
}

TEST(MissionJourney, ARewardWithoutRoomWaitsWhileTheOthersAreHandedOver) {
    // Sets up rewards with different fates: the weapon finds no room under the limit of 4, the
    // coins would pass 999,999,999, and only the reward for rank 3 can be handed over.
    Journey journey(Start{.scene = "ChallengeScene", .prepare = [](sample::Player& player, sample::Possessions owned) {
                              MarkCleared(player, owned, {101});
                              sample::NoteDeed(
                                  player, testDate,
                                  {.type = sample::CHALLENGE_TYPE::KILL_TARGET_ENEMY, .target = 1, .times = 20});
                              player.rank = 3;
                              player.weaponLimit = 4;
                              player.coin = 999'999'999;
                          }});
    Tap("AllButton");
    RunUntil(Reads("1件の報酬を受け取りました"));
    // Acknowledge would wait here until no dialog was left, while the notice about the weapons
    // follows the first one.
    Tap("OkButton");
    RunUntil(Reads("武器の所持上限"));
    CalmPicture("reward_mission_weapons_full");
    EXPECT_EQ(TextOf("JewelArea/NumText"), "55");
    Acknowledge("武器の所持上限", "NoButton");
    EXPECT_THAT(RowTexts(missions), Not(Contains("ランク3になろう")));

    Tap(*ListOnShow()->Cells().at(1)->GetNode().Find("Button"));
    Acknowledge("所持数の上限を越えて");

    TapLabel("受け取る");
    TapLabel("武器売却");
    ArriveAt("StrengthScene");
    EXPECT_TRUE(Shown("WeaponListPanel"));
}

TEST(MissionJourney, RecordsWithoutAMasterOrARewardAreLeftOutAndTheBadgeHasALimit) {
    Journey journey(Start{});
    std::string achieved;
    // Each record ends in a comma, so the record of mission 9 appended below closes the list. 334
    // is one more than the badge can count, which makes it read 333+.
    for (int count = 0; count < 334; ++count) achieved += R"({"challenge_id": 1, "status": 2},)";
    // In the history, 9 has no master and 2 no reward, so one row is left. Its clear_time is 23:30
    // UTC on 1 January 2020, already 08:30 on the 2nd in Japan, which is the date expected below.
    journey.Server().AmendNext("challenge/get", R"({"user_challenge": [)" + achieved + R"({"challenge_id": 9}],
        "user_challenge_history": [{"challenge_id": 9}, {"challenge_id": 2}, {"challenge_id": 1, "clear_time": 1577921400}],
        "master_reward_challenge": [{"challenge_id": 1, "resource_type": 1, "name": "コイン", "number": 3}],
        "master_challenge": [{"challenge_id": 1, "category": 1}, {"challenge_id": 2, "category": 1}]})");
    Tap("ChallengeButton");
    ArriveAt("ChallengeScene");
    EXPECT_EQ(TextOf("NormalButton/Badge/Text"), "333+");
    Tap("EventButton");
    EXPECT_TRUE(Reads("チャレンジはありません。"));
    Tap("HistoryTab");
    EXPECT_THAT(RowTexts("DateTimeTextLongArea/Text"), ElementsAre("2020/01/02 達成"));
}

TEST(MissionData, AchievedMissionsNewCharactersAndTheLatestHistoryComeFirst) {
    const auto of = [](const auto& records, auto member) {
        std::vector<int> values;
        for (const auto& record : records) values.push_back(record.*member);
        return values;
    };
    // Achieved missions (status 2) come first, and each group goes by sort_order: 5, 1, 3 becomes
    // 3, 5, 1. Among the characters, 2 leads by its new_flag and the others follow with the higher
    // id first.
    const std::vector<api::UserChallenge> unsorted{
        {.sort_order = 5, .status = 2}, {.sort_order = 1}, {.sort_order = 3, .status = 2}};
    ChallengeDataContainer data;
    data.SetUserChallengeData(
        unsorted,
        {{.character_id = 1}, {.character_id = 2, .new_flag = 1, .user_challenge = unsorted}, {.character_id = 3}},
        {{.challenge_id = 1, .clear_time = 9, .received_time = 1},
         {.challenge_id = 2, .clear_time = 1, .received_time = 2},
         {.challenge_id = 3, .clear_time = 2, .received_time = 2}});
    EXPECT_THAT(of(data.GetUserChallenge(), &api::UserChallenge::sort_order), ElementsAre(3, 5, 1));
    EXPECT_THAT(of(data.GetUserChallengeCharacter(2)->user_challenge, &api::UserChallenge::sort_order),
                ElementsAre(3, 5, 1));
    EXPECT_THAT(of(data.GetUserChallengeCharacterAll(), &api::UserCharacterChallenge::character_id),
                ElementsAre(2, 3, 1));
    // Sorted by received_time and then by clear_time, latest first: 3 and 2 were both received at
    // 2, but 3 was cleared later. 1 comes last in spite of its clear_time of 9.
    EXPECT_THAT(of(data.GetUserChallengeHistory(), &api::UserChallengeHistory::challenge_id), ElementsAre(3, 2, 1));
    // Two of the player's own and two of character 2.
    EXPECT_EQ(data.AchievedCount(), 4);
}

TEST(MissionData, AMissionUnderWayShowsNeitherNothingNorAll) {
    // Progress that has begun is held between 1 and 99: 1 of 200 is 0.5 and becomes 1, 199 of 200
    // is 99.5 and becomes 99, and 1 of 0 also ends at 99. Without progress the result is 0, even
    // against a norm of 0.
    for (const auto& [progress, norm, percent] :
         {std::tuple{0, 10, 0.f}, {1, 200, 1.f}, {199, 200, 99.f}, {1, 8, 12.5f}, {0, 0, 0.f}, {1, 0, 99.f}})
        EXPECT_EQ(UserChallengeCheck::ProgressPercent(progress, norm), percent) << progress << '/' << norm;
}

} // namespace
} // namespace orvane::test
