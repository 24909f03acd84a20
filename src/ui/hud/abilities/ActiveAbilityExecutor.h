#pragma once

#include "engine/flow/Tween.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "engine/world/Object.h"
#include "ui/hud/LevelProgressView.h"

class Ability;

/// Lets the hero pick up abilities and use active ones. Each time, a banner tells what the ability does.
class ActiveAbilityExecutor : public Component {
public:
    bool CanPickup(const Ability&) const;
    bool Pickup(std::shared_ptr<const Ability>);
    /// Returns false if the ability can't be used: the hero is dead, or the ability needs a target and there is none.
    bool Execute(const Ability&);
    /// The opacity of the banner. As the banner fades in, the progress of the level fades out.
    void SetCanvasGroupAlpha(float value);

    void OnCreate() override { SetCanvasGroupAlpha(0); }

private:
    void Announce(const Ability&);
    Routine ShowBanner();
    Tween ScaleBanner(float scale);
    void FadeBanner(float opacity);

    Ref<LevelProgressView> levelProgress;
    Ref<FadeGroup> activateAbilityInfoPanel;
    Ref<Image> activateAbilityImage;
    Ref<Text> activateAbilityName, activateAbilityDesc;

public:
    FIELDS(ActiveAbilityExecutor, levelProgress, activateAbilityInfoPanel, activateAbilityImage, activateAbilityName,
           activateAbilityDesc)
};
