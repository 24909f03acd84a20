/*
 * Each look works out its whole state anew from `isBurning`, `since` and `rested`, and writes it
 * to its own object. Nothing is carried over from frame to frame, except for the home position of
 * a recoil.
 */
#include "battle/level/steered/SetOffLooks.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/world/Object.h"

void ShownWhenSetOff::Show(bool isBurning, float since, float) {
    // Comparing with `inverted` by != flips the result when it is set.
    Owner().SetActive((isBurning ? fromFuse : since < seconds) != inverted);
}

void SpentWhenSetOff::Show(bool isBurning, float, float rested) {
    constexpr float growsFrom = 0.6f;  // as a part of its rest
    const float swollen = 1.1f + 0.1f * float(std::sin(Engine::Time().Game() * 20));
    // Nothing is seen up to 0.6 of the rest; at 0.8 it has half its size. Without the max, the
    // scale would be negative before that.
    Owner().SetLocalScale(glm::vec3(isBurning ? swollen : std::max((rested - growsFrom) / (1 - growsFrom), 0.f)));
}

void RollsInWhenSetOff::Show(bool isBurning, float, float rested) {
    constexpr float comesFrom = 0.6f;  // as a part of its rest
    constexpr float degreesPerUnit = 20;
    // With `from` at -9 and 0.8 of the rest over, `way` is 0.5, so it is still 4.5 away and turned
    // by 90 degrees.
    const float way = isBurning ? 1 : glm::smoothstep(comesFrom, 1.f, rested), left = from * (1 - way);
    const float shaking = isBurning ? float(std::sin(Engine::Time().Game() * 45)) : 0;
    Owner().SetActive(way > 0);
    Owner().SetLocalPosition({left + 0.07f * shaking, hops * std::abs(std::sin(left * 2.5f)), 0});
    Owner().SetLocalRotation(FromAngles({0, left * degreesPerUnit, 0}));
}

void SwingsWhenSetOff::Show(bool isBurning, float since, float rested) {
    constexpr float secondsToSwing = 0.12f;
    const float there = isBurning ? 0 : std::min(since / secondsToSwing, 1.f);
    // Both terms reach 1 in the end, so their difference is 0 and it is back at `from`.
    const float back = isBurning ? 0 : glm::smoothstep(stays, 1.f, rested);
    Owner().SetLocalRotation(FromAngles({0, glm::mix(from, to, there - back), 0}));
}

void FlapsWhenSetOff::Show(bool isBurning, float since, float) {
    const float flaps = isBurning ? 0 : std::min(since / seconds, 1.f) * float(times);
    // A whole number of flaps gives 0, so it ends where it began; half a flap gives the full
    // angle.
    const float part = 0.5f - 0.5f * std::cos(flaps * glm::two_pi<float>());
    Owner().SetLocalRotation(FromAngles({0, to * part, 0}));
}

void RecoilsWhenSetOff::OnCreate() {
    // Taken before Show() moves it: each recoil is added to this place, so they don't add up.
    home = Owner().Local().position;
}

void RecoilsWhenSetOff::Show(bool isBurning, float since, float) {
    constexpr float thrust = 0.2f;  // the part of a recoil after which it comes back
    // At the end, fract() of a whole number is 0, which brings it home.
    const float part = isBurning ? 0 : glm::fract(std::min(since / seconds, 1.f) * float(times));
    Owner().SetLocalPosition(home + by * (std::min(part / thrust, 1.f) - glm::smoothstep(thrust, 1.f, part)));
}

void UnzipsWhenSetOff::Show(bool isBurning, float since, float rested) {
    // With 4 children and `open` at 0.5, the first two are hidden. As `open` falls, the one hidden
    // last returns first.
    const float open = isBurning ? 0 : std::min(since / seconds, 1.f) - glm::smoothstep(stays, 1.f, rested);
    const auto& parts = Owner().Children();
    for (std::size_t i = 0; i < parts.size(); ++i) parts[i]->SetActive(float(i) >= open * float(parts.size()));
}
