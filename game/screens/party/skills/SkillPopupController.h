#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/ui/Caption.h"

namespace orvane {

// The name and the description of one ability, over the party's skill list until the next tap.
class SkillPopupController : public Component {
public:
    struct Description {
        Caption name;
        Caption text;
    };

    // `place` is its local position.
    void Open(Vec2 place, const Description& description);
    void ClosePopup() { GetNode().SetActive(false); }

    void OnCreate() override;

private:
    Part<Text> name;
    Part<Text> text;
};

} // namespace orvane
