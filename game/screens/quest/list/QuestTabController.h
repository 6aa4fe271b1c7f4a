#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Component.h"
#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/data/quest/QuestListMemory.h"
#include "game/ui/Button.h"

#include <vector>

namespace orvane {

// The three tabs of the quest screen. Each has one button for its selected look and one for the other.
class QuestTabController : public Component {
public:
    // Also for the selected event or time-limited tab, whose list is then fetched anew.
    Signal<QuestType> Clicked;

    void SetCurrent(QuestType type);
    // A number below 1 hides the badge.
    void SetBadge(QuestType type, int badge);
    void SetDisable(QuestType type);

    void OnCreate() override;

    struct QuestTab {
        Part<Button> onButton{"OnButton"};
        Part<Button> offButton{"OffButton"};
        Part<Node> badge{"Badge"};
        Part<Text> badgeText{"Badge/Text"};
    };

private:
    void AddTab(QuestType type, const char* name);

    std::vector<QuestTab> tabs; // By `QuestType`.
};

} // namespace orvane
