#pragma once

#include <memory>
#include <optional>

#include "engine/flow/Sequence.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/effects/Particles.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/pointer/PointerEvents.h"
#include "ui/screens/gear/tiles/GearTypeIcon.h"
#include "ui/widgets/cards/EquipIcon.h"

class EquipGear;

enum class GearItemSize { S, M, L };
NAMES(GearItemSize, S, M, L)

/// Shows a piece of gear, on every screen. The templates are `GearItem` and, with the effects of an upgrade,
/// `GearItemLarge`.
class GearItem : public Component, public IPointerDown, public IPointerUp {
public:
    using Gear = std::shared_ptr<EquipGear>;

    Signal<Gear, GearItem&> OnClick;
    Signal<Gear, GearItem&, glm::vec2, PointerEvent&> OnLongPress;  ///< raised with the finger's position on the screen

    void Build(Gear, GearItemSize, bool nextIsInteractable, bool showNewLabel, bool showCanUpgrade);
    const Gear& Model() const { return model; }

    // Each of these animations ends the one that is still running.
    Sequence AnimateIn() { return FadeTo(1); }
    Sequence AnimateOut() { return FadeTo(0); }
    void AnimateOpacity(float target, float duration, Ease = Ease::Linear);
    float Opacity() const { return canvasGroup->opacity; }

    /// Lets the item pulse, to show that it can be chosen.
    void SetAnimateSelectable(bool);
    void SetShowSuccessIcon(bool show) { successIcon->SetActive(show); }
    void SetShowWarnIcon(bool show) { warnIcon->SetActive(show); }

    /// Plays the upgrade by a level: the picture grows, flashes, and is pushed back into its frame.
    void Animate(std::function<void()> onPushBackIcon);
    void ResetAnimation();

    void OnPointerDown(PointerEvent&) override;
    void OnPointerUp(PointerEvent&) override;
    void OnDisable() override { EndPress(); }

private:
    Sequence FadeTo(float opacity);
    void WriteLevel();
    Routine CheckLongPress();
    void EndPress();
    Sequence StrikePicture(std::function<void()> onPushBackIcon);
    Sequence LiftLevel();
    Sequence FlashPicture();
    void SetFlash(float);

    Ref<Text> levelText, pips;
    Ref<EquipIcon> icon;
    Ref<Rectangle> iconRect, upgradeGroupRect;
    Ref<Object> upgradeGroup, isNewBadge, successIcon, warnIcon;
    Ref<GearTypeIcon> typeIcon;
    Ref<Particles> openEffect1, radialBoomEffect1, lightningEffect1, lightningEffect2, lightningEffect3, circle1Effect;
    Ref<FadeGroup> canvasGroup;

    Gear model;
    bool isInteractable = false;
    std::optional<glm::vec2> pressStartPosition;
    Tween activeSequence, selectableAnimationTween, upgrading;

public:
    FIELDS(GearItem, levelText, pips, icon, iconRect, upgradeGroup, upgradeGroupRect, isNewBadge, typeIcon, successIcon,
           warnIcon, openEffect1, radialBoomEffect1, lightningEffect1, lightningEffect2, lightningEffect3,
           circle1Effect, canvasGroup)
};
