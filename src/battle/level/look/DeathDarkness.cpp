/*
 * Darkens the screen around the hero and his killer when he dies, and lets a heart rise from him.
 * Hits are recorded while he lives, so that CloseIn can tell a hazard from an attacker and choose
 * the lights. Two tweens then drive `night` and `rise`, from which Draw derives everything it
 * shows; Open runs both back to 0 on resurrection.
 */
#include "battle/level/look/DeathDarkness.h"

#include <algorithm>

#include "battle/actors/combat/CombatEvents.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/hazards/InteractiveObstacle.h"
#include "battle/level/hazards/ObstacleCollisionDamage.h"
#include "battle/level/map/CurrentMap.h"
#include "core/events/BattleEvents.h"
#include "engine/base/Time.h"
#include "engine/draw/Screen.h"
#include "engine/draw/arena/ArenaView.h"

static constexpr glm::vec3 middleOfBody{0, 0.5f, 0};

void DeathDarkness::OnCreate() {
    disposables += BattleEvents().PlayerHit.Subscribe([this](const HitEventData& hit) {
        // The name stays empty for a hit with an attacker, which is how CloseIn knows that no
        // hazard is to be searched for.
        if (!hit.to->isDie) lastHazard = hit.from ? "" : hit.sourceId;  // a dead hero is still hit
    });
    disposables += BattleEvents().PlayerDie.Subscribe([this](Player& hero) { CloseIn(hero); });
    disposables += BattleEvents().ResurrectPlayer.Subscribe([this](auto&) { Open(); });
}

/// The hazard that hit the hero. A hit by touch has the name of the hazard, so it was the nearest one of that name.
/// Otherwise it was a mine or a laser: these attack by abilities.
static Object* FindHazard(const Player& hero, const std::string& name) {
    auto& section = *CurrentMap().GetCurrentSectionData()->sectionRoot;
    std::vector<Object*> hazards;
    for (auto* hazard : section.FindAllInChildren<ObstacleCollisionDamage>())
        if (hazard->Owner().name == name) hazards.push_back(&hazard->Owner());
    if (hazards.empty())
        for (auto* hazard : section.FindAllInChildren<InteractiveObstacle>())
            if (hazard->Owner().FindDeep("marker-attack-spawn")) hazards.push_back(&hazard->Owner());
    auto distance = [&](auto* hazard) { return glm::distance(hazard->Position(), hero.Owner().Position()); };
    auto nearest = std::ranges::min_element(hazards, {}, distance);
    return nearest == hazards.end() ? nullptr : *nearest;
}

void DeathDarkness::CloseIn(const Player& hero) {
    // The order counts: the hero is at the front, where the heart starts, and the killer, if one
    // is found, at the back, where the ring is drawn.
    lights = {hero.Owner().Position() + middleOfBody};
    killer = hero.lastAttacker ? &hero.lastAttacker->Owner() : nullptr;
    // A hazard that struck last replaces the last attacker. If none is found, killer becomes null
    // and the hero's light is the only one.
    if (!lastHazard.empty()) killer = FindHazard(hero, lastHazard);
    if (killer) lights.push_back(killer->Position() + middleOfBody);
    // Tweens left from an earlier opening would go on changing the same two values. The heart
    // starts from the ground again, while the darkness continues from its present value.
    closing.Kill();
    rising.Kill();
    rise = 0;
    // The darkness is complete after 1.15 seconds. The heart sets off at 0.8, while it is still
    // closing, and arrives at 3.
    closing = TweenTo(*this, night, 1, 0.9f).Delay(0.25f).Ease(Ease::InOutCubic).InGameTime();
    rising = TweenTo(*this, rise, 1, 2.2f).Delay(0.8f).Ease(Ease::OutSine).InGameTime();
}

void DeathDarkness::Open() {
    closing.Kill();
    rising.Kill();
    closing = TweenTo(*this, night, 0, 0.35f);
    rising = TweenTo(*this, rise, 0, 0.25f).Ease(Ease::InCubic);
}

