/*
 * Moves and draws a drop from its jump to its pickup. Setup() loads the icon and starts the
 * particle, SetupEmission() throws the drop up, OnLateFrame() lets it bounce and later shows the
 * sprite, and StartPickup() flies it to the hero. `iconSprite` and `iconScale` must be set before
 * Setup(). Without an icon, the throw and the drawing are skipped. A command that executes
 * immediately is stored by Setup() and run by OnEnable().
 */
#include "battle/actors/drops/AbilityDropAnimation.h"

#include <cmath>

#include "abilities/AbilityContext.h"
#include "abilities/AbilityNextGen.h"
#include "abilities/IAbilityEnemy.h"
#include "battle/actors/drops/AbilityDrop.h"
#include "battle/actors/hero/Player.h"
#include "battle/actors/hero/PlayerAttack.h"
#include "battle/level/map/CurrentMap.h"
#include "core/tools/AITools.h"
#include "engine/base/Random.h"
#include "engine/base/Time.h"

void AbilityDropAnimation::Setup(std::shared_ptr<Ability> ability) {
    CheckImmediateExecute(ability);
    Setup(PlayerAttack::CanPickupInSlot(*ability) ? ShineType::pickupable : ShineType::notPickupable);
}

void AbilityDropAnimation::Setup(ShineType shineType) {
    // `age` begins at `s_appearDuration`, so a drop counts as fully shown until Setup() restarts
    // the clock here.
    age = 0;
    iconTexture = iconSprite.empty() ? nullptr : Engine::Assets().Find<Icon>(iconSprite);
    SetShineType(shineType);
    spawnedAbilitySprite->icon = iconTexture;
    spawnedAbilitySprite->SetEnabled(false);
    spawnedAbilitySprite->Owner().SetActive(HasAnyVisual());
    iconChangeIn->Stop(true);
    iconChangeIn->icons = {iconTexture};
    iconChangeIn->Owner().SetLocalScale(glm::vec3(iconScale));
    iconChangeIn->Owner().SetActive(HasAnyVisual());
    if (HasAnyVisual()) iconChangeIn->Play();
}

void AbilityDropAnimation::SetShineType(ShineType shineType) {
    pickupableShine->SetActive(HasAnyVisual() && shineType == ShineType::pickupable);
    notPickupableShine->SetActive(HasAnyVisual() && shineType == ShineType::notPickupable);
}

bool AbilityDropAnimation::CheckImmediateExecute(std::shared_ptr<Ability> ability) {
    auto* command = dynamic_cast<AbilityNextGen*>(ability.get());
    if (!command || command->type != AbilityType::CustomCommand ||
        !command->abilityCustomCommandModule.immediatelyExecute)
        return false;
    // The position is the one at this moment, not at the time of running. The captured pointer
    // keeps the ability alive until then.
    scheduledOnEnable = [this, ability, context = AbilityContext().WithAbilitySpawnPosition(Owner().Position())] {
        if (auto* hero = CurrentMap().Player())
            ability->Execute(context, Runtime::AbilityEnvironment(), *hero->Owner().Find<IAbilityEnemy>());
        // The drop goes even when there is no hero to execute the command.
        Owner().Destroy();
    };
    return true;
}

void AbilityDropAnimation::OnEnable() {
    // The function is moved out before the call, so enabling the component again doesn't run it
    // twice.
    if (auto scheduled = std::exchange(scheduledOnEnable, {})) scheduled();
}

void AbilityDropAnimation::SetupEmission() {
    if (!HasAnyVisual()) return;
    useGravity = true;
    initialY = Owner().Position().y;
    speed.x = Engine::Random().Range(-maxEmitDivergence, maxEmitDivergence);
    speed.y = initialSpeed;
    speed.z = Engine::Random().Range(-maxEmitDivergence, maxEmitDivergence);
    glm::vec3 end = Flat(Owner().Position() + speed * SecondsOfBouncing());
    // If WithinReach() shifts the expected end by more than 0.1, the drop jumps straight up and
    // lands where it started.
    if (glm::distance(Flat(AITools::WithinReach(end)), end) > 0.1f) speed.x = speed.z = 0;
}

