/*
 * Moves particles by hand, on top of what their systems do. ObjectParticleMove pulls those past a
 * certain age towards a target. ParticleOrbitalTracking numbers the particles of a burst, lets
 * them fly, stops them, and then steers them home along curved paths. Its first system leads, and
 * the others copy the positions from the shared flights, matched by the particles' seeds.
 */
#include "game/ui/Particles.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/draw/Camera.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Pace.h"

#include <numbers>

namespace orvane {
namespace {

const auto objectParticleMoveElement = ElementType::Behaviour<ObjectParticleMove>("ObjectParticleMove");
const auto trackingElement = ElementType::Behaviour<ParticleOrbitalTracking>("ParticleOrbitalTracking");
const auto paramElement = ElementType::Behaviour<ParticleOrbitalTrackingParam>("ParticleOrbitalTrackingParam");

constexpr float pi = std::numbers::pi_v<float>;
constexpr float aheadWithin = pi / 3;

// The unit vector across `way` on the side to which `axis` leans; zero when the two are in line.
Vec2 Across(Vec2 way, Vec2 axis) {
    // The sign of the cross product tells the side. For a way of (1, 0) and an axis of (0, 1) it
    // is 1, and the result is (0, 1). A way of zero length also gives 0, so the division below is
    // never by zero.
    const float side = way.x * axis.y - way.y * axis.x;
    if (side == 0) return {};
    return Vec2{-way.y, way.x} * (std::copysign(1.f, side) / way.Length());
}

float FrameSeconds() {
    return 1.f / Clock::StepsPerSecond();
}

float AngleOf(Vec2 way) {
    return std::atan2(way.y, way.x);
}

// The shorter turn from one direction to another; positive is counter-clockwise.
float TurnBetween(float from, float to) {
    // The remainder lies between -pi and pi. From 3 to -3 the plain difference is -6, but the
    // shorter turn is about 0.28.
    return std::remainder(to - from, 2 * pi);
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
    if (!target || !system || Pace::Of(GetNode()) == 0) return;

    // The goal is known in canvas space, so each particle is taken there, moved, and brought back
    // into the system's own space.
    const Transform toCanvas = ViewOf(GetNode()) * GetNode().WorldTransform();
    const Transform toSystem = toCanvas.Inverse();
    const Vec2 goal = LocalToCanvas(*target);
    for (Particle& particle : system->Particles()) {
        // Runs from 0 at birth to 1 at the end of the particle's life.
        const float age = 1 - particle.remainingLife / particle.startLife;
        if (age <= suctionTime) continue;
        const Vec2 place = toCanvas.Apply(particle.position);
        // The sideways push fades as the particle ages: with a power of 2 it is 0.5 at an age of
        // 0.75 and nothing at the end.
        const Vec2 swirl = Across(goal - place, goal - toCanvas.origin) * ((1 - age) * power);
        // `ease` is the share of the remaining way covered by one update: 0.1 leaves nine tenths
        // of it.
        particle.position = toSystem.Apply(Lerp(place + swirl, goal, ease));
    }
}

void ParticleOrbitalTrackingParam::Read(const Attributes& attributes) {
    startToStopSecPerLifetime = attributes.Float("stopAt", startToStopSecPerLifetime);
    stopToTurnSecPerLifetime = attributes.Float("rest", stopToTurnSecPerLifetime);
    turnAccelSpeedSlope = attributes.Float("acceleration", turnAccelSpeedSlope);
    accelAngleLossRate = attributes.Float("turnLoss", accelAngleLossRate);
    moveToPos = attributes.Vector("to");
    moveToPosObject = attributes.Part("target");
}

void ParticleOrbitalTracking::SetMoveToPos(Vec2 position) {
    // Holds only while there is no target node, since FollowTarget overwrites the position from
    // that node at each update.
    Param().moveToPos = position;
}

void ParticleOrbitalTracking::SetMoveToPos(Node& target) {
    Param().moveToPosObject = target;
}

void ParticleOrbitalTracking::OnStart() {
    systems = GetNode().GetAllBelow<ParticleSystem>();
    // NumberParticles writes its own numbers into the seeds, so systems with automatic seeds are
    // left out.
    std::erase_if(systems, [](const auto& system) { return system->HasAutoSeed(); });
}

void ParticleOrbitalTracking::OnUpdate() {
    const float pace = Pace::DeltaTime(GetNode()) / FrameSeconds();
    if (finished || pace <= 0) return;
    age += FrameSeconds();
    if (flights.empty()) NumberParticles();
    // Flights exist only if there is at least one system, so past this point `systems.front()` is
    // valid.
    if (flights.empty()) return;

    FollowTarget();
    for (const auto& system : systems) {
        for (Particle& particle : system->Particles()) {
            if (particle.seed >= flights.size()) continue; // Born after the burst.
            Flight& flight = flights[particle.seed];
            // The leader is first in the list, so the positions it stores here are already those
            // of this update when the other systems copy them.
            if (system == systems.front()) {
                Lead(particle, flight, pace);
                flight.position = particle.position;
            } else {
                particle.position = flight.position;
            }
        }
    }

    finished = systems.front()->Particles().empty();
    if (finished)
        for (const auto& system : systems) system->Stop();
}

ParticleOrbitalTrackingParam& ParticleOrbitalTracking::Param() const {
    return GetNode().GetOrAdd<ParticleOrbitalTrackingParam>();
}

void ParticleOrbitalTracking::NumberParticles() {
    for (const auto& system : systems) {
        if (system->Particles().empty()) return;
        ageAtBurst = age;
        // Numbering starts again at 0 for each system, so that particles of the same rank in
        // different systems share one flight.
        flights.clear();
        for (Particle& particle : system->Particles()) {
            particle.seed = static_cast<std::uint32_t>(flights.size());
            flights.push_back({.lifeSeconds = particle.startLife, .position = particle.position});
        }
    }
}

void ParticleOrbitalTracking::FollowTarget() {
    ParticleOrbitalTrackingParam& param = Param();
    // Without a target, a node of this name is looked for at each update until one is found.
    if (!param.moveToPosObject) param.moveToPosObject = GetNode().Find("moveToPosObject");
    if (param.moveToPosObject)
        param.moveToPos = CanvasToLocal(systems.front()->GetNode(), LocalToCanvas(*param.moveToPosObject));
}

void ParticleOrbitalTracking::Lead(Particle& particle, Flight& flight, float pace) {
    const ParticleOrbitalTrackingParam& param = Param();
    // Both phases are shares of the particle's life. With a life of 2 seconds and shares of 0.25
    // each, it stops at 0.5 seconds and sets off at 1.
    if (!flight.stopped && age >= flight.lifeSeconds * param.startToStopSecPerLifetime) {
        particle.velocity = {};
        particle.spin = 0;
        flight.stopped = true;
    }
    if (age < flight.lifeSeconds * (param.startToStopSecPerLifetime + param.stopToTurnSecPerLifetime)) return;

    const Vec2 way = param.moveToPos - particle.position;
    if (!flight.homing) SetOff(flight, way);
    // Whatever is within two steps of the target counts as arrived, because a further step could
    // carry it past and make it circle.
    if (!flight.arrived && way.Length() <= 2 * flight.speed) {
        flight.arrived = true;
        ++arrivals;
    }
    if (flight.arrived) {
        // Set again at each update, so that an arrived particle stays on a target that moves.
        particle.position = param.moveToPos;
        return;
    }
    particle.position += Vec2{std::cos(flight.angle), std::sin(flight.angle)} * (pace * flight.speed);
    Steer(flight, param.moveToPos - particle.position, pace);
}

// The speed is such that a straight flight would take 60 % of the particle's life.
void ParticleOrbitalTracking::SetOff(Flight& flight, Vec2 way) const {
    // With 2 seconds left and 30 steps a second this gives 36 frames. The lower bound of 1 keeps
    // the divisions below valid for a particle with no time left.
    const float frames = std::max(1.f, (flight.lifeSeconds - ageAtBurst) / FrameSeconds() * 0.6f);
    flight.homing = true;
    // The random start direction spreads the particles out before they curve in.
    flight.angle = Random::Range(0.f, 2 * pi);
    flight.acceleration = Param().turnAccelSpeedSlope * way.Length() / frames / frames;
    // The start is slowed by what the acceleration will add. Over a way of 360 in 36 frames with a
    // slope of 1, the speed grows from 5 to 15 and still averages 10 a frame.
    flight.speed = way.Length() / frames - 0.5f * frames * flight.acceleration;

    const float offCourse = std::abs(TurnBetween(flight.angle, AngleOf(way)));
    // Meant to finish the turn within 40 % of the flight, and up to a quarter faster the further
    // off course it starts. A half turn with 36 frames gives about 0.27 radians a frame.
    flight.turnRate = flight.startTurnRate = offCourse / (0.4f * frames) * (offCourse / pi * 0.25f + 1);
}

void ParticleOrbitalTracking::Steer(Flight& flight, Vec2 way, float pace) const {
    const float turn = TurnBetween(flight.angle, AngleOf(way));
    const bool ahead = std::abs(turn) <= aheadWithin;
    // Beyond 60 degrees off the target the turn rate goes back to its starting value. Within them
    // it is cut at each update: at a pace of 1, a loss of 0.1 takes 0.2 down to 0.18.
    flight.turnRate = ahead ? flight.turnRate * (1 - Param().accelAngleLossRate) / pace : flight.startTurnRate;
    flight.speed += pace * flight.acceleration;
    // The turn is capped at the angle still missing, so the particle does not swing past the
    // direction of the target.
    flight.angle += std::copysign(std::min(std::abs(turn), flight.turnRate), turn);
}

} // namespace orvane
