/*
 * Declares a row that is built first, may then be hidden, and fades in after a delay of its own.
 */
#pragma once

#include "engine/ui/graphics/Text.h"
#include "engine/world/Object.h"

class EffectModificator;
class EquipGear;

/// One effect of fused gear, with its old and its new value.
class FuseStatItem : public Component {
public:
    void Build(const EffectModificator&, const EquipGear& prevModel, const EquipGear& nextModel);
    void MakeInvisible() { Owner().Find<FadeGroup>()->opacity = 0; }
    void Animate(float delay) { Run(Appear(delay)); }

private:
    Routine Appear(float delay);
    std::string Written(float value) const;

    Ref<Text> title, prevValue, nextValue;
    Ref<Object> newTagIcon, nextArrowIcon;
    // Set by Build and read by Appear, which counts from 0 up to it.
    float animateToValue = 0;
    bool isPercent = false, isNew = false;

public:
    FIELDS(FuseStatItem, title, prevValue, nextValue, newTagIcon, nextArrowIcon)
};
