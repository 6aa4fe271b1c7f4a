/*
 * Builds the four dialogs of the yell treasure box: each is opened from its template, filled from
 * the given box, and returned to the caller. `Open` does what they have in common, the header and
 * the OK button. Rewards are drawn as copies of one item template, whether they come from the
 * server's list of what a box held or from the master rows of what it could hold; in the latter
 * case they are grouped on one board for each growth.
 */
#include "game/screens/coop/yell/YellDialogs.h"

#include "engine/scene/Template.h"
#include "engine/ui/Image.h"
#include "game/data/master/MasterContainer.h"
#include "game/server/CommonConstant.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {
namespace {

using CommonConstant::RESOURCE_TYPE;

// Returns the dialog still open, so that the caller can fill its front and wait for its answer.
CommonDialogBase& Open(const char* templateName, const char* header) {
    CommonDialogBase& dialog = OpenDialog(templateName);
    dialog.SetText(header);
    // Not each template has an OK button, so a missing one is passed over.
    if (const Part<Button> ok(dialog.Front(), "OkButton", Presence::Optional); ok)
        dialog.SetAnswerButton(*ok, DialogAnswer::Ok);
    return dialog;
}

// Adds one reward to the panel. The key only goes into the node's name; type and id choose the
// icon.
void AddMultiYellRewardItem(Node& panel, int key, int type, int id, int number) {
    Node& item = Instantiate("MultiYellRewardItem", panel);
    item.SetName(fmt::format("MultiYellRewardItem_{}", key));
    const Part<Image> icon(item, "MultiYellRewardItem");
    // Only currencies and materials get an icon here. For another type the image is hidden, so
    // that the template's own picture does not show, and the number still appears.
    const bool hasIcon = type == RESOURCE_TYPE::CURRENCY || type == RESOURCE_TYPE::MATERIAL;
    icon.SetActive(hasIcon);
    if (hasIcon) icon->SetSprite(SpriteConstant::GetResourceTypeIconName(type, id));
    Part<Text>(item, "Number")->SetText(fmt::format("x{}", number));
}

void AddMultiYellRewardBoard(Node& content, const api::CacheMasterYellTreasureGrowth& growth, int rewardGroup) {
    Node& board = Instantiate("MultiYellRewardBord", content);
    board.SetName(fmt::format("MultiYellRewardBord_{}", growth.yell_treasure_growth_id));
    Part<Image>(board, "RewardTreasureBoxIcon")->SetSprite(growth.resource_path);
    const Part<Node> panel(board, "RewardPanel");
    // The group belongs to the box and the rarity to the growth, so each board lists only what the
    // box gives at that rarity.
    for (const auto& row :
         MasterContainer::GetRewardYellTreasureMasterGroupAndRarityList(rewardGroup, growth.yell_treasure_rarity))
        AddMultiYellRewardItem(*panel, row->yell_treasure_reward_id, row->resource_type, row->resource_id, row->number);
}

} // namespace

CommonDialogBase& OpenMultiYellCheckDialog(const YellTreasure& treasure) {
    CommonDialogBase& dialog = Open("MultiYellCheckDialog", "エール確認");
    Part<Text>(dialog.Front(), "YellMessage")
        ->SetText(fmt::format("{}名以上からエールを受け取りました！", treasure.record.receive_yell_number));
    Part<Image>(dialog.Front(), "YellTreasureBox")->SetSprite(treasure.PresentGrowth()->resource_path);
    return dialog;
}

CommonDialogBase& OpenMultiYellTreasureBoxGrowthDialog(const YellTreasure& treasure) {
    CommonDialogBase& dialog = Open("MultiYellTreasureBoxGrowthDialog", "エール宝箱成長");
    Part<Image>(dialog.Front(), "YellTreasureBox")->SetSprite(treasure.PresentGrowth()->resource_path);
    return dialog;
}

CommonDialogBase& OpenMultiYellRewardDialog(const api::MultiYellTreasure& treasure) {
    CommonDialogBase& dialog = Open("MultiYellRewardDialog", "エール報酬");
    // For a box that the master data does not know, the name is left as the template has it, and
    // the rewards are still listed.
    if (const auto box = MasterContainer::GetYellTreasureMaster(treasure.reward_yell_treasure_id))
        Part<Text>(dialog.Front(), "TreasureBoxName")->SetText(box->name);
    const Part<Node> panel(dialog.Front(), "RewardPanel");
    // The resource id also serves as the key, so two rewards of different types but equal ids get
    // the same node name.
    for (const api::RewardArray& reward : treasure.yell_treasure_reward_list)
        AddMultiYellRewardItem(*panel, reward.id, reward.type, reward.id, reward.number);
    return dialog;
}

CommonDialogBase& OpenMultiYellRewardCheckDialog(const YellTreasure& treasure) {
    CommonDialogBase& dialog = Open("MultiYellRewardCheckDialog", "報酬確認");
    // Without a master row there is neither a name nor a reward group, so the dialog shows its
    // header alone.
    if (!treasure.master) return dialog;
    Part<Text>(dialog.Front(), "YellTreasureName")->SetText(treasure.master->name);
    const Part<Node> content(dialog.Front(), "Content");
    for (const YellTreasure::Growth& growth : treasure.growths)
        AddMultiYellRewardBoard(*content, *growth, treasure.master->yell_treasure_reward_group);
    return dialog;
}

} // namespace orvane
