/*
 * Each frame, pulls the particles that have passed a share of their life towards a target node.
 * Positions go from the system's space into the canvas, where the target's place is taken as well,
 * are shifted there, and return through the inverse transform.
 */
#include "game/ui/particles/ObjectParticleMove.h"

#include "engine/draw/Camera.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Pace.h"

namespace orvane {

namespace {

const auto objectParticleMoveElement = ElementType::Behaviour<ObjectParticleMove>("ObjectParticleMove");

// The unit vector across `way` on the side to which `axis` leans; zero when the two are in line.
Vec2 Across(Vec2 way, Vec2 axis) {
    const float side = way.x * axis.y - way.y * axis.x;
    // Also catches a `way` of length zero, which would divide by zero below.
    if (side == 0) return {};
    return Vec2{-way.y, way.x} * (std::copysign(1.f, side) / way.Length());
}

} // namespace

void ObjectParticleMove::Read(const Attributes& attributes) {
    target = attributes.Part("target");
    suctionTime = attributes.Float("suctionTime", suctionTime);
    power = attributes.Float("power", power);
    ease = attributes.Float("ease", ease);
}

void ObjectParticleMove::OnUpdate() {
    const Handle<ParticleSystem> system = GetNode().Get<ParticleSystem>();
    // The step below is one per frame and knows no elapsed time, so a pace of 0 has to be stopped
    // here.
    if (!target || !system || Pace::Of(GetNode()) == 0) return;

    const Transform toCanvas = ViewOf(GetNode()) * GetNode().WorldTransform();
    const Transform toSystem = toCanvas.Inverse();
    const Vec2 goal = LocalToCanvas(*target);
    for (Particle& particle : system->Particles()) {
        // Runs from 0 at birth to 1 at death: 0.5 seconds left of 2 give 0.75.
        const float age = 1 - particle.remainingLife / particle.startLife;
        if (age <= suctionTime) continue;
        const Vec2 place = toCanvas.Apply(particle.position);
        // The swirl fades with age: at age 0.75 and power 5 its step is 0.25 * 5 = 1.25 long.
        const Vec2 swirl = Across(goal - place, goal - toCanvas.origin) * ((1 - age) * power);
        particle.position = toSystem.Apply(Lerp(place + swirl, goal, ease));
    }
}

} // namespace orvane
