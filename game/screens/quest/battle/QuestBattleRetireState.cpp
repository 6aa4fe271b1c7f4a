#include "game/screens/quest/battle/QuestBattleRetireState.h"

#include "game/battle/show/ResultAnimation.h"
#include "game/battle/sound/BattleSoundManager.h"
#include "game/data/quest/MapShareData.h"
#include "game/data/user/UserContainer.h"
#include "game/server/Send.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {

// A refusal is shown, but holds nobody here: a fallen party would have no other way out.
Task<> QuestBattleRetireState::Retire() {
    using enum SceneFlow::Trigger;
    Sound().Music().FadeOut();
    LayerController::ShowWaiting();
    co_await Send(api::MapRetireRequest{{MapShareData::MapId()}});
    LayerController::HideWaiting();
    co_await ResultAnimation::Play(Scene().Canvas(), ResultAnimation::Banner::GameOver).Ended();

    Scene().next = !MapShareData::IsQuestMap() ? Pvp : MapShareData::IsResume() ? MyPage : Quest;
    MapShareData::ResumeClear();
    UserContainer::DeleteOtherUserWeapon();
}

} // namespace orvane
