#pragma once

#include <glm/glm.hpp>
#include <random>

#include "engine/data/Forms.h"
#include "engine/draw/ArenaDrawer.h"

class ArenaView;

/// Sparks, smoke, light: many small things that fly from its object and fade.
class ParticleView : public ArenaDrawer {
public:
    enum class Shape { Spark, Ball, Glow, Ring };

    float duration = 1;  ///< of the main run, in seconds
    bool loop = false;
    bool playsAtOnce = true;  ///< whenever it is switched on
    int burst = 0;            ///< so many at the beginning of each run
    float rate = 0;           ///< so many a second

    /// Starts again, and all below its object with it.
    void Play();
    /// No more are made; those that fly go on, unless all is cleared.
    void Stop(bool clear = false);
    void Halt() { Stop(); }
    /// Until the run is over and the last one is gone.
    bool IsPlaying() const { return running || !particles.empty(); }
    void Emit(int count);

    void OnEnable() override;
    void OnLateFrame() override;
    void Draw(Batch&, DrawLayer) override;

    // Each particle's own, between two numbers.
    glm::vec2 life{0.3f, 0.6f}, speed{2, 5};
    glm::vec2 scale{0.1f, 0.2f};  ///< its size, in units
    float endScale = 0;           ///< grows or shrinks to so much of it
    float radius = 0;             ///< they begin inside it
    glm::vec3 towards{0, 1, 0};   ///< turns with the object
    float spread = 180;           ///< degrees off that way; 180: everywhere
    float gravity = 0, drag = 0;
    std::vector<Colour> colours;
    Shape shape = Shape::Spark;
    DrawLayer layer = DrawLayer::Effects;
    bool realTime = false;  ///< for what goes on while the game stands still

protected:
    std::vector<DrawLayer> Layers() const override { return {layer}; }

private:
    struct Particle {
        glm::vec3 at, speed;
        float age, life, size;
        Colour colour;
    };
    float Between(glm::vec2 range);
    glm::vec3 Direction();
    void Move(float seconds);
    void DrawOne(Batch&, const ArenaView&, const Particle&) const;

    std::vector<Particle> particles;
    std::minstd_rand chance{1};  // its own: the game's chance must not depend on what is seen
    float time = 0, owed = 0;
    bool running = false;

public:
    FIELDS(ParticleView, duration, loop, playsAtOnce, burst, rate, life, speed, scale, endScale, radius, towards,
           spread, gravity, drag, colours, shape, layer, realTime)
    CALLS(Play, Halt, Emit)
};
NAMES(ParticleView::Shape, Spark, Ball, Glow, Ring)
