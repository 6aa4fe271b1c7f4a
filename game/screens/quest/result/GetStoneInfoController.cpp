/*
 * Turns the achievement flags into a list of rows without gaps and writes the Quartz sum. The row
 * count stays behind for CheckGetStone, which is therefore meaningful after Initialize.
 */
#include "game/screens/quest/result/GetStoneInfoController.h"

#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/data/text/Localization.h"

namespace orvane {

void GetStoneInfoController::Initialize(const QuartzAchievements& achievements, int quartz) {
    constexpr std::array labels{Labels::KEY_QUESTRESULT_21, Labels::KEY_QUESTRESULT_22, Labels::KEY_QUESTRESULT_23,
                                Labels::KEY_QUESTRESULT_24, Labels::KEY_QUESTRESULT_25};
    rowCount = 0;
    for (std::size_t index = 0; index < labels.size(); ++index) {
        if (!achievements[index]) continue;
        // Rows are numbered by what was achieved, not by index: with just entries 0 and 3 set, the
        // fourth label lands in Text2.
        ++rowCount;
        Part<Node>(GetNode(), fmt::format("Icon{}", rowCount)).SetActive(true);
        Part<Text>(GetNode(), fmt::format("Text{}", rowCount))->SetText(Localization::GetText(labels[index]));
    }
    Part<Text>(GetNode(), "GetStoneInfo")->SetText(Format(Localization::GetText(Labels::KEY_QUESTRESULT_20), quartz));
}

} // namespace orvane
