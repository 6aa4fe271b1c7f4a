/*
 * Presents the result of a finished ranking period: its two dates, the place reached and a line
 * about the reward. `Open` creates the dialog and hands the result to `SetContent`, which fills
 * all parts in one go and ties the OK button to the answer. The background depends on the place.
 */
#include "game/screens/arena/top/PvpTopRankingResultDialog.h"

#include "engine/base/DateTime.h"
#include "game/data/text/StringTable.h"
#include "game/media/assets/Archives.h"

namespace orvane {
namespace {

// These paths belong to the template "RankingResultDialog"; the check below and `Open` use the
// same name.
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

} // namespace

PvpTopRankingResultDialog& PvpTopRankingResultDialog::Open(const api::RankingResult& result) {
    auto& dialog = OpenDialog<PvpTopRankingResultDialog>("RankingResultDialog", DialogSizeType::SMALL);
    dialog.SetContent(result);
    return dialog;
}

void PvpTopRankingResultDialog::SetContent(const api::RankingResult& result) {
    const auto parts = BindParts<RankingResultParts>(Front());
    const auto dateOf = [](std::int64_t time) {
        return DateTime::FromUnixSeconds(time).ToString(StringTable::DialogTextRankingResultPeriodFormat);
    };
    SetText(StringTable::DialogTitleRankingResult);
    parts.periodLabel->SetText(StringTable::DialogTextRankingResultPeriod);
    parts.start->SetText(dateOf(result.start_time));
    parts.end->SetText(dateOf(result.end_time));

    // Exactly one of the four backgrounds is on for whatever rank comes in. Ranks 2 and 3 have
    // their own and show no number; rank 4 and below share `other`, which needs the number in
    // `place`. Anything under 2 gets the first.
    parts.first.SetActive(result.rank <= 1);
    parts.second.SetActive(result.rank == 2);
    parts.third.SetActive(result.rank == 3);
    parts.other.SetActive(result.rank > 3);
    parts.place.SetActive(result.rank > 3);
    // The text is set for the first three as well, but it stays hidden with its part.
    parts.place->SetText(Format(StringTable::SceneLegendRanking, result.rank));

    parts.present->SetText(StringTable::DialogTextRankingResultReward);
    parts.ok->SetLabelText(StringTable::DialogTextOK);
    SetAnswerButton(*parts.ok, DialogAnswer::Ok);
}

} // namespace orvane
