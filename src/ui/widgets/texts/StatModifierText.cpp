/*
 * Shows a stat with the next level's value in brackets, and animates the line when the stat
 * changes. SetValues stores the new values in `given`, then either shows them at once or runs
 * Change, which moves the bracketed text into the value, counts, and brings the next one back.
 * Since `given` holds the final values from the beginning, OnDisable can show the result of a
 * change that was interrupted halfway.
 */
#include "ui/widgets/texts/StatModifierText.h"

#include <fmt/format.h>

#include <cmath>

#include "engine/Engine.h"
#include "engine/flow/Sequence.h"
#include "engine/ui/layout/SizeFitter.h"
#include "ui/widgets/WidgetMoves.h"

std::string StatText(double amount, bool isPercent) {
    // Rounds to two decimals: 8.404 becomes 840 hundredths, then 8.4.
    return fmt::format("+{}{}", std::nearbyint(amount * 100) / 100, isPercent ? "%" : "");
}

static Tween MoveAcross(Object& object, float x, float seconds) {
    // Reads y anew at each step, so the tween governs x and leaves the height to others.
    auto set = [&object](float now) { object.SetLocalPosition({now, object.Local().position.y, 0}); };
    return TweenTo(
        object, [&object] { return object.Local().position.x; }, set, x, seconds);
}

void StatModifierText::SetValues(float curr, float next, const std::string& desc, bool isPercent, bool canUpgrade,
                                 int index) {
    // Stores the new values and takes the old current one, from which the count will start.
    float before = std::exchange(given, {curr, next, isPercent, canUpgrade}).curr;
    // Going from 10 to 20 is animated on an active line; going from 0 to 20 is shown at once, as
    // there was no value to count from.
    if (std::abs(curr - before) > 0.0001f && before > 0 && Owner().IsActive()) {
        Run(Change(before, given, index));
        return;
    }
    Show(given);
    description->SetValue(desc);
}

void StatModifierText::Show(const Values& values) {
    value->SetValue(values.curr > 0 ? StatText(values.curr, values.isPercent) : "");
    ShowNext(values);
}

void StatModifierText::ShowNext(const Values& values) {
    bool isKnown = values.canUpgrade && values.next > 0;
    nextLevelValue->Owner().SetActive(values.canUpgrade);
    nextLevelValue->SetValue(isKnown ? "(" + StatText(values.next, values.isPercent) + ")" : "");
}

void StatModifierText::AnimateStatAdd() {
    OpacityTo(*Owner().Find<FadeGroup>(), 1, 0.5f).From(0);
    Owner().SetLocalScale(glm::vec3(1.3f));
    Sequence(*this)
        .Append(ScaleTo(Owner(), 0.8f, 0.3f).Ease(Ease::InBack))
        .Append(ScaleTo(Owner(), 1, 0.3f).Ease(Ease::OutBack));
}

void StatModifierText::Reset() {
    auto& next = nextLevelValue->Owner();
    next.SetLocalPosition({100, next.Local().position.y, 0});
    next.Find<FadeGroup>()->opacity = 1;
    nextLevelValue->SetValue("(+27)");
    value->SetValue("+24");
    for (auto* text : {&next, &value->Owner()}) text->SetLocalScale(glm::vec3(1));
}

Routine StatModifierText::Change(float from, Values values, int index) {
    ++changes;
    // Staggers the lines: the one with index 2 waits 0.4 seconds.
    co_await Seconds(index * 0.2);
    // Remembers the place before the move to 0, since ShowNextValueAgain has to bring the text
    // back there.
    float x = nextLevelValue->Owner().Local().position.x;
    MoveAcross(nextLevelValue->Owner(), 0, nextValueMove).Ease(Ease::InBack);
    ScaleTo(nextLevelValue->Owner(), 0, nextValueScale).Ease(Ease::InBack);
    OpacityTo(*nextLevelValue->Owner().Find<FadeGroup>(), 0, nextValueAlpha);
    // With the default timings the count begins after 0.2 seconds, while the bracketed text is
    // still on its way for 0.5.
    co_await RealSeconds(waitForChange);

    SetArranged(false);  // otherwise the line would shake with every new digit
    ScaleTo(value->Owner(), 1.3f, valueScale);
    auto counting = TweenBetween(*value, from, values.curr, valueCounter, [this, values](float now) {
                        value->SetValue(StatText(now, values.isPercent));
                    }).BoundTo(*this);
    co_await counting;

    SetArranged(true);
    ScaleTo(value->Owner(), 1, valueScale);
    ShowNext(values);
    if (values.canUpgrade) co_await ShowNextValueAgain(x);
    SetArranged(false);
    SetArranged(true);
    --changes;
}

Routine StatModifierText::ShowNextValueAgain(float x) {
    MoveAcross(nextLevelValue->Owner(), x, 0.1f);
    OpacityTo(*nextLevelValue->Owner().Find<FadeGroup>(), 1, nextValueUpdateFade);
    // Awaited, so that the last tween starts from 0.8 and doesn't compete with this one for the
    // scale.
    co_await ScaleTo(nextLevelValue->Owner(), 0.8f, nextValueUpdateScale).From(glm::vec3(1.2f)).Ease(Ease::InBack);
    ScaleTo(nextLevelValue->Owner(), 1, nextValueUpdateScale).Ease(Ease::OutBack);
}

void StatModifierText::SetArranged(bool on) {
    if (auto* layout = Owner().Find<Layout>()) layout->SetEnabled(on);
    if (auto* fitter = Owner().Find<SizeFitter>()) fitter->SetEnabled(on);
}

/// Interrupts a running change and shows its result.
void StatModifierText::OnDisable() {
    if (std::exchange(changes, 0) == 0 || !value || !nextLevelValue) return;
    auto& fade = *nextLevelValue->Owner().Find<FadeGroup>();
    // Each tween is ended through the target it was started on: the count on the text, the fade on
    // the group, and the moves and scales on the objects. One left running would overwrite the
    // values set below.
    Engine::Tweens().Kill(*value);
    Engine::Tweens().Kill(fade);
    fade.opacity = 1;
    for (auto& text : {value, nextLevelValue}) {
        Engine::Tweens().Kill(text->Owner());
        text->Owner().SetLocalScale(glm::vec3(1));
    }
    Show(given);
    SetArranged(true);
}
