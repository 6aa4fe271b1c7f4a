/*
 * Binds the three tabs of the quest screen, switches their looks and badges, and turns taps into
 * `Clicked`. `OnCreate` fills the vector by position, and the setters then use the value of a
 * `QuestType` as the index, so they need it to have run first.
 */
#include "game/screens/quest/list/QuestTabController.h"

#include "game/media/assets/PathConstant.h"

namespace orvane {

static const auto questTabCheck = PartsCheck::Of<QuestTabController::QuestTab>(
    PathConstant::Quest::Path, PathConstant::Quest::AssetUI, "QuestTab/Main");

void QuestTabController::OnCreate() {
    // The order has to follow the values of `QuestType`, since nothing else ties a tab to its
    // type.
    AddTab(QuestType::Main, "Main");
    AddTab(QuestType::Event, "Event");
    AddTab(QuestType::TimeLimit, "TimeLimit");
}

void QuestTabController::AddTab(QuestType type, const char* name) {
    const QuestTab& tab = tabs.emplace_back(BindParts<QuestTab>(*Part<Node>(GetNode(), name)));
    // The type is captured, not the tab, since a later `emplace_back` may move the vector's
    // elements.
    const auto click = [this, type] { Clicked.Fire(type); };
    tab.offButton->SetOnClickEvent(this, click);
    if (type != QuestType::Main) tab.onButton->SetOnClickEvent(this, click);
}

void QuestTabController::SetCurrent(QuestType type) {
    for (int index = 0; const QuestTab& tab : tabs) {
        const bool isCurrent = index++ == std::to_underlying(type);
        tab.onButton.SetActive(isCurrent);
        tab.offButton.SetActive(!isCurrent);
    }
}

void QuestTabController::SetBadge(QuestType type, int badge) {
    const QuestTab& tab = tabs.at(std::to_underlying(type));
    tab.badge.SetActive(badge >= 1);
    tab.badgeText->SetText(std::to_string(badge));
}

void QuestTabController::SetDisable(QuestType type) {
    tabs.at(std::to_underlying(type)).offButton->SetInteractable(false);
}

} // namespace orvane
