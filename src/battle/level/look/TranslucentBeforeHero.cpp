#include "battle/level/look/TranslucentBeforeHero.h"

#include <algorithm>
#include <cmath>

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/look/Translucent.h"
#include "battle/level/look/VisibleBehindObstacles.h"
#include "battle/level/map/CurrentMap.h"
#include "engine/draw/arena/ArenaView.h"
#include "engine/draw/arena/IconView.h"
#include "engine/draw/models/ModelView.h"

/// Whether something of this width and height covers what is between these heights above the feet of the fighter. On
/// the screen, height and depth both point up. So a body covers what stands behind it, as far as it is tall.
static bool Covers(const Object& thing, glm::vec2 extent, const Combat& fighter, glm::vec2 heights) {
    if (fighter.isDie || !fighter.Owner().IsActive()) return false;
    const glm::vec3 feet = thing.Position(), covered = fighter.Owner().Position();
    const float above = feet.z + feet.y - covered.z;
    return feet.z < covered.z && above < heights.y && above + extent.y > heights.x &&
           std::abs(feet.x - covered.x) < extent.x * 0.4f;
}

static bool CoversHero(const Object& thing, glm::vec2 extent) {
    constexpr glm::vec2 fromHeadToFoot{0, 2.5f};
    auto* hero = HeroOfBattle();
    return hero && Covers(thing, extent, *hero, fromHeadToFoot);
}

void TranslucentBeforeHero::OnLateFrame() {
    constexpr float opacity = 0.6f, seconds = 0.15f;
    constexpr glm::vec2 face{1, 1.4f};
    auto* picture = Owner().Find<IconView>();
    if (!picture || !picture->icon || !HeroOfBattle()) return;
    const glm::vec2 drawn = picture->icon->Box().size;
    const float width = picture->width * std::abs(Owner().World().scale.x);
    // A picture isn't foreshortened, but the ground is.
    const glm::vec2 extent{width, width * drawn.y / drawn.x / slant};
    const bool covers = CoversHero(Owner(), extent) ||
                        std::ranges::any_of(CurrentMap().GetEnemies(BattleSide::Enemy()),
                                            [&](auto* enemy) { return Covers(Owner(), extent, *enemy, face); });
    picture->colour.a = NextOpacity(picture->colour.a, covers, opacity, seconds);
}

void SolidBeforeHero::OnLateFrame() {
    auto* view = Owner().Find<ModelView>();
    if (!view || !CoversHero(Owner(), glm::vec2(view->Top().y - Owner().Position().y))) return;
    if (auto* seen = HeroOfBattle()->Owner().FindInChildren<VisibleBehindObstacles>()) seen->CoverWithBoss();
}
