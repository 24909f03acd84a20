/*
 * Keeps the true health apart from two shown values, one of which jumps to the new health while
 * the other follows in 0.4 seconds.
 */
#include "ui/hud/HealthBarComponent.h"

#include <cmath>

void HealthBarComponent::Init(float total, float value) {
    updateTween.Kill();
    // A total of zero or less keeps the old one, since Full() and Trail() divide by it.
    if (total > 0) totalHealth = total;
    currentHealth = healthAfterDamage = shownCurrent = shownDamage = value;
}

void HealthBarComponent::DecreaseHealth(float by) {
    scaleSequence.Complete();
    updateTween.Kill();
    healthAfterDamage = std::max(currentHealth - by, totalHealth * minKoef);
    currentHealth = std::min(healthAfterDamage, totalHealth);
    // A loss of 30 from 80 sets `shownDamage` to 50 while `shownCurrent` sinks from 80 as the
    // trail.
    bool isLoss = by > 0;
    (isLoss ? shownDamage : shownCurrent) = isLoss ? healthAfterDamage : currentHealth;
    auto& follows = isLoss ? shownCurrent : shownDamage;
    float end = isLoss ? currentHealth : healthAfterDamage;
    updateTween = TweenTo(*this, follows, end, 0.4f).Ease(Ease::OutQuad);
    if (denyAnimate) updateTween.Complete();
    if (denyScale || std::abs(by) < 1) return;
    scaleSequence = Sequence(*this);
    scaleSequence.Append(TweenTo(*this, jump, 1, 0.1f).Ease(Ease::InBack)).Append(TweenTo(*this, jump, 0, 0.1f));
}
