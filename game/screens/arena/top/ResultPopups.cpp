/*
 * Collects the arena's news from server answers and tells it later, each piece once. `KeepNews`
 * merges an answer into what the device has stored, and `TellNews` takes the store apart and opens
 * up to two dialogs, first the ranking and then the defences. `LastHeard` remembers the latest
 * answer's news, so that a repeated answer adds nothing. `ReportIn` decides what counts as a
 * defence report, both when news is kept and when it is told.
 */
#include "game/screens/arena/top/ResultPopups.h"

#include "game/data/app/HandOver.h"
#include "game/data/settings/AppLocalSettings.h"
#include "game/data/text/StringTable.h"
#include "game/media/assets/Archives.h"
#include "game/server/AppTime.h"
#include "game/server/CommonConstant.h"
#include "game/server/records/PvpRecords.h"
#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {
namespace {

using CommonConstant::YELL_TYPE;

struct RankingResultParts {
    Part<Text> periodLabel{"PeriodText"};
    Part<Text> start{"PeriodStart"};
    Part<Text> end{"PeriodEnd"};
    Part<Node> first{"RankBG/1st"};
    Part<Node> second{"RankBG/2nd"};
    Part<Node> third{"RankBG/3rd"};
    Part<Node> other{"RankBG/4under"};
    Part<Text> place{"RankNumberText"};
    Part<Text> present{"PresentText"};
    Part<Button> ok{"OkButton"};
};

const auto pvpTopRankingResultDialogCheck =
    PartsCheck::Of<RankingResultParts>(Archives::pvpTopDialogs, "RankingResultDialog");

// Tells a legend's final place in a ranking period.
class PvpTopRankingResultDialog : public CommonDialogBase {
public:
    static PvpTopRankingResultDialog& Open(const api::RankingResult& result) {
        auto& dialog = OpenDialog<PvpTopRankingResultDialog>("RankingResultDialog", DialogSizeType::SMALL);
        dialog.SetContent(result);
        return dialog;
    }

private:
    void SetContent(const api::RankingResult& result) {
        const auto parts = BindParts<RankingResultParts>(Front());
        const auto dateOf = [](std::int64_t time) {
            // The offset is added before formatting, since it can change the day: with nine hours,
            // 20:00 becomes 05:00 on the next date.
            const DateTime day = AppTime::GetServerTimeToDateTime(time) + AppTime::GetUtcOffset();
            return day.ToString(StringTable::DialogTextRankingResultPeriodFormat);
        };
        SetText(StringTable::DialogTitleRankingResult);
        parts.periodLabel->SetText(StringTable::DialogTextRankingResultPeriod);
        parts.start->SetText(dateOf(result.start_time));
        parts.end->SetText(dateOf(result.end_time));

        // Rank 2 turns on `second` alone, while rank 4 turns on `other` together with the number
        // in `place`.
        parts.first.SetActive(result.rank <= 1);
        parts.second.SetActive(result.rank == 2);
        parts.third.SetActive(result.rank == 3);
        parts.other.SetActive(result.rank > 3);
        parts.place.SetActive(result.rank > 3);
        parts.place->SetText(Format(StringTable::SceneLegendRanking, result.rank));

        parts.present->SetText(StringTable::DialogTextRankingResultReward);
        parts.ok->SetLabelText(StringTable::DialogTextOK);
        SetAnswerButton(*parts.ok, DialogAnswer::Ok);
    }
};

// The comparison of all four fields is how `UntoldNews` recognises a repeated report. `ReportIn`
// fills the first two by position, so their order matters.
struct DefenseResultData {
    bool operator==(const DefenseResultData&) const = default;

