#pragma once

#include <memory>

#include "core/variables/FloatVariable.h"
#include "engine/flow/Tween.h"
#include "engine/ui/Text.h"

/// The number beside a coin or gem. It counts up or down to what the player has now.
class ResourceSlot : public Component {
public:
    /// The player got so many a moment ago: they are counted from before that.
    void CountUp(int gained);

    void OnStart() override;

private:
    void Count();
    void Show(float value);

    std::shared_ptr<FloatVariable> variable;
    Ref<Text> text;
    float shown = 0;
    int newlyGained = 0;
    Tween counting;

public:
    FIELDS(ResourceSlot, variable, text)
};
