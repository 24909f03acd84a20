#pragma once

#include "abilities/owners/ObstacleAbilityEnemy.h"
#include "battle/level/hazards/InteractiveObstacle.h"
#include "engine/draw/ColourGradient.h"
#include "engine/draw/models/ModelView.h"

/// A mine blinks until somebody touches it. A moment later it explodes and disappears.
class Mine : public InteractiveObstacle, public ObstaclesDamageSupport, public IAdditionColorSupport {
public:
    bool CanDamage() const override { return canDamage; }
    bool IsExecuting() const { return executing; }
    Colour& AdditionColor() override { return model->tint; }

    void OnStart() override;

protected:
    void InternalOnActivate() override;
    void InternalOnDeactivate() override;

private:
    Routine Blink();
    Routine Explode();

    float executeDelay = 0.5f;
    float reloadDelay = 3;  // has no effect: a mine explodes only once
    Ref<ModelView> model;
    ColourGradient disabledColor, enabledColor, executionColor;

    std::unique_ptr<ObstacleAbilityEnemy> obstacleAbilityEnemy;
    int damageValue = 0;
    bool canDamage = true, executing = false;
    RoutineHandle blinking;

public:
    FIELDS(Mine, executeDelay, reloadDelay, model, disabledColor, enabledColor, executionColor)
};
