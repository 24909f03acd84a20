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

float TranslucentBeforeHero::Height() const {
    if (auto* view = Owner().Find<ModelView>()) return view->Top().y - Owner().Position().y;
    if (auto* picture = Owner().Find<IconView>()) return picture->width;
    auto* particles = Owner().Find<ParticleView>();
    return particles ? particles->scale.y : 0;
}

void TranslucentBeforeHero::OnLateFrame() {
    auto change = [&](float& now) { now = NextOpacity(now, CoversSomebody(Height()), opacity, seconds); };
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
    const float height = Height(), behind = enemy.z - Owner().Position().z;
    return enemiesToo && hangs == 0 && behind > -before && behind < height * 0.8f &&
           std::abs(enemy.x - Owner().Position().x) < height * 0.4f + halfABody;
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
