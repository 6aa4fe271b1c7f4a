/*
 * Opens the detail dialog for a player known only by user id, and reports the follow condition and
 * the favourite flag once it closes. `ShowOther` makes a node to carry the routine, `Run` removes
 * that node however it ends, and `Show` fetches the record, loads the archives and waits for the
 * dialog.
 */
#include "game/screens/friends/detail/CommonPlayerDetailManager.h"

#include "engine/base/AtEnd.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/screens/friends/detail/CommonPlayerDetailDialog.h"
#include "game/server/Send.h"
#include "game/ui/InputLock.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {

void CommonPlayerDetailManager::ShowOther(std::int64_t userId, FinishFunction onFinish, int partyNo) {
    auto& manager = Node::Create("CommonPlayerDetailManager").Add<CommonPlayerDetailManager>();
    manager.Start(manager.Run(userId, std::move(onFinish), partyNo));
}

Routine CommonPlayerDetailManager::Run(std::int64_t userId, FinishFunction onFinish, int partyNo) {
    // Declared before the hold, so it is destroyed after it: the input is released first, then the
    // node goes.
    const AtEnd leave({this, [this] { GetNode().Destroy(); }});
    const InputHold hold;
    co_await Show(userId, std::move(onFinish), partyNo);
}

Task<> CommonPlayerDetailManager::Show(std::int64_t userId, FinishFunction onFinish, int partyNo) {
    // Optional, so that the indicator can be taken down before the dialog opens while the rest of
    // the scope lives on.
    std::optional<WaitingIndicator> waiting(std::in_place);
    const auto answer = co_await Send(api::PlayerGetRequest{{.user_id = userId, .party_no = partyNo}});
    // After a refusal no dialog opens and `onFinish` is not called.
    if (!answer) co_return;
    // Held in this scope until the dialog has been answered, because the dialog draws from these
    // archives.
    const LoadedAssets assets = co_await AppAssetManager::Load(CommonPlayerDetailDialog::ArchivesFor(*answer));
    waiting.reset();

    co_await CommonPlayerDetailDialog::Open(answer.Share()).Answer();
    onFinish(answer->player_information.follow_condition, answer->player_information.favorite_flag);
}

} // namespace orvane
