/*
 * Asks in a popup whether to start the battle and returns the answer once the popup has gone
 * again. The buttons are connected once, in `OnCreate`, and reach the current question through
 * `answer`, which is set only while `AwaitAnswer` waits.
 */
#include "game/screens/quest/map/hud/QuestMapBattleStartConfirm.h"

#include "engine/scene/Part.h"
#include "engine/scene/World.h"
#include "engine/ui/Text.h"
#include "game/data/text/Localization.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/Archives.h"
#include "game/ui/Button.h"
#include "game/ui/InputLock.h"

namespace orvane {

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
    // Kept as a member because `parts` ends here, while `Ask` needs the popup each time.
    popup = *parts.popup;
    popup->SetActive(false);
    parts.question->SetText(Localization::GetText(Labels::KEY_ROUTE_MAP_07));
    for (const bool isYes : {false, true})
        (isYes ? parts.yes : parts.no)->Clicked.Connect(this, [this, isYes] {
            // Without an open question, as during the tweens, a tap does nothing.
            if (answer) answer->Resolve(isYes);
        });
}

Task<bool> QuestMapBattleStartConfirm::Ask() {
    popup->SetActive(true);
    co_await PlayNamed(*popup, "TweenIn");
    const bool isAgreed = co_await AwaitAnswer();
    co_await PlayNamed(*popup, "TweenOut");
    popup->SetActive(false);
    co_return isAgreed;
}

// Separate from `Ask` so that the permit ends with the answer, before the popup starts to close.
Task<bool> QuestMapBattleStartConfirm::AwaitAnswer() {
    const InputPermit permit;
    const bool isAgreed = co_await answer.emplace();
    answer.reset();
    co_return isAgreed;
}

} // namespace orvane
