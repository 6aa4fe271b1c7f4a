#include "game/screens/quest/map/hud/QuestMapUIController.h"

#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/Archives.h"
#include "game/screens/quest/map/hud/QuestMapBattleStartConfirm.h"

namespace orvane {

namespace {

// In the order of `SortieDesc`.
constexpr std::array guideTexts{"画面右上の出撃可能ボタンをタップしてください",
                                "プレイヤーユニットをタップしてください", "行きたい地点をタップして進んでください"};

const auto questMapUICheck = PartsCheck::Of<QuestMapUIController::Parts>(Archives::questMap, "QuestMapUIPanel");

} // namespace

void QuestMapUIController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    battleStartConfirm = parts.confirm->Add<QuestMapBattleStartConfirm>();
    parts.sortie->Clicked.Connect(this, [this] { SortieClicked.Fire(); });
    SetSortieButtonEnable(false);
}

void QuestMapUIController::StartAnim() {
    PlayNamed(GetNode(), "In");
}

void QuestMapUIController::SetSortie(int current, int max) {
    parts.current->SetText(std::to_string(current));
    parts.max->SetText(fmt::format("/{}", max));
}

void QuestMapUIController::SetSortieButtonEnable(bool isEnabled) {
    parts.sortie->SetInteractable(isEnabled);
}

void QuestMapUIController::SetSortieDescText(SortieDesc desc) {
    parts.guideText->SetText(guideTexts.at(std::to_underlying(desc)));
}

Task<bool> QuestMapUIController::ShowBattleStartConfirm() {
    parts.guide->SetOpacity(0);
    const bool isAgreed = co_await battleStartConfirm->Ask();
    parts.guide->SetOpacity(1);
    co_return isAgreed;
}

} // namespace orvane
