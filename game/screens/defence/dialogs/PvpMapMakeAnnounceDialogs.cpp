/*
 * Holds four dialogs for editing a map's name and its comment. Each Create opens a template and
 * hands its arguments to SetContent, which fills in the texts and gives every button its result.
 * The dialogs don't open one another or change the edit data; they only give back a choice, a
 * name, a slot or a word id, and the caller has to act on it. The word list alone keeps state
 * beyond its own life, in the shared MapWordOrder.
 */
#include "game/screens/defence/dialogs/PvpMapMakeAnnounceDialogs.h"

#include "engine/base/Services.h"
#include "engine/ui/InputField.h"
#include "game/data/defence/AnnounceEditData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/text/Localization.h"
#include "game/media/assets/Archives.h"
#include "game/server/CommonConstant.h"
#include "game/ui/ValueCheck.h"

namespace orvane {
namespace {

constexpr char announceTemplate[] = "PvpMapMakeAnnounceDialog";

// The strings are the names of nodes in the template, so a node renamed there has to be renamed
// here too.
struct AnnounceParts {
    Part<Text> name{"MapNameText"};
    Part<Text> comment{"MapCommentText"};
    Part<Button> editName{"MapNameEditButton"};
    Part<Button> editComment{"MapCommentEditButton"};
    Part<Button> yes{"YesButton"};
    Part<Button> no{"NoButton"};
};

// Uses the same constant as Create, so that the check and the dialog can't name different
// templates.
const auto pvpMapMakeAnnounceDialogCheck = PartsCheck::Of<AnnounceParts>(Archives::pvpMapEdit, announceTemplate);

constexpr char announceNameTemplate[] = "PvpMapMakeAnnounceNameDialog";

struct NameParts {
    Part<Text> oldName{"OldMapNameText"};
    Part<Node> caution{"CautionText"};
    Part<InputField> field{"NameInputField"};
    Part<Button> yes{"YesButton"};
};

const auto pvpMapMakeAnnounceNameDialogCheck = PartsCheck::Of<NameParts>(Archives::pvpMapEdit, announceNameTemplate);

// The default name goes through the same conversion as a typed one. Three spaces, for example,
// count as blank and give the converted default name.
std::string NameFrom(std::string_view typed) {
    return ValueCheck::InputStringConvert(ValueCheck::IsBlank(typed) ? AnnounceEditData::defaultName : typed);
}

constexpr char commentSelectTemplate[] = "PvpMapMakeAnnounceCommentSelectDialog";

const auto pvpMapMakeAnnounceCommentSelectDialogCheck =
    PartsCheck::Of<PvpMapMakeAnnounceCommentSelectDialog::Parts>(Archives::pvpMapEdit, commentSelectTemplate);

// Kept as a service and not in the dialog, because it has to outlast the dialog. Both flags start
// as they stand here: dictionary order, ascending.
struct MapWordOrder {
    bool isByTime = false; // Else as in a dictionary.
    bool isAscending = true;
};

} // namespace

PvpMapMakeAnnounceDialog& PvpMapMakeAnnounceDialog::Create(const AnnounceEditData& data) {
    auto& dialog = OpenDialog<PvpMapMakeAnnounceDialog>(announceTemplate, DialogSizeType::LARGE);
    dialog.SetContent(data);
    return dialog;
}

void PvpMapMakeAnnounceDialog::SetContent(const AnnounceEditData& data) {
    using enum PvpMapMakeAnnounceChoice;
    const auto parts = BindParts<AnnounceParts>(Front());
    SetText(Localization::GetText(Labels::KEY_DEFENSE_MAP_044));
    SetChoiceButton(*parts.yes, Confirm);
    SetChoiceButton(*parts.editName, EditMapName);
    SetChoiceButton(*parts.editComment, EditMapComment);
    SetAnswerButton(*parts.no, DialogAnswer::No);

    // Slots count from 1, not from 0.
    const auto word = [&](int slot) { return AnnounceEditData::WordIn(data.commentSlotList, slot); };
    parts.name->SetText(data.mapName);
    // The six slots are written out here, while PvpMapMakeAnnounceCommentDialog counts up to
    // PVP_MAP_COMMENT_SLOT_MAX. If that constant changes, this format has to follow.
    parts.comment->SetText(fmt::format("{} {} {}\n{} {} {}", word(1), word(2), word(3), word(4), word(5), word(6)));
}

PvpMapMakeAnnounceNameDialog& PvpMapMakeAnnounceNameDialog::Create(std::string_view oldName, bool wasRefused) {
    auto& dialog = OpenDialog<PvpMapMakeAnnounceNameDialog>(announceNameTemplate, DialogSizeType::MEDIUM);
    dialog.SetContent(oldName, wasRefused);
    return dialog;
}

// The old name goes into a text beside the field, not into the field itself. A player who confirms
// an empty field therefore gets the default name and not the old one.
void PvpMapMakeAnnounceNameDialog::SetContent(std::string_view oldName, bool wasRefused) {
    const auto parts = BindParts<NameParts>(Front());
    SetText(Localization::GetText(Labels::KEY_DEFENSE_MAP_044));
    parts.oldName->SetText(oldName);
    parts.caution.SetActive(wasRefused);
    parts.field->SetPlaceholder(Localization::GetText(Labels::KEY_DEFENSE_MAP_048).PlainText());
    parts.field->SetCharacterLimit(CommonConstant::PVP_MAP_NAME_MAX);
    // `parts` is gone when the button is pressed, so the lambda keeps its own copy of `field`. The
    // text is read at the press, not now.
    SetButtonEvent(*parts.yes, {this, [this, field = parts.field] { Decide(NameFrom(field->GetText())); }});
}

PvpMapMakeAnnounceCommentDialog& PvpMapMakeAnnounceCommentDialog::Create(const std::vector<api::SetComment>& slots) {
    auto& dialog =
        OpenDialog<PvpMapMakeAnnounceCommentDialog>("PvpMapMakeAnnounceCommentDialog", DialogSizeType::MEDIUM);
    dialog.SetContent(slots);
    return dialog;
}

void PvpMapMakeAnnounceCommentDialog::SetContent(const std::vector<api::SetComment>& slots) {
    SetText(Localization::GetText(Labels::KEY_PROFILE_31));
    // `confirmed` is 0 and the slots begin at 1, so the two kinds of result can't be confused.
    SetChoiceButton(*Part<Button>(Front(), "YesButton"), confirmed);
    SetAnswerButton(*Part<Button>(Front(), "NoButton"), DialogAnswer::No);
    // The template needs a button for each slot, from CommentButton1 up to the last one, as the
    // names are put together from the number.
    for (int slot = 1; slot <= CommonConstant::PVP_MAP_COMMENT_SLOT_MAX; ++slot) {
        const Part<Button> button(Front(), fmt::format("CommentButton{}", slot));
        const std::string word = AnnounceEditData::WordIn(slots, slot);
        // An empty slot still needs a visible label, since its button is the way to put a word
        // there.
        button->SetLabelText(word.empty() ? "（空白）" : word);
        SetChoiceButton(*button, slot);
    }
}

PvpMapMakeAnnounceCommentSelectDialog&
PvpMapMakeAnnounceCommentSelectDialog::Create(const std::vector<api::UserComment>& owned) {
    auto& dialog = OpenDialog<PvpMapMakeAnnounceCommentSelectDialog>(commentSelectTemplate, DialogSizeType::MEDIUM);
    dialog.SetContent(owned);
    return dialog;
}

void PvpMapMakeAnnounceCommentSelectDialog::SetContent(const std::vector<api::UserComment>& owned) {
    parts = BindParts<Parts>(Front());
    SetText("コメント変更用ワード選択");
    SetAnswerButton(*parts.no, DialogAnswer::No);
    // The blank shares the result type with the comment ids, and 0 stands for it.
    SetChoiceButton(*parts.blank, 0);
    for (const api::UserComment& word : owned) {
        const auto master = MasterContainer::GetCommentMaster(word.comment_id);
        // An owned word that the master data doesn't know is left out of the list.
        if (!master) continue;
        Node& node = parts.blank.GetNode().Copy();
        node.Get<Button>()->SetLabelText(master->comment);
        SetChoiceButton(*node.Get<Button>(), word.comment_id);
        entries.push_back({master->sort_order, word, node});
    }

    // Takes a pointer to the member, so that one handler serves both flags.
    const auto flips = [this](Button& button, bool MapWordOrder::* setting) {
        button.Clicked.Connect(this, [this, setting] {
            // This has to change the service's own object. RedrawButtons reads the flags from
            // there again.
            Service<MapWordOrder>().*setting ^= true;
            RedrawButtons();
        });
    };
    flips(*parts.sort, &MapWordOrder::isByTime);
    flips(*parts.order, &MapWordOrder::isAscending);
    // Comes after the loop, because it puts `entries` in order as well as labelling the two
    // buttons.
    RedrawButtons();
}

void PvpMapMakeAnnounceCommentSelectDialog::RedrawButtons() {
    const MapWordOrder order = Service<MapWordOrder>();
    parts.sort->SetLabelText(order.isByTime ? "並び替え/入手順" : "並び替え/五十音順");
    parts.order->SetLabelText(order.isAscending ? "▲" : "▼");

    std::ranges::sort(entries, {}, [&](const Entry& entry) {
        return std::pair(order.isByTime ? entry.word.get_time : entry.dictionaryPlace, entry.word.comment_id);
    });
    // The list is reversed after the sort, ties included, so descending is the exact mirror of
    // ascending: ids 9, 3, 7 become 7, 3, 9.
    if (!order.isAscending) std::ranges::reverse(entries);
    // Moving every node once, in list order, makes the nodes follow the list. The blank isn't in
    // `entries` and is never moved.
    for (const Entry& entry : entries) entry.node->MoveToFront();
}

} // namespace orvane
