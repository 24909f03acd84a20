#include "engine/draw/particles/ParticleEmitter.h"

#include <algorithm>
#include <cmath>

#include "engine/EngineLocal.h"
#include "engine/base/Time.h"
#include "engine/draw/Pixels.h"
#include "engine/draw/Theme.h"
#include "engine/world/Object.h"

/// Returns a different seed for each emitter. The seeds are the same in each run of the game, so that scripts can be
/// repeated.
unsigned ParticleEmitter::NextSeed() {
    struct Seeds {
        std::mt19937 next;
    };
    return unsigned(EngineLocal<Seeds>().next());
}

void ParticleEmitter::Play() {
    for (auto* below : Source().FindAllInChildren<ParticleEmitter>()) below->Begin();
}

void ParticleEmitter::Begin() {
    const float step = 0.1f;
    // If Play() was called twice in one frame, only the second burst is kept.
    if (running && time == 0) std::erase_if(particles, [](auto& one) { return one.age == 0; });
    running = true;
    time = owed = 0;
    if (headStart > 0) particles.clear();
    if (emits) Emit(burst);
    for (float ahead = 0; ahead < headStart; ahead += step) Step(step);
}

void ParticleEmitter::Stop(bool clear) {
    for (auto* below : Source().FindAllInChildren<ParticleEmitter>(Object::Look::All)) {
        below->running = false;
        if (clear) below->particles.clear();
    }
}

void ParticleEmitter::SetRemainingLife(float seconds) {
    if (seconds <= 0) return particles.clear();
    for (auto& one : particles) {  // each keeps the part of its life that has passed, so that its size doesn't jump
        float part = std::min(one.age / one.life, 0.99f);
        one.life = seconds / (1 - part);
        one.age = one.life * part;
    }
}

/// Gives the same numbers as std::uniform_real_distribution, which computes two logarithms for each of them.
float ParticleEmitter::Between(glm::vec2 range) {
    constexpr float mostBelowOne = 0x1.fffffep-1f;
    const float part = std::min(float(chance() - chance.min()) / float(chance.max()), mostBelowOne);
    return part * (std::max(range.x, range.y) - range.x) + range.x;
}

glm::vec3 ParticleEmitter::Direction() {
    float least = std::cos(glm::radians(spread)), along = Between({least, 1}), turn = Between({0, 6.2832f});
    if (flat) return {std::cos(turn), 0, std::sin(turn)};
    float out = std::sqrt(std::max(0.f, 1 - along * along));
    return LookAlong(towards) * glm::vec3(out * std::cos(turn), out * std::sin(turn), along);
}

void ParticleEmitter::Emit(int count) {
    if (count <= 0) return;
    auto place = Origin();
    for (int i = 0; i < count; ++i) {
        glm::vec3 way = place.rotation * (Direction() * place.scale), inArea = Area();
        for (int axis : {0, 1, 2}) inArea[axis] *= Between({-0.5f, 0.5f});
        Particle one{.at = place.PointOut(inArea) + way * radius * (rim ? 1 : Between({0, 1})),
                     .speed = way * Between(speed),
                     .age = 0,
                     .life = std::max(Between(life), 0.001f),
                     .size = Between(scale) * place.scale.x,
                     .colour = colours.empty() ? Colour() : colours[chance() % colours.size()]};
        if (spin != glm::vec2(0)) one.turn = Between({0, 360}), one.spin = Between(spin);
        if (!icons.empty()) one.icon = icons[chance() % icons.size()].get();
        particles.push_back(one);
    }
    // Sorts them by colour: particles of one colour often share a picture, and are drawn faster one after the other.
    std::stable_sort(particles.end() - count, particles.end(),
                     [](auto& one, auto& next) { return Bits(one.colour) < Bits(next.colour); });
}

void ParticleEmitter::StepFrame() {
    Step((realTime ? Engine::Time().RealDelta() : Engine::Time().Delta()) * simulationSpeed);
}

void ParticleEmitter::Step(float seconds) {
    Move(seconds);
    if (!running) return;
    time += seconds;
    if (emits) owed += rate * seconds;
    Emit(int(owed));
    owed -= std::floor(owed);
    if (time < duration) return;
    running = loop;
    time = 0;
    if (loop && emits) Emit(burst);
}

void ParticleEmitter::Move(float seconds) {
    float kept = std::exp(-drag * seconds);
    for (auto& one : particles) {
        one.age += seconds;
        one.speed.y += gravity * seconds;
        one.speed *= kept;
        one.at += one.speed * seconds;
        one.turn += one.spin * seconds;
    }
    std::erase_if(particles, [](auto& one) { return one.age >= one.life; });
}

static Sprite PaintParticle(ParticleEmitter::Shape shape, float radius, Colour colour, float flat) {
    using enum ParticleEmitter::Shape;
    Colour lit = Mix(colour, Engine::Theme().light, 0.5f);
    glm::vec2 size(radius);
    Pixels onto(Rect{-size, size * 2.f}.Grown(1));
    if (shape == Spark) onto.Panel({-size * 0.8f, size * 1.6f}, radius * 0.5f, lit, colour);
    if (shape == Ball) {
        onto.Circle({0, 0}, radius, colour);
        onto.Circle(-size * 0.25f, radius * 0.5f, lit);
    }
    if (shape == Glow) onto.Glow({0, 0}, size, colour);
    if (shape == Ring)
        onto.Paint(onto.Area(), [&](glm::vec2 at) {
            float out = glm::length(at * glm::vec2(1, 1 / flat)) - radius * 0.9f;
            return Fade(colour, Covered(std::abs(out) - radius * 0.08f));
        });
    return {onto.Finish(), onto.Area()};
}

/// Growing particles can have hundreds of widths. Only a few are painted, and stretched to those in between: four for
/// each doubling of the width up to 32 pixels, and one for each doubling above.
static float PaintedWidth(float width) {
    if (width > 32) return std::min(std::exp2(std::ceil(std::log2(width))), 256.f);
    const float step = std::exp2(std::max(std::ceil(std::log2(width)) - 3, 0.f));
    return std::ceil(width / step) * step;
}

/// Draws a particle. Sizes and angles are rounded, so that pictures can be reused.
void ParticleEmitter::DrawOne(Batch& batch, const Particle& one, glm::vec2 at, float unit, Colour tint,
                              float squash) const {
    float part = one.age / one.life;
    float width = std::round(one.size * (1 + (endScale - 1) * part) * unit * batch.detail);
    if (width < 1) return;
    tint.a *= std::min({1.f, 2 * (1 - part), fadeIn > 0 ? part / fadeIn : 1});
    Sprites::Kept sprite;
    float stretch = 1 / batch.detail;
    if (one.icon) {
        float step = std::exp2(std::floor(std::log2(std::max(width / 4, 1.f))));
        sprite = one.icon->Turned(one.icon->Box().Centre(), std::round(width / step) * step,
                                  std::round(one.turn / 15) * 15, lying ? squash : 1);
        tint = {tint.r * one.colour.r, tint.g * one.colour.g, tint.b * one.colour.b, tint.a * one.colour.a};
    } else {
        const float painted = PaintedWidth(width);
        stretch *= width / painted;
        Sprites::Key key{Sprites::Particle, std::uint64_t(shape) | std::uint64_t(squash * 256) << 8,
                         std::uint64_t(painted), Bits(one.colour)};
        sprite = Engine::Sprites().Get(key, [&] { return PaintParticle(shape, painted / 2, one.colour, squash); });
    }
    if (sprite) batch.Image(sprite->picture, {at + sprite->around.at * stretch, sprite->around.size * stretch}, tint);
}
