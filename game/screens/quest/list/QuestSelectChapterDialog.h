#pragma once

#include "game/server/records/ProgressRecords.h"
#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

// Lists the chapters of some quests, in the order of their first quests.
class QuestSelectChapterDialog : public CommonDialogBase {
public:
    // `onSelect` gets the chapter's number, when the dialog has faded out.
    QuestSelectChapterDialog(std::vector<api::UserQuest> quests, Callback<int> onSelect)
        : quests(std::move(quests)), onSelect(std::move(onSelect)) {}

private:
    void Initialize() override;
    void AddSection(const Node& pattern, int chapterId);

    std::vector<api::UserQuest> quests;
    Callback<int> onSelect;
};

} // namespace orvane
