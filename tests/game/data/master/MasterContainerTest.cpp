/*
 * Fills the static tables of MasterContainer from JSON or single rows and checks what its lookups
 * return. The cases concentrate on what a plain search by id leaves open: rows replaced after a
 * search, keys that could collide, which of several matching rows wins, and time windows with
 * their edges. Lookups that find nothing are covered as well, and so is the parser for lists of
 * ids. Ids are often out of order on purpose, so that the order of the rows and the order of the
 * ids give different answers.
 */
#include "game/data/master/MasterContainer.h"

#include "engine/base/Random.h"
#include "game/data/master/IdList.h"
#include "game/server/CommonConstant.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/Records.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Masters = MasterContainer;

TEST(MasterContainer, ALaterRowTakesThePlaceOfTheEarlierWhichStaysReadable) {
    LoadMasters(R"({"master_buff": [{"buff_id": 9, "buff_group_id": 1, "value": 10}, {"buff_id": 2, "buff_group_id": 1},
                                    {"buff_id": 5, "buff_group_id": 1}]})");
    // Held across the second load, to show that replacing row 9 leaves an object already handed
    // out as it was.
    const auto old = Masters::GetBuffMaster(9);
    // The rows come in the order of loading, not of their ids. This search also comes before the
    // change on purpose: whatever index it leaves behind must not serve old rows afterwards.
    EXPECT_THAT(Ids(Masters::GetBuffMasters(1), &api::CacheMasterBuff::buff_id), ElementsAre(9, 2, 5));

    // Buff 2 moves from group 1 to group 7, so it has to vanish from the one search and appear in
    // the other.
    LoadMasters(
        R"({"master_buff": [{"buff_id": 2, "buff_group_id": 7}, {"buff_id": 9, "buff_group_id": 1, "value": 20}]})");
    Masters::SetBuffMaster({.buff_id = 5, .buff_group_id = 1, .value = 30});

    EXPECT_EQ(old->value, 10);
    EXPECT_THAT(Ids(Masters::GetBuffMasters(1), &api::CacheMasterBuff::value), ElementsAre(20, 30));
    EXPECT_THAT(Ids(Masters::GetBuffMasters(7), &api::CacheMasterBuff::buff_id), ElementsAre(2));
    EXPECT_THAT(Masters::GetBuffMasters(8), IsEmpty());
    EXPECT_FALSE(Masters::GetBuffMaster(3));
}

TEST(MasterContainer, SearchesOfOneTableKeepTheirIndexesApart) {
    // The numbers are chosen to collide. Skill 0 with level 4, packed into one number, equals
    // plain skill 4, and a level of -1 widened with its sign would cover the skill id and mix up
    // skills 4 and 5.
    LoadMasters(R"({"master_skill_detail": [
        {"skill_detail_id": 1, "skill_id": 0, "level": 4}, {"skill_detail_id": 2, "skill_id": 4, "level": -1},
        {"skill_detail_id": 3, "skill_id": 4, "level": 2}, {"skill_detail_id": 4, "skill_id": 5, "level": -1}]})");
    const auto id = &api::CacheMasterSkillDetail::skill_detail_id;
    EXPECT_THAT(Ids(Masters::GetSkillDetailMasters(0, 4), id), ElementsAre(1));
    EXPECT_THAT(Ids(Masters::GetSkillDetailMasterSkillIds(4), id), ElementsAre(2, 3));
    EXPECT_THAT(Ids(Masters::GetSkillDetailMasters(4, -1), id), ElementsAre(2));
}

