#pragma once

#include "engine/animation/Animator.h"
#include "engine/ui/graphics/Text.h"
#include "engine/world/Object.h"
#include "ui/hud/HealthBarComponent.h"

class Enemy;

/// Introduces a boss before the fight: the camera goes to the boss, who looks at the hero, and the boss's name is
/// shown. His health bar fills up while he roars. Events in the animator's clip "Intro" call DisableGamePlay,
/// StartEnemyHello, FillHealthBar and ShowTitle. When a boss dies who leaves others behind, the band says that the
/// fight isn't over.
class BossIntro : public Component {
public:
    void DisableGamePlay(bool value);
    void StartEnemyHello();
    void FillHealthBar();
    /// Shows or hides the band with the boss's name.
    void ShowTitle(bool shown);

    void OnEnable() override;
    void OnDisable() override { listening.Dispose(); }

private:
    Routine SetupBossSection(Ref<Enemy> boss);
    Routine AnnounceSplit();

    Ref<Animator> playableDirector;
    Ref<Object> band;  // a band across the screen with the boss's name
    Ref<Text> title;
    Ref<HealthBarComponent> healthBar;
    std::vector<Ref<Enemy>> toEnableBack;
    Disposables listening;

public:
    FIELDS(BossIntro, playableDirector, band, title, healthBar)
    CALLS(DisableGamePlay, StartEnemyHello, FillHealthBar, ShowTitle)
};
