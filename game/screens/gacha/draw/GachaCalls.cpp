/*
 * Sends the gacha's requests and writes the answers into the shared stores. Each call hands Send
 * its request together with the store function for the answer. PlayGacha and SelectGachaCharacter
 * share Draw, which holds the input, waits, and leaves the scene only after an answer; their store
 * functions both end up in StoreResults.
 */
#include "game/screens/gacha/draw/GachaCalls.h"

#include "engine/base/Log.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/gacha/MasterGachaContainer.h"
#include "game/data/gacha/UserGachaContainer.h"
#include "game/data/tutorial/Tutorial.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/server/CommonConstant.h"
#include "game/server/Send.h"
#include "game/server/requests/GachaRequests.h"
#include "game/shell/flow/SceneBaseController.h"
#include "game/ui/InputLock.h"
#include "game/ui/layers/LayerController.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {

namespace {

using CommonConstant::GACHA_TYPE;

void StoreOffers(const api::GachaGetRequest::ResponseParam& answer) {
    Log::Debug("ガチャ情報の取得に成功しました。");
    // Only the offers are cleared; the player's states are set over what is there, without a
    // clear.
    MasterGachaContainer::ClearGachaContainer();
    for (const api::MasterGacha& offer : answer.master_gacha) MasterGachaContainer::SetGacha(offer);
    for (const api::UserGacha& state : answer.user_gacha) UserGachaContainer::SetGacha(state);
    UserGachaContainer::SetGachaGoods(answer.user_gacha_goods);
    // In the tutorial FetchGachas asks for the TUTORIAL type instead of the usual list, so the
    // flag is left as it stands.
    if (!IsInInitialTutorial()) GlobalMemoryData::Player().SetGachaNewFlag(0);
}

void StoreResults(std::int64_t gachaId, std::span<const api::GachaResult> results) {
    Log::Debug("ガチャ実行に成功しました。");
    UserGachaContainer::SetPlayGachaId(gachaId);
    UserGachaContainer::SetDevelop(false);
    // The container is to hold the results of one draw, so the earlier ones go before the loop
    // adds to it.
    UserGachaContainer::ResetGachaResult();
    for (const api::GachaResult& result : results) {
        // Stored before the check below, so eleven results with two duplicates leave eleven
        // results but only nine character records to store.
        UserGachaContainer::SetGachaResult(result);
        const api::UserCharacter& owned = result.user_character;
        if (owned.character_id != result.character_id) continue; // A duplicate comes without a record.
        UserContainer::SetCharacter(owned);
        UserContainer::SetUserCharacterVoices(owned.user_character_id, owned.voice_list, /*isClear=*/false);
    }
}

// Only the next list of offers tells the step that a draw has led to. Should that be refused, the offer has no price,
// rather than one that is not the one charged.
void ForgetStep(std::int64_t gachaId) {
    const MasterGachaContainer::Offer offer = MasterGachaContainer::GetGacha(gachaId);
    const UserGachaContainer::State state = UserGachaContainer::GetGacha(gachaId);
    if (!offer || !state || offer->gacha_type != GACHA_TYPE::STEP) return;
    // A copy is changed and then stored. With a `step_list` of 5 the number becomes 5, one past
    // the last index, 4.
    api::UserGacha pastTheSteps = *state;
    pastTheSteps.step_number = static_cast<int>(offer->step_list.size());
    UserGachaContainer::SetGacha(pastTheSteps);
}

// The answer counts no presents, and the result screen must not bring back the count of an earlier draw.
void StorePick(std::int64_t gachaId, const api::GachaSelectCharacterRequest::ResponseParam& answer) {
    UserGachaContainer::SetPresentCount(GlobalMemoryData::Player().header.present_count);
    StoreResults(gachaId, {&answer.gacha_result, 1});
}

void StorePlay(std::int64_t gachaId, const api::GachaPlayRequest::ResponseParam& answer) {
    const api::UserGachaGoods& goods = answer.user_gacha_goods;
    UserGachaContainer::SetGachaGoods(goods);
    GlobalMemoryData::Player().SetQuartz(goods.quartz_free, goods.quartz_charge);
    UserGachaContainer::SetPresentCount(answer.present_count);
    // Reads the count back from the store, so it must follow the line above.
    ShowGachaPresentCount();

    ForgetStep(gachaId);
    StoreResults(gachaId, answer.gacha_result);
    for (const api::RewardArray& item : answer.bonus_item_list) UserGachaContainer::SetRewardArray(item);
}

// A failure is no end of the call, so the input is held over the retry and nothing can be bought a second time.
template <class Request, class Store> Task<> Draw(Handle<SceneBaseController> scene, Request request, Store store) {
    // Lives in the coroutine's frame, so it lasts across the wait and is released on both ways
    // out.
    const InputHold hold;
    // A refusal comes back here as an empty answer; the scene and its dialogs then stay as they
    // are.
    const auto answer = co_await ShowWaitingFor(Send(request, store, {.handlesRefusals = true}));
    if (!answer) co_return Log::Warn("ガチャ実行に失敗しました。");
    scene->ChangeScene(SceneFlow::Trigger::LotteryProduction);
    LayerController::HideAllDialog();
}

} // namespace

bool IsInInitialTutorial() {
    const Handle<Tutorial> tutorial = GlobalMemoryData::TutorialManager();
    // Without a Tutorial object the answer is false, as for a finished tutorial.
    return tutorial && !tutorial->IsInitialTutorialAllClear();
}

Task<> FetchGachas() {
    Log::Debug("ガチャをリクエストします");
    const api::GachaGetRequest request{{.gacha_type = IsInInitialTutorial() ? GACHA_TYPE::TUTORIAL : GACHA_TYPE::NONE}};
    if (!co_await ShowWaitingFor(Send(request, StoreOffers, {.handlesRefusals = true})))
        Log::Warn("ガチャ情報の取得に失敗しました。");
}

void PlayGacha(SceneBaseController& scene, std::int64_t gachaId, int paymentType) {
    // The id is captured by value, since the coroutine can run on after this function has
    // returned.
    const auto store = [gachaId](const auto& answer) { StorePlay(gachaId, answer); };
    scene.Start(Draw(scene, api::GachaPlayRequest{{gachaId, paymentType}}, store));
}

void SelectGachaCharacter(SceneBaseController& scene, std::int64_t gachaId, std::int64_t characterId) {
    const auto store = [gachaId](const auto& answer) { StorePick(gachaId, answer); };
    scene.Start(Draw(scene, api::GachaSelectCharacterRequest{{gachaId, characterId}}, store));
}

void ShowGachaPresentCount() {
    GlobalMemoryData::Player().SetPresentCount(UserGachaContainer::PresentCount());
}

} // namespace orvane
