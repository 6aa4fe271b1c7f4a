/*
 * Runs the missions scene: it fetches the missions, builds the screen, sends the wish for rewards
 * and puts the answers back on the screen. Answers to both requests carry the full lists, so a
 * receive needs no second fetch. Two routines go on after the start, one for a press on a receive
 * button and one that fetches anew when the daily missions end. Both replace the screen's data as
 * a whole.
 */
#include "engine/scene/ElementType.h"
#include "game/data/text/Localization.h"
#include "game/data/user/UserContainer.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/PathConstant.h"
#include "game/screens/rewards/lists/Receiving.h"
#include "game/screens/rewards/lists/RewardSceneController.h"
#include "game/screens/rewards/missions/ChallengeUIController.h"
#include "game/screens/rewards/missions/UserChallengeCheck.h"
#include "game/server/AppTime.h"
#include "game/server/CommonConstant.h"
#include "game/server/Send.h"
#include "game/server/requests/RewardRequests.h"
#include "game/ui/InputLock.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/layers/LayerController.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {
namespace {

using CommonConstant::ERROR_CODE;
using ReceiveRequest = api::ChallengeReceiveRewardRequest;

// Runs as part of the sending, before Receive goes on to its dialogs. The badge takes the count
// that the answer gives, whereas the other routines count the achieved missions themselves.
void StoreReceived(const ReceiveRequest::ResponseParam& answer) {
    StoreMoney(answer.coin, answer.quartz);
    StoreBadges({.missions = answer.challenge_count});
    UserContainer::SetUpdateUserData(answer.update_user); // First, since a voice may come with its hero.
    for (const api::RewardArray& reward : answer.receive_reward_list)
        if (reward.type == CommonConstant::RESOURCE_TYPE::CHARACTER_VOICE)
            UserContainer::SetUserCharacterVoiceData({reward.id}, false);
}

// First what has come, then why the rest has not. Gives the way by which the player wishes to leave, if any.
Task<std::optional<SceneFlow::Trigger>> TellResult(int count, int errorCode) {
    const bool lacksRoom = errorCode == ERROR_CODE::POSSESSION_LIMIT;
    const bool lacksRoomForWeapons = errorCode == ERROR_CODE::WEAPON_POSSESSION_LIMIT;
    // With 3 received and no room for more, the player reads of the 3 and then of the limit. With
    // 0 received and no room, only the limit is told. With 0 and no such error the message still
    // comes, so that a press is never left without a reply.
    if (count > 0 || !(lacksRoom || lacksRoomForWeapons))
        co_await Tell({.title = Localization::GetText(Labels::KEY_CHALLENGE_13),
                       .text = Format(Localization::GetText(Labels::KEY_CHALLENGE_14), count)});
    if (lacksRoom) co_await TellOfPossessionLimit();
    if (lacksRoomForWeapons) co_return co_await OfferRoomForWeapons(DialogAnswer::Yes);
    co_return std::nullopt;
}

// The missions, which players know as challenges: how far each has come, and the rewards of those that are achieved.
// Every visit begins on the normal ones.
class ChallengeSceneController : public RewardSceneController {
public:
    void OnClickHeaderBackButton() override;

private:
    void SceneStart() override { Start(StartUp()); }
    Routine StartUp();
    // Taken by value: the signal carries only a reference, which may be gone when the routine goes
    // on after its first wait.
    Routine Receive(api::ChallengeReceiveRewardRequest::RequestParam wanted);
    // Daily missions begin again while somebody looks at them.
    Routine FollowTheDay(double end);

    Handle<ChallengeUIController> screen;
};

const auto challengeSceneElement = ElementType::Behaviour<ChallengeSceneController>("ChallengeSceneController");

} // namespace

void ChallengeSceneController::OnClickHeaderBackButton() {
    // Before the screen is built there is nothing to step back in, so the scene is left at once.
    if (!screen || !screen->StepBack()) ChangeScene(SceneFlow::Trigger::Back);
}

Routine ChallengeSceneController::StartUp() {
    const InputHold hold;
    const auto answer = co_await Send(api::ChallengeGetRequest{});
    if (!answer) co_return GoBackUnopened();
    auto missions = ChallengeDataContainer::Of(*answer);
    // Has to be read before the missions are moved into the screen below.
    const double endOfTheDay = UserChallengeCheck::EndOfTheDay(missions.GetUserChallenge());
    StoreBadges({.missions = missions.AchievedCount()}); // The header's count is that of the last visit home.

    const Handle<Node> node = co_await BuildScreen(PathConstant::Challenge::Path, PathConstant::Challenge::AssetUI);
    screen = node->Add<ChallengeUIController>();
    screen->SetData(std::move(missions));
    screen->Progress().ReceivePressed.Connect(
        this, [this](const ReceiveRequest::RequestParam& wanted) { Start(Receive(wanted)); });
    co_await UncoverScreen();
    co_await PlayNamed(*node, "Begin");
    Start(FollowTheDay(endOfTheDay));
}

Routine ChallengeSceneController::FollowTheDay(double end) {
    while (end > 0) {
        // Input is held only after this wait, inside the loop, so the player can go on using the
        // screen until the day ends.
        co_await Until([end] { return double(AppTime::GetNowTime()) > end && LayerController::IsPlayerFree(); });
        const InputHold hold;
        const auto answer = co_await ShowWaitingFor(Send(api::ChallengeGetRequest{}));
        if (!answer) co_return;
        auto missions = ChallengeDataContainer::Of(*answer);
        // Gives 0 when no daily mission is ahead, which ends the loop. A failed answer ends it
        // too, and the day is then no longer followed on this visit.
        end = UserChallengeCheck::EndOfTheDay(missions.GetUserChallenge());
        StoreBadges({.missions = missions.AchievedCount()});
        screen->SetData(std::move(missions));
    }
}

Routine ChallengeSceneController::Receive(ReceiveRequest::RequestParam wanted) {
    const InputHold hold;
    const auto answer = co_await ShowWaitingFor(Send(ReceiveRequest{wanted}, StoreReceived));
    if (!answer) co_return;

    // The dialogs come before the new data, so the rows change only after the player has read the
    // result. Leaving comes last, when the screen is already up to date.
    const auto way = co_await TellResult(answer->receive_count, answer->receive_error_code);
    screen->SetData(ChallengeDataContainer::Of(*answer));
    if (way) LeaveToMakeRoom(*this, *way);
}

} // namespace orvane
