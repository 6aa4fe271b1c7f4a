#pragma once

#include "engine/scene/Component.h"

namespace orvane {

namespace api {
struct HelperUserCharacter;
}

// The helper who has come along: whose character it is, its leader skill, and who of the two players follows whom.
class QuestMapRentalUnit : public Component {
public:
    void Initialize(const api::HelperUserCharacter& helper);
};

} // namespace orvane
