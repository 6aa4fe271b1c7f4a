/*
 * Collects the images and texts of a subtree and recolours them by the name of a colour. Gather
 * takes a node before its children and leaves out inactive children with everything below them.
 * Read only stores the pairs and the key; the colour is applied by SetKeyName.
 */
#include "game/ui/Graphics.h"

#include "engine/scene/ElementType.h"
#include "engine/scene/Node.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace orvane {
namespace {

void Gather(const Node& node, std::vector<Handle<Drawable>>& graphics) {
    // On a node that has both, the image comes before the text.
    if (const Handle<Image> image = node.Get<Image>()) graphics.push_back(image);
    if (const Handle<Text> text = node.Get<Text>()) graphics.push_back(text);
    for (const Node* child : node.Children())
        if (child->IsActive()) Gather(*child, graphics);
}

const auto uIChangeColorChildrenElement = ElementType::Behaviour<UIChangeColorChildren>("UIChangeColorChildren");

} // namespace

std::vector<Handle<Drawable>> ShownGraphics(const Node& root) {
    std::vector<Handle<Drawable>> graphics;
    Gather(root, graphics);
    return graphics;
}

void UIChangeColorChildren::SetKeyName(std::string key) {
    keyName = std::move(key);
    // If several pairs share the key, the first one read decides.
    const auto pair = std::ranges::find(colors, keyName, &ColorKeyPair::key);
    if (pair == colors.end()) return;
    for (const Handle<Drawable>& graphic : ShownGraphics(GetNode()))
        graphic->SetColor(keepsAlpha ? pair->color.WithAlpha(graphic->Alpha()) : pair->color);
}

void UIChangeColorChildren::Read(const Attributes& attributes) {
    keyName = attributes.String("key");
    keepsAlpha = attributes.Bool("keepAlpha");
    for (const Attributes& pair : attributes.Children()) colors.push_back({pair.String("key"), pair.GetColor("color")});
}

} // namespace orvane
