/*
 * Builds one row of a reward list. Create makes the row with a cell for each reward, and the
 * caller then gives it a heading with ShowGrade or ShowZone. These switch their own heading on and
 * do not switch the other off, so a row is meant for one call of one of them.
 */
#include "game/screens/arena/top/PvpRewardElement.h"

#include "engine/scene/Template.h"
#include "engine/ui/ScrollArea.h"
#include "game/media/assets/Archives.h"
#include "game/screens/arena/Grades.h"
#include "game/screens/rewards/items/UserItemUseDialog.h"
#include "game/ui/Button.h"
#include "game/ui/icon/ItemNumController.h"

namespace orvane {
namespace {

constexpr char rewardElementTemplate[] = "PvpRewardElement";
constexpr std::size_t cellsInView = 5;

// The two headings' names are the other way round than one would think.
struct RewardElementParts {
    Part<Node> ownMark{"Own"};
    Part<Node> gradeHeading{"Ranking"};
    Part<Image> emblem{"Ranking/Icon"};
    Part<Image> plate{"Ranking/Rank"};
    Part<Text> title{"Ranking/Title"};
    Part<Node> zoneHeading{"Grade"};
    Part<Text> percent{"Grade/Percent"};
    Part<ScrollArea> cells{"Items"};
};

const auto pvpRewardElementCheck = PartsCheck::Of<RewardElementParts>(Archives::pvpTopDialogs, rewardElementTemplate);

} // namespace

PvpRewardElement& PvpRewardElement::Create(Node& list, const std::vector<api::RewardArray>& rewards) {
    auto& row = Instantiate(rewardElementTemplate, list).Add<PvpRewardElement>();
    const Part<ScrollArea> cells(row.GetNode(), "Items");
    for (std::size_t index = 0; index < rewards.size(); ++index) {
        // A reward of number 0 gets no cell, and the names keep the index in the list: numbers 5,
        // 0, 2 give "reward_0" and "reward_2".
        if (rewards[index].number == 0) continue;
        Node& cell = Instantiate("PvpRewardCell", *cells->Content());
        cell.SetName(fmt::format("reward_{}", index));
        row.AddCell(cell, rewards[index]);
    }
    // Counts the cells and not the rewards, as some may have been skipped: six rewards, one of
    // them 0, make five cells, and scrolling stays off.
    cells->SetEnabled(cells->Content()->Children().size() > cellsInView); // Else a drag there moves the list of rows.
    return row;
}

void PvpRewardElement::ShowGrade(int grade, bool isOwn) {
    const auto parts = BindParts<RewardElementParts>(GetNode());
    parts.ownMark.SetActive(isOwn);
    parts.gradeHeading.SetActive(true);
    ShowGradeEmblem(parts.emblem, grade);
    ShowGradePlate(parts.plate, grade);
    parts.title->SetText(GetGradeNameString(grade) + " 報酬");
}

void PvpRewardElement::ShowZone(std::size_t zone) {
    const auto parts = BindParts<RewardElementParts>(GetNode());
    parts.zoneHeading.SetActive(true);
    // Zone 1 reads "10.0%". at() throws for a zone outside the table, so valid zones run from 0 to
    // 7.
    parts.percent->SetText(fmt::format(" ～{:.1f}%以下", zoneEnds.at(zone)));
    // The background is found by the zone's number, so the heading needs a child "Bg_0" to "Bg_7"
    // to match the table.
    Part<Node>(*parts.zoneHeading, fmt::format("Bg_{}", zone)).SetActive(true);
}

void PvpRewardElement::AddCell(Node& cell, const api::RewardArray& reward) {
    cell.Get<ItemNumController>()->Initialize(reward);
    // The reward is captured by value, since the list given to Create need not live until the tap.
    cell.Get<Button>()->Clicked.Connect(this, [reward] { UserItemUseDialog::ShowReward(reward); });
}

} // namespace orvane
