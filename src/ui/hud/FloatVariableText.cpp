/*
 * Polls a variable each frame and writes its whole-number value when that changes, either at once
 * or by counting up or down to it.
 */
#include "ui/hud/FloatVariableText.h"

#include "engine/base/Number.h"
#include "engine/flow/Moves.h"
#include "engine/text/WriteNumbers.h"
#include "ui/widgets/counters/AnimationPack.h"

void FloatVariableText::OnStart() {
    if (!text) text = Owner().FindInChildren<Text>();
    if (!textV2) textV2 = Owner().FindInChildren<LabelView>();
}

void FloatVariableText::OnFrame() {
    // The runtime variable takes precedence over the one from the fields.
    auto* shown = runtimeValue ? runtimeValue : value.get();
    if (!shown) return;
    int now = ToInt(shown->Value());
    // Empty before the first value, which is therefore shown without counting. After an
    // interrupted count from 5 to 9, a change to 12 counts on from 9, not from the number on show.
    auto before = std::exchange(cashedValue, now);
    if (before == now) return;
    EndRoutines();  // ends a running animation, which would write an old number at its end
    if (before && animateUpdate)
        Run(AnimateSetValue(*before, now));
    else
        SetViewText(std::to_string(now));
}

void FloatVariableText::SetViewText(const std::string& digits) {
    if (text) text->SetValue(digits);
    if (textV2) textV2->text = WriteNumbers(digits);
}

Routine FloatVariableText::AnimateSetValue(int start, int target) {
    if (text) ScaleTo(text->Owner(), 1.3f, 0.3f);
    co_await AnimationPack::CountTo(
        start, target, [this](int now) { SetViewText(std::to_string(now)); }, 0.3f);
    if (text) ScaleTo(text->Owner(), 1, 0.3f);
}
