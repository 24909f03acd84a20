#include "battle/level/look/TranslucentBeforeHero.h"

#include <cmath>

#include "battle/actors/hero/Player.h"
#include "battle/level/look/Translucent.h"
#include "battle/level/look/VisibleBehindObstacles.h"
#include "battle/level/map/CurrentMap.h"
#include "engine/draw/arena/IconView.h"
#include "engine/draw/models/ModelView.h"

void TranslucentBeforeHero::OnLateFrame() {
    if (auto* view = Owner().Find<ModelView>())
        view->opacity = NextOpacity(view->opacity, CoversHero(view->Top().y - Owner().Position().y), opacity, seconds);
    else if (auto* picture = Owner().Find<IconView>())
        picture->colour.a = NextOpacity(picture->colour.a, CoversHero(picture->width), opacity, seconds);
}

void SolidBeforeHero::OnLateFrame() {
    auto* view = Owner().Find<ModelView>();
    if (!view || !CoversHero(view->Top().y - Owner().Position().y)) return;
    if (auto* seen = HeroOfBattle()->Owner().FindInChildren<VisibleBehindObstacles>()) seen->CoverWithBoss();
}

/// On the screen, height and depth both point up. So a body covers what stands behind it, as far as it is tall.
bool TranslucentBeforeHero::CoversHero(float height) const {
    auto* hero = HeroOfBattle();
    if (!hero || hero->isDie) return false;
    constexpr float heightOfHero = 2.5f;
    const glm::vec3 feet = Owner().Position(), his = hero->Owner().Position();
    const float above = feet.z + feet.y - his.z;
    return feet.z < his.z + around && above < heightOfHero + around && above + height > -around &&
           std::abs(feet.x - his.x) < height * 0.4f + around;
}
