#pragma once

#include "battle/actors/hero/Player.h"

class Animator;

/// Animates the hero: running, standing, attacking, dying.
class PlayerAnimation : public Component, public Player::IOnPlayerSerringsSync {
public:
    bool DieFxComplete() const { return dieFxComplete; }  ///< whether the hero's death animation is over
    void Die();
    void Resurrect();
    /// Whether the hero is shown in a menu, not in a battle.
    bool IsPreview() const;
    void SetIsPreview(bool);

    void OnSyncSettings(PlayerSettingsSync&) override;
    void OnStart() override;
    void OnFrame() override;

private:
    void ShowAttack();

    Ref<Animator> animator;
    Ref<PlayerMovement> movement;
    Ref<PlayerAttack> attack;
    RuntimeFloatVariable attackAnimationSpeed{IFloatVariable::RoundModeType::None};
    std::string attackClipName = "Attack";  // the animation state that shows the attack
    float blendDuration = 1.5f;
    bool dieFxComplete = false, wasAttack = false;

public:
    FIELDS(PlayerAnimation, attackClipName, blendDuration)
};
