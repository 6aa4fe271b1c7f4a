#include "game/screens/quest/list/QuestSelectChapterDialog.h"

#include "game/data/master/MasterContainer.h"
#include "game/data/text/Localization.h"
#include "game/media/assets/PathConstant.h"

namespace orvane {
namespace {

using PathConstant::Quest;

struct ChapterParts {
    Part<Node> section{"Content/SectionContent"};
    Part<Button> close{"CloseButton"};
};

struct QuestMainSection {
    Part<Text> chapter{"ChapterText"};
    Part<Text> verse{"VerseText"};
};

const auto questSelectChapterDialogChecks = {
    PartsCheck::Of<ChapterParts>(Quest::Path, Quest::AssetChapter),
    PartsCheck::Of<QuestMainSection>(Quest::Path, Quest::AssetChapter, "SectionContent")};

} // namespace

void QuestSelectChapterDialog::Initialize() {
    const auto parts = BindParts<ChapterParts>(Front());
    SetText(Localization::GetText(Labels::KEY_QUESTSELECTOR_06));
    parts.close->SetLabelText(Localization::GetText(Labels::KEY_COMMON_BUTTON_CLOSE));
    SetAnswerButton(*parts.close, DialogAnswer::Closed);

    std::vector<int> chapterIds;
    for (const api::UserQuest& quest : quests) {
        const auto master = MasterContainer::GetQuestMaster(quest.quest_id);
        if (master && !std::ranges::count(chapterIds, master->quest_chapter_id))
            chapterIds.push_back(master->quest_chapter_id);
    }
    for (const int id : chapterIds) AddSection(*parts.section, id);
}

void QuestSelectChapterDialog::AddSection(const Node& pattern, int chapterId) {
    const auto master = MasterContainer::GetQuestChapterMaster(chapterId);
    if (!master) return;
    Node& row = pattern.Copy();
    row.SetActive(true);
    const auto section = BindParts<QuestMainSection>(row);
    section.chapter->SetText(master->chapter_name);
    section.verse->SetText(master->stage_name);
    SetChoiceButton(row.GetOrAdd<Button>(), master->chapter);
}

} // namespace orvane
