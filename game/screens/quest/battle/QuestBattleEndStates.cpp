/*
 * Holds two ways on after a defeat, each a single coroutine that its state hands to NextAfter. The
 * continue plays a sign, waits for a tap and gives music and buttons back; the retirement tells
 * the server, shows the game-over banner and picks the next scene.
 */
#include "game/screens/quest/battle/QuestBattleEndStates.h"

#include "engine/scene/Template.h"
#include "game/battle/hud/BattleHud.h"
#include "game/battle/show/ResultAnimation.h"
#include "game/battle/sound/BattleSoundManager.h"
#include "game/data/quest/MapShareData.h"
#include "game/data/user/UserContainer.h"
#include "game/framework/drivers/input/Gesture.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/server/Send.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {

Task<> QuestBattleContinueState::Rise() {
    Hud().Start(Hud().SlideIn()); // It is out if the party fell while it was escaping.

    const Handle<Node> sign = Instantiate("ContinuedWait", Scene().Canvas());
    PlayNamed(*sign, "start");
    // The listener captures a copy by value, and its Resolve ends the wait on this one.
    const Pending<bool> tapped;
    sign->Add<Gesture>().AddEventListener(nullptr, GestureEvent::OnTap,
                                          {this, [tapped](const auto&) { tapped.Resolve(true); }});
    co_await tapped;

    PlayNamed(*sign, "end", {sign.Get(), [sign] { sign->Destroy(); }});
    Sound().ReplayBgm();
    Hud().DoActionButtonEnableState(true);
}

// A refusal is shown, but holds nobody here: a fallen party would have no other way out.
Task<> QuestBattleRetireState::Retire() {
    using enum SceneFlow::Trigger;
    Sound().Music().FadeOut();
    LayerController::ShowWaiting();
    co_await Send(api::MapRetireRequest{{MapShareData::MapId()}});
    LayerController::HideWaiting();
    co_await ResultAnimation::Play(Scene().Canvas(), ResultAnimation::Banner::GameOver).Ended();

    // IsResume is read before ResumeClear runs below. An opponent's map leads to Pvp whether
    // resumed or not; a resumed quest leads to MyPage, another quest to Quest.
    Scene().next = !MapShareData::IsQuestMap() ? Pvp : MapShareData::IsResume() ? MyPage : Quest;
    MapShareData::ResumeClear();
    UserContainer::DeleteOtherUserWeapon();
}

} // namespace orvane
