/*
 * Switches between standing and sliding by the sign of `left`, the distance still to go. TakeAim
 * sets it to the hero's distance, and Slide uses it up, or sets it to `wayBack` after a bounce.
 */
#include "battle/level/steered/BouncesOffHero.h"

#include "battle/level/map/EnemiesNear.h"
#include "engine/world/Object.h"

void BouncesOffHero::OnStart() {
    Needs(bool(arrow), "an arrow");
}

void BouncesOffHero::Steer(glm::vec3 hero, float seconds) {
    arrow->SetActive(left <= 0);
    if (left > 0)
        Slide(hero, seconds);
    else
        TakeAim(hero, seconds);
}

void BouncesOffHero::TakeAim(glm::vec3 hero, float seconds) {
    const glm::vec3 apart = hero - Flat(Owner().Position());
    waited += seconds;
    if (apart == glm::vec3(0)) return;
    way = Normalized(apart);
    arrow->SetRotation(LookAlong(way));
    if (waited < pause || FightingEnemies().empty()) return;
    // The goal is where the hero stands now; he isn't followed during the slide.
    left = glm::length(apart);
    waited = 0;
    Sound();
}

void BouncesOffHero::Slide(glm::vec3 hero, float seconds) {
    const float size = Owner().Local().scale.x;
    glm::vec3 place = Flat(Owner().Position()) + way * speed * seconds;
    left -= speed * seconds;
    const glm::vec3 away = place - hero;
    // A negative product means that he still approaches the hero. After the bounce `way` points
    // away from him, so the same touch doesn't count again in the next step.
    const bool isComing = glm::dot(away, way) < 0, touches = isComing && glm::length(away) < reach * size;
    if (touches) way = Normalized(away);
    const bool isAtEdge = Rebound(place, way);
    if (touches || (isComing && isAtEdge)) {  // the hero may stand beyond the edge, and then he bounces off that
        left = wayBack;
        Sound();
    }
    Owner().SetPosition(place);
    StrikeWhoIsNear(place, reach, 0.2f, size);
}
