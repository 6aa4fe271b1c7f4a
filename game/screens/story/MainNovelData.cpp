/*
 * Turns the server's flat list of main story passages into chapters, keeps the characters' stories
 * beside them, and finds passages by the chosen chapter or by character. `InitializeStoryData`
 * replaces both lists, while the chosen index outlives it. The number words for the labels are
 * made here too.
 */
#include "game/screens/story/MainNovelData.h"

#include "game/ui/DataSort.h"

#include <fmt/format.h>

namespace orvane {

namespace {

// Compares part, then chapter, then volume, each descending: part 2 chapter 1 comes before part 1
// chapter 9.
void SortNewestFirst(MainNovelData::Passages& passages) {
    DataSort::Sort(passages, DataSort::Descending([](const api::UserNovel& passage) {
                       const api::MasterNovel& master = passage.master_novel;
                       return std::tuple(master.part, master.chapter, master.volume);
                   }));
}

} // namespace

void MainNovelData::InitializeStoryData(const Passages& mainStory, std::vector<api::CharacterNovel> characterStories) {
    chapters.clear();
    for (const api::UserNovel& passage : mainStory) {
        const api::MasterNovel& master = passage.master_novel;
        // Looks only at the last chapter made, so the order of arrival decides: chapters 1, 1, 2
        // of one part give two entries, but 1, 2, 1 give three.
        if (chapters.empty() || chapters.back().part != master.part || chapters.back().number != master.chapter)
            chapters.push_back({master.part, master.chapter, master.chapter_name, {}});
        chapters.back().passages.push_back(passage);
    }
    for (Chapter& chapter : chapters) SortNewestFirst(chapter.passages);
    // The new list may be shorter than the old one. When it is empty even 0 is out of range, which
    // `SelectedChapter` checks for.
    if (chapterIndex >= chapters.size()) chapterIndex = 0;

    characters = std::move(characterStories);
    for (api::CharacterNovel& story : characters) SortNewestFirst(story.user_novel);
}

const MainNovelData::Chapter& MainNovelData::SelectedChapter() const {
    // Static, so that the reference returned stays valid after the call.
    static const Chapter none;
    return chapterIndex < chapters.size() ? chapters[chapterIndex] : none;
}

MainNovelData::Passages MainNovelData::PassagesOf(std::int64_t characterId) const {
    Passages passages;
    for (const api::CharacterNovel& story : characters)
        if (story.character_id == characterId)
            passages.insert(passages.end(), story.user_novel.begin(), story.user_novel.end());
    return passages;
}

namespace NovelUtility {

std::string ChangeNumericWord(int number) {
    constexpr std::string_view numerals[] = {"〇", "一", "二", "三", "四", "五", "六", "七", "八", "九"};
    // 35 gives 三十五, 17 gives 十七 and 20 gives 二十: the tens digit is written from 20 up, a zero unit
    // never.
    if (number >= 10 && number <= 99)
        return fmt::format("{}十{}", number > 19 ? numerals[number / 10] : "",
                           number % 10 ? numerals[number % 10] : "");

    std::string word;
    for (const char digit : std::to_string(number)) word += digit == '-' ? "-" : numerals[digit - '0'];
    return word;
}

std::string ChapterLabel(int part, int chapter) {
    return fmt::format("第{}部 {}章", ChangeNumericWord(part), ChangeNumericWord(chapter));
}

} // namespace NovelUtility

} // namespace orvane
