#include "game/screens/quest/result/ResultStage.h"

#include "engine/scene/Template.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/screens/quest/result/GetCharaDisplayController.h"
#include "game/screens/quest/result/GetRareTreasureController.h"
#include "game/shell/menu/CommonHeader.h"

namespace orvane {
namespace {

constexpr float chestDepth = -90; // What lies behind the chest must still lie before the backdrop.

Task<> PlayChest(Handle<Node> chest, int rarity, Pending<bool> ended) {
    co_await chest->GetOrAdd<GetRareTreasureController>().PlayTreasure(rarity);
    ended.Resolve(true);
}

} // namespace

void ResultStage::OnCreate() {
    allScreenButton = Part<Button>(GetNode(), "AllScreenButton");
}

void ResultStage::ShowHeader(bool isShown) {
    const Handle<CommonHeader> header = CommonHeader::Instance();
    if (!header) return;
    if (isShown)
        header->Open();
    else
        header->HideAtOnce();
}

Task<> ResultStage::ShowNewUnit(std::vector<api::RewardArray> rewards) {
    const api::RewardArray* unit = GetCharaDisplayController::FindUnit(rewards);
    if (!unit) co_return;
    const Pending<bool> seen;
    const auto close = [seen] { seen.Resolve(true); };
    const Handle<Node> display = Place("GetCharaImageDisplay");
    display->Add<GetCharaDisplayController>().StartDisplay(*unit, {this, close});
    OnTap(close);
    co_await seen;
    display->Destroy();
}

Task<> ResultStage::OpenChest(int rarity, Skippable skippable) {
    if (rarity == 0) co_return;
    const Pending<bool> ended;
    OnTap(nullptr);
    if (skippable == Skippable::Yes) OnTap([ended] { ended.Resolve(true); });
    ShowHeader(false);
    const Handle<Node> chest = Place("TreasureBoxOpen");
    chest->SetZ(chestDepth);
    chest->Start(PlayChest(chest, rarity, ended));
    co_await ended;
    chest->Destroy();
}

Task<> ResultStage::ShowNotices(int newRank, std::vector<TinyPopupController::ActionIDs> upgrades) {
    if (newRank == 0 && upgrades.empty()) co_return;

    const Pending<bool> closed;
    const Handle<TinyPopupController> popup = Place("TinyPopup").Add<TinyPopupController>();
    popup->Initialize({this, [closed] { closed.Resolve(true); }}, std::move(upgrades));
    OnTap([popup] { popup->OnTapArea(); });
    if (newRank != 0) {
        popup->StartUserRankUp(newRank);
        GlobalMemoryData::Player().FillStamina();
    } else {
        popup->StartSupportActionInfo();
    }
    co_await closed;
    OnTap(nullptr);
    popup->GetNode().Destroy();
}

Task<> ResultStage::AwaitOk(Handle<Button> ok) {
    const Pending<bool> pressed;
    allScreenButton.SetActive(false);
    ok->GetNode().SetActive(true);
    ok->SetOnClickEvent(this, [pressed] { pressed.Resolve(true); });
    co_await pressed;
    ok->SetOnClickEvent(nullptr);
}

Node& ResultStage::Place(std::string_view templateName) {
    Node& placed = Instantiate(templateName, GetNode());
    allScreenButton.GetNode().MoveToFront();
    return placed;
}

void ResultStage::OnTap(std::function<void()> action) {
    allScreenButton->SetOnClickEvent(action ? Button::ClickCallBack(this, [action](Button&) { action(); }) : nullptr);
}

} // namespace orvane
