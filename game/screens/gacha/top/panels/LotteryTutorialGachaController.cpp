/*
 * Logs a tap on the tutorial's draw button and reports LotteryButtonTap; no offer is looked up and
 * no payment dialog opens here.
 */
#include "game/screens/gacha/top/panels/LotteryTutorialGachaController.h"

#include "engine/base/Log.h"
#include "engine/scene/Part.h"
#include "game/data/tutorial/ReportStep.h"
#include "game/ui/Button.h"

namespace orvane {

void LotteryTutorialGachaController::SetUp() {
    Part<Button>(GetNode(), "GachaButton")->SetOnClickEvent(this, [] {
        Log::Debug("チュートリアル召喚ボタンをタップ");
        ReportToInitialTutorial(Tutorial::Step::LotteryButtonTap);
    });
}

} // namespace orvane
