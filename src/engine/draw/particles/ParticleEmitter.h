#pragma once

#include <glm/glm.hpp>
#include <random>

#include "engine/data/Forms.h"
#include "engine/draw/Icon.h"
#include "engine/world/Placement.h"

class Object;

/// Many small things that fly from an object and fade: how they are made and move, in the arena (ParticleView) and on a
/// canvas (Particles) alike.
class ParticleEmitter {
public:
    enum class Shape { Spark, Ball, Glow, Ring };
    virtual ~ParticleEmitter() = default;

    float duration = 1;  ///< of the main run, in seconds
    bool loop = false;
    bool playsAtOnce = true;  ///< whenever it is switched on
    int burst = 0;            ///< so many at the beginning of each run
    float rate = 0;           ///< so many a second
    float headStart = 0;      ///< seconds that it has run already when it begins: a sky is never empty
    float simulationSpeed = 1;
    bool emits = true;      ///< without it the run goes on, but makes none
    bool realTime = false;  ///< for what goes on while the game stands still

    // Each particle's own, between two numbers.
    glm::vec2 life{0.3f, 0.6f}, speed{2, 5};
    glm::vec2 scale{0.1f, 0.2f};  ///< its size, in units
    glm::vec2 spin{0};            ///< degrees a second; those that spin begin turned any way
    float endScale = 0;           ///< grows or shrinks to so much of it
    float fadeIn = 0;             ///< the part of its life in which it appears
    float radius = 0;             ///< they begin inside it
    glm::vec3 area{0};            ///< and anywhere in a box of this size
    glm::vec3 towards{0, 1, 0};   ///< turns with the object
    float spread = 180;           ///< degrees off that way; 180: everywhere
    bool flat = false;            ///< instead they go all round, along the ground
    bool rim = false;             ///< they begin right on the radius
    float gravity = 0, drag = 0;
    std::vector<Colour> colours;
    Shape shape = Shape::Spark;
    std::vector<std::shared_ptr<Icon>> icons;  ///< instead of the shape; the colours multiply them
    bool lying = false;                        ///< its icons lie on the ground

    /// Starts again, and all below its object with it.
    void Play();
    /// No more are made; those that fly go on, unless all is cleared.
    void Stop(bool clear = false);
    void Halt() { Stop(); }
    /// Until the run is over and the last one is gone.
    bool IsPlaying() const { return running || !particles.empty(); }
    void Emit(int count);
    float Time() const { return time; }  ///< of this run
    /// Those that fly now are gone in so many seconds, and fade until then.
    void SetRemainingLife(float seconds);

    struct Particle {
        glm::vec3 at, speed;
        float age, life, size;
        Colour colour;
        float turn = 0, spin = 0;
        const Icon* icon = nullptr;
    };
    /// Those that fly; whoever steers them may change them.
    std::vector<Particle> particles;

    FIELDS(ParticleEmitter, duration, loop, playsAtOnce, burst, rate, headStart, simulationSpeed, emits, realTime, life,
           speed, scale, spin, endScale, fadeIn, radius, area, towards, spread, flat, rim, lying, gravity, drag,
           colours, shape, icons)
    CALLS(Play, Halt, Emit)

protected:
    virtual Object& Source() const = 0;
    /// Where new ones begin, in the space in which they fly.
    virtual Placement Origin() const = 0;
    /// Anywhere in a cone around the way they go.
    virtual glm::vec3 Direction();
    virtual glm::vec3 Area() const { return area; }

    void StepFrame();
    /// Around a point of the batch, with so many of its units for one of the particle's.
    void DrawOne(Batch&, const Particle&, glm::vec2 at, float unit, Colour tint, float squash) const;
    float Between(glm::vec2 range);

private:
    void Begin();
    void Step(float seconds);
    void Move(float seconds);

    std::minstd_rand chance{NextSeed()};  // its own: the game's chance must not depend on what is seen
    static unsigned NextSeed();
    float time = 0, owed = 0;
    bool running = false;
};
NAMES(ParticleEmitter::Shape, Spark, Ball, Glow, Ring)
