#include "ui/hud/LowHealthGlow.h"

#include <algorithm>

#include "battle/actors/hero/Player.h"
#include "battle/level/map/CurrentMap.h"
#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "ui/hud/EdgeGlow.h"

void LowHealthGlow::OnFrame() {
    auto* hero = HeroOfBattle();
    const float left = hero && !hero->isDie ? hero->hp.Value() / hero->hp.InitialValue : 1;
    // It begins at 35% health, like the sound of the heartbeat.
    const float wanted = 0.26f * std::clamp((0.35f - left) / 0.25f, 0.f, 1.f);
    float& shown = Owner().Find<EdgeGlow>()->colour.a;
    shown += (wanted - shown) * std::min(14 * Engine::Time().Delta(), 1.f);
}
