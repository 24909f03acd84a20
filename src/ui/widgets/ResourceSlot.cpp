/*
 * Follows a variable and counts the displayed number towards it, starting below it by what was
 * just gained.
 */
#include "ui/widgets/ResourceSlot.h"

#include "engine/base/Number.h"
#include "engine/flow/Moves.h"

constexpr float countSeconds = 0.3f;

void ResourceSlot::CountUp(int gained) {
    newlyGained = gained;
}

void ResourceSlot::OnStart() {
    // With 120 owned and 20 gained, it counts from 100. CountUp has to come before this, the one
    // place that reads newlyGained.
    Show(variable->Value() - float(newlyGained));
    Count();
    disposables += variable->OnUpdate.Subscribe([this] { Count(); });
}

void ResourceSlot::Count() {
    if (ToInt(variable->Value()) == ToInt(shown)) return;
    // The new count starts from the number now displayed, so an interrupted one doesn't jump.
    counting.Kill();
    counting = TweenBetween(*this, shown, variable->Value(), countSeconds, [this](float value) { Show(value); });
    ScaleTo(text->Owner(), 1, countSeconds).From(glm::vec3(1.3f));
}

void ResourceSlot::Show(float value) {
    shown = value;
    text->SetValue(std::to_string(ToInt(value)));
}
