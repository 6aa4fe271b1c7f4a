#include "game/ui/list/InfiniteScroll.h"

#include "engine/scene/ElementType.h"
#include "engine/ui/ScrollArea.h"

namespace orvane {

namespace {
const auto element = ElementType::Behaviour<InfiniteScroll>("InfiniteScroll");
} // namespace

void InfiniteScroll::OnInitializeCell(int entries, Filler fill) {
    for (const Handle<Node>& row : std::exchange(rows, {}))
        if (row) row->Destroy();
    count = std::max(entries, 0);
    first = 0;
    fillRow = std::move(fill);
    prototype->SetActive(false);
    PrepareArea(*GetNode().GetAbove<ScrollArea>());

    std::vector<IInfiniteScrollSetup*> setups;
    for (const auto& component : GetNode().Components())
        if (auto* setup = dynamic_cast<IInfiniteScrollSetup*>(component.get())) setups.push_back(setup);

    // One more than fits, because the two at the edges show in part.
    const int inView = static_cast<int>(std::ceil(Along(GetNode().Parent()->Size()) / ItemScale())) + 1;
    for (int index = 0; index < (recycles ? std::min(count, inView) : count); ++index) {
        Node& row = *rows.emplace_back(prototype->Copy(GetNode()));
        row.SetActive(true);
        Show(index, row);
        for (IInfiniteScrollSetup* setup : setups) {
            setup->SetCellMax(count);
            setup->OnUpdateCell(index, row);
        }
    }
    for (IInfiniteScrollSetup* setup : setups) setup->OnPostSetupCells();
}

float InfiniteScroll::ItemScale() const {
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
    area.Scrolled.Disconnect(this);
    area.Scrolled.Connect(this, [this](Vec2) { FollowScrolling(); });
}

void InfiniteScroll::Show(int index, Node& row) const {
    row.SetName(std::to_string(index));
    row.SetPosition(IsVertical() ? Vec2{0, -index * ItemScale()} : Vec2{index * ItemScale(), 0});
    fillRow(index, row);
}

void InfiniteScroll::FollowScrolling() {
    const int made = static_cast<int>(rows.size());
    const Vec2 position = GetNode().Position();
    const float scrolled = IsVertical() ? position.y : -position.x;
    const int wanted = std::clamp(static_cast<int>(scrolled / ItemScale()), 0, count - made);
    // After a jump, each row is filled once and not for every entry on the way.
    first = std::clamp(first, wanted - made, wanted + made);

    while (first != wanted) {
        const bool forward = first < wanted;
        const int index = forward ? first++ + made : --first;
        std::ranges::rotate(rows, forward ? rows.begin() + 1 : rows.end() - 1);
        Node& row = forward ? *rows.back() : *rows.front();
        Show(index, row);
        UpdateItem.Fire(index, row);
    }
}

} // namespace orvane
