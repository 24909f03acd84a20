#include "battle/level/look/TranslucentBeforeHero.h"

#include <algorithm>
#include <cmath>

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/look/Translucent.h"
#include "battle/level/look/VisibleBehindObstacles.h"
#include "battle/level/map/CurrentMap.h"
#include "engine/draw/arena/IconView.h"
#include "engine/draw/models/ModelView.h"
#include "engine/draw/particles/ParticleView.h"

void TranslucentBeforeHero::OnLateFrame() {
    if (auto* view = Owner().Find<ModelView>())
        view->opacity =
            NextOpacity(view->opacity, CoversSomebody(view->Top().y - Owner().Position().y), opacity, seconds);
    else if (auto* picture = Owner().Find<IconView>())
        picture->colour.a = NextOpacity(picture->colour.a, CoversSomebody(picture->width), opacity, seconds);
    else if (auto* particles = Owner().Find<ParticleView>())
        particles->opacity = NextOpacity(particles->opacity, CoversSomebody(particles->scale.y), opacity, seconds);
}

void SolidBeforeHero::OnLateFrame() {
    auto* view = Owner().Find<ModelView>();
    if (!view || !CoversHero(view->Top().y - Owner().Position().y)) return;
    if (auto* seen = HeroOfBattle()->Owner().FindInChildren<VisibleBehindObstacles>()) seen->CoverWithBoss();
}

bool TranslucentBeforeHero::CoversHero(float height) const {
    auto* hero = HeroOfBattle();
    return hero && !hero->isDie && Covers(hero->Owner().Position(), height);
}

bool TranslucentBeforeHero::CoversSomebody(float height) const {
    auto isCovered = [&](auto* enemy) {
        return !enemy->isDie && enemy->Owner().IsActive() && Covers(enemy->Owner().Position(), height);
    };
    return CoversHero(height) ||
           (enemiesToo && std::ranges::any_of(CurrentMap().GetEnemies(BattleSide::Enemy()), isCovered));
}

/// On the screen, height and depth both point up. So a body covers what stands behind it, as far as it is tall.
bool TranslucentBeforeHero::Covers(glm::vec3 fighter, float height) const {
    constexpr float heightOfFighter = 2.5f;
    const glm::vec3 feet = Owner().Position();
    const float above = feet.z + feet.y - hangs - fighter.z;
    return feet.z < fighter.z + around && above < heightOfFighter + around && above + height > -around &&
           std::abs(feet.x - fighter.x) < height * 0.4f + around;
}
