#include "battle/level/look/DeathDarkness.h"

#include <glm/gtc/constants.hpp>

#include "battle/actors/hero/Player.h"
#include "core/events/BattleEvents.h"
#include "engine/base/Time.h"
#include "engine/draw/arena/ArenaView.h"

void DeathDarkness::OnCreate() {
    disposables += BattleEvents().PlayerDie.Subscribe([this](Player& hero) { CloseIn(hero.Owner().Position()); });
    disposables += BattleEvents().ResurrectPlayer.Subscribe([this](Combat&) { Open(); });
}

void DeathDarkness::CloseIn(glm::vec3 around) {
    place = around;
    closing.Kill();
    rising.Kill();
    rise = 0;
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
    glm::vec2 middle = view->ToPixels(place + glm::vec3(0, 0.5f, 0));
    DrawNight(batch, middle, view->PixelsPerUnit());
    if (rise > 0) DrawHeart(batch, middle, view->PixelsPerUnit(), view->Detail());
}

/// Draws a ring, transparent at its inner edge and dark at its outer edge, and darkness outside of the ring.
void DeathDarkness::DrawNight(Batch& batch, glm::vec2 middle, float unit) const {
    constexpr int parts = 48;
    const float clear = glm::mix(15.f, 2.2f, night) * unit, dark = clear + 2.2f * unit, far = 60 * unit;
    const Colour dusk = Fade(colour, std::min(night * 2, 1.f)), none = Fade(colour, 0);
    auto at = [&](int part, float radius) {
        float angle = glm::two_pi<float>() * float(part) / parts;
        return middle + radius * glm::vec2(std::cos(angle), std::sin(angle));
    };
    for (int i = 0; i < parts; ++i) {
        batch.Quad({{at(i, clear), at(i + 1, clear), at(i + 1, dark), at(i, dark)}}, {none, none, dusk, dusk});
        batch.Quad({{at(i, dark), at(i + 1, dark), at(i + 1, far), at(i, far)}}, {dusk, dusk, dusk, dusk});
    }
}

/// The heart flaps its wings, and sways while it rises.
void DeathDarkness::DrawHeart(Batch& batch, glm::vec2 middle, float unit, float detail) const {
    const float wide = 2.4f, height = 3.6f;
    auto sprite = heart->Turned(heart->Box().Centre(), wide * detail, 0);
    if (!sprite) return;
    float now = float(Engine::Time().Game()), grown = Eased(Ease::OutBack, std::min(rise * 4, 1.f));
    glm::vec2 drift{0.25f * std::sin(now * 2.2f) * rise, -height * rise - 0.12f * std::sin(now * 9)};
    glm::vec2 beat{1 + 0.05f * std::sin(now * 18), 1 - 0.05f * std::sin(now * 18)};
    sprite->Draw(batch, middle + drift * unit, beat * grown, std::min(night * 2, 1.f));
}
