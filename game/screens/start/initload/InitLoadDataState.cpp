/*
 * Loads the game's data in three steps: the master data with the loading information, the texts of
 * the loading cover, then the player's own records. Except for the master pack, the answers go
 * from Send into a store function, so the tasks only pass on success or failure. A failed request
 * ends Load without a result; missing texts are logged and do not stop it.
 */
#include "game/screens/start/initload/InitLoadDataState.h"

#include "engine/base/Log.h"
#include "engine/data/Record.h"
#include "engine/data/TextAsset.h"
#include "game/data/battle/BattleParameter.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/user/StoreAnswers.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/server/Send.h"
#include "game/server/requests/AccountRequests.h"
#include "game/server/requests/ItemRequests.h"
#include "game/server/requests/MasterRequests.h"

namespace orvane {

namespace {

template <class Row> struct TextFile {
    std::vector<Row> content;
};

// Without these texts the cover merely has less to show, so the load goes on.
template <class Row> void StoreRows(const LoadedAssets& assets, std::string_view name, void (*store)(Row)) {
    const auto asset = assets.Get<TextAsset>(name);
    // A missing asset becomes an error like one from the parser, so both end in the one log line
    // below.
    auto file = asset ? FromJson<TextFile<Row>>(asset->text) : std::unexpected("is missing");
    if (!file) return Log::Error("{}/{}: {}", Archives::loadingTexts, name, file.error());
    for (Row& row : file->content) store(std::move(row));
}

void StoreLoadingInfo(const api::SystemGetLoadingRequest::ResponseParam& answer) {
    MasterContainer::SetLoadingInfo(answer.now_loading.information_list);
}

} // namespace

void InitLoadDataState::OnStart() {
    Start(Load());
}

Routine InitLoadDataState::Load() {
    if (!co_await LoadMasterData()) co_return;
    co_await LoadLoadingTexts();
    if (!co_await LoadUserData()) co_return;
    // Runs once the master data and the player's records are both stored; a failed request above
    // returns before it.
    BattleParameter::Initialize();
    SetResult("Next");
}

Task<bool> InitLoadDataState::LoadMasterData() {
    const auto master = co_await Send(api::MasterGetRequest{});
    if (!master) co_return false;
    MasterContainer::SetMasterPack(std::move(master->master_pack)); // Taken over here, where it need not be copied.
    // The answer itself goes to StoreLoadingInfo; only whether the call went through is handed to
    // Load.
    co_return bool(co_await Send(api::SystemGetLoadingRequest{}, StoreLoadingInfo));
}

Routine InitLoadDataState::LoadLoadingTexts() {
    const LoadedAssets assets = co_await AppAssetManager::Load(Archives::loadingTexts);
    StoreRows(assets, "loading_synopsis", MasterContainer::SetSynopsisMaster);
    StoreRows(assets, "loading_tips", MasterContainer::SetTipsMaster);
}

Task<bool> InitLoadDataState::LoadUserData() {
    UserContainer::Clear(); // What was sold or spent in a call whose answer got lost must not come back.
    // Each request waits for the one before, and a failure ends the row: if the weapons fail, the
    // items are not asked for.
    if (!co_await Send(api::CharacterGetRequest{}, StoreCharacters)) co_return false;
    if (!co_await Send(api::GuardianGetRequest{}, StoreGuardians)) co_return false;
    if (!co_await Send(api::PartyGetRequest{}, StoreParties)) co_return false;
    if (!co_await Send(api::WeaponGetRequest{}, StoreWeapons)) co_return false;
    co_return bool(co_await Send(api::ItemGetRequest{}, UserContainer::SetItemRequestResponse));
}

} // namespace orvane