TEST(MasterContainer, KeysMayBeWideOrOfTwoColumns) {
    // 4294967297 is 2^32 + 1 and would become 1 if it were cut to 32 bits. The two yell rows share
    // an id and differ in type; with the id alone as key the second would replace the first, and
    // the 10 would be lost.
    LoadMasters(R"({"master_enemy_ai": [{"enemy_ai_id": 4294967297, "rate": 1}, {"enemy_ai_id": 1, "rate": 2}],
        "master_multi_battle_yell_benefit": [{"multi_battle_yell_benefit_id": 1, "benefit_type": 1, "benefit": 10},
                                             {"multi_battle_yell_benefit_id": 1, "benefit_type": 2, "benefit": 20}]})");
    EXPECT_EQ(Masters::GetEnemyAiMaster(4294967297)->rate, 1);
    EXPECT_THAT(Ids(Masters::GetMultiBattleYellBenefit(1), &api::CacheMasterMultiBattleYellBenefit::benefit),
                ElementsAre(10));
}

TEST(MasterContainer, TheFirstGradeWinsButTheLastMusic) {
    // Going by the lowest id would pick grade row 3, and going by the highest would pick music 8.
    // Only the order of the rows explains both 7 and 6.
    LoadMasters(
        R"({"master_grade_pvp": [{"grade_pvp_id": 7, "grade": 24, "grade_point": 100}, {"grade_pvp_id": 3, "grade": 24}],
        "master_bgm": [{"bgm_id": 8, "world_id": 1, "bgm_type": 1}, {"bgm_id": 6, "world_id": 1, "bgm_type": 1}]})");
    EXPECT_EQ(Masters::GetNeedPointData(24), 100);
    EXPECT_EQ(Masters::GetGradePvpId(24), 7);
    // An unknown grade or music yields 0 and not an error.
    EXPECT_EQ(Masters::GetNeedPointData(25), 0);
    EXPECT_EQ(Masters::GetBgmMasterId(1, 1), 6);
    EXPECT_EQ(Masters::GetBgmMasterId(1, 2), 0);
}

TEST(MasterContainer, SchedulesDecideWhenAVoicePlays) {
    using enum CommonConstant::CHARACTER_VOICE_SCHEDULE_TYPE;
    struct Case {
        int type;
        const char* start;
        const char* end;
        int weekday;
        std::vector<const char*> plays; // Game time in May 2020; the 3rd is a Sunday and the birthday.
        std::vector<const char*> silent;
    };
    // Both ends of the hours belong to the window, down to the second. A ONE_DAY window that ends
    // before it starts runs to midnight and does not go on the next morning, and a date in front
    // of the hours is ignored. Weekdays count from 1 for Sunday to 7 for Saturday. For EVENT the
    // hours move the two ends of one unbroken period, so 03:00 on the 4th plays although it lies
    // outside 10:00 to 17:59:59.
    const Case cases[] = {
        {ONE_DAY, "10:00:00", "11:59:59", 0, {"03 10:00:00", "04 11:59:59"}, {"03 09:59:59", "03 12:00:00"}},
        {ONE_DAY, "10:00:00", "23:59:59", 0, {"03 23:59:59"}, {"04 00:00:00"}},
        {ONE_DAY, "22:00:00", "01:59:59", 0, {"03 22:00:00", "03 23:59:59"}, {"04 01:00:00"}},
        {ONE_DAY, "2017-04-01 10:00:00", "2017-04-01 11:59:59", 0, {"03 11:00:00"}, {"03 12:00:00"}},
        {ONE_DAY, "00:00:00", "23:59:59", 0, {"03 00:00:00", "03 23:59:59"}, {}},
        {ONE_DAY, "soon", "later", 0, {}, {"03 12:00:00"}},
        {WEEK, "00:00:00", "23:59:59", 1, {"03 00:00:00", "10 23:59:59"}, {"02 23:59:59", "04 00:00:00"}},
        {WEEK, "10:00:00", "11:59:59", 7, {"02 10:00:00"}, {"02 12:00:00", "03 10:00:00"}},
        {EVENT, "00:00:00", "23:59:59", 0, {"03 00:00:00", "04 23:59:59"}, {"02 23:59:59", "05 00:00:00"}},
        {EVENT,
         "10:00:00",
         "17:59:59",
         0,
         {"03 10:00:00", "04 03:00:00", "05 17:59:59"},
         {"03 09:59:59", "05 18:00:00"}},
        {CHARACTER_BIRTHDAY, "10:00:00", "11:59:59", 4, {"03 00:00:00", "03 23:59:59"}, {"04 00:00:00"}},
    };
    // The birthday is reached from the character through its type. The voice names schedule 1,
    // which the loop below replaces for each case.
    LoadMasters(R"({"master_character": [{"character_id": 1, "character_type_id": 2}],
        "master_character_type": [{"character_type_id": 2, "birthday_month": 5, "birthday_day": 3}],
        "master_character_voice": [{"character_voice_id": 1, "character_id": 1, "situation": 1, "character_voice_schedule_id": 1}]})");
    // The Z makes the parser take game time as it stands, while the period of a schedule is in
    // real Unix time, nine hours behind on the clock.
    const auto playsAt = [](const char* time) {
        return !Masters::GetCharacterVoiceMasters(1, 1, DateTime::Parse(fmt::format("2020-05-{}Z", time)).value())
                    .empty();
    };
    constexpr std::int64_t thirdOfMay = 1588431600; // 2020-05-02 15:00 UTC
    for (const Case& c : cases) {
        SCOPED_TRACE(fmt::format("type {}, {} to {}, weekday {}", c.type, c.start, c.end, c.weekday));
        // Every case gets the same two-day period, but only EVENT heeds it: the WEEK case also
        // plays on the 10th. The birthday heeds neither the hours nor the weekday given here.
        Masters::SetCharacterVoiceScheduleMaster({.character_voice_schedule_id = 1,
                                                  .character_voice_schedule_type = c.type,
                                                  .start_unixtime = thirdOfMay,
                                                  .end_unixtime = thirdOfMay + 2 * 86400,
                                                  .start_time = c.start,
                                                  .end_time = c.end,
                                                  .day_of_week = c.weekday});
        for (const char* time : c.plays) EXPECT_TRUE(playsAt(time)) << time;
        for (const char* time : c.silent) EXPECT_FALSE(playsAt(time)) << time;
    }
}

