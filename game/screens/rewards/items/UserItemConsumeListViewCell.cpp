/*
 * Fills one row of the item list from a holding and passes on the player's presses. Show keeps a
 * copy of its data, and the button handlers read that copy when pressed, so a row that is filled
 * again acts on what it shows now. OnCreate binds the parts and must run before the first Show.
 */
#include "game/screens/rewards/items/UserItemConsumeListViewCell.h"

#include "game/media/assets/Archives.h"
#include "game/screens/rewards/items/ItemBoxTexts.h"
#include "game/screens/rewards/items/UserItemUseDialog.h"

namespace orvane {

namespace {
const auto userItemConsumeListViewCellCheck =
    PartsCheck::Of<UserItemConsumeListViewCell::Parts>(Archives::itemBox, "ItemListItem");
} // namespace

void UserItemConsumeListViewCell::Show(const Data& row) {
    shown = row;
    parts.name->SetText(row.name);
    parts.description->SetText(row.description);
    parts.amount->SetText(Format(Localization::GetText(ItemBoxTexts::CellTextAmount), row.holding.number));
    const float days = row.GetExpiryDateCount();
    parts.expiry->SetText(row.ExpiryText());
    // A count of 0 means no expiry, so the text's parent is hidden with it.
    parts.expiry.GetNode().Parent()->SetActive(days != 0);
    // 2.5 days or 0 leave a usable item its button; -0.1 takes it away.
    parts.use.SetActive(row.IsUsable() && days >= 0);
    row.ShowIcon(*parts.icon);
}

void UserItemConsumeListViewCell::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.use->SetOnClickEvent(this, [this] { UsePressed.Fire(shown); });
    parts.iconButton->SetOnLongClickEvent({this, [this](Button&) { UserItemUseDialog::ShowInformation(shown); }});
}

} // namespace orvane
