#pragma once

#include "engine/scene/Component.h"

#include <span>

namespace orvane {

namespace api {
struct UserQuestMission;
}

// The board that opens a quest: its name, and its missions with those marked that are done.
class QuestMapTitle : public Component {
public:
    // Empty without missions, for they are what names the quest.
    static Handle<QuestMapTitle> Create(Node& canvas, std::span<const api::UserQuestMission> missions);
    // Stays long enough to be read, then goes and removes itself.
    Routine Leave();

private:
    void Fill(std::span<const api::UserQuestMission> missions);
};

} // namespace orvane