TEST(MasterContainer, AVoiceWithALostScheduleIsSkippedAndTheOthersPlay) {
    LoadMasters(R"({"master_character_voice": [
        {"character_voice_id": 1, "character_id": 1, "situation": 1, "character_voice_schedule_id": 99},
        {"character_voice_id": 2, "character_id": 1, "situation": 2},
        {"character_voice_id": 3, "character_id": 2, "situation": 1},
        {"character_voice_id": 4, "character_id": 1, "situation": 1}]})");
    const auto id = &api::CacheMasterCharacterVoice::character_voice_id;
    ExpectedError lost("スケジュールが存在しません");
    // Voice 1 fits but names schedule 99, which does not exist, so it is reported and left out.
    // Voice 4 names no schedule and plays at any time, which is why an empty time will do.
    EXPECT_THAT(Ids(Masters::GetCharacterVoiceMasters(1, 1, {}), id), ElementsAre(4));
    // Asked by character alone, the lookup checks neither situation nor schedule, so voice 1 is
    // back.
    EXPECT_THAT(Ids(Masters::GetCharacterVoiceMasters(1), id), ElementsAre(1, 2, 4));
    EXPECT_THAT(Masters::GetCharacterVoiceMasters(3, 1, {}), IsEmpty());
}

TEST(MasterContainer, TheOpenMainQuestIsTheNormalOneWithTheHighestId) {
    // Quests 3 and 4 are open throughout and have higher ids, but the one has another difficulty
    // and the other another type. Quest 2 stands before quest 1, so taking the last row would not
    // pass.
    LoadMasters(R"({"master_quest": [{"quest_id": 2, "quest_type": 1, "difficulty": 1, "start": 20, "end": 30},
                                     {"quest_id": 1, "quest_type": 1, "difficulty": 1, "start": 10, "end": 40},
                                     {"quest_id": 3, "quest_type": 1, "difficulty": 3, "start": 0, "end": 99},
                                     {"quest_id": 4, "quest_type": 3, "difficulty": 1, "start": 0, "end": 99}]})");
    // Start and end both count as open: quest 2 is still chosen at 30 and gives way to quest 1 at
    // 31. With nothing open the result can still be dereferenced and has id 0.
    for (const auto [now, quest] : {std::pair{9, 0}, {10, 1}, {20, 2}, {30, 2}, {31, 1}, {41, 0}})
        EXPECT_EQ(Masters::GetOpenedEnableQuest(now)->quest_id, quest) << now;
}

