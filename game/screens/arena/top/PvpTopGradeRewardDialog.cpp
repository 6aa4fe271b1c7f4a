#include "game/screens/arena/top/PvpTopGradeRewardDialog.h"

#include "game/data/text/StringTable.h"
#include "game/media/assets/Archives.h"
#include "game/screens/arena/top/ArenaStanding.h"
#include "game/screens/arena/top/PvpRewardElement.h"

#include <ranges>

namespace orvane {
namespace {

constexpr char gradeRewardTemplate[] = "RewardDialog";

const auto pvpTopGradeRewardDialogCheck =
    PartsCheck::Of<PvpTopGradeRewardDialog::Parts>(Archives::pvpTopDialogs, gradeRewardTemplate);

} // namespace

PvpTopGradeRewardDialog& PvpTopGradeRewardDialog::OpenForGrades(const ArenaStanding& standing) {
    auto& dialog = OpenDialog<PvpTopGradeRewardDialog>(gradeRewardTemplate, DialogSizeType::MEDIUM);
    dialog.parts.tabs.SetActive(false);
    for (const api::RewardPvpGrade& entry : standing.top.pvp_grade_reward.grade_list | std::views::reverse)
        PvpRewardElement::Create(*dialog.parts.rows, entry.reward_list)
            .ShowGrade(entry.grade, entry.grade == standing.top.grade);
    return dialog;
}

PvpTopGradeRewardDialog& PvpTopGradeRewardDialog::OpenForRanking(const ArenaStanding& standing, int listedRows) {
    auto& dialog = OpenDialog<PvpTopGradeRewardDialog>(gradeRewardTemplate, DialogSizeType::MEDIUM);
    const std::vector<api::RewardPvpGrade>& entries = standing.top.pvp_grade_reward.grade_list;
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
    const float share = std::min(place / static_cast<float>(std::max(listedRows, 1)), 1.f);
    parts.share->SetText(fmt::format("{:.1f}%", share * 100));
    const float x = (0.5f - share) * parts.gauge->Size().x;
    for (Node* mark : {&*parts.balloon, &*parts.pointer}) mark->SetPosition({x, mark->Position().y});

    parts.scoreLabel->SetText(StringTable::RewardLabelTextNow);
    parts.score->SetText(std::to_string(standing.top.grade_point));
    parts.missingLabel->SetText(StringTable::RewardLabelTextNext);
    parts.missing->SetText(standing.IsLegend() ? "-" : std::to_string(standing.PointsToNextGrade()));
}

void PvpTopGradeRewardDialog::ShowPage(const Part<Node>& page) {
    parts.list.SetActive(&page == &parts.list);
    parts.position.SetActive(&page == &parts.position);
}

} // namespace orvane
