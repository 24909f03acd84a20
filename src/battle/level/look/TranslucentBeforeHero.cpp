#include "battle/level/look/TranslucentBeforeHero.h"

#include <algorithm>
#include <cmath>

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/look/Translucent.h"
#include "battle/level/look/VisibleBehindObstacles.h"
#include "battle/level/map/CurrentMap.h"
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
    auto change = [&](float& now) { now = NextOpacity(now, CoversSomebody(Extent()), opacity, seconds); };
    if (auto* view = Owner().Find<ModelView>())
        change(view->opacity);
    else if (auto* picture = Owner().Find<IconView>())
        change(picture->colour.a);
    else if (auto* particles = Owner().Find<ParticleView>())
        change(particles->opacity);
}

/// Who stands just before it would look as if he came out of it, so he is hidden there, too.
bool TranslucentBeforeHero::Hides(glm::vec3 enemy) const {
    constexpr float halfABody = 0.8f, before = 1.2f;
    const glm::vec2 extent = Extent();
    const float behind = enemy.z - Owner().Position().z;
    return enemiesToo && hangs == 0 && behind > -before && behind < extent.y * 0.8f &&
           std::abs(enemy.x - Owner().Position().x) < extent.x * 0.4f + halfABody;
}

void SolidBeforeHero::OnLateFrame() {
    auto* view = Owner().Find<ModelView>();
    if (!view || !CoversHero(glm::vec2(view->Top().y - Owner().Position().y))) return;
    if (auto* seen = HeroOfBattle()->Owner().FindInChildren<VisibleBehindObstacles>()) seen->CoverWithBoss();
}

bool TranslucentBeforeHero::CoversHero(glm::vec2 extent) const {
    auto* hero = HeroOfBattle();
    return hero && !hero->isDie && Covers(hero->Owner().Position(), extent);
}

bool TranslucentBeforeHero::CoversSomebody(glm::vec2 extent) const {
    auto isCovered = [&](auto* enemy) {
        return !enemy->isDie && enemy->Owner().IsActive() && Covers(enemy->Owner().Position(), extent);
    };
    return CoversHero(extent) ||
           (enemiesToo && std::ranges::any_of(CurrentMap().GetEnemies(BattleSide::Enemy()), isCovered));
}

/// On the screen, height and depth both point up. So a body covers what stands behind it, as far as it is tall.
bool TranslucentBeforeHero::Covers(glm::vec3 fighter, glm::vec2 extent) const {
    constexpr float heightOfFighter = 2.5f;
    const glm::vec3 feet = Owner().Position();
    const float above = feet.z + feet.y - hangs - fighter.z;
    return feet.z < fighter.z + around && above < heightOfFighter + around && above + extent.y > -around &&
           std::abs(feet.x - fighter.x) < extent.x * 0.4f + around;
}
