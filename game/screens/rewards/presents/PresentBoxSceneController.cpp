#include "engine/base/Log.h"
#include "engine/scene/ElementType.h"
#include "game/data/text/Localization.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/Archives.h"
#include "game/screens/rewards/lists/Receiving.h"
#include "game/screens/rewards/lists/RewardSceneController.h"
#include "game/screens/rewards/presents/PresentBoxController.h"
#include "game/server/CommonConstant.h"
#include "game/server/Send.h"
#include "game/server/requests/RewardRequests.h"
#include "game/ui/InputLock.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {
namespace {

using CommonConstant::ERROR_CODE;
using Received = api::PresentReceiveRequest::ResponseParam;

// The answer does not say what was handed over, so a voice is known by its present having gone.
void StoreVoices(const std::vector<api::UserPresent>& before, const std::vector<api::UserPresent>& after) {
    for (const api::UserPresent& present : before)
        if (present.resource_type == CommonConstant::RESOURCE_TYPE::CHARACTER_VOICE &&
            std::ranges::count(after, present.user_present_id, &api::UserPresent::user_present_id) == 0)
            UserContainer::SetUserCharacterVoiceData({present.resource_id}, false);
}

void StoreReceived(const Received& answer, const std::vector<api::UserPresent>& before) {
    StoreBadges({.presents = answer.present_count});
    StoreMoney(answer.coin, answer.quartz);
    UserContainer::SetUpdateUserData(answer.update_user);
    if (answer.receive_count > 0) StoreVoices(before, answer.user_present); // Now that their heroes are there.
}

// The present box, where the player takes what the server holds for them. The server decides what is handed over;
// what is not stays in the list, and a dialog says why.
class PresentBoxSceneController : public RewardSceneController {
private:
    void SceneStart() override { Start(StartUp()); }
    Routine StartUp();
    Routine Receive(std::int64_t userPresentId); // 0: all.
    Task<> TellResult(int count, int errorCode);

    Handle<PresentBoxController> box;
};

const auto presentBoxSceneElement = ElementType::Behaviour<PresentBoxSceneController>("PresentBoxSceneController");

} // namespace

Routine PresentBoxSceneController::StartUp() {
    const auto answer = co_await Send(api::PresentGetRequest{});
    if (!answer) co_return GoBackUnopened();
    StoreBadges({.presents = static_cast<int>(answer->user_present.size())});

    const Handle<Node> screen = co_await BuildScreen(Archives::presentBox, "PresentBox");
    box = screen->Add<PresentBoxController>();
    box->UpdateScrollViewParam(answer->user_present, answer->user_present_history);
    box->PresentTab().ReceivePressed.Connect(this, [this](std::int64_t id) { Start(Receive(id)); });
    co_await UncoverScreen();
}

// The server may refuse one present and hand over the others.
Routine PresentBoxSceneController::Receive(std::int64_t userPresentId) {
    const InputHold hold;
    const auto store = [box = box](const Received& got) {
        StoreReceived(got, box ? box->PresentTab().DataList() : std::vector<api::UserPresent>());
        if (box && got.receive_count > 0) box->UpdateScrollViewParam(got.user_present, got.user_present_history);
    };
    const api::PresentReceiveRequest request{{userPresentId}};
    const auto answer = co_await ShowWaitingFor(Send(request, store, {.appliesRefusals = true}));
    if (!answer) co_return;
    co_await TellResult(answer->receive_count, answer->receive_error_code);
}

// First what has come, then why the rest has not.
Task<> PresentBoxSceneController::TellResult(int count, int errorCode) {
    if (count > 0 || errorCode == 0)
        co_await Tell({.title = Localization::GetText(Labels::KEY_PRESENTBOX_12),
                       .text = Format(Localization::GetText(Labels::KEY_PRESENTBOX_13), count),
                       .size = DialogSizeType::MEDIUM});
    if (errorCode == ERROR_CODE::POSSESSION_LIMIT) {
        co_await TellOfPossessionLimit();
    } else if (errorCode == ERROR_CODE::WEAPON_POSSESSION_LIMIT) {
        if (const auto way = co_await OfferRoomForWeapons(DialogAnswer::No)) LeaveToMakeRoom(*this, *way);
    } else if (errorCode != 0) {
        Log::Error("PresentBoxController:showDialogPresentNotReceive() 無効なステータス番号です。");
    }
}

} // namespace orvane
