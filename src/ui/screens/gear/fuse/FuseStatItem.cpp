/*
 * Shows how one effect of the gear changes in a fuse. Build works out the value for the quality
 * and level before and after, writes both texts and keeps the new value and its unit. Appear later
 * counts up to that kept value, so Build has to run before Animate.
 */
#include "ui/screens/gear/fuse/FuseStatItem.h"

#include <fmt/format.h>

#include <cmath>

#include "core/Runtime.h"
#include "engine/flow/Sequence.h"
#include "sound/SoundsManager.h"
#include "state/gear/EquipGear.h"
#include "ui/widgets/WidgetMoves.h"

std::string FuseStatItem::Written(float value) const {
    // The sign is written by hand, so the number itself goes in without one: 12.5 as a percentage
    // gives "+12.5%", and 3 as a plain number gives "+3".
    return fmt::format("{}{:g}{}", value > 0 ? "+" : "-", std::abs(value), isPercent ? "%" : "");
}

void FuseStatItem::Build(const EffectModificator& effect, const EquipGear& prevModel, const EquipGear& nextModel) {
    auto &was = prevModel.properties, &is = nextModel.properties;
    float before = effect.Value(was.quality, was.level);
    animateToValue = effect.Value(is.quality, is.level);
    // Must be set before the two calls of Written below, which read it to add the percent sign.
    isPercent = effect.StatType() == ModificatorStatType::Percent;
    isNew = before < 0.0001f;
    title->SetTerm(effect.GetDescription(is.quality, is.level));
    prevValue->SetValue(Written(before));
    nextValue->SetValue(Written(animateToValue));
    prevValue->Owner().SetActive(!isNew);
    nextArrowIcon->SetActive(!isNew);
    newTagIcon->SetActive(isNew);
}

Routine FuseStatItem::Appear(float delay) {
    co_await Seconds(delay);
    Runtime::SoundsManager().UI.PlayUIElementAppear();
    Owner().SetLocalScale(glm::vec3(1.1f));
    OpacityTo(*Owner().Find<FadeGroup>(), 1, 0.3f);
    // Rounds to hundredths while counting, so that 3.14159 is written as "+3.14" and the text does
    // not flicker with long fractions.
    TweenBetween(*this, 0.f, animateToValue, 0.6f,
                 [this](float now) { nextValue->SetValue(Written(std::nearbyint(now * 100) / 100)); });
    Sequence(*this)
        .Append(ScaleTo(Owner(), 0.9f, 0.2f).Ease(Ease::InBack))
        .Append(ScaleTo(Owner(), 1, 0.2f).Ease(Ease::OutBack));
}
