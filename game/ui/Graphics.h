#pragma once

#include "engine/base/Color.h"
#include "engine/draw/Drawable.h"
#include "engine/scene/Component.h"

#include <string>
#include <vector>

namespace orvane {

// The images and texts that show whenever `root` does, in tree order. It makes no difference whether it does now.
std::vector<Handle<Drawable>> ShownGraphics(const Node& root);

template <class Graphic> Handle<Graphic> FirstShown(const Node& root) {
    for (const Handle<Drawable>& graphic : ShownGraphics(root))
        if (auto* match = dynamic_cast<Graphic*>(graphic.Get())) return match;
    return nullptr;
}

// Recolours all active images and texts at and below its node by the name of a colour:
//
//     <UIChangeColorChildren key="Fire" keepAlpha="true">
//       <Color key="Fire" color="#FF8A5C"/>
//     </UIChangeColorChildren>
class UIChangeColorChildren : public Component {
public:
    const std::string& KeyName() const { return keyName; }
    // An unknown key is kept but changes no colour.
    void SetKeyName(std::string key);

    void Read(const Attributes& attributes) override;
    void OnCreate() override { SetKeyName(keyName); }

private:
    struct ColorKeyPair {
        std::string key;
        Color color;
    };

    std::vector<ColorKeyPair> colors;
    std::string keyName;
    bool keepsAlpha = false;
};

} // namespace orvane
