/*
 * Fills one row of reward cells from the server's entries and puts stamps on it. `Initialize` has
 * to run first: it finds the stamp pattern, stamps the earlier days at rest and remembers today's
 * cell and reward. `DoTodayStamp` later uses that cell for the animated stamp, and
 * `GetTodayEarnedReward` reads the reward. Both kinds of stamp are copies made by `AddMark`;
 * without a pattern in the row, no stamp appears.
 */
#include "game/screens/rewards/loginbonus/LoginRewardLineController.h"

#include "game/framework/tween/TweenBase.h"
#include "game/server/CommonConstant.h"
#include "game/ui/icon/ItemNumController.h"

#include <algorithm>

namespace orvane {

namespace {

using CommonConstant::LOGIN_BONUS_STATUS;

// An entry of null leaves the cell blank.
void FillCell(Node& cell, const api::LoginBonusDetail* entry) {
    if (const Handle<Node> count = cell.Child("Text")) count->SetName("Num");
    cell.GetOrAdd<ItemNumController>().Initialize(entry ? entry->reward : api::RewardArray{});

    Image& ground = *cell.Get<Image>();
    // Hides the background of a cell that has no entry.
    ground.SetEnabled(entry != nullptr);
    ground.SetColor({1, 1, 1, 1});
}

} // namespace

void LoginRewardLineController::Initialize(const LoginBonusSheet::Line& entries, LoginBonusType type) {
    bonusType = type;
    // Must come before the loop, since `MarkAsReceived` copies this pattern.
    markPattern = FindMarkPattern();
    const std::vector<Node*> cells = Cells();
    for (std::size_t index = 0; index < cells.size(); ++index) {
        Node& cell = *cells[index];
        // With 7 cells and 5 entries, cells 5 and 6 get null and go blank; entries beyond the last
        // cell are not shown.
        const api::LoginBonusDetail* entry = index < entries.size() ? &entries[index] : nullptr;
        FillCell(cell, entry);
        if (!entry) continue;

        if (entry->status == LOGIN_BONUS_STATUS::ALREADY) MarkAsReceived(cell);
        // Today's cell is only remembered here, so that its stamp can come down once the panel is
        // open. If several entries had this status, the last would win.
        if (entry->status == LOGIN_BONUS_STATUS::RECEIVE) {
            todayCell = cell;
            todayReward = entry->reward;
        }
    }
}

std::optional<api::RewardArray> LoginRewardLineController::GetTodayEarnedReward() const {
    return IsComeback(bonusType) ? todayReward : api::RewardArray{.number = 0, .name = "-"};
}

Handle<Node> LoginRewardLineController::DoTodayStamp(Node& sheet) {
    const Handle<Node> mark = todayCell ? AddMark(*todayCell) : nullptr;
    if (!mark) return nullptr;

    // The copy starts under the cell to take its place there, and keeps that place under the new
    // parent.
    mark->SetParent(sheet, Keep::WorldPlace);
    if (const Handle<Node> celebration = mark->Find("today")) celebration->SetActive(true);
    for (const Handle<TweenValue>& tween : mark->GetAllBelow<TweenValue>()) {
        tween->SetEnabled(true);
        tween->StartTween();
    }
    return mark;
}

std::vector<Node*> LoginRewardLineController::Cells() const {
    std::vector<Node*> cells;
    std::ranges::copy_if(GetNode().Children(), std::back_inserter(cells),
                         [](const Node* child) { return bool(child->Get<Image>()); });
    // Not by their places in the world: these are all the same while the panel is shrunk to nothing.
    std::ranges::stable_sort(cells, {}, [](const Node* cell) { return cell->LocalPosition().x; });
    return cells;
}

// The paths are tried in order and the first match wins.
Handle<Node> LoginRewardLineController::FindMarkPattern() const {
    for (const char* path : {"1st/getMark", "Day1/getMark", "item/getMark"})
        if (const Handle<Node> pattern = GetNode().Child(path)) return pattern;
    return nullptr;
}

Handle<Node> LoginRewardLineController::AddMark(Node& cell) const {
    if (!markPattern) return nullptr;
    Node& mark = markPattern->Copy(cell);
    mark.SetName("Stamp");
    mark.SetActive(true);
    return mark;
}

void LoginRewardLineController::MarkAsReceived(Node& cell) const {
    const Handle<Node> mark = AddMark(cell);
    if (!mark) return;
    // With the tweens off, nothing would bring the copy to its final look, so full scale and plain
    // white are set by hand.
    for (const Handle<TweenValue>& tween : mark->GetAllBelow<TweenValue>()) tween->SetEnabled(false);
    mark->SetScale(1);
    if (const Handle<Image> image = mark->Get<Image>()) image->SetColor({1, 1, 1, 1});
}

} // namespace orvane