void DeathDarkness::Draw(Batch& batch, DrawLayer) {
    auto* view = ArenaView::Current();
    if (!view || night <= 0) return;
    // The night comes first, so that the ring and the heart are drawn over it.
    DrawNight(batch, *view);
    if (MarksHazard()) DrawRing(batch, *view);
    if (rise > 0) DrawHeart(batch, view->ToPixels(lights.front()), view->PixelsPerUnit(), view->Detail());
}

/// Draws the darkness as a grid of small squares. The farther a corner is from the nearest light, the darker it is.
void DeathDarkness::DrawNight(Batch& batch, const ArenaView& view) const {
    // The clear circle shrinks from a radius of 15 units to 2.2. The dusk around it is another 2.2
    // units wide, so at full night it is darkest from 4.4 units on.
    const float unit = view.PixelsPerUnit(), clear = glm::mix(15.f, 2.2f, night) * unit, dusk = 2.2f * unit;
    const float square = 0.6f * unit;
    const glm::ivec2 count = glm::ceil(Engine::Screen().Size() / square);
    std::vector<glm::vec2> lit;
    for (auto& light : lights) lit.push_back(view.ToPixels(light));
    auto colourAt = [&](glm::vec2 corner) {
        // The darkness reaches its full strength when night is 0.5, and from then on only the
        // circles shrink. Taking the least value over the lights lets their circles merge.
        float dark = std::min(night * 2, 1.f);
        for (auto place : lit)
            dark = std::min(dark, glm::smoothstep(clear, clear + dusk, glm::distance(corner, place)));
        return Fade(colour, dark);
    };
    std::vector<Colour> colours;
    for (int y = 0; y <= count.y; ++y)
        for (int x = 0; x <= count.x; ++x) colours.push_back(colourAt(square * glm::vec2(x, y)));
    for (int y = 0; y < count.y; ++y)
        for (int x = 0; x < count.x; ++x) {
            // Ten squares in a row have eleven corners, hence the + 1 in the row length.
            // Neighbours share the colours of their corners, so no edges show between them. The
            // colours must follow the same order round the square as the points.
            auto* above = &colours[y * (count.x + 1) + x];
            auto* below = above + count.x + 1;
            glm::vec2 at = square * glm::vec2(x, y), end = at + square;
            batch.Quad({{at, {end.x, at.y}, end, {at.x, end.y}}}, {above[0], above[1], below[1], below[0]});
        }
}

/// The ring closes around the hazard that killed the hero.
void DeathDarkness::DrawRing(Batch& batch, const ArenaView& view) const {
    const float width = 2.7f;
    // The last light is taken back down to the ground. The ring shrinks from double size to its
    // own as night goes from 0 to 1.
    if (auto sprite = ring->Turned(ring->Box().Centre(), width * view.Detail(), 0, slant))
        sprite->Draw(batch, view.ToPixels(lights.back() - middleOfBody), glm::vec2(2 - night), night);
}

/// The heart flaps its wings, and sways while it rises.
void DeathDarkness::DrawHeart(Batch& batch, glm::vec2 middle, float unit, float detail) const {
    const float wide = 2.4f, height = 3.6f;
    auto sprite = heart->Turned(heart->Box().Centre(), wide * detail, 0);
    if (!sprite) return;
    // The heart has grown to full size after the first quarter of its rise, with a slight
    // overshoot from the easing.
    float now = float(Engine::Time().Game()), grown = Eased(Ease::OutBack, std::min(rise * 4, 1.f));
    // Up is negative on the screen, so the heart climbs 3.6 units in all. The sideways sway widens
    // with the rise, from nothing at the start.
    glm::vec2 drift{0.25f * std::sin(now * 2.2f) * rise, -height * rise - 0.12f * std::sin(now * 9)};
    glm::vec2 beat{1 + 0.05f * std::sin(now * 18), 1 - 0.05f * std::sin(now * 18)};
    sprite->Draw(batch, middle + drift * unit, beat * grown, std::min(night * 2, 1.f));
}
