#pragma once

#include "engine/scene/Component.h"

namespace orvane {

// Sucks the older particles of its node's system into a target, with a swirl. Without a target nothing moves.
class ObjectParticleMove : public Component {
public:
    void SetTarget(Handle<Node> value) { target = value; }

    void Read(const Attributes& attributes) override;
    void OnUpdate() override;

private:
    Handle<Node> target;
    float suctionTime = 0.5f; // The share of its life after which a particle is pulled.
    float power = 5;          // The length of the swirl's step.
    float ease = 0.2f;        // The share of the way that is covered each frame.
};

} // namespace orvane
