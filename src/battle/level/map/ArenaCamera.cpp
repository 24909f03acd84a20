#include "battle/level/map/ArenaCamera.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/combat/Combat.h"
#include "battle/level/map/CurrentMap.h"
#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/draw/Screen.h"
#include "engine/draw/arena/ArenaView.h"
#include "engine/flow/Tween.h"
#include "engine/physics/Collider.h"

static constexpr float height = 20;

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

/// Enemies more than two units behind the hero would stand where the thumb steers.
void ArenaCamera::LookBehind() {
    if (!Runtime::OnBattle().LevelController) return;
    float farthest = 0;
    for (auto* enemy : CurrentMap().GetEnemies(BattleSide::Enemy()))
        if (!enemy->isDie && enemy->Owner().IsActive())
            farthest = std::max(farthest, follow->Position().z - enemy->Owner().Position().z);
    const float step = 4 * Engine::Time().Delta();  // slower than the hero, so that the picture never jumps
    behind += std::clamp(std::clamp(farthest - 2, 0.f, maxBehind) - behind, -step, step);
}

/// Moves the camera from `place` ahead, towards a boss who would else be seen under his health bar, or an enemy under
/// the battle's progress. It doesn't go beyond `end`.
void ArenaCamera::LookAhead(float place, float end) {
    constexpr float mostAhead = 4, besideThumb = 1;  // so that the hero isn't under the thumb
    const auto& view = *Owner().Find<ArenaView>();
    const float lowest = follow->Position().z - behind - besideThumb;  // of what must be seen above the thumb
    const float aheadForBoss = std::min(FarthestBackForBoss() - place, mostAhead);
    const float aheadForEnemies = std::min(FarthestBackForEnemies(), AboveThumb(lowest, view)) - place;
    const float wanted = std::clamp(std::max(aheadForBoss, aheadForEnemies), 0.f, std::max(end - place, 0.f));
    const float step = 6 * Engine::Time().Delta();  // so that the picture doesn't jump when he appears or dies
    ahead += std::clamp(wanted - ahead, -step, step);
}

/// How far back the camera can go without showing a boss under his health bar. No limit if there is no boss.
float ArenaCamera::FarthestBackForBoss() const {
    constexpr float belowBar = 0.7f;  // what is seen below the health bar, as a part of the upper half of the screen
    constexpr float crown = 5;        // how far a boss rises above his collider when he leaps
    float farthest = std::numeric_limits<float>::lowest();
    if (!Runtime::OnBattle().LevelController) return farthest;
    const float seen = Owner().Find<ArenaView>()->size * belowBar / slant;
    for (auto* enemy : CurrentMap().GetEnemies(BattleSide::Enemy())) {
        if (enemy->isDie || !enemy->IsBoss() || !enemy->Owner().IsActive()) continue;
        auto* body = enemy->Owner().Find<Collider>();
        if (!body) continue;
        const float top = enemy->Owner().Position().z + body->Bounds().Max().y + crown;
        farthest = std::max(farthest, top - seen - height);
    }
    return farthest;
}

/// How far back the camera can go without showing an enemy's head under the battle's progress.
float ArenaCamera::FarthestBackForEnemies() const {
    constexpr float belowProgress = 0.84f;  // what is seen below it, as a part of the upper half of the screen
    constexpr float head = 3;
    float farthest = std::numeric_limits<float>::lowest();
    if (!Runtime::OnBattle().LevelController) return farthest;
    const float seen = Owner().Find<ArenaView>()->size * belowProgress / slant;
    for (auto* enemy : CurrentMap().GetEnemies(BattleSide::Enemy())) {
        const float back = enemy->Owner().Position().z + head - seen - height;
        if (back > farthest && !enemy->isDie && enemy->Enabled() && enemy->Owner().IsActive() && !enemy->IsBoss())
            farthest = back;
    }
    return farthest;
}

/// How far ahead the camera can go without showing this z under the thumb.
float ArenaCamera::AboveThumb(float z, const ArenaView& view) const {
    const float half = view.size / slant;
    return z + half - thumb * 2 * half * Aspect() - height;
}

/// How far ahead the camera can go without showing the section's `start` under the thumb. In a section that is too long
/// for that, its `end` is more important.
float ArenaCamera::FarthestAheadForThumb(float start, float end) const {
    constexpr float belowProgress = 0.74f;  // what is seen below the battle's progress, in the screen's upper half
    auto& view = *Owner().Find<ArenaView>();
    return std::max(AboveThumb(start, view), end - view.size / slant * belowProgress - height);
}

void ArenaCamera::OnLateFrame() {
    if (!m_BoundingVolume || !follow) return;
    LookBehind();
    float aspect = Aspect(), wanted = follow->Position().z - offsetZ / aspect - behind;
    Bounds volume = m_BoundingVolume->Bounds();
    float low = volume.Min().z + minZ * aspect, high = volume.Max().z - maxZ * aspect;
    // In a short section, `low` may be greater than `highest`, which std::clamp() doesn't allow.
    const float highest = std::min(high, FarthestAheadForThumb(volume.Min().z, volume.Max().z));
    glm::vec3 place{0, height, wanted < low ? low : std::min(wanted, highest)};
    LookAhead(place.z, high);
    place.z += ahead;
    if (visit) place.z = visit->Position().z - place.y - 2;
    if (m_PreviousPosition && m_Damping > 0)
        place = AlongArc(*m_PreviousPosition, place, 1 - std::pow(0.01f, Engine::Time().Delta() / m_Damping));
    m_PreviousPosition = place;
    Owner().SetPosition(place);
}
