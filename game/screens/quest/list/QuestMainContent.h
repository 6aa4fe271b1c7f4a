#pragma once

#include "game/data/text/Localization.h"
#include "game/screens/quest/list/QuestContent.h"
#include "game/server/records/MasterTables.h"

namespace orvane {

// The row of a main quest: its number over its name.
class QuestMainContent : public QuestContent {
public:
    using QuestContent::QuestContent;

private:
    void InitContent() override {
        parts.title->SetText(Format(Localization::GetText(Labels::KEY_QUESTSELECTOR_02), Master().quest_header));
        parts.description->SetText(Format(Localization::GetText(Labels::KEY_QUESTSELECTOR_03), Master().name));
    }
};

} // namespace orvane
