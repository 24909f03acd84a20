#pragma once

#include "engine/flow/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/Visual.h"

struct PlayerDirectionEventData;

/// Shows where the player steers: a ring where the finger touched the screen, and a knob that follows the finger. While
/// nothing is touched, it stays at its usual place.
class Joystick : public Component {
public:
    /// Enables or disables the battle's joystick, if there is one.
    static void Allow(bool);

    /// A disabled joystick is hidden and ignores the finger.
    bool Disabled() const { return disabled; }
    void SetDisabled(bool);
    /// The last drag that the joystick received, in pixels.
    glm::vec2 Direction() const { return direction; }
    void SetDirection(glm::vec2 next) { direction = next; }

    void OnStart() override;

private:
    static constexpr float fadeInitialValue = 0.8f;  // the joystick's opacity while nothing is touched

    void UpdateDirection(const PlayerDirectionEventData&);
    void Follow(glm::vec2 drag);
    void FadeIn();
    void FadeOut();
    void SetPositionToDefault();

    Ref<Rectangle> outline, inner, innerGradient;
    Ref<FadeGroup> canvasGroup;
    Ref<Canvas> canvas;
    glm::vec2 direction{0}, initialPosition{0};
    float maxInnerFromCenter = 0;
    bool disabled = false, isTouched = false;
    Tween currentAlphaTween;

public:
    FIELDS(Joystick, outline, inner, innerGradient, canvasGroup)
};
