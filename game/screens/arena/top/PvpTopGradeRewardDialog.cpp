/*
 * Builds the arena's lists of rewards, row by row, in one dialog with two uses. `OpenForGrades`
 * makes a row for each grade and hides the tabs; `OpenForRanking` makes a row for each zone, fills
 * the page with the player's position and starts there. In both, `PvpRewardElement::Create` first
 * makes the row with its reward cells, and then `ShowGrade` or `ShowZone` gives it a heading. Both
 * use `parts` as soon as `OpenDialog` returns, so `Initialize` must have bound them by then.
 */
#include "game/screens/arena/top/PvpTopGradeRewardDialog.h"

#include "engine/scene/Template.h"
#include "engine/ui/ScrollArea.h"
#include "game/data/text/StringTable.h"
#include "game/media/assets/Archives.h"
#include "game/screens/arena/Grades.h"
#include "game/screens/arena/top/ArenaStanding.h"
#include "game/screens/rewards/items/UserItemUseDialog.h"
#include "game/ui/Button.h"
#include "game/ui/icon/ItemNumController.h"

#include <ranges>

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

constexpr char gradeRewardTemplate[] = "RewardDialog";

const auto pvpTopGradeRewardDialogCheck =
    PartsCheck::Of<PvpTopGradeRewardDialog::Parts>(Archives::pvpTopDialogs, gradeRewardTemplate);

} // namespace

PvpRewardElement& PvpRewardElement::Create(Node& list, const std::vector<api::RewardArray>& rewards) {
    auto& row = Instantiate(rewardElementTemplate, list).Add<PvpRewardElement>();
    const Part<ScrollArea> cells(row.GetNode(), "Items");
    for (std::size_t index = 0; index < rewards.size(); ++index) {
        // A reward with the number 0 gets no cell, but the index still counts it: the numbers 5,
        // 0, 2 give the cells "reward_0" and "reward_2".
        if (rewards[index].number == 0) continue;
        Node& cell = Instantiate("PvpRewardCell", *cells->Content());
        cell.SetName(fmt::format("reward_{}", index));
        row.AddCell(cell, rewards[index]);
    }
    // What counts is the cells in the content, not the length of `rewards`: five leave scrolling
    // off, a sixth turns it on.
    cells->SetEnabled(cells->Content()->Children().size() > cellsInView); // Else a drag there moves the list of rows.
    return row;
}

// This turns its own heading on and leaves the zone heading as it is, so a row should get either
// this call or `ShowZone`, not both.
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
    // Zone 0 reads 1.0 percent and zone 7 reads 100.0; `at` throws for a zone past the table's
    // end.
    parts.percent->SetText(fmt::format(" ～{:.1f}%以下", zoneEnds.at(zone)));
    Part<Node>(*parts.zoneHeading, fmt::format("Bg_{}", zone)).SetActive(true);
}

void PvpRewardElement::AddCell(Node& cell, const api::RewardArray& reward) {
    cell.Get<ItemNumController>()->Initialize(reward);
    // The reward is captured by value, because the tap comes long after the caller's reference may
    // have ended.
    cell.Get<Button>()->Clicked.Connect(this, [reward] { UserItemUseDialog::ShowReward(reward); });
}

PvpTopGradeRewardDialog& PvpTopGradeRewardDialog::OpenForGrades(const ArenaStanding& standing) {
    auto& dialog = OpenDialog<PvpTopGradeRewardDialog>(gradeRewardTemplate, DialogSizeType::MEDIUM);
    dialog.parts.tabs.SetActive(false);
    // The highest grade comes first only because the list is walked backwards, so it has to arrive
    // in ascending order.
    for (const api::RewardPvpGrade& entry : standing.top.pvp_grade_reward.grade_list | std::views::reverse)
        PvpRewardElement::Create(*dialog.parts.rows, entry.reward_list)
            .ShowGrade(entry.grade, entry.grade == standing.top.grade);
    return dialog;
}

PvpTopGradeRewardDialog& PvpTopGradeRewardDialog::OpenForRanking(const ArenaStanding& standing, int listedRows) {
    auto& dialog = OpenDialog<PvpTopGradeRewardDialog>(gradeRewardTemplate, DialogSizeType::MEDIUM);
    const std::vector<api::RewardPvpGrade>& entries = standing.top.pvp_grade_reward.grade_list;
    // Zones and entries are paired by index, and the entry's own `grade` is not read. With six
    // entries only the first six zones get rows; entries beyond the eighth are left out.
    for (std::size_t zone = 0; zone < std::min(entries.size(), PvpRewardElement::zoneEnds.size()); ++zone)
        PvpRewardElement::Create(*dialog.parts.rows, entries[zone].reward_list).ShowZone(zone);
    dialog.ShowPosition(standing, listedRows);
    dialog.ShowPage(dialog.parts.position);
    return dialog;
}

void PvpTopGradeRewardDialog::Initialize() {
    parts = BindParts<Parts>(Front());
    SetText(StringTable::DialogTitleGradeReward);
    parts.listTab->Clicked.Connect(this, [this] { ShowPage(parts.list); });
    parts.positionTab->Clicked.Connect(this, [this] { ShowPage(parts.position); });
}

// The first place is at the gauge's right end.
void PvpTopGradeRewardDialog::ShowPosition(const ArenaStanding& standing, int listedRows) {
    const auto place = static_cast<float>(std::max(standing.top.rank, 1));
    // Both values are raised to at least 1, so an empty ranking doesn't divide by zero and a
    // missing rank counts as the first place. A place beyond the listed rows stops at 100%.
    const float share = std::min(place / static_cast<float>(std::max(listedRows, 1)), 1.f);
    parts.share->SetText(fmt::format("{:.1f}%", share * 100));
    // Place 25 of 100 gives the share 0.25 and an x of +0.25 gauge widths; the last place gives
    // -0.5 widths. Both marks take this x, and each keeps its own height.
    const float x = (0.5f - share) * parts.gauge->Size().x;
    for (Node* mark : {&*parts.balloon, &*parts.pointer}) mark->SetPosition({x, mark->Position().y});

    parts.scoreLabel->SetText(StringTable::RewardLabelTextNow);
    parts.score->SetText(std::to_string(standing.top.grade_point));
    parts.missingLabel->SetText(StringTable::RewardLabelTextNext);
    parts.missing->SetText(standing.IsLegend() ? "-" : std::to_string(standing.PointsToNextGrade()));
}

// The page is recognised by its address, so callers must pass `parts.list` or `parts.position`
// itself. A copy would match neither, and both pages would be hidden.
void PvpTopGradeRewardDialog::ShowPage(const Part<Node>& page) {
    parts.list.SetActive(&page == &parts.list);
    parts.position.SetActive(&page == &parts.position);
}

} // namespace orvane
