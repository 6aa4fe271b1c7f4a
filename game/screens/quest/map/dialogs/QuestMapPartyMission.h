#pragma once

#include "engine/scene/Component.h"

#include <span>

namespace orvane {

namespace api {
struct UserQuestMission;
}

// The first three of a quest's missions, each with a star that is lit once it is done. Without any it is hidden.
class QuestMapPartyMission : public Component {
public:
    void Initialize(std::span<const api::UserQuestMission> missions);
};

} // namespace orvane
