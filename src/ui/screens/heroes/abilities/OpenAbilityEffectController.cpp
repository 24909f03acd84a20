/*
 * Plays the reveal of a new ability with a copy of its icon, while the original in the row is
 * hidden. AnimateAbilityOpen() sets the start and runs Reveal(), which moves and shakes the copy
 * and ends in Burst(). Only then does HandleClose() react; it brings the original back unlocked
 * and destroys the effect.
 */
#include "ui/screens/heroes/abilities/OpenAbilityEffectController.h"

#include "abilities/AbilityTexts.h"
#include "core/Runtime.h"
#include "core/device/Haptic.h"
#include "sound/SoundsManager.h"
#include "ui/hud/abilities/AnimationAbilityIconFX.h"
#include "ui/widgets/WidgetMoves.h"

void OpenAbilityEffectController::AnimateAbilityOpen(HeroTabSkillIcon& icon) {
    Runtime::SoundsManager().UI.PlayNewAbility();
    abilityToOpen = &icon;
    animationComplete = false;
    MakeCopy();
    abilityName->SetValue(GetAbilityTitle(icon.AbilityData().abilityName));
    abilityDescription->SetValue(GetAbilityDescription(icon.AbilityData().abilityName));
    // The original disappears while its copy lies exactly over it, so the icon itself seems to fly
    // off.
    icon.group->opacity = infoContainer->opacity = tapToClose->opacity = 0;
    Rectangle::On(infoContainer->Owner()).SetPosition({0, 50});
    OpacityTo(*fade, 1, fadeDuration);
    Run(Reveal());
}

void OpenAbilityEffectController::MakeCopy() {
    auto& copy = fabAnimationAbilityIcon->Copy(&Owner());
    Rectangle::On(copy).SetSize(Rectangle::On(abilityToOpen->Owner()).Size());
    copy.SetPosition(abilityToOpen->Owner().Position());
    abilityToAnimate = copy.Find<HeroTabSkillIcon>();
    // Built as locked, although the ability is already unlocked, so that Burst() has a lock to
    // remove.
    abilityToAnimate->Build(abilityToOpen->AbilityData(), false);
}

Routine OpenAbilityEffectController::Reveal() {
    auto& copy = abilityToAnimate->Owner();
    auto& effects = *copy.Find<AnimationAbilityIconFX>();
    effects.BackShine->Play();
    // Growing and moving start together, and only the move is awaited.
    Tween growing = ScaleTo(copy, targetScale, scaleDuration);
    co_await MoveTo(copy, targetPositionItem->Position(), moveDuration);

    // With the default durations growing takes 0.5 seconds and the move 0.4, so it is still
    // running here and would compete with the next ScaleTo() for the scale.
    growing.Kill();
    Tween shaking = ShakePosition(copy, {shakeOffset, shakeOffset, 0}, shakeDuration);
    for (auto& effect : {effects.FrontShine, effects.ElectricOne, effects.ElectricTwo}) effect->Play();
    co_await ScaleTo(copy, shakeScaleTarget, shakeScaleDuration);
    co_await ScaleTo(copy, afterShakeScaleTarget, afterShakeScaleDuration).Ease(Ease::InBack);

    // The default shake lasts 1.4 seconds, but the two scalings only 0.6 + 0.4 = 1. The rest is
    // cut off before Burst() moves the copy.
    shaking.Complete();
    Burst();
}

void OpenAbilityEffectController::Burst() {
    auto& copy = abilityToAnimate->Owner();
    auto& effects = *copy.Find<AnimationAbilityIconFX>();
    abilityToAnimate->AnimateIn();
    Haptic::Hap(HapticTypes::LightImpact);
    effects.BackShine->Stop();
    effects.Boom->Play();
    effects.Vihr->Play();
    ScaleTo(copy, targetScale, scaleDuration).Ease(Ease::OutBack);
    SlideTo(Rectangle::On(copy), 1, upMoveY, upMoveDuration).Ease(Ease::OutBack);
    SlideTo(Rectangle::On(infoContainer->Owner()), 1, -50, 0.5f);
    OpacityTo(*infoContainer, 1, 0.4f);
    OpacityTo(*tapToClose, 1, 0.2f);
    // Set once the last tweens have started, not when they end, so a tap can close the effect
    // while the text is still fading in.
    animationComplete = true;
}

void OpenAbilityEffectController::HandleClose() {
    // Clears the flag too, so a second tap during the fade-out does nothing.
    if (!std::exchange(animationComplete, false)) return;
    if (abilityToOpen) {
        abilityToOpen->AnimateIn();
        OpacityTo(*abilityToOpen->group, 1, 0.2f);
    }
    OpacityTo(*Owner().Find<FadeGroup>(), 0, 0.2f).OnComplete([this] { Owner().Destroy(); });
}

void OpenAbilityEffectController::Restart() {
    if (!abilityToOpen) return;
    // Reveal() holds references to the copy while it waits, so it must be stopped before the copy
    // is destroyed.
    EndRoutines();
    abilityToAnimate->Owner().Destroy();
    fade->opacity = abilityToOpen->group->opacity = 1;
    AnimateAbilityOpen(*abilityToOpen);
}
