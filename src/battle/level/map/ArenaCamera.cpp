#include "battle/level/map/ArenaCamera.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/draw/Screen.h"
#include "engine/draw/arena/ArenaView.h"
#include "engine/flow/Tween.h"
#include "engine/physics/Collider.h"

/// Width of the screen, divided by its height.
static float Aspect() {
    glm::vec2 screen = Engine::Screen().Size();
    return screen.x / screen.y;
}

float ArenaCamera::GetOrthographicSizeByWidth(float width) {
    return width / Aspect() / 2;
}

void ArenaCamera::Fit(float width) {
    auto& view = *Owner().Find<ArenaView>();
    float size = GetOrthographicSizeByWidth(width);
    if (std::exchange(firstCamSetupDone, true))
        TweenTo(view, view.size, size, 0.3f);
    else
        view.size = size;
}

/// Interpolates between two positions on an arc around the origin. The camera's x is always 0.
static glm::vec3 AlongArc(glm::vec3 from, glm::vec3 to, float part) {
    float angle = glm::mix(std::atan2(from.y, from.z), std::atan2(to.y, to.z), part);
    return glm::mix(glm::length(from), glm::length(to), part) * glm::vec3(0, std::sin(angle), std::cos(angle));
}

void ArenaCamera::OnLateFrame() {
    if (!m_BoundingVolume || !follow) return;
    float aspect = Aspect(), wanted = follow->Position().z - offsetZ / aspect;
    Bounds volume = m_BoundingVolume->Bounds();
    float low = volume.Min().z + minZ * aspect, high = volume.Max().z - maxZ * aspect;
    // In a short section, `low` may be greater than `high`, which std::clamp() doesn't allow.
    glm::vec3 place{0, 20, wanted < low ? low : std::min(wanted, high)};
    if (visit) place.z = visit->Position().z - place.y - 2;
    constexpr float damping = 0.5f;  // seconds until the camera has caught up with the hero
    if (m_PreviousPosition)
        place = AlongArc(*m_PreviousPosition, place, 1 - std::pow(0.01f, Engine::Time().Delta() / damping));
    m_PreviousPosition = place;
    Owner().SetPosition(place);
}
