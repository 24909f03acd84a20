#pragma once

#include "engine/animation/Animator.h"
#include "engine/ui/graphics/Text.h"
#include "engine/world/Object.h"

class Enemy;

/// Introduces a boss before the fight with him: the camera goes to him, he looks at the hero, and his name is shown.
/// The clip "Intro" of its animator says when the fight stands still and when the enemies greet.
class BossIntro : public Component {
public:
    void DisableGamePlay(bool value);
    void StartEnemyHello();
    /// The band with the name comes, or goes.
    void ShowTitle(bool shown);

    void OnEnable() override;
    void OnDisable() override { listening.Dispose(); }

private:
    Routine SetupBossSection(Ref<Enemy> boss);

    Ref<Animator> playableDirector;
    Ref<Object> band;  // across the screen, with the name on it
    Ref<Text> title;
    std::vector<Ref<Enemy>> toEnableBack;
    Disposables listening;

public:
    FIELDS(BossIntro, playableDirector, band, title)
    CALLS(DisableGamePlay, StartEnemyHello, ShowTitle)
};
