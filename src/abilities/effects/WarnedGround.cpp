/*
 * Lists the enabled grounds so that DepthAt can measure a place against them, and drives the
 * opacity of their pictures from `age`.
 */
#include "abilities/effects/WarnedGround.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/EngineLocal.h"
#include "engine/base/Time.h"
#include "engine/draw/arena/IconView.h"
#include "engine/world/Object.h"

static std::vector<WarnedGround*>& Shown() {
    return EngineLocal<std::vector<WarnedGround*>>();
}

float WarnedGround::DepthAt(glm::vec3 place, float margin) {
    float depth = 0;
    for (auto* ground : Shown()) {
        const glm::vec3 apart = glm::abs(place - ground->Owner().Position());
        // The nearer side counts: with size 4 by 6, a place 1 beside the centre in x has min(1, 3)
        // = 1, plus `margin`. Outside by more than `margin` this is negative, and `depth` keeps
        // its value.
        depth = std::max(depth, margin + std::min(ground->size.x / 2 - apart.x, ground->size.y / 2 - apart.z));
    }
    return depth;
}

void WarnedGround::OnEnable() {
    age = 0;
    Show();  // it may be drawn before its first OnFrame
    Shown().push_back(this);
}

void WarnedGround::OnDisable() {
    std::erase(Shown(), this);
}

void WarnedGround::OnFrame() {
    age += Engine::Time().Delta();
    Show();
}

void WarnedGround::Show() {
    constexpr float flashes = 4, secondsToAppear = 0.15f;
    const float part = std::min(age / seconds, 1.f);
    // Squaring `part` makes the flashes speed up: one of the four falls in the first half of the
    // time, three in the second.
    const float flash = 0.5f - 0.5f * std::cos(6.2832f * flashes * part * part);
    const float opacity = std::min(age / secondsToAppear, 1.f) * (0.6f + 0.4f * flash);
    for (auto* picture : Owner().FindAllInChildren<IconView>(Object::Look::All)) picture->colour.a = opacity;
}
