#pragma once

#include "core/variables/FloatVariable.h"
#include "engine/draw/arena/LabelView.h"
#include "engine/ui/graphics/Text.h"
#include "engine/world/Object.h"

/// Shows a variable as a number without its fraction: on a canvas, or in the arena.
class FloatVariableText : public Component {
public:
    /// Shown in place of `value` if it is set; it must outlive this component.
    const IFloatVariable* runtimeValue = nullptr;

    void SetViewText(const std::string&);
    Routine AnimateSetValue(int start, int target);

    void OnStart() override;
    void OnFrame() override;

private:
    std::shared_ptr<FloatVariable> value;
    Ref<Text> text;
    Ref<LabelView> textV2;
    bool animateUpdate = false;
    std::optional<int> cashedValue;

public:
    FIELDS(FloatVariableText, value, text, textV2, animateUpdate)
};
