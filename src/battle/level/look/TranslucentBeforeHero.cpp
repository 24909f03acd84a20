#include "battle/level/look/TranslucentBeforeHero.h"

#include <algorithm>
#include <cmath>

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/look/VisibleBehindObstacles.h"
#include "battle/level/map/CurrentMap.h"
#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/draw/arena/ArenaView.h"
#include "engine/draw/arena/IconView.h"
#include "engine/draw/models/ModelView.h"
#include "engine/draw/particles/ParticleView.h"

glm::vec2 TranslucentBeforeHero::Extent() const {
    if (auto* view = Owner().Find<ModelView>()) return glm::vec2(view->Top().y - Owner().Position().y);
    if (auto* picture = Owner().Find<IconView>(); picture && picture->icon) {
        const glm::vec2 drawn = picture->icon->Box().size;
        const float width = picture->width * std::abs(Owner().World().scale.x);
        return {width, width * drawn.y / drawn.x / slant};  // a picture isn't foreshortened, but the ground is
    }
    auto* particles = Owner().Find<ParticleView>();
    return glm::vec2(particles ? particles->scale.y : 0);
}

void TranslucentBeforeHero::OnLateFrame() {
    constexpr float seconds = 0.15f;  // duration of the change
    const float next = OpacityNow(Extent()), step = (1 - opacity) * Engine::Time().Delta() / seconds;
    auto change = [&](float& now) { now = glm::clamp(next, now - step, now + step); };
    if (auto* view = Owner().Find<ModelView>())
        change(view->opacity);
    else if (auto* picture = Owner().Find<IconView>())
        change(picture->colour.a);
    else if (auto* particles = Owner().Find<ParticleView>())
        change(particles->opacity);
}

void SolidBeforeHero::OnLateFrame() {
    auto* view = Owner().Find<ModelView>();
    if (!view || !CoversHero(glm::vec2(view->Top().y - Owner().Position().y))) return;
    if (auto* seen = HeroOfBattle()->Owner().FindInChildren<VisibleBehindObstacles>()) seen->CoverWithBoss();
}

bool TranslucentBeforeHero::CoversHero(glm::vec2 extent) const {
    auto* hero = HeroOfBattle();
    constexpr glm::vec2 fromHeadToFoot{0, 2.5f};
    return hero && !hero->isDie && Covers(hero->Owner().Position(), extent, fromHeadToFoot, around);
}

float TranslucentBeforeHero::OpacityNow(glm::vec2 extent) const {
    constexpr glm::vec2 face{1, 1.4f};
    auto isCovered = [&](auto* enemy) {
        return !enemy->isDie && enemy->Owner().IsActive() && Covers(enemy->Owner().Position(), extent, face, 0);
    };
    if (CoversHero(extent)) return opacity;
    const bool coversEnemy = enemiesToo && std::ranges::any_of(CurrentMap().GetEnemies(BattleSide::Enemy()), isCovered);
    return coversEnemy ? std::max(opacity, beforeEnemies) : 1;
}

/// On the screen, height and depth both point up. So a body covers what stands behind it, as far as it is tall.
bool TranslucentBeforeHero::Covers(glm::vec3 fighter, glm::vec2 extent, glm::vec2 heights, float around) const {
    const glm::vec3 feet = Owner().Position();
    const float above = feet.z + feet.y - fighter.z;
    return feet.z < fighter.z + around && above < heights.y + around && above + extent.y > heights.x - around &&
           std::abs(feet.x - fighter.x) < extent.x * 0.4f + around;
}
