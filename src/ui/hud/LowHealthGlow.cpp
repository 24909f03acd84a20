#include "ui/hud/LowHealthGlow.h"

#include <algorithm>

#include "battle/actors/hero/Player.h"
#include "battle/level/map/CurrentMap.h"
#include "core/events/BattleEvents.h"
#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "ui/hud/EdgeGlow.h"

constexpr float faint = 0.35f;        // the strength between hits, as a part of the full one
constexpr float shockSeconds = 0.8f;  // how long the glow of a hit takes to fade

/// The glow begins at 35% health, like the sound of the heartbeat.
float LowHealthGlow::Danger(float health) {
    return std::clamp((0.35f - health) / 0.25f, 0.f, 1.f);
}

void LowHealthGlow::OnCreate() {
    disposables += BattleEvents().PlayerHit.Subscribe([this](const HitEventData&) { shock = 1; });
}

void LowHealthGlow::OnFrame() {
    auto* hero = HeroOfBattle();
    float danger = hero && !hero->isDie ? Danger(hero->hp.Value() / hero->hp.InitialValue) : 0;
    shock = std::max(0.f, shock - Engine::Time().Delta() / shockSeconds);
    float wanted = danger * glm::mix(faint, 1.f, shock * shock);
    glow += (wanted - glow) * std::min(14 * Engine::Time().Delta(), 1.f);
}

void LowHealthGlow::Draw(Batch& batch, const Rect& box, float opacity) {
    constexpr float reach = 110;
    if (glow >= 0.02f) EdgeGlow::Draw(batch, box, Fade(colour, glow * opacity), reach);
}
