/*
 * Moves a load through a cycle: it is laid out when the thing has rested, carried once the hero
 * covers it, and used up when he brings it. `isCarried` gates the touch and the hit of the base
 * class, so nothing goes off without the load. Whether the load is active tells if it has been
 * laid out.
 */
#include "battle/level/steered/SuppliedByHero.h"

#include <algorithm>

#include "battle/actors/hero/Player.h"
#include "battle/level/map/CurrentMap.h"
#include "engine/draw/arena/ArenaView.h"
#include "engine/draw/arena/IconView.h"

void SuppliedByHero::OnStart() {
    Needs(load && call && places && !places->Children().empty(), "a load, its call and its places");
    load->SetPosition(places->Children().front()->Position());
    call->SetActive(false);  // until he is in its section
}

std::optional<glm::vec3> SuppliedByHero::PlaceToTouch() const {
    // Asks the base class, since the WouldHit() of this class is false until he carries the load,
    // and would never send him to it.
    if (isCarried || !IsRested() || !TouchedByHero::WouldHit()) return TouchedByHero::PlaceToTouch();
    return Flat(load->Position());
}

/// He can't pick up the load while it is hidden: then the thing still has to rest, or all enemies are dead.
void SuppliedByHero::AimAwayFrom(glm::vec3 hero) {
    constexpr float reachOfLoad = 1.5f;
    const glm::vec3 there = Flat(load->Position());
    // Measured from his whole body on the screen, so the load can also touch his head.
    if (isCarried || !load->IsActive() || glm::distance(NearestCovered(hero, there), there) >= reachOfLoad) return;
    isCarried = true;
    Sound();
}

void SuppliedByHero::GoOff(glm::vec3) {
    isCarried = false;
    Strike(Flat(Owner().Position()));
    ShakeCamera();
}

void SuppliedByHero::Play(float) {
    const glm::vec3 hero = Flat(CurrentMap().Player()->Owner().Position());
    // Must come before the load is shown: its being hidden is what tells that a new one is due.
    if (IsRested() && !load->IsActive()) LayNear(hero);
    load->SetActive(IsRested());
    call->SetActive(!isCarried);
    if (!isCarried) return;
    constexpr float before = 0.05f;  // so that he doesn't cover it
    load->SetPosition(hero + glm::vec3(0, HeightOverHero(), -before));
}

float SuppliedByHero::HeightOverHero() const {
    constexpr float overBar = 5;
    auto* picture = load->FindInChildren<IconView>();
    if (!picture || !picture->icon) return overBar;
    const Rect& drawn = picture->icon->Box();
    // The width divided by the drawn width is the scale: a box 200 wide that ends at y = 100,
    // shown 2 wide, adds 1 / slant.
    return overBar + drawn.End().y * picture->width / drawn.size.x / slant;
}

void SuppliedByHero::LayNear(glm::vec3 hero) {
    const auto away = [&](const Object* place) { return glm::distance(Flat(place->Position()), hero); };
    // OnStart() has made sure that there is at least one place, so the result can be dereferenced.
    load->SetPosition((*std::ranges::min_element(places->Children(), {}, away))->Position());
}

void SuppliedByHero::InternalOnDeactivate() {
    // If he leaves with the load, it is hidden, so that Play() lays it out anew near him when he
    // is back.
    if (std::exchange(isCarried, false) && load) load->SetActive(false);
    TouchedByHero::InternalOnDeactivate();
}
