#pragma once

#include "game/server/records/ProgressRecords.h"
#include "game/ui/dialog/ChoiceDialog.h"

namespace orvane {

// Lists the chapters of some quests, in the order of their first quests, to choose one by its number.
class QuestSelectChapterDialog : public ChoiceDialog<int> {
public:
    explicit QuestSelectChapterDialog(std::vector<api::UserQuest> quests) : quests(std::move(quests)) {}

private:
    void Initialize() override;
    void AddSection(const Node& pattern, int chapterId);

    std::vector<api::UserQuest> quests;
};

} // namespace orvane
