#include "game/ui/list/FitSheet.h"

#include "engine/scene/Attributes.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Node.h"
#include "engine/ui/ScrollArea.h"

#include <algorithm>

namespace orvane {

namespace {

// A list without rows may still have its padding.
constexpr float smallestRow = 40;

const auto fitSheetElement = ElementType::Behaviour<FitSheet>("FitSheet");

} // namespace

void FitSheet::Read(const Attributes& attributes) {
    sheet = attributes.Has("sheet") ? attributes.Part("sheet") : GetNode().GetAbove<ScrollArea>()->GetNode().Parent();
    least = attributes.Float("least");
    empty = attributes.Float("empty");
}

void FitSheet::OnCreate() {
    if (!sheet) return;
    fullSheet = sheet->Size().y;
    fullRoom = GetNode().Size().y;
    RequestLayout();
}

void FitSheet::OnLayout() {
    if (sheet && IsActive()) sheet->SetSize({sheet->Size().x, fullSheet - fullRoom + ShownHeight()});
}

float FitSheet::ShownHeight() const {
    float rows = 0;
    for (const Node* content : GetNode().Children()) rows = std::max(rows, content->Size().y);
    if (rows < smallestRow) rows = empty;
    return std::min(std::max(rows, least), fullRoom);
}

} // namespace orvane
