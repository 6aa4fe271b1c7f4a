#include "engine/scene/Attributes.h"
#include "engine/scene/Component.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Node.h"
#include "engine/ui/ScrollArea.h"

#include <algorithm>

namespace orvane {
namespace {

// On a list's viewport: the sheet behind the list is no higher than its rows need, so that a short list leaves the
// background free. `<FitSheet sheet="Sheet" least="200" empty="340"/>`; without a name it is what the scroll area lies
// in. The sheet has its pivot at its top, and a size of its own.
class FitSheet : public Component {
public:
    void Read(const Attributes& attributes) override;
    void OnCreate() override;
    void OnEnable() override { RequestLayout(); }
    void OnShapeChanged() override { RequestLayout(); }
    void OnLayout() override;

private:
    float ShownHeight() const;

    Handle<Node> sheet;
    float least = 0; // Of the rows' room, for what stands beside them.
    float empty = 0; // Likewise while there are none, for the text that says so.
    float fullSheet = 0;
    float fullRoom = 0;
};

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
