/*
 * Does what follows a receive: stores the money and the counts with the player, and tells of
 * rewards that stayed behind. For weapons this takes two steps. OfferRoomForWeapons waits for the
 * player's choice and gives a trigger or nothing, and LeaveToMakeRoom turns such a trigger into a
 * change of scene.
 */
#include "game/screens/rewards/lists/Receiving.h"

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/character/StrengthType.h"
#include "game/data/text/Localization.h"
#include "game/data/user/PlayerInfo.h"
#include "game/shell/flow/SceneBaseController.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/dialog/CommonDialogs.h"

namespace orvane {

using Trigger = SceneFlow::Trigger;

void StoreMoney(int coin, const api::Quartz& quartz) {
    GlobalMemoryData::Player().SetCoin(coin);
    GlobalMemoryData::Player().SetQuartz(quartz);
}

void StoreBadges(const WaitingRewards& waiting) {
    PlayerInfo& player = GlobalMemoryData::Player();
    // A given 0 is stored as well and so clears the count; only an empty value is passed over.
    if (waiting.presents) player.SetPresentCount(*waiting.presents);
    if (waiting.missions) player.SetChallengeCount(*waiting.missions);
}

Task<> TellOfPossessionLimit() {
    co_await Tell({.title = Localization::GetText(Labels::KEY_PRESENTBOX_14),
                   .text = Localization::GetText(Labels::KEY_PRESENTBOX_15),
                   .size = DialogSizeType::MEDIUM,
                   .mood = DialogMood::Worried});
}

Task<std::optional<Trigger>> OfferRoomForWeapons(DialogAnswer saleButton) {
    auto& dialog = CommonDialogMultiDisp::Create();
    dialog.SetText(Localization::GetText(Labels::KEY_PRESENTBOX_14),
                   {Localization::GetText(Labels::KEY_PRESENTBOX_16)});
    for (const DialogAnswer button : {DialogAnswer::Yes, DialogAnswer::No}) {
        // The label follows saleButton: with DialogAnswer::No, the no button offers the sale and
        // the yes button declines.
        dialog.GetButton(button).SetLabelText(button == saleButton ? "武器売却" : "いいえ");
        dialog.GetButton(button).SetButtonImage("button_secondary");
    }
    dialog.ChangeOtherButtonLabelText("ショップ");
    dialog.ChangeOtherButtonImage("button_primary"); // It answers the question that the text asks.
    dialog.Show();

    const DialogAnswer answer = co_await dialog.Answer();
    if (answer == saleButton) co_return Trigger::StrengthGuardian;
    if (answer == DialogAnswer::Other) co_return Trigger::Shop;
    // Whatever is neither the sale nor the shop means that the player stays.
    co_return std::nullopt;
}

void LeaveToMakeRoom(SceneBaseController& scene, Trigger way) {
    // The trigger alone does not say weapons, so the parameter does, and it is set before the
    // change of scene begins.
    if (way == Trigger::StrengthGuardian) scene.SetSceneStateParam(StrengthType::Weapon);
    scene.ChangeScene(way);
}

} // namespace orvane
