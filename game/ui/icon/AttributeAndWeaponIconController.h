#pragma once

#include "engine/scene/Component.h"

namespace orvane {

// A character's weapon mark on the round of its attribute: the parts "WeaponPictoIcon" and "AttributeWeaponIcon".
class AttributeAndWeaponIconController : public Component {
public:
    void SetAttributeAndWeaponTypeIconImage(int attribute, int weaponCategory);
};

} // namespace orvane
