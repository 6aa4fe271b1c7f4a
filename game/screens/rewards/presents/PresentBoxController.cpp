/*
 * Shows the present box as two tabs of rows, the waiting presents and the history, and reports
 * what the player asks to receive. Both lists come in through `UpdateScrollViewParam`, which sorts
 * them and hands one to each tab; the tab replaces its rows, and a row is filled by `Show`. A
 * press goes the other way: the row or the tab's button fires `ReceivePressed`, and the press
 * itself takes nothing off the list. `OnCreate` binds the parts and makes the tabs and their
 * lists, so it has to run before records are set.
 */
#include "game/screens/rewards/presents/PresentBoxController.h"

#include "game/data/text/Localization.h"
#include "game/data/text/TimeLeft.h"
#include "game/media/assets/Archives.h"
#include "game/media/sound/AppSound.h"
#include "game/server/AppTime.h"
#include "game/server/CommonConstant.h"
#include "game/ui/CommonBadgeBase.h"
#include "game/ui/dialog/Ask.h"

namespace orvane {
namespace {

using enum Localization::Labels;

const auto presentBoxListItemCheck =
    PartsCheck::Of<PresentBoxListItem::Parts>(Archives::presentBox, PresentBoxListItem::templateName);

constexpr TimeLeftLabels timeLeftLabels{KEY_PRESENTBOX_06, KEY_PRESENTBOX_07, KEY_PRESENTBOX_08};

const auto userPresentTabCheck =
    PartsCheck::Of<UserPresentTabController::Parts>(Archives::presentBox, "PresentBoxArea");

// Used in the texts alone: a longer history is not cut here.
constexpr int historyLength = CommonConstant::PRESENT_BOX_LIMIT::HISTORY;
// Signed, so that `std::min` can compare it with the result of `std::ssize`.
constexpr std::ptrdiff_t PRESENT_RECEIVE_ALL_NUM_PER_REQUEST = 10;

const auto presentBoxCheck = PartsCheck::Of<PresentBoxController::Parts>(Archives::presentBox, "PresentBox");

constexpr Color selectedTabTextColor = Color::FromHex(0xFFFFFF);
constexpr Color unselectedTabTextColor = Color::FromHex(0x323C46);

} // namespace

// Has to run before `Show`, which picks the date text to fill by the kind set here.
void PresentBoxListItem::ChangeItemType(bool isPresent) {
    isPresentTab = isPresent;
    parts.progress.SetActive(false);
    parts.longDate.SetActive(!isPresent);
    parts.shortDate.SetActive(isPresent);
    parts.button.SetActive(isPresent);
}

void PresentBoxListItem::Show(const Data& present) {
    userPresentId = present.user_present_id;
    ShowReward(present.resource_type, present.resource_id, present.resource_name, present.number);
    parts.description->SetText(present.description);
    // Both times become doubles before the subtraction, so a limit that has passed gives a
    // negative number whatever the integer types are: limit 1000 at server time 1060 gives -60.
    if (isPresentTab)
        parts.shortDate->SetText(
            TimeLeftText(double(present.limit_time) - double(AppTime::ServerTime()), timeLeftLabels));
    else
        parts.longDate->SetText(
            Format(Localization::GetText(KEY_PRESENTBOX_11), AppTime::GetLocalDateString(present.received_time)));
}

void UserPresentTabController::SetScrollViewParam(std::vector<api::UserPresent> presents) {
    // Counted before the move, after which the vector's size can no longer be relied on.
    const std::size_t count = presents.size();
    list->Replace(std::move(presents));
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
    // The rest is copied into a new vector before the list is replaced, because `shown` refers to
    // the list's own rows. Of 23 presents, 10 go and 13 stay; of 4, none stays; a history is
    // emptied.
    SetScrollViewParam({shown.begin() + count, shown.end()});
}

void UserPresentTabController::OnCreate() {
    const bool hasPresents = kind == Kind::Presents;
    parts = BindParts<Parts>(GetNode());
    parts.all.SetActive(hasPresents); // The server has no call that clears the history.
    parts.all->SetLabelText(hasPresents ? "一括受け取り" : "一括削除");
    parts.all->Clicked.Connect(this, [this] { ReceivePressed.Fire(0); });
    parts.note->SetText(hasPresents ? Localization::GetText(KEY_PRESENTBOX_03)
                                    : Format(Localization::GetText(KEY_PRESENTBOX_10), historyLength));
    list =
        RowList<PresentBoxListItem>::Create(*parts.listArea, PresentBoxListItem::templateName,
                                            Localization::GetText(hasPresents ? KEY_PRESENTBOX_17 : KEY_PRESENTBOX_18),
                                            {this, [this](PresentBoxListItem& row) { SetUpRow(row); }});
}

void UserPresentTabController::SetUpRow(PresentBoxListItem& row) {
    row.ChangeItemType(kind == Kind::Presents);
    // The id is read at the press and not now, so a row that has since been filled with another
    // present asks for that one.
    row.SetOnClick(
        {this, [this, row = Handle(row)](WindowListItemBase&) { ReceivePressed.Fire(row->UserPresentId()); }});
}

void PresentBoxController::UpdateScrollViewParam(std::vector<api::UserPresent> presents,
                                                 std::vector<api::UserPresentHistory> history) {
    std::ranges::stable_sort(presents, std::greater(), &api::UserPresent::get_time);
    // The pair compares the time of receipt first and falls back on `get_time`: (50, 10), (40,
    // 99), (50, 30) become (50, 30), (50, 10), (40, 99).
    std::ranges::stable_sort(history, std::greater(), [](const api::UserPresentHistory& entry) {
        return std::pair(entry.received_time, entry.get_time);
    });
    // Has to stay above the moves below, since it still reads `presents`. An empty box gets no
    // number rather than "0".
    CommonBadgeBase::Create(*parts.badge, presents.empty() ? "" : std::to_string(presents.size()));
    presentTab->SetScrollViewParam(std::move(presents));
    historyTab->SetScrollViewParam(std::move(history));
}

// The toggle is set silently so that a change of tab from code does not pass through `OnToggle`
// and play its sound.
void PresentBoxController::ChangeTab(bool isPresentTab) {
    (isPresentTab ? parts.presentToggle : parts.historyToggle)->SetOnSilently(true);
    parts.presentArea.SetActive(isPresentTab);
    parts.historyArea.SetActive(!isPresentTab);
    parts.presentLabel->SetColor(isPresentTab ? selectedTabTextColor : unselectedTabTextColor);
    parts.historyLabel->SetColor(isPresentTab ? unselectedTabTextColor : selectedTabTextColor);
}

void PresentBoxController::OnCreate() {
    using Kind = UserPresentTabController::Kind;
    parts = BindParts<Parts>(GetNode());
    presentTab = parts.presentArea->Add<UserPresentTabController>(Kind::Presents);
    historyTab = parts.historyArea->Add<UserPresentTabController>(Kind::History);
    ChangeTab(true);
    // A toggle that goes off is ignored; acting on it would bring back the tab that the player is
    // leaving.
    parts.presentToggle->Changed.Connect(this, [this](bool isOn) {
        if (isOn) OnToggle(true);
    });
    parts.historyToggle->Changed.Connect(this, [this](bool isOn) {
        if (isOn) OnToggle(false);
    });
}

void PresentBoxController::OnToggle(bool isPresentTab) {
    AppSound::PlaySe(AppSound::se_ui_kettei, "SeEnter");
    ChangeTab(isPresentTab);
}

} // namespace orvane
