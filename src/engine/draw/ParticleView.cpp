#include "engine/draw/ParticleView.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Time.h"
#include "engine/draw/ArenaView.h"
#include "engine/draw/Pixels.h"
#include "engine/draw/Sprites.h"
#include "engine/draw/Theme.h"
#include "engine/world/Object.h"

void ParticleView::OnEnable() {
    ArenaDrawer::OnEnable();
    if (playsAtOnce) Play();
}

void ParticleView::Play() {
    for (auto* below : Owner().FindAllInChildren<ParticleView>()) {
        below->running = true;
        below->time = below->owed = 0;
        below->Emit(below->burst);
    }
}

void ParticleView::Stop(bool clear) {
    for (auto* below : Owner().FindAllInChildren<ParticleView>(Object::Look::All)) {
        below->running = false;
        if (clear) below->particles.clear();
    }
}

float ParticleView::Between(glm::vec2 range) {
    return std::uniform_real_distribution(range.x, std::max(range.x, range.y))(chance);
}

/// Anywhere in a cone around the way they go.
glm::vec3 ParticleView::Direction() {
    float least = std::cos(glm::radians(spread)), along = Between({least, 1}), turn = Between({0, 6.2832f});
    float out = std::sqrt(std::max(0.f, 1 - along * along));
    return Owner().Rotation() * LookAlong(towards) * glm::vec3(out * std::cos(turn), out * std::sin(turn), along);
}

void ParticleView::Emit(int count) {
    auto place = Owner().World();
    for (int i = 0; i < count; ++i) {
        glm::vec3 way = Direction();
        Colour colour = colours.empty() ? Colour() : colours[std::size_t(chance()) % colours.size()];
        particles.push_back({place.position + way * radius * Between({0, 1}), way * Between(speed) * place.scale.x, 0,
                             Between(life), Between(scale) * place.scale.x, colour});
    }
}

void ParticleView::OnLateFrame() {
    float passed = realTime ? Engine::Time().RealDelta() : Engine::Time().Delta();
    Move(passed);
    if (!running) return;
    time += passed;
    owed += rate * passed;
    Emit(int(owed));
    owed -= std::floor(owed);
    if (time < duration) return;
    running = loop;
    time = 0;
    if (loop) Emit(burst);
}

void ParticleView::Move(float seconds) {
    for (auto& one : particles) {
        one.age += seconds;
        one.speed.y += gravity * seconds;
        one.speed *= std::exp(-drag * seconds);
        one.at += one.speed * seconds;
    }
    std::erase_if(particles, [](auto& one) { return one.age >= one.life; });
}

void ParticleView::Draw(Batch& batch, DrawLayer) {
    if (auto* view = ArenaView::Current())
        for (auto& one : particles) DrawOne(batch, *view, one);
}

static Sprite PaintShape(ParticleView::Shape shape, float radius, Colour colour) {
    Colour lit = Mix(colour, Engine::Theme().light, 0.5f);
    glm::vec2 size(radius);
    Pixels onto(Rect{-size, size * 2.f}.Grown(1));
    if (shape == ParticleView::Shape::Spark) onto.Panel({-size * 0.8f, size * 1.6f}, radius * 0.5f, lit, colour);
    if (shape == ParticleView::Shape::Ball) {
        onto.Circle({0, 0}, radius, colour);
        onto.Circle(-size * 0.25f, radius * 0.5f, lit);
    }
    if (shape == ParticleView::Shape::Glow) onto.Glow({0, 0}, size, colour);
    if (shape == ParticleView::Shape::Ring)
        onto.Paint(onto.Area(), [&](glm::vec2 at) {
            float out = glm::length(at * glm::vec2(1, 1 / slant)) - radius * 0.9f;
            return Fade(colour, Covered(std::abs(out) - radius * 0.08f));
        });
    return {onto.Finish(), onto.Area()};
}

void ParticleView::DrawOne(Batch& batch, const ArenaView& view, const Particle& one) const {
    float part = one.age / one.life, size = one.size * (1 + (endScale - 1) * part);
    float radius = std::round(size * view.PixelsPerUnit()) / 2;  // few sizes, so that pictures of them serve again
    if (radius < 0.5f) return;
    auto sprite =
        Engine::Sprites().Get({Sprites::Particle, std::uint64_t(shape), std::uint64_t(radius * 2), Bits(one.colour)},
                              [&] { return PaintShape(shape, radius, one.colour); });
    sprite->Draw(batch, view.ToPixels(one.at), {1, 1}, std::min(1.f, 2 * (1 - part)));
}
