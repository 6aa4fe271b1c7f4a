/*
 * Holds two separate flows. SceneStart runs Route, which picks the next scene from the resume
 * data. PresentRestBonus fetches a bonus, loads and starts its animation, refreshes the header's
 * data while the cover is still closed, then opens the cover and waits. The animation reports its
 * end through a callback that fills secondsAfterAnim, and WaitEffectFinish polls that value.
 */
#include "game/screens/rewards/LeaveBonusSceneController.h"

#include "engine/base/Random.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "engine/ui/Animator.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/quest/MapShareData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/media/sound/AppSound.h"
#include "game/server/Send.h"
#include "game/server/records/AccountRecords.h"
#include "game/server/requests/PlayerRequests.h"
#include "game/server/requests/RewardRequests.h"
#include "game/shell/flow/ResumeRun.h"
#include "game/shell/menu/CommonHeader.h"
#include "game/ui/Button.h"
#include "game/ui/InputLock.h"
#include "game/ui/layers/LayerController.h"
#include "game/ui/view/CompleteEvents.h"

namespace orvane {
namespace {

using Trigger = SceneFlow::Trigger;

const auto leaveBonusAnimElement = ElementType::Behaviour<LeaveBonusAnimController>("LeaveBonusAnimController");

constexpr float secondsOfLastPicture = 1;

struct Steps {
    int first = 0;
    int second = 0;
    int last = 0;
};

// The first two steps only hint at the rank.
Steps DrawSteps(int rank) {
    // The one added turns an inclusive `most` into the end that Range is given: between(1, 2)
    // calls Range(1, 3).
    const auto between = [](int least, int most) { return Random::Range(least, most + 1); };
    switch (rank) {
    case 1: return {1, 1, rank};
    case 2: return {between(1, 2), between(1, 2), rank};
    case 3: return {between(2, 3), between(1, 2), rank};
    case 4: return {between(3, 4), 3, rank};
    // A rank outside 1 to 4 gives no hints, yet still reaches the last flag unchanged.
    default: return {0, 0, rank};
    }
}

const auto leaveBonusSceneElement = ElementType::Behaviour<LeaveBonusSceneController>("LeaveBonusSceneController");

void StoreHeader(const api::MypageGetRequest::ResponseParam& answer) {
    GlobalMemoryData::Player().SetHeaderUi(answer.header_ui);
}

void HideHeader() {
    if (const Handle<CommonHeader> header = CommonHeader::Instance()) header->HideAtOnce();
}

} // namespace

void LeaveBonusAnimController::Initialize(int rewardRank, Callback<float> onFinish) {
    callback = std::move(onFinish);
    animator = GetNode().GetOrAdd<Animator>();
    // An animation that plays to its end asks for the last picture to stay, while the skip button
    // below passes 0 to go on at once.
    GetNode().GetOrAdd<AnimationCompleteEvent>().SetAnimationFinishFunction(
        {this, [this] { Finish(secondsOfLastPicture); }});

    const Part<Button> skip(GetNode(), "SkipButton");
    skip->SetEnableButtonAnimation(false);
    skip->Clicked.Connect(this, [this] { Finish(0); });

    const Steps steps = DrawSteps(rewardRank);
    // For rank 3 with draws of 2 and 1, the flags set are "RB1TO2=2", "RB2TO3=1" and "RB4TO5=3".
    animator->SetFlag(fmt::format("RB1TO2={}", steps.first), true);
    animator->SetFlag(fmt::format("RB2TO3={}", steps.second), true);
    animator->SetFlag(fmt::format("RB4TO5={}", steps.last), true);
}

void LeaveBonusAnimController::Finish(float secondsToWait) {
    animator->SetSpeed(0);
    // The member is emptied before the call, so the callback is already gone from here while the
    // owner reacts.
    std::exchange(callback, {})(secondsToWait);
}

void LeaveBonusSceneController::SceneStart() {
    Start(Route());
}

Routine LeaveBonusSceneController::Route() {
    Trigger trigger = Trigger::MyPage;
    if (MapShareData::IsResume()) {
        // A copy, so that the tokens do not depend on the shared resume data while ResumeRun is
        // awaited.
        const api::AppResume tokens = *MapShareData::ResumeInfo();
        // Without a battle token the run was interrupted on the map, with one in a battle. The
        // trigger is taken over only if ResumeRun succeeds; otherwise it stays MyPage and the
        // resume data is cleared.
        const Trigger interrupted = tokens.battle_token.empty() ? Trigger::QuestMap : Trigger::QuestBattle;
        if (co_await ResumeRun(tokens))
            trigger = interrupted;
        else
            MapShareData::ResumeClear();
    }
    ChangeScene(trigger);
}

Routine LeaveBonusSceneController::PresentRestBonus() {
    HideHeader();
    const auto bonus = co_await Send(api::BonusGetLeaveRequest{}, {.handlesRefusals = true});
    if (!bonus) co_return;

    co_await LoadRestBonus(bonus->reward_rank);
    const api::MypageGetRequest header{{.get_flags = CommonConstant::GET_MYPAGE_RESPONSE::USER}};
    // The result is not looked at: if this request fails, the header keeps its old values and the
    // bonus is still presented.
    co_await Send(header, StoreHeader, {.handlesRefusals = true});
    AppSound::PlayBgm(AppSound::bgm_mainbgm, "RentalUnit");
    co_await WaitEffectFinish();
    SceneFadeOutStart();
    // Waits for the cover to close, so that whoever awaits this routine continues behind it.
    co_await Until(LayerController::IsSceneFadeOutFinish);
}

Routine LeaveBonusSceneController::LoadRestBonus(int rewardRank) {
    // Kept in a member because the animation goes on after this routine has ended.
    assets = co_await AppAssetManager::Load(Archives::restBonus);
    // Must happen before the animation starts, or a value left from an earlier presentation would
    // end the wait at once.
    secondsAfterAnim.reset();
    Node& presentation = Instantiate("RestBonus", *Part<Node>(GetNode(), "UiPanel"));
    presentation.GetOrAdd<LeaveBonusAnimController>().Initialize(
        rewardRank, {this, [this](float seconds) { OnFinishAnim(seconds); }});
}

Routine LeaveBonusSceneController::WaitEffectFinish() {
    co_await UncoverScreen();
    // An end or a skip that comes while the cover is still opening is not lost, since the value
    // stays set until the next load.
    co_await Until([this] { return secondsAfterAnim.has_value(); });
    // Lasts to the end of the routine, so it also covers the second for which the last picture
    // stays.
    const InputHold hold;
    if (*secondsAfterAnim > 0) co_await Seconds(*secondsAfterAnim);
}

void LeaveBonusSceneController::OnFinishAnim(float secondsToWait) {
    secondsAfterAnim = secondsToWait;
}

} // namespace orvane
