#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/ui/list/ListFilter.h"

namespace orvane {

class GuardianData;

// One card of the guardian list. For a guardian in both a quest party and a PvP party, the badge changes each second.
class GuardianSimple : public Component {
public:
    void Show(const GuardianData& guardian, ListUse use);
    // The card that takes the party's guardian out.
    void ShowRemoveEntry(std::int64_t userGuardianId);

    void OnCreate() override { parts = BindParts<Parts>(GetNode()); }
    void OnUpdate() override;

    struct Parts {
        Part<Node> background{"Background"};
        Part<Node> removeBackground{"SelectGuardianBackground"};
        Part<Image> picture{"GuardianThumbnail"};
        Part<Image> attribute{"AttributeIcon"};
        Part<Image> attributeSign{"AttributePictIcon"};
        Part<Image> badge{"PartySelect"};
        Part<Text> name{"GuardianName"};
        Part<Text> level{"GuardianLevel"};
        Part<Node> newMark{"NewIconPanel"};
    };

private:
    void ShowBadge();

    Parts parts;
    std::vector<SpritePtr> badges;
    float badgeSeconds = 0;
};

} // namespace orvane
