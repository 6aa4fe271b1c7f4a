/*
 * Runs the sortie bar of a quest map and the question that comes before a battle. Plain setters
 * write the count, the guide line and the button's state, while `ShowBattleStartConfirm` is a
 * coroutine that hides the guide, awaits `QuestMapBattleStartConfirm::Ask` and hands its answer
 * on. Inside the question, button taps reach the waiting coroutine through the pending `answer`.
 */
#include "game/screens/quest/map/hud/QuestMapUIController.h"

#include "game/data/text/Localization.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/Archives.h"
#include "game/ui/InputLock.h"

namespace orvane {

// The small question before a battle. It is no dialog, so that the map and the marked stage stay in plain view.
class QuestMapBattleStartConfirm : public Component {
public:
    Task<bool> Ask();

    void OnCreate() override;

private:
    Task<bool> AwaitAnswer();

    Handle<Node> popup;
    std::optional<Pending<bool>> answer; // While it stands open.
};

namespace {

struct ConfirmParts {
    Part<Node> popup{"Popup"};
    Part<Text> question{"DescriptionText"};
    Part<Button> no{"NoButton"};
    Part<Button> yes{"YesButton"};
};

const auto questMapBattleStartConfirmCheck =
    PartsCheck::Of<ConfirmParts>(Archives::questMap, "QuestMapUIPanel", "BattleStartConfirm");

} // namespace

void QuestMapBattleStartConfirm::OnCreate() {
    const auto parts = BindParts<ConfirmParts>(GetNode());
    popup = *parts.popup;
    popup->SetActive(false);
    parts.question->SetText(Localization::GetText(Labels::KEY_ROUTE_MAP_07));
    // Both buttons share one handler, and the captured flag tells which was tapped.
    for (const bool isYes : {false, true})
        (isYes ? parts.yes : parts.no)->Clicked.Connect(this, [this, isYes] {
            // Taps while the popup slides in or out find no open answer and are dropped.
            if (answer) answer->Resolve(isYes);
        });
}

// The answer is returned after the popup has gone, so the caller's next step does not overlap with
// the tween.
Task<bool> QuestMapBattleStartConfirm::Ask() {
    popup->SetActive(true);
    co_await PlayNamed(*popup, "TweenIn");
    const bool isAgreed = co_await AwaitAnswer();
    co_await PlayNamed(*popup, "TweenOut");
    popup->SetActive(false);
    co_return isAgreed;
}

Task<bool> QuestMapBattleStartConfirm::AwaitAnswer() {
    // Held for the wait alone, since it ends with this coroutine; the tweens in `Ask` run without
    // it.
    const InputPermit permit;
    const bool isAgreed = co_await answer.emplace();
    answer.reset();
    co_return isAgreed;
}

namespace {

constexpr std::string_view GuideTo(QuestMapUIController::SortieDesc desc) {
    using enum QuestMapUIController::SortieDesc;
    switch (desc) {
    case SelectParty: return "画面右上の出撃可能ボタンをタップしてください";
    case SelectPlayer: return "プレイヤーユニットをタップしてください";
    case SelectTarget: return "行きたい地点をタップして進んでください";
    }
    // All three values return above. A new one needs its own case, for getting here is undefined
    // behaviour.
    std::unreachable();
}

const auto questMapUICheck = PartsCheck::Of<QuestMapUIController::Parts>(Archives::questMap, "QuestMapUIPanel");

} // namespace

void QuestMapUIController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    battleStartConfirm = parts.confirm->Add<QuestMapBattleStartConfirm>();
    parts.sortie->Clicked.Connect(this, [this] { SortieClicked.Fire(); });
    // The button stays shut until the owner of the bar opens it.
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
    parts.guideText->SetText(GuideTo(desc));
}

Task<bool> QuestMapUIController::ShowBattleStartConfirm() {
    // Faded and not deactivated; the line comes back whether the answer was yes or no.
    parts.guide->SetOpacity(0);
    const bool isAgreed = co_await battleStartConfirm->Ask();
    parts.guide->SetOpacity(1);
    co_return isAgreed;
}

} // namespace orvane
