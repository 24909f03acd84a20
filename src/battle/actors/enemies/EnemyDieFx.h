#pragma once

#include "engine/flow/Routine.h"
#include "engine/world/Template.h"

class Enemy;

/// Shows an enemy's death: it falls, bursts, and is gone.
class EnemyDieFx : public Component {
public:
    void OnCreate() override;

private:
    Routine Show(Enemy&);
    std::shared_ptr<Template> effect;

public:
    FIELDS(EnemyDieFx, effect)
};
