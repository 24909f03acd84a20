#pragma once

#include <glm/glm.hpp>
#include <random>

#include "engine/data/Forms.h"
#include "engine/draw/Icon.h"
#include "engine/world/Placement.h"

class Object;

/// Makes and moves particles: many small things that fly from an object and fade. Derived classes show them in the
/// arena (ParticleView) or on a canvas (Particles).
class ParticleEmitter {
public:
    enum class Shape { Spark, Ball, Glow, Ring };
    virtual ~ParticleEmitter() = default;

    float duration = 1;  ///< of one run, in seconds
    bool loop = false;
    bool playsAtOnce = true;  ///< starts whenever it is enabled
    int burst = 0;            ///< number of particles at the beginning of each run
    float rate = 0;           ///< particles a second
    float headStart = 0;      ///< seconds that are simulated at the start, so that a snowy sky isn't empty at first
    float simulationSpeed = 1;
    bool emits = true;      ///< off: the run continues, but makes no new particles
    bool realTime = false;  ///< also moves while the game's clock is stopped

    // Chosen by chance for each particle, between two numbers.
    glm::vec2 life{0.3f, 0.6f}, speed{2, 5};
    glm::vec2 scale{0.1f, 0.2f};  ///< its size, in units
    glm::vec2 spin{0};            ///< degrees a second; with it, particles also begin at any angle
    float endScale = 0;           ///< the size at the end of its life, as a part of the first one
    float fadeIn = 0;             ///< the part of its life in which it fades in
    float radius = 0;             ///< particles begin up to this far from the object
    glm::vec3 area{0};            ///< and anywhere in a box of this size around it
    glm::vec3 towards{0, 1, 0};   ///< the direction in which they fly; it turns with the object
    float spread = 180;           ///< degrees by which they stray from that direction; 180: they fly everywhere
    bool flat = false;            ///< they fly in all directions along the ground instead
    bool rim = false;             ///< they begin exactly at the radius
    float gravity = 0, drag = 0;
    std::vector<Colour> colours;
    Shape shape = Shape::Spark;
    std::vector<std::shared_ptr<Icon>> icons;  ///< instead of the shape; the colours multiply them
    bool lying = false;                        ///< icons are drawn flat on the ground

    /// Starts anew, together with all emitters below its object.
    void Play();
    /// Makes no more particles. Those that exist fly on, unless `clear` removes them.
    void Stop(bool clear = false);
    void Halt() { Stop(); }
    /// True until the run is over and its last particle is gone.
    bool IsPlaying() const { return running || !particles.empty(); }
    void Emit(int count);
    float Time() const { return time; }  ///< seconds since this run began
    /// Lets all existing particles end in so many seconds, fading until then.
    void SetRemainingLife(float seconds);

    struct Particle {
        glm::vec3 at, speed;
        float age, life, size;
        Colour colour;
        float turn = 0, spin = 0;
        const Icon* icon = nullptr;
    };
    /// All existing particles; other code may steer them by changing them here.
    std::vector<Particle> particles;

    FIELDS(ParticleEmitter, duration, loop, playsAtOnce, burst, rate, headStart, simulationSpeed, emits, realTime, life,
           speed, scale, spin, endScale, fadeIn, radius, area, towards, spread, flat, rim, lying, gravity, drag,
           colours, shape, icons)
    CALLS(Play, Halt, Emit)

protected:
    virtual Object& Source() const = 0;
    /// The place of the object, in the space in which the particles fly.
    virtual Placement Origin() const = 0;
    /// A random direction in the cone around `towards`.
    virtual glm::vec3 Direction();
    virtual glm::vec3 Area() const { return area; }

    void StepFrame();
    /// Draws a particle at a point of the batch; `unit` of the batch's units are one of the particle's.
    void DrawOne(Batch&, const Particle&, glm::vec2 at, float unit, Colour tint, float squash) const;
    float Between(glm::vec2 range);

private:
    void Begin();
    void Step(float seconds);
    void Move(float seconds);

    std::minstd_rand chance{NextSeed()};  // not the game's random numbers: they must not depend on what is seen
    static unsigned NextSeed();
    float time = 0, owed = 0;
    bool running = false;
};
NAMES(ParticleEmitter::Shape, Spark, Ball, Glow, Ring)
