/*
 * Loads one of four rankings, picked by two tab groups, and shows it in a grid that asks for its
 * rows through a callback. The tabs say what is wanted, while period and kind say what rows holds;
 * the two can differ while a request runs. Fetch picks the request by kind, and Ask sends it with
 * the period and takes over the answer. The shared standing gives the player's id, by which their
 * own row is marked and found.
 */
#include "game/screens/arena/top/PvpRankingList.h"

#include "game/data/text/StringTable.h"
#include "game/media/assets/Archives.h"
#include "game/screens/arena/top/Faces.h"
#include "game/screens/arena/top/PvpTopGradeRewardDialog.h"
#include "game/server/Send.h"
#include "game/server/requests/PvpRequests.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {
namespace {

struct RankingRowParts {
    Part<Node> ownMark{"Own"};
    Part<Node> first{"RankingText/1st"};
    Part<Node> second{"RankingText/2nd"};
    Part<Node> third{"RankingText/3rd"};
    Part<Node> other{"RankingText/Normal"};
    Part<Text> place{"RankingText/Normal/NumText"};
    Part<Node> face{"Icon"};
    Part<Text> name{"PlayerName/Text"};
    Part<Text> level{"PlayerRankText"};
    Part<Text> points{"RankPoint"};
};

const auto pvpRankingListCheck = PartsCheck::Of<PvpRankingList::Parts>(Archives::pvpTop, "Ranking");
const auto pvpRankingListRowCheck = PartsCheck::Of<RankingRowParts>(Archives::pvpTop, "PvpRankingUserElement");

} // namespace

void PvpRankingList::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    // Both groups share one handler. It drops the index it is given, as Fetch reads the selection
    // of the tabs itself.
    for (const auto& tabs : {parts.periodTabs, parts.kindTabs})
        tabs->Changed.Connect(this, [this](int) { Start(Reload()); });
    // The size is read at the tap, so the dialog gets the number of rows held at that moment.
    parts.rewards->Clicked.Connect(
        this, [this] { PvpTopGradeRewardDialog::OpenForRanking(*standing, static_cast<int>(rows.size())); });
}

Task<bool> PvpRankingList::FetchFirst() {
    // Both tabs are set before Fetch, which takes its request from them.
    parts.periodTabs->Select(std::to_underlying(Period::Now));
    parts.kindTabs->Select(std::to_underlying(Kind::Own));
    return Fetch();
}

// After a refusal the tabs go back to the list that is still shown.
Routine PvpRankingList::Reload() {
    if (co_await Fetch()) co_return;
    parts.periodTabs->Select(std::to_underlying(period));
    parts.kindTabs->Select(std::to_underlying(kind));
}

Task<bool> PvpRankingList::Fetch() {
    if (Kind(parts.kindTabs->SelectedIndex()) == Kind::Own) return Ask<api::RankingGetPvpOwnRequest>();
    return Ask<api::RankingGetPvpTopRequest>();
}

template <class Request> Task<bool> PvpRankingList::Ask() {
    // The tab's index goes out as it is, so Now is sent as 0 and Prev as 1. The order of the tabs
    // and of the enum must therefore stay in step with the request.
    const auto answer = co_await ShowWaitingFor(Send(Request{{.ranking_num = parts.periodTabs->SelectedIndex()}}));
    if (!answer) co_return false;
    // Noted after an answer and not before, so that Reload can still turn the tabs back after a
    // refusal. It has to precede SetRankingList, which reads kind.
    period = Period(parts.periodTabs->SelectedIndex());
    kind = Kind(parts.kindTabs->SelectedIndex());
    // An answer without a list keeps the present rows, while an empty list replaces them and
    // brings up the notice.
    SetRankingList(answer->ranking_list.value_or(rows));
    co_return true;
}

void PvpRankingList::SetRankingList(std::vector<api::UserRanking> list) {
    rows = std::move(list);
    parts.alert.SetActive(rows.empty());
    parts.alert->SetText("ランキングが取得できませんでした");
    // rows must be replaced by now, since the callback reads them by index whenever the grid fills
    // a cell.
    parts.grid->Show(static_cast<int>(rows.size()), {this, [this](int index, Node& node) { FillRow(index, node); }});

    const auto own = std::ranges::find(rows, standing->grade.user_id, &api::UserRanking::user_id);
    // In the top list, or when the player is not in their own, index 0 takes the view to the top.
    SetCenterItem(kind == Kind::Own && own != rows.end() ? own - rows.begin() : 0);
}

void PvpRankingList::FillRow(int index, Node& node) const {
    const api::UserRanking& player = rows[index];
    const auto row = BindParts<RankingRowParts>(node);
    node.SetName(fmt::format("element_{}", index));
    row.ownMark.SetActive(player.user_id == standing->grade.user_id);
    row.first.SetActive(player.ranking_rank == 1);
    row.second.SetActive(player.ranking_rank == 2);
    row.third.SetActive(player.ranking_rank == 3);
    // The first three places have a mark each, the rest share this one. The number is written for
    // all of them, but it lies below this node and so shows from place 4 on.
    row.other.SetActive(player.ranking_rank > 3);
    row.place->SetText(std::to_string(player.ranking_rank));
    ShowFace(*row.face, player.character_id);
    row.name->SetText(Format(StringTable::SceneRankingPlayerName, player.user_name));
    row.level->SetText(std::to_string(player.level));
    row.points->SetText(Format(StringTable::SceneRankingPointLegend, player.grade_point));
}

void PvpRankingList::SetCenterItem(std::ptrdiff_t index) {
    const float inView = parts.area->VisibleShare().y;
    // With everything in view there is nothing to scroll, and 1 - inView would be 0 as a divisor
    // below.
    if (inView >= 1) return;
    const float middle = (static_cast<float>(index) + 0.5f) / static_cast<float>(rows.size());
    // Movement left over from a drag could carry the list away from the position set next.
    parts.area->StopMovement();
    // Position 1 is the top and 0 the bottom. For index 4 of 10 rows with 0.2 in view, middle is
    // 0.45 and the position 1 - 0.35 / 0.8 = 0.5625. Index 0 would give 1.0625, which the clamp
    // brings back to 1.
    parts.area->SetVerticalPosition(std::clamp(1 - (middle - inView / 2) / (1 - inView), 0.f, 1.f));
}

} // namespace orvane
