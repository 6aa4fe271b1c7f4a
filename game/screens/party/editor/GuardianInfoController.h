#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/ui/Button.h"

namespace orvane {

// Of an empty slot that takes nobody while the party has no leader.
inline constexpr float barredSlotOpacity = 0.45f;

// A party's guardian slot: the wide picture with the level and the shield, or an empty button.
class GuardianInfoController : public Component {
public:
    // The id 0 shows the empty slot, which takes no taps while the party has no leader.
    void Initialize(std::int64_t userGuardianId, const std::string& archive, std::string_view level,
                    std::string_view shield, bool hasNoLeader);
    // Only the filled slot knows the long press.
    void InitializeOnClick(Callback<> tap, Callback<> longPress);

    // No caller yet.
    void SetButtonActive(bool active);

    void OnCreate() override { parts = BindParts<Parts>(GetNode()); }

    struct Parts {
        Part<Button> filled{"Guardian"};
        Part<Node> title{"Title"};
        Part<Node> base{"AreaBase"};
        Part<Image> picture{"GuardianImage"};
        Part<Text> level{"LvText2"};
        Part<Text> shield{"SLDText"};
        Part<Button> empty{"Empty"};
    };

private:
    Parts parts;
};

} // namespace orvane