    int successNum = 0;
    int getPoint = 0;
    int niceYells = 0;
    int strongYells = 0;
};

struct DefenseResultParts {
    Part<Text> heldLabel{"DefenseSuccessText"};
    Part<Text> held{"DefenseSuccessNum"};
    Part<Text> pointsLabel{"GetPointText"};
    Part<Text> points{"GetPoint"};
    Part<Text> nice{"Ale1/Badge"};
    Part<Text> strong{"Ale2/Badge"};
    Part<Text> present{"AleText"};
    Part<Button> ok{"OkButton"};
};

const auto pvpTopDefenseResultDialogCheck =
    PartsCheck::Of<DefenseResultParts>(Archives::pvpTopDialogs, "DefenseResultDialog");

// Tells how often the player's map has held, what that earned, and which yells came.
class PvpTopDefenseResultDialog : public CommonDialogBase {
public:
    static PvpTopDefenseResultDialog& Open(const DefenseResultData& report, bool isLegend) {
        auto& dialog = OpenDialog<PvpTopDefenseResultDialog>("DefenseResultDialog", DialogSizeType::SMALL);
        dialog.SetContent(report, isLegend);
        return dialog;
    }

private:
    void SetContent(const DefenseResultData& report, bool isLegend) {
        const auto parts = BindParts<DefenseResultParts>(Front());
        using namespace StringTable;
        SetText(DialogTitleDefenseResult);
        parts.heldLabel->SetText(DialogTextDefenseSuccessText);
        parts.held->SetText(Format(DialogTextDefenseSuccessNumber, report.successNum));
        parts.pointsLabel->SetText(isLegend ? DialogTextGetPointTextLegend : DialogTextGetPointTextNormal);
        parts.points->SetText(std::to_string(report.getPoint));
        parts.nice->SetText(Format(DialogTextGetPointTextMultiplier, report.niceYells));
        parts.strong->SetText(Format(DialogTextGetPointTextMultiplier, report.strongYells));
        parts.present->SetText(DialogTextDefenseResultAleText);
        parts.ok->SetLabelText(DialogTextOK);
        SetAnswerButton(*parts.ok, DialogAnswer::Ok);
    }
};

// What the last answer told. A server may repeat it.
struct LastHeard {
    // It starts as a pair of zeros, which can't match a real result, because only ranks above 0
    // are compared.
    std::pair<std::int64_t, std::int64_t> rankAndEnd;
    DefenseResultData report;
};

// There is a report only after a defence that held and a yell.
std::optional<DefenseResultData> ReportIn(const api::PvpNotify& notify) {
    if (notify.defense_count < 1 || notify.yell_point_list.empty()) return std::nullopt;
    const int firstType = notify.yell_point_list.front().yell_type;
    if (firstType != YELL_TYPE::NICE && firstType != YELL_TYPE::STRONG) return std::nullopt;

    // The braces set `successNum` and `getPoint`; the yell sums start at 0.
    DefenseResultData report{notify.defense_count, notify.get_grade_point};
    for (const api::YellPoint& yell : notify.yell_point_list) {
        // The points are summed, not the entries: two nice yells with 1 and 2 points make 3. Yells
        // of other types add to neither sum.
        if (yell.yell_type == YELL_TYPE::NICE) report.niceYells += yell.point;
        if (yell.yell_type == YELL_TYPE::STRONG) report.strongYells += yell.point;
    }
    return report;
}

// With what the device has kept of earlier answers.
api::PvpTop UntoldNews(const api::PvpTop& answer) {
    api::PvpTop untold = AppLocalSettings::GetArenaNews().value_or(api::PvpTop());
    LastHeard& last = HandOver<LastHeard>();
    const api::RankingResult& ranking = answer.ranking_result;
    // `exchange` stores the new pair and returns the old one for the comparison. An answer without
    // a rank stops before it and leaves the memory alone. A new result replaces one still waiting
    // to be told.
    if (ranking.rank > 0 &&
        std::exchange(last.rankAndEnd, {ranking.rank, ranking.end_time}) != std::pair(ranking.rank, ranking.end_time))
        untold.ranking_result = ranking;

    const api::PvpNotify& defences = answer.pvp_notify;
    const auto report = ReportIn(defences);
    // Reports add up until they are told: 2 stored defences and a new report of 3 make 5, and the
    // same report again leaves it at 5.
    if (report && std::exchange(last.report, *report) != *report) {
        untold.pvp_notify.defense_count += defences.defense_count;
        untold.pvp_notify.get_grade_point += defences.get_grade_point;
        // Only lists that passed `ReportIn` are appended, so a merged list still begins with a
        // nice or strong yell, and `TellNews` gets a report from it.
        std::ranges::copy(defences.yell_point_list, std::back_inserter(untold.pvp_notify.yell_point_list));
    }
    // Once the server has withdrawn a report, the next is news even if its numbers are the same, as they often are.
    if (defences.defense_count < 1) last.report = {};
    return untold;
}

} // namespace

void KeepNews(const api::PvpTop& answer) {
    const api::PvpTop untold = UntoldNews(answer);
    // Nothing is written when there is neither a ranking nor a defence, so an empty record doesn't
    // reach the store from here.
    if (untold.ranking_result.rank > 0 || untold.pvp_notify.defense_count > 0) AppLocalSettings::SaveArenaNews(untold);
}

Task<> TellNews(bool isLegend) {
    auto news = AppLocalSettings::GetArenaNews();
    if (!news) co_return;
    // The game may end at each of the two. Then the first is not told again, and the second still is.
    if (const auto ranking = std::exchange(news->ranking_result, {}); ranking.rank > 0) {
        AppLocalSettings::SaveArenaNews(*news);
        co_await PvpTopRankingResultDialog::Open(ranking).Answer();
    }
    // `news` is a local copy and can still be read after the store is cleared. If it held only a
    // ranking, `ReportIn` finds nothing and no second dialog opens.
    AppLocalSettings::ClearArenaNews();
    if (const auto report = ReportIn(news->pvp_notify))
        co_await PvpTopDefenseResultDialog::Open(*report, isLegend).Answer();
}

} // namespace orvane
