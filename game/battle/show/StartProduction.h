#pragma once

#include "engine/scene/Node.h"

namespace orvane {

// The enemies' entrance. The opening's template moves three placeholders with name plates; the places on which the
// real enemies stand follow them, in front of the dimmed field, and stay where they are when the template goes.
class StartProduction : public Component {
public:
    struct Entrant {
        Handle<Node> slot;
        std::string name;
        Vec2 position;   // Of its record.
        float scale = 0; // 0 leaves it to the number of enemies.
    };
    // A co-op battle counts as a boss stage.
    struct Kind {
        bool isBoss = false;
        bool isPvP = false;
    };

    // Only the first three take part.
    StartProduction(std::vector<Entrant> enemies, Kind kind);

    void OnCreate() override;
    void OnUpdate() override;
    void OnDestroy() override;

private:
    void Place(Node& placeholder, std::size_t index) const;

    std::vector<Entrant> enemies;
    std::vector<Handle<Node>> placeholders;
    Kind kind;
};

} // namespace orvane
