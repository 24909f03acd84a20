#pragma once

#include "engine/ui/layout/Layout.h"
#include "engine/world/Template.h"
#include "ui/screens/gear/tiles/GearItem.h"
#include "ui/widgets/buttons/PointerHandlers.h"

/// The animation of a fuse: the three pieces fade and move together, and the new one appears in a flash.
class FuseResultScreen : public Component {
public:
    Signal<> OnEndClick;

    /// Without items, shows a fuse of samples.
    void BuildItems(const std::vector<Ref<GearItem>>& equipGearItems);
    void Animate() { Run(Celebrate()); }
    /// For testing: fuses samples.
    void DebugAnimate();
    /// Raises OnEndClick, but not before the result is shown.
    void HandleContainerClick();

    void OnStart() override;

private:
    Routine Celebrate();
    void Melt();
    void MoveWaves(float rings, float speed, float seconds);
    Tween Flash();
    void ShowInfo();
    void ShowStats();

    // `prefGearItem` shows one of the old pieces, and is copied for each slot.
    Ref<GearItem> prefGearItem, nextGearItem, finalGearItem;
    std::shared_ptr<Gear> TEMPGearToFuse;  // the sample
    Ref<Layout> slotItemsLayout;
    std::vector<Ref<Object>> slotItems;
    Ref<Object> targetPosition, infoBlock, iconsBlock, fuseStatPanel;
    Ref<Particles> originalBackground;  // rings that spread outwards; MoveWaves() changes their rate and speed
    Ref<Particles> centerGlowEffect, backGlowEffect, particlesEffect;
    float shakeDuration = 0.4f, shakeStrength = 10, delayBetweenMove = 0, fadeDuration = 0.4f, moveDuration = 1;
    Ref<Text> gearName, gearRare;
    std::shared_ptr<Template> prefFuseStatItem;
    Ref<PointerClickHandler> overlayClickContainer;

    std::vector<Ref<FadeGroup>> slotCanvasGroupIconItems;
    std::vector<Ref<GearItem>> items;
    bool animationComplete = false;

public:
    FIELDS(FuseResultScreen, prefGearItem, TEMPGearToFuse, slotItemsLayout, slotItems, targetPosition,
           originalBackground, centerGlowEffect, backGlowEffect, particlesEffect, shakeDuration, shakeStrength,
           delayBetweenMove, fadeDuration, moveDuration, infoBlock, iconsBlock, fuseStatPanel, gearName, gearRare,
           nextGearItem, prefFuseStatItem, finalGearItem, overlayClickContainer)
};
