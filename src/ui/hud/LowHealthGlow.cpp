#include "ui/hud/LowHealthGlow.h"

#include <algorithm>
#include <cmath>

#include "battle/actors/hero/Player.h"
#include "battle/level/map/LevelController.h"
#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "ui/hud/EdgeGlow.h"

constexpr float beatsASecond = 72 / 60.f;  // the pace of the heartbeat that is heard

/// The glow begins at 35% health, like the sound of the heartbeat.
float LowHealthGlow::Danger(float health) {
    return std::clamp((0.35f - health) / 0.25f, 0.f, 1.f);
}

void LowHealthGlow::OnFrame() {
    auto* hero = Runtime::InBattleNow() && Runtime::OnBattle().LevelController
                     ? Runtime::OnBattle().LevelController->Player()
                     : nullptr;
    float danger = hero && !hero->isDie ? Danger(hero->hp.Value() / hero->hp.InitialValue) : 0;
    double beat = Engine::Time().Game() * beatsASecond;
    float wanted = danger * (0.45f + 0.55f * std::exp(-4 * float(beat - std::floor(beat))));
    glow += (wanted - glow) * std::min(14 * Engine::Time().Delta(), 1.f);
}

void LowHealthGlow::Draw(Batch& batch, const Rect& box, float opacity) {
    if (glow >= 0.02f) EdgeGlow::Draw(batch, box, Fade(colour, glow * opacity), reach);
}
