/*
 * Compares a box around the hero with one around the picture, both as seen on the screen, and
 * moves the picture's opacity towards 0.5 while they overlap and back to 1 otherwise.
 */
#include "battle/level/look/PaleAtHero.h"

#include <cmath>

#include "battle/actors/hero/Player.h"
#include "battle/level/look/Translucent.h"
#include "battle/level/map/CurrentMap.h"
#include "engine/draw/arena/IconView.h"

void PaleAtHero::OnLateFrame() {
    constexpr float least = 0.5f, seconds = 0.12f;
    if (auto* view = Owner().Find<IconView>())
        view->colour.a = NextOpacity(view->colour.a, OverlapsHero(view->width), least, seconds);
}

bool PaleAtHero::OverlapsHero(float width) const {
    auto* hero = HeroOfBattle();
    if (!hero || hero->isDie) return false;
    // On the screen, height and depth both point up.
    constexpr glm::vec2 middle{0, 1}, half{0.6f, 1.2f};
    const glm::vec3 apart = Owner().Position() - hero->Owner().Position();
    const glm::vec2 seen = glm::abs(glm::vec2(apart.x, apart.y + apart.z) - middle);
    // A picture of width 2 adds 0.7 to each half size, so it overlaps while it is less than 1.3
    // sideways and 1.9 upwards from the hero's middle.
    return seen.x < half.x + width * 0.35f && seen.y < half.y + width * 0.35f;
}
