#include "game/screens/party/PartySaves.h"

#include "engine/base/Log.h"
#include "game/data/app/HandOver.h"
#include "game/data/user/StoreAnswers.h"
#include "game/framework/http/HttpDaemon.h"
#include "game/server/Send.h"
#include "game/ui/InputLock.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/layers/LayerController.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {
namespace {

struct Refused {
    std::optional<std::string> words; // Of the latest refusal that the player has not read.
};

// The members' own records have the numbers of their parties.
Task<> FetchParties() {
    const api::CharacterGetRequest characters{{.ignore_master_character = 1, .ignore_master_skill = 1}};
    co_await Send(characters, StoreCharacters);
    co_await Send(api::GuardianGetRequest{}, StoreGuardians);
    co_await Send(api::PartyGetRequest{}, StoreParties);
}

} // namespace

// The party as it is now says all that its last save does, unless either edit moved somebody between parties: there the
// server works out the other party from the two saves.
void PartySaves::Add(const api::PartyUpdateRequest& request, bool isExchange) {
    const Edit edit{request.param.type, request.param.party_no, isExchange};
    const bool saysAll = edit.type == latestEdit.type && edit.partyNo == latestEdit.partyNo && !edit.isExchange &&
                         !latestEdit.isExchange;
    if (saysAll) HttpDaemon::Instance().WithdrawNewest(api::PartyUpdateRequest::path);
    latestEdit = edit;
    saving = Start(Save(request));
}

Routine PartySaves::Save(api::PartyUpdateRequest request) {
    const int number = ++latest;
    // The server repeats each exchange, so it must hear of them in their order.
    const auto answer = co_await Send(request, {.handlesRefusals = true, .isSingle = true});
    answered = number;
    if (!answer) {
        Log::Error("パーティ情報の保存に失敗しました。");
        HandOver<Refused>().words = answer.error().message;
    }
    // The way to another screen comes first: under its cover nothing would show that the player has to wait.
    if (HandOver<Refused>().words) co_await Until(LayerController::IsPlayerFree);
    if (number != latest) co_return; // The parties are the server's only after its last answer.

    const auto words = std::exchange(HandOver<Refused>().words, std::nullopt);
    if (!words) co_return;
    const InputHold hold;
    co_await ShowWaitingFor(FetchParties());
    TakenBack.Fire();
    co_await Tell({.title = "エラー", .text = *words, .layer = DialogLayer::Error});
}

} // namespace orvane
