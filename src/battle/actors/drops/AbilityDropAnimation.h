#pragma once

#include <functional>

#include "engine/draw/arena/IconView.h"
#include "engine/draw/particles/ParticleView.h"
#include "engine/world/Object.h"

class Ability;

enum class ShineType { notPickupable, pickupable };

/// How a drop on the floor looks. First it jumps out and bounces, drawn as a particle. Then it lies over a shine, drawn
/// as a sprite. When taken, it flies to the hero. All of that happens in game time.
class AbilityDropAnimation : public Component {
public:
    std::string iconSprite;  ///< empty: the drop is invisible
    float iconScale = 1;  ///< size of the icon while the drop jumps out; once it lies there, all icons are equally high

    void Setup(std::shared_ptr<Ability>);
    void Setup(ShineType);
    void SetShineType(ShineType);
    /// Returns whether the ability is a custom command with `immediatelyExecute`. Such a command isn't picked up: it
    /// runs when this component is enabled the next time, for example when the hero enters the section.
    bool CheckImmediateExecute(std::shared_ptr<Ability>);
    void SetupEmission();
    void StartPickup(std::function<void()> onEnd, std::function<void()> onVisualEnd);

    bool HasAnyVisual() const { return iconTexture != nullptr; }
    bool IsAnimationComplete() const { return age >= s_appearDuration; }

    void OnEnable() override;
    void OnLateFrame() override;

private:
    static constexpr float s_appearDuration = 0.5f, s_pickupDuration = 0.3f;
    void Bounce(float seconds);
    float SecondsOfBouncing() const;
    void ShowIcon();
    Routine FlyToHero(std::function<void()> onEnd, std::function<void()> onVisualEnd);

    Ref<ParticleView> iconChangeIn;
    Ref<IconView> spawnedAbilitySprite;
    Ref<Object> pickupableShine, notPickupableShine;
    float s_targetHeight = 0.256f;  // height of the sprite, in units of the world
    float gravityMultiplier = 4, dampening = 0.55f;
    float maxEmitDivergence = 1.6f, initialSpeed = 13;  // units per second

    std::shared_ptr<Icon> iconTexture;  // the icon named by `iconSprite`
    std::function<void()> scheduledOnEnable;
    bool useGravity = false;
    glm::vec3 speed{0};
    float initialY = 0, age = s_appearDuration;

public:
    FIELDS(AbilityDropAnimation, iconChangeIn, spawnedAbilitySprite, pickupableShine, notPickupableShine,
           s_targetHeight, gravityMultiplier, dampening, maxEmitDivergence, initialSpeed)
};
