/*
 * Moves nodes along with the bones of a skeleton. AddChaser stores a follower with the bone's
 * position at that moment, and each Follow reads the bone again and either hands both positions to
 * the callback or places the follower itself.
 */
#include "game/battle/field/units/BoneChaser.h"

#include "engine/draw/Skeleton.h"

namespace orvane {
namespace {

const Skeleton::Bone* FindBone(const Node& model, std::string_view name) {
    const Handle<Skeleton> skeleton = model.Get<Skeleton>();
    return skeleton ? skeleton->FindBone(name) : nullptr;
}

} // namespace

void BoneChaser::AddChaser(Node& follower, std::string boneName, ChaseCallback callback) {
    const Vec2 basePosition = GetBonePos(boneName);
    chasers.push_back({follower, std::move(boneName), std::move(callback), basePosition});
    // Places the new follower at once, not only at the next regular Follow.
    Follow();
}

void BoneChaser::SetActive(bool isActive) {
    for (const Chaser& chaser : chasers)
        if (chaser.follower) chaser.follower->SetActive(isActive);
}

Vec2 BoneChaser::GetBonePos(std::string_view boneName) const {
    const Skeleton::Bone* bone = FindBone(GetNode(), boneName);
    return bone ? bone->transform.origin : Vec2{};
}

Vec2 BoneChaser::GetBoneScale(std::string_view boneName) const {
    const Skeleton::Bone* bone = FindBone(GetNode(), boneName);
    return bone ? bone->scale : Vec2{1, 1};
}

void BoneChaser::Follow() {
    std::erase_if(chasers, [](const Chaser& chaser) { return !chaser.follower; });
    // A callback must not add a chaser, since the list could move in memory during this loop.
    for (const auto& [follower, boneName, callback, basePosition] : chasers) {
        const Vec2 position = GetBonePos(boneName);
        if (callback)
            callback(*follower, position, basePosition);
        else
            follower->SetWorldPosition(GetNode().WorldTransform().Apply(position));
    }
}

void BoneChaser::OnDestroy() {
    // The list is emptied first, so nothing that runs during the destruction finds the old
    // followers in it.
    for (const Chaser& chaser : std::exchange(chasers, {}))
        if (chaser.follower) chaser.follower->Destroy();
}

} // namespace orvane
