#include "game/screens/rewards/missions/ChallengeUIController.h"

#include "game/data/text/Localization.h"
#include "game/media/assets/PathConstant.h"

namespace orvane {

namespace {

using Look = PathConstant::Challenge;

const auto challengeUICheck = PartsCheck::Of<ChallengeUIController::Parts>(Look::Path, Look::AssetUI);

constexpr int historyLength = 50;

} // namespace

void ChallengeUIController::SetData(ChallengeDataContainer missions) {
    data = MakeShared<ChallengeDataContainer>(std::move(missions));
    Show();
}

bool ChallengeUIController::StepBack() {
    if (mode != Mode::Progress || progress->CurrentChallenge() != ChallengeType::Character) return false;
    progress->Show(ChallengeType::CharacterList);
    return true;
}

void ChallengeUIController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    progress = parts.progressArea->Add<ChallengeProgressController>();
    history =
        RowList<ChallengeListItemHistory>::Create(*parts.historyList, Look::AssetContent, "受け取り履歴はありません。");
    parts.historyNote->SetText(Format(Localization::GetText(Labels::KEY_CHALLENGE_10), historyLength));
    parts.tabs->Changed.Connect(this, [this](int index) {
        mode = Mode(index);
        Show();
    });
}

void ChallengeUIController::Show() {
    parts.progressArea.SetActive(mode == Mode::Progress);
    parts.historyArea.SetActive(mode == Mode::History);
    if (mode == Mode::Progress) return progress->SetData(data);

    history->Show(ChallengeListItemHistory::Data::ListOf(data->GetUserChallengeHistory(), *data));
    parts.historyCount->SetText(
        Format(Localization::GetText(Labels::KEY_CHALLENGE_09), history->Rows().size(), historyLength));
}

} // namespace orvane
