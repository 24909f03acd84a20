/*
 * Compares the shot's position with that of the last frame, and fades its picture while this
 * movement leads away from the hero.
 */
#include "battle/level/look/FadesBehindHero.h"

#include "battle/actors/hero/Player.h"
#include "battle/level/look/Translucent.h"
#include "battle/level/map/CurrentMap.h"
#include "engine/draw/arena/IconView.h"

void FadesBehindHero::OnEnable() {
    // Otherwise the first frame would take the distance from an outdated position for movement.
    last = Owner().Position();
    if (auto* view = Owner().Find<IconView>()) view->colour.a = 1;
}

void FadesBehindHero::OnFrame() {
    // This also updates `last`, so HasPassedHero() measures from the current position.
    const glm::vec3 place = Owner().Position(), way = place - std::exchange(last, place);
    constexpr float least = 0.1f, seconds = 0.1f;
    if (auto* view = Owner().Find<IconView>())
        view->colour.a = NextOpacity(view->colour.a, HasPassedHero(way), least, seconds);
}

bool FadesBehindHero::HasPassedHero(glm::vec3 way) const {
    auto* hero = HeroOfBattle();
    if (!hero) return false;
    constexpr float reach = 0.8f;  // a shot beside the hero can still touch him
    const glm::vec3 apart = Flat(hero->Owner().Position() - last);
    // `apart` points from the shot to the hero, so a negative product means that it moves away.
    // Without movement the product is 0, and the shot counts as not past him.
    return glm::length(apart) > reach && glm::dot(apart, way) < 0;
}
