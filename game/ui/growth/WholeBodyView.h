#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "game/ui/InputLock.h"

namespace orvane {

// The picture of a character or a guardian with nothing over it, until a tap.
class WholeBodyView : public Component {
public:
    // Holds the input until the picture of that archive is there.
    static void Open(Node& parent, std::string archive);
    // No caller yet.
    static void Open(Node& parent, SpritePtr picture);

    void OnCreate() override;

    struct Parts {
        Part<Image> picture{"WholeBodyCharacter"};
    };

private:
    static WholeBodyView& Create(Node& parent);

    Parts parts;
    std::optional<InputHold> loading;
};

} // namespace orvane
