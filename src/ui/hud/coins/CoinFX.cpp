#include "ui/hud/coins/CoinFX.h"

#include <cmath>
#include <glm/gtc/constants.hpp>

#include "battle/actors/combat/CombatEvents.h"
#include "core/device/Haptic.h"
#include "core/events/BattleEvents.h"
#include "engine/Engine.h"
#include "engine/base/Time.h"

void CoinFX::Play(glm::vec3 from, bool isBoss, const VisualData& visual, Random& chance) {
    *this = {};
    m_startDropTime = Engine::Time().Game();
    int count = visual.overrideCoinsCount ? visual.overrideCoinsCount : isBoss ? s_bossCoinsCount : s_regularCoinsCount;
    for (int i = 0; i < count; ++i) {
        float around = chance.Range(0.f, glm::two_pi<float>());
        float lean = glm::radians(isBoss ? s_bossAngle : s_regularAngle) * std::sqrt(chance.Part());
        glm::vec3 way{std::sin(lean) * std::cos(around), std::cos(lean), std::sin(lean) * std::sin(around)};
        coins.push_back({from, way * chance.Range(20.f, isBoss ? 42.f : 30.f), around});
    }
}

void CoinFX::Collect(Object& to) {
    if (!std::exchange(isSent, true)) target = &to;
}

void CoinFX::CollectNow(Object& to) {
    if (IsFlying()) return;
    isSent = true;
    target = &to;
    flightStart = Engine::Time().Game();
    BattleEvents().CoinsCollect.Publish();
}

bool CoinFX::IsOver() const {
    return isSent && (!target || (flightStart && Engine::Time().Game() - *flightStart >= s_flightTime));
}

void CoinFX::Step() {
    if (target && Engine::Time().Game() >= m_startDropTime + s_dropDuration) CollectNow(*target);
    if (IsFlying() && target)
        Fly(Engine::Time().Delta());
    else
        Fall(Engine::Time().Delta());
}

void CoinFX::Fall(float seconds) {
    constexpr float gravity = 9.81f * s_gravityModifier, bounce = 0.5f, tooSlow = 5, settlingTime = 0.3f;
    for (auto& coin : coins) {
        if (coin.speed == glm::vec3(0)) {
            coin.settled = std::min(coin.settled + seconds / settlingTime, 1.f);
            continue;
        }
        coin.speed.y -= gravity * seconds;
        coin.position += coin.speed * seconds;
        if (coin.position.y > 0) continue;
        coin.position.y = 0;
        coin.speed = -coin.speed.y < tooSlow ? glm::vec3(0) : coin.speed * glm::vec3(0.7f, -bounce, 0.7f);
    }
}

/// Moves the coins to the hero: slowly at first, then faster, so that all arrive by the end of the flight.
void CoinFX::Fly(float seconds) {
    float part = float(Engine::Time().Game() - *flightStart) / s_flightTime;
    float pace = s_particleSpeed * std::min(std::pow(part, 5.f) + 0.1f, 1.f);
    glm::vec3 goal = target->Position();
    auto arrives = [&](const Coin& coin) {
        float left = glm::distance(coin.position, goal);
        return left <= s_distanceIsTouch || pace * seconds > left;
    };
    if (std::erase_if(coins, arrives)) OnParticleDead();
    for (auto& coin : coins) {
        coin.speed = Normalized(goal - coin.position) * pace;
        coin.position += coin.speed * seconds;
    }
}

void CoinFX::HapticLimitedFrequency() {
    double now = Engine::Time().Game();
    if (!Haptic::HapticSupported() || std::abs(now - m_lastHapticTime) <= s_minDelay) return;
    m_lastHapticTime = now;
    Haptic::Hap(HapticTypes::LightImpact);
}
