#include "ui/hud/BesideHero.h"

#include "battle/actors/hero/Player.h"
#include "battle/level/map/LevelController.h"
#include "core/Runtime.h"
#include "engine/draw/arena/ArenaView.h"

std::optional<Rect> RoomOfHero(const ArenaView& view) {
    // The width and height of the hero together with his health bar and its number, in units of the arena.
    constexpr glm::vec2 figure{1.7f, 3.9f};
    auto level = Runtime::InBattleNow() ? Runtime::OnBattle().LevelController : nullptr;
    auto* hero = level ? level->Player() : nullptr;
    if (!hero || hero->isDie) return {};
    const glm::vec2 size = figure * view.PixelsPerUnit(), feet = view.ToPixels(hero->Owner().Position());
    return Rect{feet - size * glm::vec2(0.5f, 1), size};
}

float BesideHero(const ArenaView& view, const Rect& shown) {
    const auto room = RoomOfHero(view);
    return !room || shown.Common(*room).IsEmpty() ? 1 : 0.3f;
}
