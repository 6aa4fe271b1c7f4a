/*
 * Builds the small dialogs that ask whether to use an item, or that describe a holding or a
 * reward. Each of them starts in OpenFor, which opens the template, hides the close button and
 * sets the icon and the confirm text. The question then ties its two buttons to answers, while
 * both descriptions go on to ShowDescription. A reward is first put into the shape of a holding,
 * so that the same code can serve it.
 */
#include "game/screens/rewards/items/UserItemUseDialog.h"

#include "engine/ui/Image.h"
#include "game/media/assets/Archives.h"
#include "game/screens/rewards/items/ItemBoxTexts.h"
#include "game/screens/rewards/items/UserItemConsumeScrollData.h"
#include "game/server/records/CommonRecords.h"

namespace orvane {

namespace {

constexpr float rewardImageX = -100; // Closer to the count, which has no label then.

struct QuestionParts {
    Part<Text> name{"NameText"};
    Part<Text> number{"NumText"};
    Part<Button> yes{"YesButton"};
    Part<Button> no{"NoButton"};
};

struct InformationParts {
    Part<Image> image{"ItemImg"};
    Part<Node> label{"Label"};
    Part<Node> colon{"ColonText"};
    Part<Text> description{"InformationText"};
};

const auto questionCheck = PartsCheck::Of<QuestionParts>(Archives::itemBox, "ItemUseDialog");
const auto informationCheck = PartsCheck::Of<InformationParts>(Archives::itemBox, "ItemDetailDialog");

} // namespace

UserItemUseDialog& UserItemUseDialog::AskToUse(const UserItemConsumeScrollData& item) {
    auto& dialog =
        OpenFor(item, "ItemUseDialog", Format(Localization::GetText(ItemBoxTexts::DialogUseConfirm), item.name));
    dialog.SetTitleText(Localization::GetText(ItemBoxTexts::DialogUseTitle));
    const auto parts = BindParts<QuestionParts>(dialog.Front());
    parts.name->SetText(item.name);
    parts.number->SetText(std::to_string(item.holding.number));
    parts.yes->SetLabelText(ItemBoxTexts::ButtonText1);
    parts.no->SetLabelText(Localization::GetText(ItemBoxTexts::ButtonText0));
    // The close button is hidden, so these two buttons carry the answers that the caller gets.
    dialog.SetAnswerButton(*parts.yes, DialogAnswer::Yes);
    dialog.SetAnswerButton(*parts.no, DialogAnswer::No);
    return dialog;
}

UserItemUseDialog& UserItemUseDialog::ShowInformation(const UserItemConsumeScrollData& item) {
    // Only the bare count, since this template has a label and a colon of its own.
    auto& dialog = OpenFor(item, "ItemDetailDialog", Markup(std::to_string(item.holding.number)));
    dialog.ShowDescription(item);
    return dialog;
}

UserItemUseDialog& UserItemUseDialog::ShowReward(const api::RewardArray& reward, const DialogContent& content) {
    const auto item = UserItemConsumeScrollData::Create(reward);
    // A reward of 5 reads "x 5", which is why the label and the colon are hidden below.
    auto& dialog = OpenFor(item, content, Markup(fmt::format("x {}", reward.number)));
    dialog.ShowDescription(item);
    const auto parts = BindParts<InformationParts>(dialog.Front());
    parts.label.SetActive(false);
    parts.colon.SetActive(false);
    Node& image = parts.image.GetNode();
    // Only x moves; y stays as the template has it.
    image.SetLocalPosition({rewardImageX, image.LocalPosition().y});
    return dialog;
}

UserItemUseDialog& UserItemUseDialog::OpenFor(const UserItemConsumeScrollData& item, const DialogContent& content,
                                              const Markup& confirmText) {
    auto& dialog = OpenDialog<UserItemUseDialog>(content, DialogSizeType::SMALL);
    dialog.SetVisibleButtonClose(false);
    item.ShowIcon(*Part<Image>(dialog.Front(), "ItemImg"));
    const Markup expiry = item.ExpiryText();
    // The expiry goes on a second line. For a holding that never expires it is empty, and then no
    // line break is added either.
    Part<Text>(dialog.Front(), "ConfirmText")
        ->SetText(expiry.IsEmpty() ? confirmText : confirmText + Markup("\n") + expiry);
    return dialog;
}

void UserItemUseDialog::ShowDescription(const UserItemConsumeScrollData& item) {
    SetTitleText(item.name);
    BindParts<InformationParts>(Front()).description->SetText(item.description);
    // Looked up by name and skipped when missing, so a template that a screen brings along need
    // not have these parts.
    for (const char* unused : {"DateTimeArea", "YesButton", "NoButton"})
        if (const Handle<Node> part = Front().Find(unused)) part->SetActive(false);
}

} // namespace orvane
