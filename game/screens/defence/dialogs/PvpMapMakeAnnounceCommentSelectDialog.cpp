/*
 * Builds a list of word buttons by copying the blank one, each of them answering with its comment
 * id. SetContent fills `entries` once, and from then on the list is only reordered. The two order
 * buttons flip a flag in the shared MapWordOrder and call RedrawButtons, which sorts `entries` and
 * moves the nodes to match. The flags live outside the dialog, so the next one starts from them.
 */
#include "game/screens/defence/dialogs/PvpMapMakeAnnounceCommentSelectDialog.h"

#include "engine/base/Services.h"
#include "game/data/master/MasterContainer.h"
#include "game/media/assets/Archives.h"

namespace orvane {

namespace {

constexpr char commentSelectTemplate[] = "PvpMapMakeAnnounceCommentSelectDialog";

const auto pvpMapMakeAnnounceCommentSelectDialogCheck =
    PartsCheck::Of<PvpMapMakeAnnounceCommentSelectDialog::Parts>(Archives::pvpMapEdit, commentSelectTemplate);

struct MapWordOrder {
    bool isByTime = false; // Else as in a dictionary.
    bool isAscending = true;
};

} // namespace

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
    SetChoiceButton(*parts.blank, 0);
    for (const api::UserComment& word : owned) {
        const auto master = MasterContainer::GetCommentMaster(word.comment_id);
        // A word without a master has neither a text nor a place in the dictionary, so it gets no
        // button.
        if (!master) continue;
        Node& node = parts.blank.GetNode().Copy();
        node.Get<Button>()->SetLabelText(master->comment);
        SetChoiceButton(*node.Get<Button>(), word.comment_id);
        entries.push_back({master->sort_order, word, node});
    }

    const auto flips = [this](Button& button, bool MapWordOrder::* setting) {
        // `setting` is captured by value, because the click comes after `flips` has returned.
        button.Clicked.Connect(this, [this, setting] {
            Service<MapWordOrder>().*setting ^= true;
            RedrawButtons();
        });
    };
    flips(*parts.sort, &MapWordOrder::isByTime);
    flips(*parts.order, &MapWordOrder::isAscending);
    RedrawButtons();
}

void PvpMapMakeAnnounceCommentSelectDialog::RedrawButtons() {
    const MapWordOrder order = Service<MapWordOrder>();
    parts.sort->SetLabelText(order.isByTime ? "並び替え/入手順" : "並び替え/五十音順");
    parts.order->SetLabelText(order.isAscending ? "▲" : "▼");

    // The id breaks ties and makes the order definite. Places 20, 10, 20 for ids 7, 9, 3 give 9,
    // 3, 7, and 7, 3, 9 when descending.
    std::ranges::sort(entries, {}, [&](const Entry& entry) {
        return std::pair(order.isByTime ? entry.word.get_time : entry.dictionaryPlace, entry.word.comment_id);
    });
    if (!order.isAscending) std::ranges::reverse(entries);
    for (const Entry& entry : entries) entry.node->MoveToFront();
}

} // namespace orvane
