#include "game/screens/rewards/presents/PresentBoxController.h"

#include "game/media/assets/Archives.h"
#include "game/media/sound/AppSound.h"
#include "game/ui/CommonBadgeBase.h"

namespace orvane {

namespace {

const auto presentBoxCheck = PartsCheck::Of<PresentBoxController::Parts>(Archives::presentBox, "PresentBox");

constexpr Color selectedTabTextColor = Color::FromHex(0xFFFFFF);
constexpr Color unselectedTabTextColor = Color::FromHex(0x323C46);

} // namespace

void PresentBoxController::UpdateScrollViewParam(std::vector<api::UserPresent> presents,
                                                 std::vector<api::UserPresentHistory> history) {
    std::ranges::stable_sort(presents, std::greater(), &api::UserPresent::get_time);
    std::ranges::stable_sort(history, std::greater(), [](const api::UserPresentHistory& entry) {
        return std::pair(entry.received_time, entry.get_time);
    });
    CommonBadgeBase::Create(*parts.badge, presents.empty() ? "" : std::to_string(presents.size()));
    presentTab->SetScrollViewParam(std::move(presents));
    historyTab->SetScrollViewParam(std::move(history));
}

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
