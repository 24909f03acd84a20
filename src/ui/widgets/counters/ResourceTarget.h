#pragma once

#include "core/variables/FloatVariable.h"
#include "engine/ui/graphics/Image.h"
#include "engine/world/Object.h"
#include "ui/widgets/counters/IAnimatedCounter.h"

/// A target for flying gains that shows no number, such as the icon of a tab.
class ResourceTarget : public Component, public IAnimatedCounter {
public:
    FloatVariable* GetSource() override { return &variable; }
    Image& InstantiateIcon() override { return *icon->Owner().Copy().Find<Image>(); }
    glm::vec3 GetIconPosition() override { return icon->Owner().Position(); }
    void BeginAnimationUpdate(float) override {}
    void AnimateUpdate(float) override {}
    void EndAnimationUpdate() override {}

    void OnCreate() override { variable.SetValue(variable.InitialValue = 10'000'000); }

private:
    FloatVariable variable;
    Ref<Image> icon;

public:
    FIELDS(ResourceTarget, icon)
};
