#pragma once

#include "engine/ui/Text.h"
#include "engine/world/Object.h"

class Enemy;

/// Names a boss before the fight with him begins. Until then everybody stands still, and the enemies greet.
class BossIntro : public Component {
public:
    void OnCreate() override;

private:
    Routine SetupBossSection(Ref<Enemy> boss);
    void DisableGamePlay();
    void StartEnemyHello();
    void EnableGamePlay();

    Ref<Object> band;  // across the screen, with the name on it
    Ref<Text> title;
    std::vector<Ref<Enemy>> toEnableBack;

public:
    FIELDS(BossIntro, band, title)
};
