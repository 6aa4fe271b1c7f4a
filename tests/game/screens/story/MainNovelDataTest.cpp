/*
 * Checks how story passages are grouped into chapters, how numbers are written in kanji and how
 * bookmarks survive a damaged record.
 */
#include "game/screens/story/MainNovelData.h"

#include "game/data/settings/AppLocalSettings.h"
#include "game/data/settings/NovelSetting.h"

#include <gtest/gtest.h>

namespace orvane::test {

namespace {

api::UserNovel Passage(int part, int chapter, int volume) {
    return {.master_novel = {.part = part, .chapter = chapter, .volume = volume}};
}

TEST(NovelData, ChaptersAreRunsWithTheNewestPassageFirst) {
    MainNovelData data;
    // A chapter is a run of neighbours with the same part and chapter. The last passage matches
    // the first two but stands behind another chapter, so it makes a third one. Within the first
    // run, volume 2 came last and is listed first.
    data.InitializeStoryData({Passage(1, 1, 1), Passage(1, 1, 2), Passage(2, 1, 1), Passage(1, 1, 3)},
                             {{.character_id = 7, .user_novel = {Passage(1, 2, 3), Passage(2, 1, 1)}}});
    EXPECT_EQ(data.Chapters().size(), 3);
    EXPECT_EQ(data.SelectedChapter().passages.at(0).master_novel.volume, 2);
    EXPECT_EQ(data.PassagesOf(7).at(0).master_novel.part, 2);
    data.SetSelectChapterIndex(1);
    EXPECT_EQ(data.SelectedChapter().part, 2);

    // Index 1 is still chosen here, but there is one chapter left.
    data.InitializeStoryData({Passage(3, 1, 1)}, {});
    EXPECT_EQ(data.SelectedChapter().part, 3) << "a choice that is gone falls back to the first chapter";
    data.InitializeStoryData({}, {});
    EXPECT_TRUE(data.SelectedChapter().passages.empty());
}

// Up to 35 the tens are spoken, as in 三十五, while 105 is written digit by digit.
TEST(NovelData, NumbersAreWrittenInKanji) {
    const std::pair<int, std::string_view> cases[] = {{0, "〇"},    {9, "九"},      {10, "十"},     {19, "十九"},
                                                      {20, "二十"}, {35, "三十五"}, {105, "一〇五"}};
    for (const auto& [number, word] : cases) EXPECT_EQ(NovelUtility::ChangeNumericWord(number), word);
}

TEST(NovelData, TheLastBookmarkCountsAlsoInADamagedRecord) {
    using Bookmark = NovelSetting::Bookmark;
    // 101 is there twice, and its last entry, page 9 with size 36, wins. 102 has no page or size
    // of its own and gets the default bookmark.
    AppLocalSettings::SaveNovelData({{.novelIdList = {101, 101, 102}, .pageList = {3, 9}, .fontSizeList = {40, 36}}});
    NovelSetting::Initialize();
    NovelSetting::SetFontSizeAndPage(103, {1, 44});
    // Saving and reading again shows that the new bookmark reaches the store beside the damaged
    // entries.
    NovelSetting::Save();
    NovelSetting::Initialize();
    EXPECT_EQ(NovelSetting::GetFontSizeAndPage(101), Bookmark(9, 36));
    EXPECT_EQ(NovelSetting::GetFontSizeAndPage(102), Bookmark());
    EXPECT_EQ(NovelSetting::GetFontSizeAndPage(103), Bookmark(1, 44));
}

} // namespace

} // namespace orvane::test
