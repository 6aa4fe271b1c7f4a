/*
 * Binds two groups of parts under one node, the helper's card and the follow marks, and passes
 * each its share of the record; the component itself keeps nothing.
 */
#include "game/screens/quest/map/dialogs/QuestMapRentalUnit.h"

#include "game/media/assets/Archives.h"
#include "game/screens/quest/helper/HelperCard.h"
#include "game/server/records/PartyRecords.h"

namespace orvane {

namespace {

struct HelperParts {
    HelperCard card;
    HelperFollowMarks marks;
};

const auto questMapRentalUnitCheck = PartsCheck::Of<HelperParts>(Archives::questMap, "QuestMapRentalUnit");

} // namespace

void QuestMapRentalUnit::Initialize(const api::HelperUserCharacter& helper) {
    const auto parts = BindParts<HelperParts>(GetNode());
    parts.card.Show(helper);
    parts.marks.Show(helper.follow_condition);
}

} // namespace orvane
