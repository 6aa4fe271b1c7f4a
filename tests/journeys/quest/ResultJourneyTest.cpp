// The result screen alone, with results that would take hours of play.

#include "engine/draw/Skeleton.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/character/CharacterData.h"
#include "game/data/equipment/GuardianData.h"
#include "game/data/quest/MapShareData.h"
#include "game/data/settings/OptionSetting.h"
#include "game/data/tutorial/Tutorial.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/framework/sound/CueSoundDriver.h"
#include "game/server/records/AccountRecords.h"
#include "game/shell/menu/CommonHeader.h"
#include "game/ui/icon/SkillIconFrame.h"
#include "tests/support/Lists.h"
#include "tests/support/Strip.h"

namespace orvane::test {
namespace {

using namespace api;
using namespace CommonConstant;

// Everyone comes from level 1 with 250 gained; level and exp are what they have now. The old and
// the new support action are the same, so a test that wants the step about a stronger one has to
// change support_action_id afterwards.
LevelUpCharacter Member(int index, int level, int exp) {
    const Shared<CharacterData> character = UserContainer::GetCharacterList().at(index);
    return {.user_character_id = character->UserCharacterId(),
            .character_id = character->CharacterId(),
            .support_action_id = character->SupportActionId(),
            .level = level,
            .exp = exp,
            .get_exp = 250,
            .old_level = 1,
            .old_support_action_id = character->SupportActionId()};
}

// A second clear that brings 20 experience and nothing else.
QuestResult PlainResult() {
    return {.user_quest = {.quest_id = 101, .clear_count = 2},
            .levelup_user = {.level = 1, .exp = 20, .exp_max = 60, .get_exp = 20, .old_level = 1, .old_exp_max = 60}};
}

QuestResult RichResult() {
    // Rank 2 reaches from 60 to 160, so 85 experience fill (85 - 60) / (160 - 60) = 25 percent. Of
    // the missions, flag 2 and flag 1 both light a star, while 1023 has no flag and stays dark.
    // Only 1022 is also in reward_mission_list, so the quartz step names mission 2 alone.
    QuestResult result{
        .user_quest = {.quest_id = 102,
                       .clear_count = 1,
                       .user_quest_mission = {{.quest_mission_id = 1021, .clear_flag = 2},
                                              {.quest_mission_id = 1022, .clear_flag = 1},
                                              {.quest_mission_id = 1023}}},
        .levelup_user =
            {.level = 2, .exp = 85, .exp_min = 60, .exp_max = 160, .get_exp = 85, .old_level = 1, .old_exp_max = 60},
        .levelup_character = {Member(0, 1, 90), Member(1, 3, 250), Member(2, 2, 120), Member(3, 3, 250)},
        .levelup_guardian = {{.user_guardian_id = UserContainer::GetGuardianList().at(0)->UserGuardianId(),
                              .level = 2,
                              .exp = 125}},
        .reward_list = {{.type = RESOURCE_TYPE::GUARDIAN, .id = 2, .number = 1},
                        {.type = RESOURCE_TYPE::CHARACTER, .id = 1061, .number = 1},
                        {.type = RESOURCE_TYPE::CURRENCY, .number = 5}},
        .reward_treasure_list = {{.treasure_box_type = TREASURE_BOX_TYPE::STEP,
                                  .treasure_box_rarity = TREASURE_BOX_RARITY::GOLD,
                                  .reward_list = {{.type = RESOURCE_TYPE::WEAPON, .id = 4, .number = 1},
                                                  {.type = RESOURCE_TYPE::MATERIAL, .id = 1002, .number = 3},
                                                  {.type = RESOURCE_TYPE::MATERIAL, .id = 2003, .number = 1},
                                                  {.type = RESOURCE_TYPE::ITEM, .id = 1, .number = 12}}}},
        .reward_mission_list = {{1022}},
        .reward_clear_gem = {.number = 6},
        .helper_friend = {
            .user_id = 13, .follow_user_id = 1, .user_name = "ミナト", .rank = 28, .character_id = 1012, .level = 30}};
    // Now differs from the old action that Member copied, which is what brings up the step about
    // the support action.
    result.levelup_character[1].support_action_id = 12;
    return result;
}

Start AtResult(std::function<QuestResult()> make, bool withBalances = false) {
    // Takes a function instead of a finished result, because Member and the guardian's row read
    // UserContainer. Built as an argument, the result would be made before there is a Journey, and
    // so before the player's data is there.
    return {.scene = "QuestResultScene", .handOver = [=] {
                MapShareData::SetQuestResult(MakeShared<QuestResult>(make()));
                if (!withBalances) return;
                // The new balance comes first and the old one second: 5450 - 5000 is the 450 on
                // the board, and 56 - 50 the 6 quartz. Without these the header keeps its 5000
                // coins and 50 quartz.
                MapShareData::SetCoin(MakeShared<ChangeCoin>(5450, 5000));
                MapShareData::SetQuartz(MakeShared<ChangeCurrency>(CURRENCY_TYPE::FREE, 56, 50));
            }};
}

void TapScreen() {
    Tap("AllScreenButton");
    // Gives the screen one step to take the tap in before the caller looks at it or taps again.
    Step();
}

TEST(ResultJourney, PlaysEveryStepOfARichResult) {
    Journey journey(AtResult(RichResult, true));
    CalmPicture("quest_result_1_character");
    EXPECT_EQ(TextOf("GetText "), "サイを獲得！");
    // The first step is still on the screen, yet the quartz and the guardian's level are already
    // the new ones. The data does not wait for the steps that show it.
    EXPECT_EQ(GlobalMemoryData::Player().header.quartz_free, 56);
    EXPECT_EQ(UserContainer::GetGuardianList().at(0)->GetGuardianData()->level, 2);
    TapScreen();
    Strip().Film(16, 9).Save("quest_result_2_chest");

    RunUntil(Shown("TapHint"));
    CalmPicture("quest_result_3_board");
    EXPECT_EQ(TextOf("XpValue") + ' ' + TextOf("MoneyValue"), "85 450");
    EXPECT_EQ(TextOf("RankArea/NumText") + ' ' + TextOf("XpArea/PercentText") + ' ' + TextOf("CoinArea/NumText"),
              "2 25％ 5450");
    // Handed over with levels 1, 3, 2 and 3, and shown from the highest down. The one who stayed
    // at level 1 is therefore the fourth icon, the one without the LvUp mark.
    EXPECT_EQ(TextOf("CharaIcon1/Lv") + TextOf("CharaIcon2/Lv") + TextOf("CharaIcon3/Lv") + TextOf("CharaIcon4/Lv"),
              "3321");
    EXPECT_EQ(TextOf("CharaIcon4/PlusText"), "＋250");
    EXPECT_TRUE(Gone("CharaIcon4/LvUp") && Gone("CharaIcon5") && Shown("Item6") && Gone("Item7"));
    EXPECT_TRUE(Shown("Star1On") && Shown("Star2On") && Gone("Star3On"));

    Press(*World::Current().FindActive("MissionStatus/Base"));
    CalmPicture("quest_result_4_missions");
    EXPECT_EQ(TextOf("Condition3"), "すべてのステージを制圧する");
    Release();

    TapScreen();
    CalmPicture("quest_result_5_rank");
    EXPECT_TRUE(Reads("ユーザーランクが 2 に上がりました！"));
    TapScreen();
    CalmPicture("quest_result_6_support");
    EXPECT_EQ(TextOf("SupText"), "ガロのサポートアクション\n応急補強が\n応急補強＋に\n強化されました！");
    auto& icon = SkillIconFrame::Create(Node::Create("Holder"));
    // The icon is drawn from the character in UserContainer, not from the result, so the sprite
    // with the plus shows that the stored character has learned the stronger action.
    icon.InitializeSupportAction(*UserContainer::GetCharacterList().at(1), false);
    EXPECT_EQ(icon.GetNode().Find<Image>("SkillIcon")->GetSprite(), Sprite::Named("cmnicn_sup_buff_l_plus"));
    TapScreen();
    RunUntil(Shown("TapHint"));
    TapScreen();
    CalmPicture("quest_result_7_quartz");
    EXPECT_EQ(TextOf("Text1") + TextOf("Text2"), "クエストクリア！クエストミッション2 達成！");
    // Two lines, one for the clear and one for the new mission, so there is no third icon.
    EXPECT_TRUE(Reads("クォーツ6個 獲得！") && Gone("Icon3"));

    Tap("BG_base/OkButton");
    CalmPicture("quest_result_8_follow");
    Tap("NoButton");
    Tap(*World::Current().FindActive("BG_base/OkButton"));
    ArriveAt("QuestScene");
    EXPECT_TRUE(Gone("ModalTitle") && Gone("MissionStatus"));
}

TEST(ResultJourney, OfTwoRareChestsTheFirstIsOpened) {
    Journey journey(AtResult([] {
        QuestResult result = PlainResult();
        // The wooden chest is passed over. Of the other two the earlier is taken, so it is Silver
        // although a Rainbow follows.
        result.reward_treasure_list = {{TREASURE_BOX_TYPE::NORMAL, TREASURE_BOX_RARITY::WOOD},
                                       {TREASURE_BOX_TYPE::STEP, TREASURE_BOX_RARITY::SILVER},
                                       {TREASURE_BOX_TYPE::STEP, TREASURE_BOX_RARITY::RAINBOW}};
        return result;
    }));
    RunUntil(Shown("TreasureBoxOpen"));
    EXPECT_EQ(World::Current().FindActive("TreasureBoxOpen")->Get<Skeleton>()->AnimationName(), "Silver");
}

TEST(ResultJourney, ATapSkipsToTheSameFigures) {
    Journey journey(AtResult(
        [] {
            QuestResult result = RichResult();
            result.reward_list = {{.type = RESOURCE_TYPE::GUARDIAN, .id = 2, .number = 1}};
            result.reward_treasure_list.at(0).treasure_box_rarity = 2; // No chest has it.
            return result;
        },
        true));
    CalmPicture("quest_result_guardian");
    TapScreen();
    TapScreen(); // Before the board has arrived.
    // The short limit is part of the check: the tap has to bring the board to its end at once,
    // with the same figures as the full run.
    RunUntil(Shown("TapHint"), 0.7);
    EXPECT_EQ(TextOf("XpValue") + ' ' + TextOf("MoneyValue") + ' ' + TextOf("CharaIcon1/Lv"), "85 450 3");
    const HeaderUi& header = GlobalMemoryData::Player().header;
    // The header holds experience within the rank, not the total: 85 - 60 = 25 of 160 - 60 = 100.
    EXPECT_EQ((std::array{header.rank, header.exp, header.exp_max, header.coin}), (std::array{2, 25, 100, 5450}));
}

TEST(ResultJourney, APlainResultNeedsOnlyItsOkAndLeadsHomeAfterAResume) {
    Journey journey(AtResult(PlainResult));
    MapShareData::SetResumeInfo(MakeShared<AppResume>("token"));
    // With a resume under way, OK leads home instead of to the list, and the resume is then
    // forgotten.
    Tap("OkButton");
    ArriveAt("MyPageScene");
    EXPECT_FALSE(MapShareData::IsResume());
}

TEST(ResultJourney, DuringTheFirstTutorialItReportsItsOkAndLeadsHome) {
    Journey journey(AtResult([] {
        // Set in the hand-over together with the result, so the tutorial is already running when
        // the screen begins.
        GlobalMemoryData::TutorialManager()->SetInitialScenarioRunning(true);
        MapShareData::SetResumeInfo(MakeShared<AppResume>("token"));
        return PlainResult();
    }));
    RunUntil(Shown("OkButton"));
    EXPECT_EQ(GlobalMemoryData::TutorialManager()->NowStep(), orvane::Tutorial::Step::QuestResultOk);
    Tap("OkButton");
    RunUntil(Scene("MyPageScene"));
    // Unlike after a plain result, the resume is kept here.
    EXPECT_TRUE(MapShareData::IsResume());
}

TEST(ResultJourney, WithoutAResultItPassesOnToTheList) {
    Journey journey(Start{.scene = "QuestResultScene"});
    EXPECT_TRUE(Scene("QuestScene"));
}

TEST(ResultJourney, TheMusicStepsBackForALevelAndReturnsToItsOwnVolume) {
    Journey journey(AtResult([] {
        OptionSetting::GetVolume().bgm = 50;
        QuestResult result = PlainResult();
        result.levelup_character = {Member(0, 3, 250)};
        return result;
    }));
    const auto music = CueSoundDriver::Get().Manager().PhrasesOfChannel("bgm").at(0);
    // full is captured when the lambda is made, before the level is shown. The ratio thus starts
    // at 1, falls to a fifth while the music steps back, and must come back to 1.
    const auto loudness = [&, full = music->Source()->GetMix().volume] {
        return music->Source()->GetMix().volume / full;
    };
    RunUntil(Shown("LvUp"));
    StepSeconds(0.2);
    EXPECT_NEAR(loudness(), 0.2f, 0.01f);
    RunUntil(Shown("OkButton"));
    StepSeconds(3.2);
    EXPECT_NEAR(loudness(), 1, 0.01f); // The option is the channel's volume, and must not count twice.
}

TEST(ResultJourney, WhoStoodAtTheHighestLevelGainsNothing) {
    Journey journey(AtResult([] {
        QuestResult result = PlainResult();
        result.levelup_character = {Member(1, 30, 9999)};
        // Member says level 1 for before, so it is raised to the present 30. The icon then reads
        // MAX, although get_exp still says 250.
        result.levelup_character[0].old_level = 30;
        return result;
    }));
    RunUntil(Shown("OkButton"), 30);
    EXPECT_EQ(TextOf("CharaIcon1/PlusText"), "MAX");
}

TEST(ResultJourney, TheGaugeNeverRestartsWithoutANewRank) {
    // The total and the gauge agree here, as rank 1 starts from 0. The first user stays at 30 of
    // 60; the second goes from 30 to the full 60 with 99 gained, where a gauge that wraps around
    // when full would fall back to 0.
    const LevelUpUser nothingGained{
        .level = 1, .exp = 30, .exp_max = 60, .old_level = 1, .old_exp = 30, .old_exp_max = 60};
    const LevelUpUser atTheTop{
        .level = 1, .exp = 60, .exp_max = 60, .get_exp = 99, .old_level = 1, .old_exp = 30, .old_exp_max = 60};
    for (const LevelUpUser& user : {nothingGained, atTheTop}) {
        // Each user needs a fresh world, because the header and the player's data would otherwise
        // carry over from the pass before.
        RestartWorld();
        Journey journey(AtResult([&] { return QuestResult{.user_quest = {.quest_id = 101}, .levelup_user = user}; }));
        const HeaderUi& header = GlobalMemoryData::Player().header;
        const Image& gauge = *CommonHeader::Instance()->GetNode().Find<Image>("UserInfoArea/XpArea/Gauge");
        for (float shown = 0; Gone("OkButton"); Step()) {
            // exchange stores the present filling and gives back the one from the step before, so
            // any drop between two steps fails, even one that is made up for later.
            ASSERT_GE(gauge.FillAmount(), std::exchange(shown, gauge.FillAmount()));
            ASSERT_EQ((std::array{header.exp, header.coin}), (std::array{user.exp, 5000})) << "only the bar counts up";
        }
        // Half full for the first user, 30 of 60, and quite full for the second.
        EXPECT_EQ(gauge.FillAmount(), user.exp / 60.f);
        EXPECT_EQ(header.quartz_free, 50);
    }
}

} // namespace
} // namespace orvane::test
