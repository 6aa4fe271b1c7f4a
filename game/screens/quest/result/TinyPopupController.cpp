/*
 * Runs a popup from a queue of upgrades that Initialize copies in, so Initialize must come before
 * either opening call. StartUserRankUp and each upgrade go through Pop, which shows the parts for
 * that kind of notice and plays the opening tween. OnTapArea takes the next upgrade from the queue
 * or, once the queue is empty, plays the same tween backwards and hands it the closing callback.
 */
#include "game/screens/quest/result/TinyPopupController.h"

#include "game/data/character/CharacterData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/user/UserContainer.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/Archives.h"
#include "game/screens/quest/result/ResultRewards.h"
#include "game/ui/icon/ArchivePicture.h"
#include "game/ui/icon/CharacterIconFrame.h"

namespace orvane {
namespace {

constexpr char popTween[] = "TinyPopup";

const auto tinyPopupCheck = PartsCheck::Of<TinyPopupController::Parts>(Archives::questResult, "TinyPopup");

std::string SupportActionName(int id) {
    const auto master = MasterContainer::GetSupportActionMaster(id);
    return master ? master->name : "";
}

} // namespace

void TinyPopupController::Initialize(Callback<> onClosed, const std::vector<ActionIDs>& upgrades) {
    parts = BindParts<Parts>(GetNode());
    endPlayPopup = std::move(onClosed);
    waiting.assign(upgrades.begin(), upgrades.end());
}

void TinyPopupController::StartUserRankUp(int rank) {
    Pop(true);
    parts.rankNumber->SetText(std::to_string(rank));
    parts.rankText->SetText(Format(
        Markup("ユーザーランクが <color=#ffea00>{0}</color> に上がりました！\nスタミナが全回復しました！"), rank));
}

void TinyPopupController::OnTapArea() {
    // With a rank and two upgrades, the first two taps show the upgrades and the third closes.
    // Later taps find isClosing set and do nothing, so the callback is handed over once.
    if (!waiting.empty()) {
        // ShowUpgrade gets a reference into the queue, so the entry may be removed only
        // afterwards.
        ShowUpgrade(waiting.front());
        waiting.pop_front();
    } else if (!std::exchange(isClosing, true)) {
        PlayNamedReverse(GetNode(), popTween, endPlayPopup);
    }
}

void TinyPopupController::ShowUpgrade(const ActionIDs& upgrade) {
    Pop(false);
    const Shared<CharacterData> character = UserContainer::GetCharacter(upgrade.userCharacterID);
    const Markup notice("<color=#ffea00>{0}</color>のサポートアクション\n<color=#ffea00>{1}</color>が\n"
                        "<color=#ffea00>{2}</color>に\n強化されました！");
    parts.supportText->SetText(Format(notice, character ? character->Name() : "", SupportActionName(upgrade.oldID),
                                      SupportActionName(upgrade.newID)));
    // The same node serves every upgrade, so the previous frame has to go before a new one is
    // created in it.
    parts.icon->DestroyChildren();
    if (!character) return;
    CharacterIconFrame::Create(*parts.icon).Initialize(*character);
    ShowBeaming(*parts.portrait, character->ResourcePath());
}

void TinyPopupController::Pop(bool showsRank) {
    GetNode().SetActive(true);
    parts.rankText.SetActive(showsRank);
    parts.supportText.SetActive(!showsRank);
    SetActiveIcon(!showsRank);
    parts.portrait.SetActive(!showsRank);
    PlayNamed(GetNode(), popTween);
}

} // namespace orvane
