/*
 * Asks for the use of an item, with the texts, icon and count written straight into the dialog's
 * own parts. `Initialize` binds those parts, so it must have run before `SetText` or
 * `SetItemInfo`.
 */
#include "game/ui/dialog/CommonUseItemConfirmDialog.h"

#include "game/data/master/MasterContainer.h"
#include "game/media/assets/PathConstant.h"
#include "game/server/CommonConstant.h"
#include "game/ui/SpriteConstant.h"

namespace orvane {

namespace {
using PathConstant::Common::Dialog::Confirm;
const auto commonUseItemConfirmDialogCheck =
    PartsCheck::Of<CommonUseItemConfirmDialog::Parts>(Confirm::Path, Confirm::AssetItem);
} // namespace

CommonUseItemConfirmDialog& CommonUseItemConfirmDialog::Create(const DialogContent& content) {
    return CreateDialog<CommonUseItemConfirmDialog>(content, DialogSizeType::MEDIUM);
}

void CommonUseItemConfirmDialog::SetText(const Caption& header, const Caption& description) {
    // Named with its class, because the `SetText` declared here hides the inherited ones.
    CommonDialogBase::SetText(header);
    parts.description->SetText(description);
}

void CommonUseItemConfirmDialog::SetItemInfo(int itemId, int count) {
    const auto item = MasterContainer::GetItemMaster(itemId);
    parts.icon->SetSprite(SpriteConstant::GetResourceTypeIconName(CommonConstant::RESOURCE_TYPE::ITEM, itemId));
    // Without a master row the name is empty, while icon and count still appear.
    parts.name->SetText(item ? item->name : "");
    parts.count->SetText(std::to_string(count));
}

void CommonUseItemConfirmDialog::Initialize() {
    // Wires the yes and no buttons, which `Parts` does not contain.
    MessageDialog::Initialize();
    parts = BindParts<Parts>(Front());
}

} // namespace orvane
