/*
 * Builds three tabs, each from a selected and an unselected button, and reports presses by signal.
 * A press does not change the look; the owner has to call SetCurrent for that.
 */
#include "game/screens/friends/list/FriendTabController.h"

#include "game/media/assets/Archives.h"

namespace orvane {
namespace {

const auto friendTabCheck =
    PartsCheck::Of<FriendTabController::FriendTab>(Archives::friends, friendTemplate, "TabPanel/Follow");

} // namespace

void FriendTabController::OnCreate() {
    AddTab(FriendTabType::Follow, "Follow", "フォロー");
    AddTab(FriendTabType::Follower, "Follower", "フォロワー");
    AddTab(FriendTabType::Search, "Search", "検索");
}

void FriendTabController::AddTab(FriendTabType type, const std::string& partName, std::string_view label) {
    // The enum value is the index: Follow 0, Follower 1, Search 2. A value outside the array makes
    // at() throw.
    FriendTab& tab = tabs.at(std::to_underlying(type));
    tab = BindParts<FriendTab>(*Part<Node>(GetNode(), partName));
    tab.selected->SetLabelText(Format(Markup("<color=#FFFFFFFF>{0}</color>"), label));
    tab.unselected->SetLabelText(Format(Markup("<color=#323C46FF>{0}</color>"), label));
    // Both looks report the same type, so a press on the current tab is fired too.
    for (Button* look : {&*tab.selected, &*tab.unselected}) {
        look->SetEnableButtonAnimation(false);
        look->Clicked.Connect(this, [this, type] { Pressed.Fire(type); });
    }
}

void FriendTabController::SetCurrent(FriendTabType current) {
    for (int index = 0; index < std::ssize(tabs); ++index) {
        // For Follower, index 1 shows its selected button, and 0 and 2 their unselected ones.
        tabs[index].selected.SetActive(index == std::to_underlying(current));
        tabs[index].unselected.SetActive(index != std::to_underlying(current));
    }
}

void FriendTabController::SetBadge(FriendTabType type, int count) {
    const FriendTab& tab = tabs.at(std::to_underlying(type));
    tab.badge.SetActive(count >= 1);
    tab.badgeText->SetText(std::to_string(count));
}

} // namespace orvane
