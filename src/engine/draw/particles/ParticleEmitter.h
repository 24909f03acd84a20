#pragma once

#include <glm/glm.hpp>
#include <random>

#include "engine/data/Forms.h"
#include "engine/draw/Icon.h"
#include "engine/world/Placement.h"

class Object;

/// Creates and moves particles: many small icons or shapes that fly away from an object and fade. Derived classes draw
/// them in the arena (ParticleView) or on a canvas (Particles).
class ParticleEmitter {
public:
    enum class Shape { Spark, Ball, Glow, Ring };
    virtual ~ParticleEmitter() = default;

    float duration = 1;  ///< duration of one run, in seconds
    bool loop = false;
    bool playsAtOnce = true;  ///< starts whenever the component is enabled
    int burst = 0;            ///< number of particles that are created at the beginning of each run
    float rate = 0;           ///< number of particles that are created each second
    float headStart = 0;      ///< seconds simulated at the start, so that for example snow fills the sky at once
    float simulationSpeed = 1;
    bool emits = true;      ///< false: the run continues, but no new particles are created
    bool realTime = false;  ///< uses real time, so the particles move while the game's clock is stopped

    // Each particle gets a random value between the two numbers.
    glm::vec2 life{0.3f, 0.6f}, speed{2, 5};
    glm::vec2 scale{0.1f, 0.2f};  ///< size of the particle, in units
    glm::vec2 spin{0};            ///< degrees a second; if not 0, particles also start at a random angle
    float endScale = 0;           ///< size at the end of the particle's life, as a part of its first size
    float fadeIn = 0;             ///< part of the particle's life in which it fades in
    float radius = 0;             ///< particles start at most this far from the object
    glm::vec3 area{0};            ///< particles start at a random point in a box of this size around the object
    glm::vec3 towards{0, 1, 0};   ///< direction in which the particles fly; rotated with the object
    float spread = 180;           ///< greatest angle between a particle's direction and `towards`; 180: any
    bool flat = false;            ///< particles fly in all directions along the ground; `towards` is ignored
    bool rim = false;             ///< particles start exactly at the distance `radius`
    float gravity = 0, drag = 0;
    std::vector<Colour> colours;
    Shape shape = Shape::Spark;
    std::vector<std::shared_ptr<Icon>> icons;  ///< drawn instead of the shape, multiplied with the colours
    bool lying = false;                        ///< icons are drawn flat on the ground

    /// Starts a new run of this emitter, and of all emitters on the children of its object.
    void Play();
    /// Stops creating particles. Existing ones continue, unless `clear` removes them.
    void Stop(bool clear = false);
    void Halt() { Stop(); }
    /// True until the run has ended and its last particle has disappeared.
    bool IsPlaying() const { return running || !particles.empty(); }
    void Emit(int count);
    float Time() const { return time; }  ///< seconds since the start of the run
    /// Makes all existing particles fade and end within `seconds`.
    void SetRemainingLife(float seconds);

    struct Particle {
        glm::vec3 at, speed;
        float age, life, size;
        Colour colour;
        float turn = 0, spin = 0;
        const Icon* icon = nullptr;
    };
    /// All existing particles. Other code may change them, for example to control where they fly.
    std::vector<Particle> particles;

    FIELDS(ParticleEmitter, duration, loop, playsAtOnce, burst, rate, headStart, simulationSpeed, realTime, life, speed,
           scale, spin, endScale, fadeIn, radius, area, towards, spread, flat, rim, lying, gravity, drag, colours,
           shape, icons)
    CALLS(Play, Halt, Emit)

protected:
    virtual Object& Source() const = 0;
    /// Returns the position of the object, in the coordinates of the particles.
    virtual Placement Origin() const = 0;
    /// Returns a random direction in the cone around `towards`.
    virtual glm::vec3 Direction();
    virtual glm::vec3 Area() const { return area; }

    void StepFrame();
    /// Draws a particle at a point of the batch. `unit` is the number of the batch's units in a unit of the particle.
    void DrawOne(Batch&, const Particle&, glm::vec2 at, float unit, Colour tint, float squash) const;
    float Between(glm::vec2 range);

private:
    void Begin();
    void Step(float seconds);
    void Move(float seconds);

    std::minstd_rand chance{NextSeed()};  // not Engine::Random(), since drawing must not change the game's course
    static unsigned NextSeed();
    float time = 0, owed = 0;
    bool running = false;
};
NAMES(ParticleEmitter::Shape, Spark, Ball, Glow, Ring)
