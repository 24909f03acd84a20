#pragma once

#include "engine/ui/Rectangle.h"
#include "engine/ui/graphics/Text.h"
#include "engine/world/Template.h"
#include "ui/screens/heroes/abilities/HeroTabSkillIcon.h"

/// Shows a new ability on the whole screen: its icon flies to the middle, shakes, and loses its lock.
class OpenAbilityEffectController : public Component {
public:
    void AnimateAbilityOpen(HeroTabSkillIcon&);
    /// Closes the effect, but not before it has played to its end.
    void HandleClose();
    void Restart();

private:
    void MakeCopy();
    Routine Reveal();
    void Burst();

    std::shared_ptr<Template> fabAnimationAbilityIcon;
    Ref<FadeGroup> fade, tapToClose, infoContainer;
    Ref<Object> targetPositionItem;
    Ref<Text> abilityName, abilityDescription;
    float fadeDuration = 2, moveDuration = 0.4f, scaleDuration = 0.5f, targetScale = 1.3f, shakeDuration = 1.4f,
          shakeScaleDuration = 0.6f, shakeScaleTarget = 1.8f, shakeOffset = 24, afterShakeScaleTarget = 1.1f,
          afterShakeScaleDuration = 0.4f, upMoveY = 320, upMoveDuration = 0.7f;

    // The icon in the row of abilities, and the copy of it that is animated.
    Ref<HeroTabSkillIcon> abilityToOpen, abilityToAnimate;
    bool animationComplete = false;

public:
    FIELDS(OpenAbilityEffectController, fabAnimationAbilityIcon, fade, tapToClose, targetPositionItem, infoContainer,
           abilityName, abilityDescription, fadeDuration, moveDuration, scaleDuration, targetScale, shakeDuration,
           shakeScaleDuration, shakeScaleTarget, shakeOffset, afterShakeScaleTarget, afterShakeScaleDuration, upMoveY,
           upMoveDuration)
    CALLS(HandleClose, Restart)
};
