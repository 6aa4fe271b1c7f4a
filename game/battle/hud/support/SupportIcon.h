#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "game/ui/Button.h"

namespace orvane {

// One support member on the support panel: a face in a ring that charges. It is dim while it charges, and lit and
// blinking when the member is ready.
class SupportIcon : public Component {
public:
    struct Member {
        SpritePtr face;
        int actionType = 0; // SUPPORT_ACTION_TYPE
        bool isHelper = false;
    };

    explicit SupportIcon(Member member) : member(std::move(member)) {}

    void SetMaxCoolDown(int count) { maxCoolDown = count; }
    void SetCoolDown(int count) { coolDown = count; }

    void Standby();
    void Action();
    void ActionEnd();
    bool IsStandby() const { return standby; }

    // Whether the panel lets it be tapped; it must be ready as well.
    void SetEnable(bool value);
    Button& GetButton() const { return *parts.button; }

    void OnCreate() override;
    void OnUpdate() override;

    struct Parts {
        Part<Button> button{"Button"};
        Part<Image> frame{"CharacterIconBase"};
        Part<Image> face{"CharacterIcon"};
        Part<Image> gauge{"CharacterIconGauge"};
        Part<Image> blink{"supportStandby"};
        Part<Image> kind{"ActionType"};
        Part<Node> helperLabel{"helperText"};
    };

private:
    void SetStandby(bool value);
    void SetLit(bool lit);

    Member member;
    Parts parts;
    int maxCoolDown = 100;
    int coolDown = 0;
    bool standby = false;
    bool tappable = false;
};

} // namespace orvane
