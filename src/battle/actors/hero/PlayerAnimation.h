#pragma once

#include "battle/actors/hero/Player.h"

class Animator;

/// Shows what the hero does: runs, stands, attacks, dies.
class PlayerAnimation : public Component, public Player::IOnPlayerSerringsSync {
public:
    bool DieFxComplete() const { return dieFxComplete; }  ///< his death has been shown to the end
    void Die();
    void Resurrect();
    /// Whether he is shown in a menu, not in a battle.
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
    std::string attackClipName = "Attack";  // the state whose clip shows the attack
    float blendDuration = 1.5f;
    bool dieFxComplete = false, wasAttack = false;

public:
    FIELDS(PlayerAnimation, attackClipName, blendDuration)
};
