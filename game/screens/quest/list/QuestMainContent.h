#pragma once

#include "game/data/text/Localization.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/screens/quest/list/QuestContent.h"
#include "game/server/records/MasterTables.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {

// The row of a main quest: its picture, and its number over its name.
class QuestMainContent : public QuestContent {
public:
    using QuestContent::QuestContent;

private:
    void InitContent() override {
        parts.title->SetText(Format(Localization::GetText(Labels::KEY_QUESTSELECTOR_02), Master().quest_header));
        parts.description->SetText(Format(Localization::GetText(Labels::KEY_QUESTSELECTOR_03), Master().name));
        // One without a picture keeps the template's.
        if (!Master().file_name.empty())
            ShowSprite(Part<Image>(GetNode(), "QuestImage"),
                       AppAssetManager::GetAsset<Sprite>(Master().resource_path, Master().file_name));
    }
};

} // namespace orvane
