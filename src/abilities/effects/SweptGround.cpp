/*
 * Derives the marked sector from the object's present direction. OnEnable fixes where the sweep
 * ends, and Left() gives what remains as the object turns. OnFrame lays the arcs over that
 * remainder, and Draw paints it until nothing is left.
 */
#include "abilities/effects/SweptGround.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/draw/Batch.h"
#include "engine/draw/arena/ArenaView.h"
#include "engine/draw/arena/LineView.h"
#include "engine/world/Object.h"

// 0 is along +z and 90 along +x; atan2 jumps from 180 to -180.
float SweptGround::Heading() const {
    const glm::vec3 ahead = Owner().Forward();
    return glm::degrees(std::atan2(ahead.x, ahead.z));
}

/// How many degrees the beam still has to turn.
float SweptGround::Left() const {
    // remainder undoes that jump: from 150 with `angle` 65 the end is 215, and at -170 the
    // difference of 385 becomes 25. Past the end it is negative and is clamped to 0. `angle` must
    // stay below 180, or the difference wraps too early.
    return std::clamp(std::remainder(end - Heading(), 360.f), 0.f, angle);
}

/// The point of the ground that the beam meets when it still has to turn by `left` degrees.
glm::vec3 SweptGround::At(float left, float distance) const {
    return Flat(Owner().Position()) + FromAngles({0, end - left, 0}) * glm::vec3(0, 0, distance);
}

void SweptGround::OnEnable() {
    ArenaDrawer::OnEnable();
    // Taken once, so the object must already face the start of the sweep when it is enabled.
    end = Heading() + angle;
    age = 0;
}

void SweptGround::OnFrame() {
    constexpr int steps = 12;
    age += Engine::Time().Delta();
    const float left = Left();
    for (auto* arc : Owner().FindAllInChildren<LineView>()) {
        const float distance = arc->Owner().Local().position.z;
        arc->points.clear();
        for (int i = 0; i <= steps; ++i) arc->points.push_back(At(left * (1 - float(i) / steps), distance));
        // The arrows are counted from the beam, but don't turn with it.
        const float swept = glm::radians(angle - left) * distance;
        // `swept` is the length of arc already passed, which cancels the shift of the first point.
        // The last term moves the pattern by two of its lengths per second.
        arc->patternOffset = swept / std::max(arc->patternLength, 0.1f) - 2 * age;
    }
}

void SweptGround::Draw(Batch& batch, DrawLayer layer) {
    constexpr int corners = 12;
    constexpr float secondsToAppear = 0.15f, edge = 0.06f;
    auto* view = ArenaView::Current();
    const float left = Left(), shown = std::min(age / secondsToAppear, 1.f);
    if (!view || left <= 0) return;
    const glm::vec2 from = view->ToPixels(At(0, 0));
    if (layer == DrawLayer::Shots) {
        const float wide = edge * view->PixelsPerUnit();
        // A line along the side where the beam will stop, twice as opaque as the sector.
        return batch.Shape(Hull(from, wide, view->ToPixels(At(0, radius)), wide), Fade(colour, 2 * shown));
    }
    Outline sector{from};
    for (int i = 0; i <= corners; ++i) sector.push_back(view->ToPixels(At(left * (1 - float(i) / corners), radius)));
    batch.Shape(sector, Fade(colour, shown));
}
