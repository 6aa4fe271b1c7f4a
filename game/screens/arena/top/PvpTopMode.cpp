/*
 * Draws the arena's main panels from the shared `ArenaStanding` and turns taps into signals for
 * the scene. `OnCreate` builds the common card and the panel for the player's mode, fills them and
 * connects the buttons. When no challenge points are known to be left, the count is fetched again,
 * written into the shared standing and redrawn. Buying points takes the same path, with the offer
 * in between.
 */
#include "game/screens/arena/top/PvpTopMode.h"

#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "game/data/text/StringTable.h"
#include "game/media/assets/Archives.h"
#include "game/screens/arena/top/ArenaStanding.h"
#include "game/screens/arena/top/ChallengeRecovery.h"
#include "game/screens/arena/top/PvpTopGradeRewardDialog.h"
#include "game/screens/arena/top/ResultPopups.h"
#include "game/server/Send.h"
#include "game/server/requests/PvpRequests.h"
#include "game/ui/InputLock.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {
namespace {

const auto challengePointRowElement = ElementType::Behaviour<ChallengePointRow>("ChallengePointRow");
const auto pvpTopModeCheck = PartsCheck::Of<PvpTopMode::CommonParts>(Archives::pvpTop, "Common");

} // namespace

void ChallengePointRow::Show(int points, int maximum) {
    // Lamps are only ever added, as copies of the first, and surplus ones are hidden below, so the
    // row can be shown again with other numbers. A row without a lamp has nothing to copy and
    // stays empty.
    Node& row = GetNode();
    while (!row.Children().empty() && std::ssize(row.Children()) < std::min(maximum, mostLamps))
        row.Children().front()->Copy();
    // With 2 points of 5, lamps 0 to 4 are visible and lamps 0 and 1 are lit. The index goes up
    // only in the second comparison, so both look at the same lamp.
    for (int index = 0; Node * lamp : row.Children()) {
        lamp->SetActive(index < maximum);
        Part<Node>(*lamp, "On").SetActive(index++ < points);
    }
}

void PvpTopMode::OnCreate() {
    parts = BindParts<CommonParts>(Instantiate("Common", GetNode()));
    // The mode is chosen here once. The panel must exist before `BindModeButtons`, which looks for
    // its buttons inside it.
    modePanel = Instantiate(standing->IsLegend() ? "Legend" : "Rank", GetNode());
    ShowGrade();
    ShowChallengePoints();
    BindModeButtons();
    parts.defenceMap->Clicked.Connect(this, [this] { DefenceMapChosen.Fire(); });
    parts.plus->Clicked.Connect(this, [this] { Start(RecoverChallengePoints()); });
}

// `attack` is bound during `OnCreate`, so this may be called only after that.
void PvpTopMode::SetVisible(View view) {
    GetNode().SetActive(view != View::Ranking);
    attack.SetActive(view == View::Main);
    parts.defenceMap.SetActive(view == View::Main);
}

void PvpTopMode::ShowGrade() {
    using namespace StringTable;
    const api::PvpTop& top = standing->top;
    const bool isLegend = standing->IsLegend();
    ShowGradeEmblem(parts.emblem, top.grade);
    ShowGradePlate(parts.plate, top.grade);
    parts.points->SetText(Format(isLegend ? SceneLegendRankPoint : SceneNormalRankPoint, top.grade_point));
    parts.normalInfo.SetActive(!isLegend);
    parts.legendInfo.SetActive(isLegend);
    if (isLegend)
        parts.legendRank->SetText(top.rank < 1 ? Markup("---") : Format(SceneLegendRanking, top.rank));
    else
        parts.pointsLeft->SetText(Format(DialogNextGradeFor, standing->PointsToNextGrade()));
}

void PvpTopMode::ShowChallengePoints() {
    const api::PvpPoint& points = standing->top.pvp_point;
    parts.challengeLabel->SetText(StringTable::SceneCommonChallengeRestNumText);
    parts.challengePoints->Show(points.pvp_point, points.pvp_point_max);
    // The plus button appears only when no point is left.
    parts.plus.SetActive(points.pvp_point == 0);
}

void PvpTopMode::BindModeButtons() {
    const auto bind = [this](const char* name, std::function<void()> action) {
        const Part<Button> button(*modePanel, name);
        button->Clicked.Connect(this, std::move(action));
        return button;
    };
    // Only this button is kept, because `SetVisible` has to switch it later.
    attack = bind("GotoMatch", [this] { ViewChosen.Fire(View::Matching); });
    bind("History", [this] { HistoryChosen.Fire(); });
    if (standing->IsLegend()) {
        bind("Ranking", [this] { ViewChosen.Fire(View::Ranking); });
        bind("Board", [] {}); // It only clicks.
    } else {
        bind("Reward", [this] { PvpTopGradeRewardDialog::OpenForGrades(*standing); });
    }
}

Task<int> PvpTopMode::CountChallengePoints() {
    const InputHold hold;
    // A known point is enough to answer without the server. Otherwise the hold lasts until the
    // coroutine ends, the wait included.
    if (const int points = standing->top.pvp_point.pvp_point; points > 0) co_return points;
    if (const auto answer = co_await ShowWaitingFor(Send(api::PvpTopRequest{}))) {
        // The fresh answer may bring news as well, so that is stored for later telling. Of the
        // rest only the challenge points are taken over; without an answer the old count is
        // returned.
        KeepNews(answer->pvp_top);
        standing->top.pvp_point = answer->pvp_top.pvp_point;
        ShowChallengePoints();
    }
    co_return standing->top.pvp_point.pvp_point;
}

Routine PvpTopMode::RecoverChallengePoints() {
    // The returned count isn't needed. The call is made so that the offer below starts from a
    // refreshed standing.
    co_await CountChallengePoints();
    const Shared<api::PvpPoint> bought = co_await OfferChallengeRecovery(standing->top.pvp_point);
    if (!bought) co_return;
    standing->top.pvp_point = *bought;
    ShowChallengePoints();
}

} // namespace orvane
