/*
 * Simulates small sprites and paints them as quads. An update first counts the live particles into
 * the Crowd that the systems share; then Advance ages the old ones and lets Emit turn the elapsed
 * time into births. GiveBirth holds those to the system's own limit and to the shared total. Begin
 * resets the clock, the debt of births and the random state together, so a fixed seed yields the
 * same sequence of numbers in each run.
 */
#include "engine/draw/ParticleSystem.h"

#include "engine/base/Clock.h"
#include "engine/base/Services.h"
#include "engine/draw/Painter.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Pace.h"

namespace orvane {
namespace {

const auto particleSystemElement = ElementType::Part<ParticleSystem>("Particles");

constexpr int mostParticles = 1000;
constexpr std::size_t mostTogether = 20'000; // Of all systems. The sample's fullest frames have some hundred.

// Particles are only looks, so they draw nothing from `Random`: an effect must not change how a battle goes.
struct ParticleSeeds {
    std::uint32_t next = 0;
};

// The particles of the systems that have had their turn in this frame.
struct Crowd {
    void Add(std::size_t more) {
        if (std::exchange(frame, Clock::FrameCount()) != Clock::FrameCount()) count = 0;
        count += more;
    }

    std::int64_t frame = 0;
    std::size_t count = 0;
};

struct SoftSpot {
    SoftSpot() {
        constexpr int side = 48;
        Bitmap bitmap(side, side);
        for (int y = 0; y < side; ++y) {
            for (int x = 0; x < side; ++x) {
                const Vec2 fromMiddle = Vec2{x + 0.5f, y + 0.5f} / (side / 2) - Vec2{1, 1};
                // Beyond the circle the value would be negative, and squaring it below would light
                // the corners up again.
                const float light = std::max(1 - fromMiddle.SquaredLength(), 0.f);
                bitmap.Set(x, y, Color{}.WithAlpha(light * light));
            }
        }
        sprite = Sprite::FromBitmap(std::move(bitmap), "spot");
    }