/// How long the drop would take to its last bounce at its first speed along the ground. `dampening` makes each bounce
/// both shorter and slower.
float AbilityDropAnimation::SecondsOfBouncing() const {
    // The first hop takes 2 * 13 / (9.81 * 4) = 0.66 seconds. Each bounce multiplies both its time
    // and its ground speed by 0.55, so its distance by 0.3025. Summing the endless series divides
    // by 1 - 0.3025, which gives 0.95 seconds. `dampening` must stay below 1 for the sum to exist.
    return 2 * initialSpeed / (9.81f * gravityMultiplier) / (1 - dampening * dampening);
}

void AbilityDropAnimation::OnLateFrame() {
    age += Engine::Time().Delta();
    if (useGravity) Bounce(Engine::Time().Delta());
    if (HasAnyVisual()) ShowIcon();
}

void AbilityDropAnimation::ShowIcon() {
    auto& sprite = spawnedAbilitySprite->Owner();
    glm::vec2 box = iconTexture->Box().size;
    // Divides the wanted height by the one the sprite has at scale 1. With width 1, an icon of 64
    // by 128 and a drop of scale 1, that is 0.256 / 2 = 0.128.
    float factor = s_targetHeight / (spawnedAbilitySprite->width * box.y / box.x * Owner().World().scale.y);
    // An icon without height or a drop scaled to zero leads to a division by zero; the sprite then
    // keeps its last scale.
    if (std::isfinite(factor)) sprite.SetLocalScale(glm::vec3(factor));
    // The height swings between 0.82 and 1.18, once in about 1.6 seconds.
    sprite.SetLocalPosition({0, 1 + 0.18f * std::sin(age * 4), 0});  // it bobs, to show that it can be taken
    spawnedAbilitySprite->SetEnabled(IsAnimationComplete());
    for (auto& particle : iconChangeIn->particles)
        particle.at = sprite.Position();  // the particle follows the drop's icon
}

void AbilityDropAnimation::Bounce(float seconds) {
    constexpr float settles = 6;  // in units per second; a drop that hits the ground more slowly doesn't bounce again
    speed.y -= 9.81f * gravityMultiplier * seconds;
    glm::vec3 next = Owner().Position() + speed * seconds;
    // Only a falling drop can land. Without the test of `speed.y`, one that has just bounced could
    // be caught on the ground again.
    if (next.y <= initialY && speed.y < 0) {
        next.y = initialY;
        // Measured before the dampening below. A drop thrown at 13 lands at about 13, 7.2 and 3.9,
        // so the third landing is the last.
        useGravity = glm::length(speed) >= settles;
        speed *= glm::vec3(dampening, -dampening, dampening);
    }
    Owner().SetPosition(next);
}

void AbilityDropAnimation::StartPickup(std::function<void()> onEnd, std::function<void()> onVisualEnd) {
    // Otherwise Bounce() and FlyToHero() would both set the position.
    useGravity = false;
    iconChangeIn->SetRemainingLife(s_pickupDuration);
    Run(FlyToHero(std::move(onEnd), std::move(onVisualEnd)));
}

Routine AbilityDropAnimation::FlyToHero(std::function<void()> onEnd, std::function<void()> onVisualEnd) {
    constexpr float visualEnd = 0.05f;
    const glm::vec3 start = Owner().Position();
    for (float passed = 0; passed < s_pickupDuration;) {
        co_await NextFrame();
        passed += Engine::Time().Delta();
        float part = std::min(passed / s_pickupDuration, 1.f);
        // Mixes from the fixed start to where the hero is now, so the flight ends at him even if
        // he runs. After 0.15 of the 0.3 seconds the drop is halfway, at scale 0.65 and half
        // transparent.
        Owner().SetPosition(glm::mix(start, CurrentMap().Player()->Owner().Position(), part));
        Owner().SetLocalScale(glm::vec3(glm::mix(1.f, 0.3f, part)));
        spawnedAbilitySprite->colour.a = 1 - part;
        // Emptying the function makes it run once, in the first frame that reaches `visualEnd`; a
        // single long frame still triggers it.
        if (passed >= visualEnd && onVisualEnd) std::exchange(onVisualEnd, {})();
    }
    // A hero who has died meanwhile would lose an ability. So that waits until he is revived.
    while (Owner().Find<AbilityDrop>() && CurrentMap().Player()->isDie) co_await NextFrame();
    onEnd();
}
