/*
 * Turns one helper record into a row of the list: it fills the card and the follow marks, and
 * passes on presses of the row and of its detail button as two separate signals. What a press
 * leads to is left to whoever connects to them.
 */
#include "game/screens/quest/helper/RentalUnitContent.h"

#include "game/media/assets/Archives.h"
#include "game/screens/quest/helper/HelperCard.h"
#include "game/screens/quest/helper/RentalUnitSelectSceneController.h"
#include "game/ui/Button.h"

namespace orvane {
namespace {

struct RowParts {
    HelperFollowMarks marks;
    Part<Button> detail{"DetailButton"};
};

const auto rentalUnitContentCheck = PartsCheck::Of<RowParts>(Archives::rentalUnit, "RentalUnitSelect", "QuestHelper");

} // namespace

void RentalUnitContent::OnCreate() {
    BindParts<HelperCard>(GetNode()).Show(info);
    UpdateInfo(info.follow_condition);
    GetNode().GetOrAdd<Button>().SetOnClickEvent(this, [this] { Clicked.Fire(); });
    BindParts<RowParts>(GetNode()).detail->SetOnClickEvent(this, [this] { DetailClicked.Fire(); });
}

void RentalUnitContent::UpdateInfo(int followCondition) {
    // Stored even when the value is out of range and the marks stay as they are, so Info() returns
    // what was last passed in.
    info.follow_condition = followCondition;
    BindParts<RowParts>(GetNode()).marks.Show(followCondition);
}

} // namespace orvane
