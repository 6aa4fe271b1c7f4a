#pragma once

#include "engine/draw/Drawable.h"
#include "engine/draw/Sprite.h"

#include <span>
#include <vector>

namespace orvane {

struct Particle {
    Vec2 position; // Around the pivot of its system's node.
    Vec2 velocity; // Units a second.
    float rotation = 0;
    float spin = 0; // Degrees a second.
    float size = 0; // Its width.
    Color color;
    std::uint32_t seed = 0; // A random number at birth; free for whoever steers the particle.
    float startLife = 0;    // Seconds.
    float remainingLife = 0;
};

// How a system gives birth to particles and how they change. A `Vec2` that is a range holds its least and its most.
struct ParticleSettings {
    SpritePtr sprite; // Without one, a soft round spot.
    float delay = 0;
    float duration = 1; // Seconds of one pass of emission.
    bool loop = false;
    int burst = 0;  // Particles at the start of each pass.
    float rate = 0; // Particles a second during each pass.
    int limit = 500;

    Vec2 area;   // The size of the box in which they are born.
    Vec2 radius; // How far from there they appear, in their direction.
    Vec2 direction{0, 360};
    Vec2 speed{100, 100};
    Vec2 life{1, 1};
    Vec2 size{16, 16};
    Vec2 rotation;
    Vec2 spin;
    bool aligned = false; // Its rotation at birth counts from its direction.
    Color startColor;

    Vec2 gravity;
    float drag = 0;     // The speed falls by e^-drag a second.
    float endScale = 1; // Of its size, at the end of its life.
    Color endTint;      // Multiplies its colour, fully at the end of its life.
    float fadeIn = 0;   // Shares of its life.
    float fadeOut = 0.3f;
};

// Emits small sprites, moves them and lets them die. It plays from the beginning whenever it becomes active.
// Playing, stopping, pausing and the question whether it is alive take in the systems below its node.
class ParticleSystem : public Drawable {
public:
    ParticleSystem();

    // Goes on after a pause; a stopped or ended system begins again.
    void Play();
    // Ends the emission; the live particles live on.
    void Stop();
    // Nothing moves or ages until `Play`.
    void Pause();
    void Clear();
    // Whether a particle lives or one is still to come.
    bool IsAlive() const;

    // Of this system alone. `Advance` lets time pass out of turn: a new system shows nothing until some has.
    void Advance(float seconds);
    bool IsBusy() const { return IsActive() && (emitting || !particles.empty()); }
    ParticleSettings& Settings() { return settings; }
    void SetLoop(bool loop) { settings.loop = loop; }
    void SetStartColor(Color color) { settings.startColor = color; }
    // The live particles, oldest first, to read and to write. The view holds until the system's next update.
    std::span<Particle> Particles() { return particles; }
    // False when the template gives a `seed`, with which every run looks the same.
    bool HasAutoSeed() const { return !fixedSeed; }

    void Read(const Attributes& attributes) override;
    void OnEnable() override;
    void OnUpdate() override;
    void Draw(Painter& painter) override;

private:
    void Begin();
    void Age(float seconds);
    void Emit(float seconds);
    void GiveBirth(int count);
    float Pick(Vec2 range);
    std::uint32_t NextRandom();

    ParticleSettings settings;
    std::vector<Particle> particles;
    std::optional<std::uint32_t> fixedSeed;
    std::uint32_t random = 1;
    float passTime = 0;
    float owed = 0; // The part of a particle that the rate has earned.
    bool playsWhenEnabled = true;
    bool emitting = false;
    bool burstDue = false;
    bool paused = false;
};

} // namespace orvane