TEST(MasterContainer, AnEnemyPatternExcludesItsLowerLimit) {
    Masters::SetMultiBattleEnemyAiPatternMaster({.enemy_ai_pattern_id = 1, .limit_min = 2, .limit_max = 4});
    // The limits 2 and 4 therefore stand for three or four players.
    for (const auto [players, fits] : {std::pair{2, false}, {3, true}, {4, true}, {5, false}})
        EXPECT_EQ(bool(Masters::GetMultiBattleEnemyAiPatternMaster(1, players)), fits) << players;
}

TEST(MasterContainer, TutorialsAreFoundByTheSceneInTheirOptions) {
    // Only the first option fits. Empty or broken text and a missing scene are passed over without
    // stopping the search, and upper and lower case matter.
    const char* options[] = {R"({"scene": "Gacha"})", "", "{broken", R"({"scene": "gacha"})", "{}"};
    for (int id = 0; const char* option : options)
        Masters::SetTutorialMaster({.tutorial_id = ++id, .tutorial_type = 2, .script_option_json = option});
    EXPECT_THAT(Ids(Masters::GetTutorialMasters(2, "Gacha"), &api::CacheMasterTutorial::tutorial_id), ElementsAre(1));
    EXPECT_THAT(Masters::GetTutorialMasters(1, "Gacha"), IsEmpty());
}

TEST(MasterContainer, TipsAndNoticesArePickedByChance) {
    EXPECT_FALSE(Masters::GetTipsMasterRandom());
    Masters::SetTipsMaster({.no = 7});
    Masters::SetTipsMaster({.no = 3});
    Masters::SetLoadingInfo({{.id = 1}, {.id = 2}});

    // The source stands in for a draw from 0 up to 1. With two tips 0.0 picks the one stored
    // first, number 7, and 0.99 the second, whatever their numbers.
    Random::SetSource([] { return 0.0; });
    EXPECT_EQ(Masters::GetTipsMasterRandom()->no, 7);
    Random::SetSource([] { return 0.99; });
    EXPECT_EQ(Masters::GetTipsMasterRandom()->no, 3);
    EXPECT_EQ(Masters::GetLoadingInfo()->id, 2);
    Masters::ClearLoadingInfo();
    EXPECT_FALSE(Masters::GetLoadingInfo());
}

TEST(IdList, KeepsThePlaceOfWhatIsNoId) {
    constexpr auto none = std::nullopt;
    // A list loses its first and last character without a look at what they are, so "12,34" reads
    // as 2 and 3. Blanks around a number and a plus sign are accepted; trailing letters, an empty
    // place or a number too large for int leave a nullopt, so later ids keep their position.
    const std::pair<const char*, std::vector<std::optional<int>>> cases[] = {
        {"", {}},
        {"[", {}},
        {"[]", {}},
        {"[12,,31]", {12, none, 31}},
        {"[ 3, +4 ,-5]", {3, 4, -5}},
        {"[x,7y, ,99999999999]", {none, none, none, none}},
        {"12,34", {2, 3}}};
    for (const auto& [text, ids] : cases) EXPECT_EQ(ParseIdList(text), ids) << text;
}

} // namespace
} // namespace orvane::test
