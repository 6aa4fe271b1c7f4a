/*
 * Recolours the graphics shown for its node by a key. Read collects pairs of key and colour from
 * the element's children, and SetKeyName looks a key up among them and applies its colour.
 */
#include "game/ui/view/UIChangeColorChildren.h"

#include "engine/scene/ElementType.h"
#include "game/ui/Graphics.h"

namespace orvane {

namespace {
const auto uIChangeColorChildrenElement = ElementType::Behaviour<UIChangeColorChildren>("UIChangeColorChildren");
} // namespace

void UIChangeColorChildren::SetKeyName(std::string key) {
    keyName = std::move(key);
    const auto pair = std::ranges::find(colors, keyName, &ColorKeyPair::key);
    // An unknown key is remembered but changes no colour; of two equal keys the first counts.
    if (pair == colors.end()) return;
    for (const Handle<Drawable>& graphic : ShownGraphics(GetNode()))
        graphic->SetColor(keepsAlpha ? pair->color.WithAlpha(graphic->Alpha()) : pair->color);
}

void UIChangeColorChildren::Read(const Attributes& attributes) {
    // Only stored here; colours change in SetKeyName.
    keyName = attributes.String("key");
    keepsAlpha = attributes.Bool("keepAlpha");
    for (const Attributes& pair : attributes.Children()) colors.push_back({pair.String("key"), pair.GetColor("color")});
}

} // namespace orvane
