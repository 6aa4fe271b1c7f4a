/*
 * Builds the list of helpers from copies of one template row and keeps it sorted. MakeContent has
 * to run for the helpers before ComeIn, which sorts what is there and then plays the panel's
 * tweens; after that, the sort button switches between the two orders. The order of `rows` is the
 * order on screen, since each sort copies it to the nodes.
 */
#include "game/screens/quest/helper/RentalUnitController.h"

#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/Archives.h"
#include "game/screens/quest/helper/HelperCard.h"
#include "game/ui/DataSort.h"

namespace orvane {

namespace {

struct RowParts {
    HelperFollowMarks marks;
    Part<Button> detail{"DetailButton"};
};

const auto rentalUnitContentCheck = PartsCheck::Of<RowParts>(Archives::rentalUnit, "RentalUnitSelect", "QuestHelper");
const auto rentalUnitCheck = PartsCheck::Of<RentalUnitController::Parts>(Archives::rentalUnit, "RentalUnitSelect");

} // namespace

void RentalUnitContent::OnCreate() {
    BindParts<HelperCard>(GetNode()).Show(info);
    // Goes through UpdateInfo, so the first showing and later changes set the marks in the same
    // way.
    UpdateInfo(info.follow_condition);
    GetNode().GetOrAdd<Button>().Clicked.Connect(this, [this] { Clicked.Fire(); });
    BindParts<RowParts>(GetNode()).detail->Clicked.Connect(this, [this] { DetailClicked.Fire(); });
}

void RentalUnitContent::UpdateInfo(int followCondition) {
    info.follow_condition = followCondition;
    BindParts<RowParts>(GetNode()).marks.Show(followCondition);
}

void RentalUnitController::OnCreate() {
    using enum CharacterSortType;
    parts = BindParts<Parts>(GetNode());
    parts.info->SetText("クエストに連れていくヘルパーを選んでください。");
    parts.sortButton->Clicked.Connect(this, [this] { SortBy(sortType == Lv ? Rank : Lv); });
}

RentalUnitContent& RentalUnitController::MakeContent(const api::HelperUserCharacter& helper) {
    Node& row = parts.row->Copy();
    // Switched on explicitly, so that the copy shows even if the template row is inactive.
    row.SetActive(true);
    return *rows.emplace_back(row.Add<RentalUnitContent>(helper));
}

Task<> RentalUnitController::ComeIn() {
    // Until now the rows stand in the order they were made. Sorting before the tweens keeps them
    // from jumping during the movement, and also writes the first label of the sort button.
    SortBy(sortType);
    co_await PlayNamed(*parts.tweens, "", nullptr, TweenScope::Node);
}

void RentalUnitController::SortBy(CharacterSortType type) {
    using Row = Handle<RentalUnitContent>;
    const auto level = DataSort::Descending([](const Row& row) { return row->Info().level; });
    const auto rank = DataSort::Descending([](const Row& row) { return row->Info().rank; });
    const auto character = DataSort::Ascending([](const Row& row) { return row->Info().character_id; });

    sortType = type;
    // Later keys only break ties. Of two helpers at level 50, the one whose owner has rank 30
    // stands before the one with rank 10; if the ranks are equal too, the lower character id comes
    // first.
    if (type == CharacterSortType::Lv)
        DataSort::Sort(rows, level, rank, character);
    else
        DataSort::Sort(rows, rank, level, character);
    parts.sortName->SetText(type == CharacterSortType::Lv ? "並び替え/Lv" : "並び替え/ランク");
    // The sort moved only the handles, so the nodes are now numbered 0, 1, 2 and so on to follow
    // them.
    for (int index = 0; const Row& row : rows) row->GetNode().SetSiblingIndex(index++);
}

} // namespace orvane
