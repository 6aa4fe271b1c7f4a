#include "engine/draw/DrawOrder.h"

#include "engine/scene/World.h"

namespace orvane {
namespace {

// Gathers the drawables of the scene, or of one overlay, and sorts them.
class Collector {
public:
    void AddSorted(const Node& top, std::vector<DrawItem>& sorted) {
        const Node& parent = *top.Parent();
        Visit(top, {.toCanvas = parent.WorldTransform(),
                    .clip = {-canvasSize / 2, canvasSize / 2},
                    .opacity = parent.Opacity(),
                    .z = parent.WorldZ()});
        if (!std::ranges::is_sorted(keys)) std::ranges::sort(keys);
        if (sorted.empty()) sorted.reserve(items.size());
        for (const Key& key : keys) sorted.push_back(items[key.index]);
        stretch = stretches = 0;
        items.clear();
        keys.clear();
    }

private:
    struct Key {
        int layerOrder;
        int stretch;
        float nearness;
        int index;

        auto operator<=>(const Key&) const = default;
    };

    void Visit(const Node& node, DrawState state) {
        if (!node.IsActive()) return;
        state.toCanvas = state.toCanvas * node.LocalTransform();
        state.opacity *= node.Opacity();
        // What a filter shows stays together; and a z that is no number would break the sort.
        if (!state.filter && std::isfinite(node.Z())) state.z += node.Z();

        const int outerOrder = state.layerOrder;
        const int outerStretch = stretch;
        const bool isLayer = EnterScopes(node, state);
        if (isLayer) stretch = ++stretches;
        for (const auto& component : node.Components()) {
            Drawable* drawable = component->IsEnabled() ? component->AsDrawable() : nullptr;
            if (!drawable) continue;
            keys.push_back({state.layerOrder, stretch, -state.z, int(items.size())});
            items.push_back({drawable, state});
        }
        for (const Node* child : node.Children()) Visit(*child, state);
        // A layer with an order of its own is drawn elsewhere, so it does not part what lies around it.
        if (isLayer) stretch = state.layerOrder == outerOrder ? ++stretches : outerStretch;
    }

    static bool EnterScopes(const Node& node, DrawState& state) {
        bool isLayer = false;
        for (const auto& component : node.Components()) {
            DrawScope* scope = component->IsEnabled() ? component->AsDrawScope() : nullptr;
            if (!scope) continue;
            scope->Enter(state);
            isLayer |= scope->IsLayer();
        }
        return isLayer;
    }

    std::vector<DrawItem> items;
    std::vector<Key> keys;
    int stretch = 0; // Numbers the way from one border of a layer to the next: z sorts only within it.
    int stretches = 0;
};

} // namespace

bool DrawItem::IsAt(Vec2 canvasPoint) const {
    return state.clip.Contains(canvasPoint) && state.toCanvas.Determinant() != 0 &&
           drawable->Contains(state.toCanvas.Inverse().Apply(canvasPoint));
}

std::vector<DrawItem> DrawOrder::Collect() {
    World& world = World::Current();
    world.UpdateLayout();

    std::vector<DrawItem> items;
    Collector& collector = Service<Collector>(); // It keeps its memory from frame to frame.
    collector.AddSorted(world.Scene(), items);
    if (world.Overlays().IsActive())
        for (const Node* overlay : world.Overlays().Children()) collector.AddSorted(*overlay, items);
    return items;
}

std::vector<Handle<Drawable>> DrawablesAt(Vec2 canvasPoint) {
    std::vector<Handle<Drawable>> hits;
    for (const DrawItem& item : DrawOrder::Collect())
        if (item.drawable->CatchesTouches() && item.IsAt(canvasPoint)) hits.emplace_back(item.drawable);
    std::ranges::reverse(hits);
    return hits;
}

} // namespace orvane
