#pragma once

#include <optional>
#include <vector>

#include "engine/base/Random.h"
#include "engine/world/Object.h"

struct VisualData;

/// One burst of coins: they jump out of an enemy, bounce, lie on the ground, and at last fly into the hero. This is
/// only an effect; what the player earns is counted at the level's end.
class CoinFX {
public:
    struct Coin {
        glm::vec3 position, speed;
        float phase;        ///< the phase of the coin's spin
        float settled = 0;  ///< grows from 0 to 1 when the coin has come to rest
    };

    void Play(glm::vec3 from, bool isBoss, const VisualData&, Random& chance);
    /// The coins fly to the target as soon as a second has passed since they dropped.
    void Collect(Object& target);
    void CollectNow(Object& target);
    void Step();
    static void OnParticleDead() { HapticLimitedFrequency(); }
    void OnFXStart() {}  // for effects that shall begin and end with the burst; there are none
    void OnFXEnd() {}

    const std::vector<Coin>& Coins() const { return coins; }
    bool IsFlying() const { return flightStart.has_value(); }
    bool IsOver() const;

private:
    // Seconds for which the coins drop, and for which they fly to the hero.
    static constexpr float s_dropDuration = 1, s_flightTime = 0.8f;
    static constexpr float s_particleSpeed = 400, s_distanceIsTouch = 0.9f, s_gravityModifier = 15;
    static constexpr int s_bossCoinsCount = 60, s_regularCoinsCount = 9;
    // The largest angle between a coin's first direction and the vertical, in degrees.
    static constexpr float s_bossAngle = 10, s_regularAngle = 8;
    // The shortest time between two vibrations, in seconds.
    static constexpr float s_minDelay = 0.03f;

    void Fall(float seconds);
    void Fly(float seconds);
    static void HapticLimitedFrequency();

    static inline double m_lastHapticTime = 0;
    std::vector<Coin> coins;
    Ref<Object> target;
    double m_startDropTime = 0;
    std::optional<double> flightStart;
    bool isSent = false;
};
