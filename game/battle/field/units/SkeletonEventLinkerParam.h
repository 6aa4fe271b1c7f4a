#pragma once

#include "engine/base/Geometry.h"
#include "engine/scene/Component.h"

#include <string>
#include <vector>

namespace orvane {

// What a model does in a battle besides its motions: the effects and sounds of their numbered events, and how it
// fights.
//
//     <SkeletonEventLinks reach="220" hit="HitSlash">
//       <Link type="effect" numbers="1 2" path="AttackSword" offset="160 210"/>
//       <Link type="se" numbers="1 2" path="se_2100_010_battle_at_swing"/>
//     </SkeletonEventLinks>
class SkeletonEventLinkerParam : public Component {
public:
    enum class TargetType { Mine, Enemy };

    struct EventLinkerParam {
        std::string type; // "effect" or "se"
        int id = 0;
        TargetType target = TargetType::Mine;
        std::string path; // The effect's template, or the cue.
        Vec2 offset;      // In the model's own units, looking right.
    };

    // The first of that type and number, whichever motion plays; null when there is none.
    const EventLinkerParam* GetEventLinkerParam(std::string_view type, int id) const;

    float scale = 0.62f; // Of the model on the field.
    float reach = 0;     // It leaps to this distance from its target to strike; with 0 it strikes from where it stands.
    std::string hit;     // An effect that its weapon leaves on those it hits.

    void Read(const Attributes& attributes) override;

private:
    std::vector<EventLinkerParam> links;
};

} // namespace orvane
