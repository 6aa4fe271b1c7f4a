/*
 * Runs one tab of the present box, for waiting presents or for the history, as `kind` says.
 * `OnCreate` binds the parts and makes the list, so it has to run before `SetScrollViewParam`
 * replaces the rows and renews the count. Presses on a row or on the button leave through
 * `ReceivePressed`; the list changes when records are set again.
 */
#include "game/screens/rewards/presents/UserPresentTabController.h"

#include "game/data/text/Localization.h"
#include "game/media/assets/Archives.h"
#include "game/server/CommonConstant.h"
#include "game/ui/dialog/Ask.h"

namespace orvane {

namespace {

using enum Localization::Labels;

const auto userPresentTabCheck =
    PartsCheck::Of<UserPresentTabController::Parts>(Archives::presentBox, "PresentBoxArea");

constexpr int historyLength = CommonConstant::PRESENT_BOX_LIMIT::HISTORY;
// Has the type of `std::ssize`, as `std::min` takes two values of one type.
constexpr std::ptrdiff_t PRESENT_RECEIVE_ALL_NUM_PER_REQUEST = 10;

} // namespace

void UserPresentTabController::SetScrollViewParam(std::vector<api::UserPresent> presents) {
    const std::size_t count = presents.size();
    list->Replace(std::move(presents));
    // With nothing to receive, the button cannot be pressed.
    parts.all->SetInteractable(count > 0);
    parts.number->SetText(kind == Kind::Presents
                              ? Format(Localization::GetText(KEY_PRESENTBOX_02), count)
                              : Format(Localization::GetText(KEY_PRESENTBOX_09), count, historyLength));
}

void UserPresentTabController::CompleteLocally() {
    const std::vector<api::UserPresent>& shown = DataList();
    std::ptrdiff_t count = std::ssize(shown);
    if (kind == Kind::Presents) {
        count = std::min(count, PRESENT_RECEIVE_ALL_NUM_PER_REQUEST);
        ShowNotice(
            {"プレゼント受け取り完了",
             fmt::format("{}件のプレゼントを受け取りました。\n受け取ったアイテムは受け取り履歴ページから確認できます。",
                         count)});
    } else {
        ShowNotice({"受け取り履歴削除完了", fmt::format("{}件の履歴を削除しました。", count)});
    }
    // `shown` refers to the list's own rows, so the rest is copied out before they are replaced.
    // With 12 presents, 10 go and 2 stay; an empty list stays empty, though the notice still
    // appears, with 0.
    SetScrollViewParam({shown.begin() + count, shown.end()});
}

void UserPresentTabController::OnCreate() {
    const bool hasPresents = kind == Kind::Presents;
    parts = BindParts<Parts>(GetNode());
    parts.all.SetActive(hasPresents); // The server has no call that clears the history.
    parts.all->SetLabelText(hasPresents ? "一括受け取り" : "一括削除");
    parts.all->SetOnClickEvent(this, [this] { ReceivePressed.Fire(0); });
    parts.note->SetText(hasPresents ? Localization::GetText(KEY_PRESENTBOX_03)
                                    : Format(Localization::GetText(KEY_PRESENTBOX_10), historyLength));
    list =
        RowList<PresentBoxListItem>::Create(*parts.listArea, PresentBoxListItem::templateName,
                                            Localization::GetText(hasPresents ? KEY_PRESENTBOX_17 : KEY_PRESENTBOX_18),
                                            {this, [this](PresentBoxListItem& row) { SetUpRow(row); }});
}

void UserPresentTabController::SetUpRow(PresentBoxListItem& row) {
    row.ChangeItemType(kind == Kind::Presents);
    // The row is held by a handle and asked for its id at the press, so the id is that of the
    // present it shows by then.
    row.SetOnClick(
        {this, [this, row = Handle(row)](WindowListItemBase&) { ReceivePressed.Fire(row->UserPresentId()); }});
}

} // namespace orvane
