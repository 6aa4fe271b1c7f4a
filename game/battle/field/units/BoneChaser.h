#pragma once

#include "engine/scene/Node.h"

#include <functional>

namespace orvane {

// Keeps things on the bones of the skeleton on its own node. A follower that is destroyed is forgotten; the others go
// with the chaser.
class BoneChaser : public Component {
public:
    // Places a follower, given the bone's position now and when the follower was added, around the skeleton's pivot.
    using ChaseCallback = std::function<void(Node& follower, Vec2 position, Vec2 basePosition)>;

    // Without a callback the follower stands on the bone, wherever it hangs in the tree.
    void AddChaser(Node& follower, std::string boneName, ChaseCallback callback = nullptr);
    // No caller yet. Shows or hides all followers.
    void SetActive(bool isActive);

    // Of a bone that the skeleton lacks: its pivot, and 1.
    Vec2 GetBonePos(std::string_view boneName) const;
    Vec2 GetBoneScale(std::string_view boneName) const;

    void Follow();
    void OnDestroy() override;

private:
    struct Chaser {
        Handle<Node> follower;
        std::string boneName;
        ChaseCallback callback;
        Vec2 basePosition;
    };

    std::vector<Chaser> chasers;
};

} // namespace orvane
