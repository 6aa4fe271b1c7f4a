/*
 * Fills the reward slots and, for results that paid Quartz, prepares a notice that stays hidden
 * until it is asked for. InitializeWithQuartz filters the rewards, passes them to Initialize and
 * then fills the notice, whose row count decides whether DisplayGetStoneInfo shows anything later.
 * The parts are bound in OnCreate, which must have run before.
 */
#include "game/screens/quest/result/TreasureListBoxController.h"

#include "engine/ui/Text.h"
#include "game/data/text/Localization.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/Archives.h"
#include "game/server/CommonConstant.h"

namespace orvane {

namespace {

// Names the achievements that paid Quartz, one a row, over the sum.
class GetStoneInfoController : public Component {
public:
    void Initialize(std::span<const Labels> achievements, int quartz);
    bool CheckGetStone() const { return rowCount > 0; }

private:
    int rowCount = 0;
};

void GetStoneInfoController::Initialize(std::span<const Labels> achievements, int quartz) {
    rowCount = 0;
    for (const Labels achievement : achievements) {
        // Raised before use because the template's rows count from 1: two achievements fill Icon1
        // with Text1 and Icon2 with Text2.
        ++rowCount;
        Part<Node>(GetNode(), fmt::format("Icon{}", rowCount)).SetActive(true);
        Part<Text>(GetNode(), fmt::format("Text{}", rowCount))->SetText(Localization::GetText(achievement));
    }
    Part<Text>(GetNode(), "GetStoneInfo")->SetText(Format(Localization::GetText(Labels::KEY_QUESTRESULT_20), quartz));
}

} // namespace

static const auto treasureListBoxCheck =
    PartsCheck::Of<TreasureListBoxController::Parts>(Archives::questResult, "TreasureListBox");

void TreasureListBoxController::Initialize(std::span<const api::RewardArray> rewards, std::span<const int> types) {
    parts.items->Initialize(rewards, types);
    parts.notice.SetActive(false);
    // An empty slot takes no room, so that the list scrolls no further than its rewards.
    for (std::size_t index = 0; index < ItemsController::slotCount; ++index)
        Part<Node>(parts.items.GetNode(), fmt::format("Item{}", index + 1)).SetActive(index < rewards.size());
}

void TreasureListBoxController::InitializeWithQuartz(std::vector<api::RewardArray> rewards,
                                                     std::span<const Labels> achievements, int quartz) {
    // The vector is this method's own copy, so the caller's rewards stay whole. Erasing first
    // closes the gaps: five rewards with one of currency among them leave Item1 to Item4 active.
    std::erase_if(rewards, [](const auto& reward) { return reward.type == CommonConstant::RESOURCE_TYPE::CURRENCY; });
    Initialize(rewards);
    auto& notice = parts.notice->GetOrAdd<GetStoneInfoController>();
    notice.Initialize(achievements, quartz);
    // Depends on the number of achievements, not on the amount of Quartz.
    hasQuartzNotice = notice.CheckGetStone();
}

void TreasureListBoxController::DisplayGetStoneInfo() {
    if (!hasQuartzNotice) return;
    parts.notice.SetActive(true);
    PlayNamed(*parts.notice, "Begin");
}

} // namespace orvane
