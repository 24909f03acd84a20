#pragma once

#include "engine/ui/layout/Layout.h"
#include "engine/world/Template.h"
#include "ui/screens/gear/tiles/GearItem.h"
#include "ui/widgets/buttons/PointerHandlers.h"

/// The celebration of a fuse: three pieces melt, meet, and the new one springs out of the light.
class FuseResultScreen : public Component {
public:
    Signal<> OnEndClick;

    void BuildItems(const std::vector<Ref<GearItem>>& equipGearItems);
    void Animate() { Run(Celebrate()); }
    /// Not before the result stands.
    void HandleContainerClick();

    void OnStart() override;

private:
    Routine Celebrate();
    void Melt();
    void MoveWaves(float rings, float speed, float seconds);
    Tween Flash();
    void ShowInfo();
    void ShowStats();

    Ref<GearItem> prefGearItem, nextGearItem,
        finalGearItem;  // the first shows the piece before, and is copied for the slots
    Ref<Layout> slotItemsLayout;
    std::vector<Ref<Object>> slotItems;
    Ref<Object> targetPosition, infoBlock, iconsBlock, fuseStatPanel;
    Ref<Particles> originalBackground;  // rings that run outwards: so many a second, and so fast
    Ref<Particles> centerGlowEffect, backGlowEffect, particlesEffect;
    float shakeDuration = 0.4f, shakeStrength = 10, delayBetweenMove = 0, fadeDuration = 0.4f, moveDuration = 1;
    Ref<Text> gearName, gearRare;
    std::shared_ptr<Template> prefFuseStatItem;
    Ref<PointerClickHandler> overlayClickContainer;

    std::vector<Ref<FadeGroup>> slotCanvasGroupIconItems;
    std::vector<Ref<GearItem>> items;
    bool animationComplete = false;

public:
    FIELDS(FuseResultScreen, prefGearItem, slotItemsLayout, slotItems, targetPosition, originalBackground,
           centerGlowEffect, backGlowEffect, particlesEffect, shakeDuration, shakeStrength, delayBetweenMove,
           fadeDuration, moveDuration, infoBlock, iconsBlock, fuseStatPanel, gearName, gearRare, nextGearItem,
           prefFuseStatItem, finalGearItem, overlayClickContainer)
};
