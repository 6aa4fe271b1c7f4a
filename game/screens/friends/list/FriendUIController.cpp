/*
 * Holds the tab bar and its three panels, and passes each panel call on to the current one. Which
 * one that is stands in the hand-over record, not in a member, so TweenOutFinish must be called
 * before ChangeTab, and Create and ContentTweenIn after it.
 */
#include "game/screens/friends/list/FriendUIController.h"

#include "game/data/app/HandOver.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/Archives.h"
#include "game/screens/friends/list/FriendListController.h"
#include "game/screens/friends/list/FriendSearchController.h"

namespace orvane {
namespace {

struct LastFriendTab {
    FriendTabType type = FriendTabType::Follow;
};

struct FriendParts {
    Part<Node> tabs{"TabPanel"};
    Part<Node> follow{"Follow"};
    Part<Node> follower{"Follower"};
    Part<Node> search{"Search"};
};

const auto friendUICheck = PartsCheck::Of<FriendParts>(Archives::friends, friendTemplate);

} // namespace

void FriendUIController::OnCreate() {
    const auto parts = BindParts<FriendParts>(GetNode());
    const auto sortInfo = MakeShared<FriendListSortInfo>();
    tabs = parts.tabs->Add<FriendTabController>();
    // The order must match FriendTabType, since Current uses the enum value as the index: Search
    // is 2, the third panel.
    panels = {parts.follow->Add<FriendListController>(FriendTabType::Follow, sortInfo),
              parts.follower->Add<FriendListController>(FriendTabType::Follower, sortInfo),
              parts.search->Add<FriendSearchController>()};
    for (const Handle<FriendBaseController>& panel : panels) panel->TweenOutFinish();
    // Writes back the tab just read; the call is there to mark it in the tab bar.
    ChangeTab(HandOver<LastFriendTab>().type);
}

void FriendUIController::ChangeTab(FriendTabType tab) {
    HandOver<LastFriendTab>().type = tab;
    tabs->SetCurrent(tab);
}

void FriendUIController::TabTweenIn() {
    PlayNamed(tabs->GetNode(), "TweenIn");
}

Task<> FriendUIController::Create() {
    // The panel is picked at the call, before any waiting.
    return Current().Create();
}

void FriendUIController::ContentTweenIn() {
    PlayNamed(Current().GetNode(), "TweenIn");
}

void FriendUIController::TweenOutFinish() {
    Current().TweenOutFinish();
}

FriendBaseController& FriendUIController::Current() const {
    return *panels.at(std::to_underlying(HandOver<LastFriendTab>().type));
}

} // namespace orvane
