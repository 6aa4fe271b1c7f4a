#pragma once

#include "game/screens/rewards/missions/ChallengeProgressController.h"
#include "game/ui/button/CommonTabGroupController.h"

namespace orvane {

// The missions screen: the tab of those under way, and that of the history. It knows no server.
class ChallengeUIController : public Component {
public:
    // Shows them on the tab that is open.
    void SetData(ChallengeDataContainer missions);
    ChallengeProgressController& Progress() const { return *progress; }
    // From one character's missions to the list of characters. False when the screen shows anything else.
    bool StepBack();

    void OnCreate() override;

    struct Parts {
        Part<CommonTabGroupController> tabs{"TabArea"};
        Part<Node> progressArea{"ProgressArea"};
        Part<Node> historyArea{"HistoryArea"};
        Part<Node> historyList{"HistoryArea/RightArea"};
        Part<Text> historyCount{"HistoryArea/NumberText"};
        Part<Text> historyNote{"HistoryArea/DescriptionText"};
    };

private:
    enum class Mode { Progress, History };

    void Show();

    Parts parts;
    Handle<ChallengeProgressController> progress;
    Handle<RowList<ChallengeListItemHistory>> history;
    Shared<const ChallengeDataContainer> data;
    Mode mode = Mode::Progress;
};

} // namespace orvane
