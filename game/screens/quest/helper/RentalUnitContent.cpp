#include "game/screens/quest/helper/RentalUnitContent.h"

#include "game/screens/quest/helper/HelperCard.h"
#include "game/screens/quest/helper/RentalUnitSelectSceneController.h"
#include "game/server/CommonConstant.h"
#include "game/ui/Button.h"

namespace orvane {
namespace {

using CommonConstant::FOLLOW_STATUS;

struct RowParts {
    Part<Node> follow{"Follow"};
    Part<Node> follower{"Follower"};
    Part<Button> detail{"DetailButton"};
};

const auto check =
    PartsCheck::Of<RowParts>(RentalUnitSelectSceneController::archive, "RentalUnitSelect", "QuestHelper");

} // namespace

void RentalUnitContent::OnCreate() {
    BindParts<HelperCard>(GetNode()).Show(info);
    UpdateInfo(info.follow_condition);
    GetNode().GetOrAdd<Button>().SetOnClickEvent(this, [this] { Clicked.Fire(); });
    BindParts<RowParts>(GetNode()).detail->SetOnClickEvent(this, [this] { DetailClicked.Fire(); });
}

void RentalUnitContent::UpdateInfo(int followCondition) {
    info.follow_condition = followCondition;
    if (followCondition < FOLLOW_STATUS::NONE || followCondition > FOLLOW_STATUS::MUTUALLY) return;
    const auto parts = BindParts<RowParts>(GetNode());
    parts.follow.SetActive((followCondition & FOLLOW_STATUS::FOLLOW) != 0);
    parts.follower.SetActive((followCondition & FOLLOW_STATUS::FOLLOWER) != 0);
}

} // namespace orvane