    SpritePtr sprite;
};

Color ColorAt(const Particle& particle, float age, const ParticleSettings& settings) {
    const auto& [r, g, b, a] = settings.endTint;
    Color tint{Lerp(1.f, r, age), Lerp(1.f, g, age), Lerp(1.f, b, age), Lerp(1.f, a, age)};
    // Age runs from 0 at birth to 1 at death. With a fadeOut of 0.3, an age of 0.85 gives 0.15 /
    // 0.3, half the alpha. A share of 0 fails its test for these ages, so nothing is divided by
    // zero.
    if (age < settings.fadeIn) tint.a *= age / settings.fadeIn;
    if (1 - age < settings.fadeOut) tint.a *= (1 - age) / settings.fadeOut;
    return particle.color * tint;
}

} // namespace

ParticleSystem::ParticleSystem() {
    SetCatchesTouches(false);
}

void ParticleSystem::Play() {
    // Clears the pause first: a paused system just goes on, and only one that was neither paused
    // nor emitting begins anew.
    for (const auto& system : GetNode().GetAllBelow<ParticleSystem>())
        if (!std::exchange(system->paused, false) && !system->emitting) system->Begin();
}

void ParticleSystem::Stop() {
    // Lifting the pause lets the particles of a paused system live out their time instead of
    // hanging still.
    for (const auto& system : GetNode().GetAllBelow<ParticleSystem>()) system->emitting = system->paused = false;
}

void ParticleSystem::Pause() {
    // An idle system isn't marked, since Play would then only lift the pause and not begin it.
    for (const auto& system : GetNode().GetAllBelow<ParticleSystem>())
        system->paused = system->emitting || !system->particles.empty();
}

void ParticleSystem::Clear() {
    for (const auto& system : GetNode().GetAllBelow<ParticleSystem>()) system->particles.clear();
}

bool ParticleSystem::IsAlive() const {
    return std::ranges::any_of(GetNode().GetAllBelow<ParticleSystem>(),
                               [](const Handle<ParticleSystem>& system) { return system->IsBusy(); });
}

void ParticleSystem::Read(const Attributes& attributes) {
    Drawable::Read(attributes);
    ParticleSettings& s = settings;
    s.sprite = Sprite::Named(attributes.String("sprite"));
    s.loop = attributes.Bool("loop", s.loop);
    s.aligned = attributes.Bool("aligned", s.aligned);
    s.burst = attributes.Int("burst", s.burst);
    s.limit = attributes.Int("limit", s.limit);
    if (s.limit > mostParticles) attributes.Report("limit", fmt::format("must be at most {}", mostParticles));
    s.limit = std::min(s.limit, mostParticles);
    s.startColor = attributes.GetColor("startColor", s.startColor);
    s.endTint = attributes.GetColor("endTint", s.endTint);
    const std::pair<const char*, float&> numbers[] = {
        {"delay", s.delay},       {"duration", s.duration}, {"rate", s.rate},      {"drag", s.drag},
        {"endScale", s.endScale}, {"fadeIn", s.fadeIn},     {"fadeOut", s.fadeOut}};
    for (const auto& [name, number] : numbers) number = attributes.Float(name, number);
    const std::pair<const char*, Vec2&> vectors[] = {
        {"area", s.area},  {"radius", s.radius},  {"direction", s.direction}, {"speed", s.speed},    {"life", s.life},
        {"width", s.size}, {"angle", s.rotation}, {"spin", s.spin},           {"gravity", s.gravity}};
    for (const auto& [name, vector] : vectors) vector = attributes.Vector(name, vector);

    playsWhenEnabled = attributes.Bool("play", playsWhenEnabled);
    if (attributes.Has("seed")) fixedSeed = attributes.Int("seed");
}

void ParticleSystem::OnEnable() {
    particles.clear();
    emitting = paused = false;
    if (playsWhenEnabled) Begin();
}

void ParticleSystem::OnUpdate() {
    Service<Crowd>().Add(particles.size());
    if (!paused && IsBusy()) Advance(Pace::DeltaTime(GetNode()));
}

void ParticleSystem::Advance(float seconds) {
    if (seconds <= 0) return;
    // Ageing comes first, so that newborns show up at their birthplace with their whole life
    // ahead.
    Age(seconds);
    if (emitting) Emit(seconds);
}

void ParticleSystem::Draw(Painter& painter) {
    const Sprite& sprite = settings.sprite ? *settings.sprite : *Service<SoftSpot>().sprite;
    // Half the shape at width 1: a sprite of 64 by 32 gives 0.5 by 0.25, so a newborn of size 16
    // is drawn 16 by 8.
    const Vec2 halfShape = sprite.Size() / (2 * sprite.Size().x);
    for (const Particle& particle : particles) {
        const float age = particle.startLife > 0 ? 1 - particle.remainingLife / particle.startLife : 1;
        const Vec2 half = halfShape * (particle.size * Lerp(1.f, settings.endScale, age));
        painter.SetPlane(Transform::From(particle.position, particle.rotation));
        painter.DrawSprite(sprite, {-half, half}, ColorAt(particle, age, settings) * GetColor());
    }
}

void ParticleSystem::Begin() {
    random = fixedSeed ? *fixedSeed : ++Service<ParticleSeeds>().next;
    passTime = -settings.delay;
    owed = 0;
    emitting = burstDue = true;
}

void ParticleSystem::Age(float seconds) {
    // One factor for the step: with a drag of 1, half a second keeps about 0.61 of the speed.
    // Being exponential, it lets two short steps take as much as one long one.
    const float keptSpeed = std::exp(-settings.drag * seconds);
    for (Particle& particle : particles) {
        particle.remainingLife -= seconds;
        particle.velocity = (particle.velocity + settings.gravity * seconds) * keptSpeed;
        particle.position += particle.velocity * seconds;
        particle.rotation += particle.spin * seconds;
    }
    // Keeps the order of the rest, which Particles promises to be oldest first.
    std::erase_if(particles, [](const Particle& particle) { return particle.remainingLife <= 0; });
}

void ParticleSystem::Emit(float seconds) {
    // Time spent in the delay earns nothing: from -0.02 a step of 0.05 reaches 0.03, and only
    // those 0.03 seconds count.
    const float before = std::max(std::exchange(passTime, passTime + seconds), 0.f);
    if (passTime <= 0) return;
    if (std::exchange(burstDue, false)) GiveBirth(settings.burst);

    // The fraction is carried over: a rate of 30 at 60 updates a second earns 0.5 each time, so
    // one is born at every second update. The last step of a single pass counts only up to the
    // duration.
    owed += settings.rate * ((settings.loop ? passTime : std::min(passTime, settings.duration)) - before);
    const float due = std::floor(owed);
    owed -= due;
    // Clamped before the conversion, since a float too large for an int has no defined result.
    // Births beyond the limit are dropped, not owed.
    GiveBirth(int(std::clamp(due, 0.f, std::max(float(settings.limit), 0.f))));

    if (passTime >= settings.duration && settings.loop) {
        // Keeps the overshoot: 2.3 seconds into a pass of 1 become 0.3, with one burst due at the
        // next step, not two. With a duration of 0, fmod would give no number.
        passTime = settings.duration > 0 ? std::fmod(passTime, settings.duration) : 0;
        burstDue = true;
    } else if (!settings.loop && (passTime >= settings.duration || settings.rate <= 0)) {
        emitting = false;
    }
}

void ParticleSystem::GiveBirth(int count) {
    Crowd& crowd = Service<Crowd>();
    for (; count > 0 && std::ssize(particles) < settings.limit && crowd.count < mostTogether; --count) {
        crowd.Add(1);
        // The order of the picks is part of a seeded run: moving or adding one changes the numbers
        // that the later ones get.
        const float direction = Pick(settings.direction);
        const Vec2 outward = Transform::From({}, direction).xAxis;
        const Vec2 inArea = Vec2{Pick({-0.5f, 0.5f}), Pick({-0.5f, 0.5f})} * settings.area;
        const float life = Pick(settings.life);
        particles.push_back({.position = inArea + outward * Pick(settings.radius),
                             .velocity = outward * Pick(settings.speed),
                             .rotation = Pick(settings.rotation) + (settings.aligned ? direction : 0),
                             .spin = Pick(settings.spin),
                             .size = Pick(settings.size),
                             .color = settings.startColor,
                             .seed = NextRandom(),
                             .startLife = life,
                             .remainingLife = life});
    }
}

float ParticleSystem::Pick(Vec2 range) {
    // The upper 24 bits fit a float exactly, so the share stays below 1; all 32 could round up to
    // it.
    return Lerp(range.x, range.y, float(NextRandom() >> 8) / (1 << 24));
}

// A counter, well stirred: neighbouring seeds give unrelated runs.
std::uint32_t ParticleSystem::NextRandom() {
    std::uint32_t bits = random += 0x9E3779B9u;
    bits = (bits ^ bits >> 16) * 0x85EBCA6Bu;
    bits = (bits ^ bits >> 13) * 0xC2B2AE35u;
    return bits ^ bits >> 16;
}

} // namespace orvane
