#pragma once

#include "game/data/text/Localization.h"
#include "game/screens/quest/list/QuestContent.h"
#include "game/server/records/MasterTables.h"

namespace orvane {

// The row of an event, with its picture and the time that it still runs.
class QuestEventContent : public QuestContent {
public:
    using QuestContent::QuestContent;

private:
    void InitContent() override {
        parts.description->SetText(Format(Localization::GetText(Labels::KEY_QUESTSELECTOR_02D), Master().name));
        SetQuestType();
        SetExpiration();
    }
};

} // namespace orvane
