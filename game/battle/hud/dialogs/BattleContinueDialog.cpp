/*
 * Asks a fallen party's player whether to recover, and asks again until there is a final answer.
 * `AskToContinue` opens a fresh dialog for each round and decides what its answer leads to, while
 * the dialog only displays the price, the Quartz held and the treasure. The dialog keeps no parts;
 * each of its methods binds them when it needs them.
 */
#include "game/battle/hud/dialogs/BattleContinueDialog.h"

#include "engine/ui/Image.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/quest/TreasureSummary.h"
#include "game/data/text/Localization.h"
#include "game/data/user/PlayerInfo.h"
#include "game/media/assets/Archives.h"

namespace orvane {

namespace {

using BoxType = CommonConstant::TREASURE_BOX_TYPE;

struct ContinueParts {
    Part<Text> wipedOut{"MainText1"};
    Part<Text> offer{"MainText2"};
    Part<Text> quartz{"QuartzNumText"};
    Part<Node> treasure{"Treasure"};
    Part<Image> boxIcon{"TreasureBoxIcon"};
    Part<Text> boxCount{"TreasureBoxNumText"};
    Part<Button> giveUp{"NoButton"};
    Part<Button> recover{"RecoveryButton"};
};

const auto battleContinueDialogCheck = PartsCheck::Of<ContinueParts>(Archives::battleUi, "BattleContinueDialog");

template <class T> Markup InRed(const T& text) {
    return Format(Markup("<color=#e6003eFF>{0}</color>"), text);
}

} // namespace

// A refusal ends it only once `confirmRetiring` agrees; otherwise the question returns. `boxes` is
// taken by value because the routine needs it again after each wait.
Task<bool> AskToContinue(std::vector<api::TreasureBox> boxes, Task<bool> (*confirmRetiring)(),
                         Task<> (*offerQuartz)()) {
    for (;;) {
        if (co_await BattleContinueDialog::Create(boxes).Answer() != DialogAnswer::Yes) {
            if (co_await confirmRetiring()) co_return false;
        } else if (GlobalMemoryData::Player().TotalQuartz() < CommonConstant::BATTLE_CONTINUE_PRICE) {
            co_await offerQuartz();
        } else {
            co_return true;
        }
    }
}

BattleContinueDialog& BattleContinueDialog::Create(std::span<const api::TreasureBox> boxes) {
    auto& dialog = OpenDialog<BattleContinueDialog>("BattleContinueDialog", DialogSizeType::MEDIUM);
    dialog.SetQuartzNum(GlobalMemoryData::Player().TotalQuartz());
    // The whole list is condensed into one box, whose type, rarity and number are what the dialog
    // shows.
    const api::TreasureBox box = SummariseTreasure(boxes);
    dialog.SetTreasureBoxInfo(box.treasure_box_type, box.treasure_box_rarity, box.number);
    return dialog;
}

// Sets the texts that do not depend on the player; the Quartz and the treasure follow from
// `Create`.
void BattleContinueDialog::Initialize() {
    const auto parts = BindParts<ContinueParts>(Front());
    SetText(Localization::GetText(Labels::KEY_BATTLE_100));
    parts.wipedOut->SetText(InRed(Localization::GetText(Labels::KEY_BATTLE_101)));
    parts.offer->SetText(
        Format(Localization::GetText(Labels::KEY_BATTLE_102), InRed(CommonConstant::BATTLE_CONTINUE_PRICE)));
    parts.giveUp->SetLabelText(Localization::GetText(Labels::KEY_BATTLE_104));
    parts.recover->SetLabelText(Localization::GetText(Labels::KEY_BATTLE_105));
    SetAnswerButton(*parts.giveUp, DialogAnswer::No);
    SetAnswerButton(*parts.recover, DialogAnswer::Yes);
}

void BattleContinueDialog::SetQuartzNum(int held) {
    BindParts<ContinueParts>(Front()).quartz->SetText(Format(Markup("<color=#1A1A1AFF>： {0}</color>"), held));
}

void BattleContinueDialog::SetTreasureBoxInfo(int type, int rarity, int number) {
    const auto parts = BindParts<ContinueParts>(Front());
    const std::string_view sprite = type == BoxType::NONE ? "" : TreasureBoxSpriteName(rarity);
    // The type NONE hides the whole treasure area. A normal box keeps it even without a sprite, as
    // its number is still to be shown; another type needs a sprite and gets no number.
    parts.treasure.SetActive(!sprite.empty() || type == BoxType::NORMAL);
    parts.boxIcon.SetActive(!sprite.empty());
    parts.boxIcon->SetSprite(sprite);
    parts.boxCount.SetActive(type == BoxType::NORMAL);
    parts.boxCount->SetText(Format(Markup("<color=#1A1A1AFF>× {0}</color>"), number));
}

} // namespace orvane
