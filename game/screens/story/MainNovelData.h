#pragma once

#include "game/data/app/HandOver.h"
#include "game/server/records/ProgressRecords.h"

#include <optional>
#include <string>

namespace orvane {

// The player's stories as the server last listed them, and what the player has chosen among them. The main story is
// shown one chapter at a time, a character's whole; both with the newest passage first.
class MainNovelData {
public:
    using Passages = std::vector<api::UserNovel>;

    struct Chapter {
        int part = 0;
        int number = 0;
        std::string title;
        Passages passages;
    };

    static MainNovelData& Instance() { return HandOver<MainNovelData>(); }

    // A chapter is a run of passages with the same part and chapter, in the server's order. The choice of one stays.
    void InitializeStoryData(const Passages& mainStory, std::vector<api::CharacterNovel> characterStories);

    const std::vector<Chapter>& Chapters() const { return chapters; }
    void SetSelectChapterIndex(std::size_t index) { chapterIndex = index; }
    // An empty one while there is no main story.
    const Chapter& SelectedChapter() const;

    const std::vector<api::CharacterNovel>& CharacterStories() const { return characters; }
    Passages PassagesOf(std::int64_t characterId) const;

    // What the list hands to the reader.
    std::optional<api::UserNovel> displayNovel;

private:
    std::vector<Chapter> chapters;
    std::vector<api::CharacterNovel> characters;
    std::size_t chapterIndex = 0;
};

// Parts and chapters are numbered in kanji.
namespace NovelUtility {

// 三十五 for two digits; any other number digit by digit, as 一〇五.
std::string ChangeNumericWord(int number);
// 第一部 二章
std::string ChapterLabel(int part, int chapter);

} // namespace NovelUtility

} // namespace orvane
