/*
 * OnFrame() turns the elapsed time into `progress`, from which Enter() places the band for
 * whatever is drawn with this state.
 */
#include "engine/ui/effects/Shine.h"

#include <cmath>

#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/draw/Screen.h"

void Shine::Play() {
    playing = true;
    time = progress = 0;
}

void Shine::Stop() {
    playing = false;
    progress = 0;
}

void Shine::OnEnable() {
    if (playsAtOnce) Play();
}

void Shine::OnFrame() {
    if (!playing) return;
    time += Engine::Time().RealDelta();
    if (time >= duration && !loop) return Stop();
    // With a duration of 0.6 and a pause of 2, the next movement starts after 2.6 seconds.
    if (time >= duration + pause) time = 0;
    progress = time < duration ? time / duration : 0;
}

void Shine::Enter(DrawState& around) {
    if (progress <= 0 || progress >= 1) return;
    glm::vec2 size = glm::abs(around.box.size * glm::vec2(around.seen.scale));
    glm::vec2 middle = around.seen.PointOut({around.box.Centre(), 0});
    glm::vec2 across{std::cos(glm::radians(angle)), std::sin(glm::radians(angle))};
    // Half the rectangle's extent along `across` plus half the band's width, so the band is just
    // outside at both ends.
    float reach = width * std::max(size.x, size.y) / 2, way = glm::dot(glm::abs(across), size) / 2 + reach;
    middle.y = Engine::Screen().Size().y - middle.y;
    around.effects.band = {middle + across * way * (2 * progress - 1), across, reach, strength};
}
