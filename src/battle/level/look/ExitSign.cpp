/*
 * Draws a light and three moving arrows near the exit of a cleaned section. One battle event sets
 * the exit and the starting time, another clears the exit. Draw() derives all movement from the
 * time since then, so the arrows need no state of their own.
 */
#include "battle/level/look/ExitSign.h"

#include <glm/gtc/constants.hpp>

#include "battle/level/map/CurrentMap.h"
#include "battle/level/map/SectionData.h"
#include "core/events/BattleEvents.h"
#include "engine/base/Time.h"
#include "engine/draw/arena/ArenaView.h"

void ExitSign::OnCreate() {
    disposables += BattleEvents().SectionClean.Subscribe([this](const SectionData& section) {
        if (CurrentMap().IsLastSection()) return;  // there is no section behind the last exit
        exit = section.EndPosition();
        since = Engine::Time().Game();
    });
    disposables += BattleEvents().SectionChanged.Subscribe([this](auto&) { exit.reset(); });
}

void ExitSign::Draw(Batch& batch, DrawLayer) {
    const int arrows = 3;
    const float waits = 0.5f, first = -3.2f, way = 5, secondsOnTheWay = 1.5f;
    auto* view = ArenaView::Current();
    if (!view || !exit) return;
    // Age is negative for the first half second, when nothing is drawn. Then the sign fades in: at
    // age 0.25, strength is 0.5.
    float age = float(Engine::Time().Game() - since) - waits, strength = std::min(age * 2, 1.f);
    if (strength <= 0) return;
    auto lay = [&](const Icon& icon, float wide, float ahead, float opacity) {
        if (auto sprite = icon.Turned({0, 0}, wide * view->Detail(), 0))
            sprite->Draw(batch, view->ToPixels(*exit + glm::vec3(0, 0, ahead)), {1, 1}, opacity * strength);
    };
    lay(*light, width * 2.6f, first + way, 1);
    for (int i = 0; i < arrows; ++i) {
        // The arrows are a third of the way apart. At age 0.75 their parts are 0.5, 0.83 and 0.17.
        float part = glm::fract(age / secondsOnTheWay + float(i) / arrows);
        // The sine is 0 at both ends of the way, which hides the jump back to the start.
        lay(*arrow, width, first + way * part, std::min(1.6f * std::sin(part * glm::pi<float>()), 1.f));
    }
}
