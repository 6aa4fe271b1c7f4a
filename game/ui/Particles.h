#pragma once

#include "engine/base/Geometry.h"
#include "engine/scene/Component.h"

#include <vector>

namespace orvane {

class ParticleSystem;
struct Particle;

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

// How the particles of an effect home in; `<ParticleOrbitalTrackingParam>` on the effect's root.
class ParticleOrbitalTrackingParam : public Component {
public:
    void Read(const Attributes& attributes) override;

    float startToStopSecPerLifetime = 0.3f; // The share of its life after which a particle stops.
    float stopToTurnSecPerLifetime = 0;     // The further share of its life after which it sets off.
    float turnAccelSpeedSlope = 0.3f;
    float accelAngleLossRate = 0.08f; // Of the turn rate, each frame in which the target lies ahead.
    Vec2 moveToPos;                   // Around the effect's pivot.
    Handle<Node> moveToPosObject;     // While there is one, `moveToPos` follows it.
};

// Lets one burst of particles fly out, stop, set off at random and curve into a target, as the sparks of a treasure box
// do. It steers the systems at and below its node that have a fixed seed: the first leads, and the particles of the
// others ride on those of the first. Without a target it takes the part "moveToPosObject", if there is one.
class ParticleOrbitalTracking : public Component {
public:
    void SetMoveToPos(Vec2 position);
    void SetMoveToPos(Node& target);

    int ParticleGoalCount() const { return arrivals; }
    bool IsFinish() const { return finished; }

    void OnStart() override;
    void OnUpdate() override;

private:
    // One particle's way. Angles are in radians; speeds count per frame.
    struct Flight {
        float lifeSeconds = 0;
        float angle = 0;
        float speed = 0;
        float acceleration = 0;
        float turnRate = 0;
        float startTurnRate = 0;
        Vec2 position;
        bool stopped = false;
        bool homing = false;
        bool arrived = false;
    };

    ParticleOrbitalTrackingParam& Param() const;
    void NumberParticles();
    void FollowTarget();
    void Lead(Particle& particle, Flight& flight, float pace);
    void SetOff(Flight& flight, Vec2 way) const;
    void Steer(Flight& flight, Vec2 way, float pace) const;

    std::vector<Handle<ParticleSystem>> systems;
    std::vector<Flight> flights; // A particle's seed is its index here.
    float age = 0;               // Seconds.
    float ageAtBurst = 0;
    int arrivals = 0;
    bool finished = false;
};

} // namespace orvane
