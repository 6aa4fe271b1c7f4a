#include "game/ui/Graphics.h"

#include "engine/scene/Node.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace orvane {

namespace {

void Gather(const Node& node, std::vector<Handle<Drawable>>& graphics) {
    if (const Handle<Image> image = node.Get<Image>()) graphics.push_back(image);
    if (const Handle<Text> text = node.Get<Text>()) graphics.push_back(text);
    for (const Node* child : node.Children())
        if (child->IsActive()) Gather(*child, graphics);
}

} // namespace

std::vector<Handle<Drawable>> ShownGraphics(const Node& root) {
    std::vector<Handle<Drawable>> graphics;
    Gather(root, graphics);
    return graphics;
}

} // namespace orvane
