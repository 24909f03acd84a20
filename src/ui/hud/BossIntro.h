#pragma once

#include "engine/animation/Animator.h"
#include "engine/ui/graphics/Text.h"
#include "engine/world/Object.h"

class Enemy;

/// Introduces a boss before the fight: the camera goes to the boss, who looks at the hero, and the boss's name is
/// shown. Events in the animator's clip "Intro" call DisableGamePlay, StartEnemyHello and ShowTitle.
class BossIntro : public Component {
public:
    void OnMapLoaded() {}  ///< nothing: a boss is introduced when the hero enters his section
    void DisableGamePlay(bool value);
    void StartEnemyHello();
    /// Shows or hides the band with the boss's name.
    void ShowTitle(bool shown);

    void OnEnable() override;
    void OnDisable() override { listening.Dispose(); }

private:
    Routine SetupBossSection(Ref<Enemy> boss);

    Ref<Animator> playableDirector;
    Ref<Object> band;  // a band across the screen with the boss's name
    Ref<Text> title;
    std::vector<Ref<Enemy>> toEnableBack;
    Disposables listening;

public:
    FIELDS(BossIntro, playableDirector, band, title)
    CALLS(DisableGamePlay, StartEnemyHello, ShowTitle)
};
