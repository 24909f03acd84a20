#include "battle/level/look/TranslucentBeforeHero.h"

#include <algorithm>

#include "battle/actors/hero/Player.h"
#include "battle/level/map/CurrentMap.h"
#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/draw/models/ModelView.h"

void TranslucentBeforeHero::OnLateFrame() {
    auto* view = Owner().Find<ModelView>();
    if (!view) return;
    float step = (1 - opacity) * Engine::Time().Delta() / seconds;
    view->opacity = std::clamp(view->opacity + (CoversHero() ? -step : step), opacity, 1.f);
}

/// On the screen, height and depth both point up. So a body covers what stands behind it, as far as it is tall.
bool TranslucentBeforeHero::CoversHero() const {
    auto* hero = Runtime::InBattleNow() && Runtime::OnBattle().LevelController ? CurrentMap().Player() : nullptr;
    if (!hero || hero->isDie) return false;
    constexpr float heightOfHero = 2.5f;
    const glm::vec3 feet = Owner().Position(), his = hero->Owner().Position();
    const float height = Owner().Find<ModelView>()->Top().y - feet.y, above = feet.z + feet.y - his.z;
    return feet.z < his.z && above < heightOfHero && above + height > 0 && std::abs(feet.x - his.x) < height * 0.4f;
}
