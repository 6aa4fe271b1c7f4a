/*
 * Shows a long list with few rows by moving those that leave the view to the entries that enter
 * it. OnInitializeCell drops the old rows, sizes and rewinds the content, makes the first rows and
 * then tells the setup components beside it. From then on scrolling picks the first visible entry,
 * and the recycling base calls UpdateCellForIndex for rows that take another index. Those changes
 * are announced through UpdateItem, whereas the setups hear of a row just when it is made.
 */
#include "game/ui/list/InfiniteScroll.h"

#include "engine/scene/ElementType.h"
#include "engine/ui/ScrollArea.h"

namespace orvane {

namespace {
const auto infiniteScrollElement = ElementType::Behaviour<InfiniteScroll>("InfiniteScroll");
} // namespace

void InfiniteScroll::OnInitializeCell(int entries, Filler fill) {
    RemoveAllCell();
    count = std::max(entries, 0);
    fillRow = std::move(fill);
    prototype->SetActive(false);
    PrepareArea(*GetNode().GetAbove<ScrollArea>());

    // One more than fits, because the two at the edges show in part.
    const int inView = static_cast<int>(std::ceil(Along(GetNode().Parent()->Size()) / ItemScale())) + 1;
    // A viewport of 500 with rows of 120 gives ceil(4.17) + 1 = 6, so 100 entries share 6 rows and
    // 4 entries get 4. Without recycling, made equals count, which pins the first entry to 0 in
    // FollowScrolling.
    made = recycles ? std::min(count, inView) : count;
    ShowEntries(0, made);
    for (IInfiniteScrollSetup* setup : Setups()) setup->OnPostSetupCells();
}

float InfiniteScroll::ItemScale() const {
    // At least 1, since the scroll offset and the viewport's length are divided by it.
    return std::max(1.f, Along(prototype->Size()));
}

void InfiniteScroll::Read(const Attributes& attributes) {
    prototype = attributes.Part("row");
    direction = attributes.Choice(
        "direction", {{"vertical", Direction::Vertical}, {"horizontal", Direction::Horizontal}}, direction);
    recycles = attributes.Bool("recycles", recycles);
    if (prototype) prototype->SetActive(false);
}

void InfiniteScroll::PrepareArea(ScrollArea& area) {
    Node& content = GetNode();
    const float length = ItemScale() * count;
    content.SetSize(IsVertical() ? Vec2{content.Size().x, length} : Vec2{length, content.Size().y});
    content.SetPosition(IsVertical() ? Vec2{content.Position().x, 0} : Vec2{0, content.Position().y});

    area.SetContent(content);
    area.SetVertical(IsVertical());
    area.SetHorizontal(!IsVertical());
    area.StopMovement();
    // The area outlives a build, so the connection of the previous one goes first; otherwise one
    // move would be followed twice.
    area.Scrolled.Disconnect(this);
    area.Scrolled.Connect(this, [this](Vec2) { FollowScrolling(); });
}

void InfiniteScroll::FollowScrolling() {
    const Vec2 position = GetNode().Position();
    // Scrolling on raises y in a vertical list but lowers x in a horizontal one, hence the sign.
    const float scrolled = IsVertical() ? position.y : -position.x;
    // With rows of 120, an offset of 250 starts at entry 2. The upper bound keeps all made rows on
    // real entries: 100 entries and 6 rows stop at 94. Pulling past the start gives 0.
    const int first = std::clamp(static_cast<int>(scrolled / ItemScale()), 0, count - made);
    ShowEntries(first, first + made);
}

Node& InfiniteScroll::CreateCellForIndex(int index) {
    Node& row = prototype->Copy(GetNode());
    row.SetActive(true);
    Show(index, row);
    for (IInfiniteScrollSetup* setup : Setups()) {
        setup->SetCellMax(count);
        setup->OnUpdateCell(index, row);
    }
    return row;
}

void InfiniteScroll::UpdateCellForIndex(Node& row, int index) {
    Show(index, row);
    UpdateItem.Fire(index, row);
}

void InfiniteScroll::Show(int index, Node& row) const {
    // The name follows the entry, so it changes whenever the row is reused.
    row.SetName(std::to_string(index));
    row.SetPosition(IsVertical() ? Vec2{0, -index * ItemScale()} : Vec2{index * ItemScale(), 0});
    fillRow(index, row);
}

std::vector<IInfiniteScrollSetup*> InfiniteScroll::Setups() const {
    std::vector<IInfiniteScrollSetup*> setups;
    for (const auto& component : GetNode().Components())
        if (auto* setup = dynamic_cast<IInfiniteScrollSetup*>(component.get())) setups.push_back(setup);
    return setups;
}

} // namespace orvane
