#include "ui/hud/BesideHero.h"

#include "battle/actors/hero/Player.h"
#include "battle/level/map/LevelController.h"
#include "core/Runtime.h"
#include "engine/draw/Rect.h"
#include "engine/draw/arena/ArenaView.h"

float BesideHero(const ArenaView& view, const Rect& shown) {
    // The width and height of the hero together with the health bar above, in units of the arena.
    constexpr glm::vec2 figure{1.4f, 2.75f};
    auto level = Runtime::InBattleNow() ? Runtime::OnBattle().LevelController : nullptr;
    auto* hero = level ? level->Player() : nullptr;
    if (!hero || hero->isDie) return 1;
    const glm::vec2 size = figure * view.PixelsPerUnit(), feet = view.ToPixels(hero->Owner().Position());
    const Rect room{feet - size * glm::vec2(0.5f, 1), size};
    return shown.Common(room).IsEmpty() ? 1 : 0.3f;
}
