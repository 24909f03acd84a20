#pragma once

#include "engine/flow/Tween.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "engine/world/Object.h"
#include "ui/hud/LevelProgressView.h"

class Ability;

/// The way of every ability that is picked up or pressed to the hero. A banner then names it.
class ActiveAbilityExecutor : public Component {
public:
    bool CanPickup(const Ability&) const;
    bool Pickup(std::shared_ptr<const Ability>);
    /// False when the hero can't: he is dead, or it needs a target and there is none.
    bool Execute(const Ability&);
    /// The banner comes as far as the level's progress goes.
    void SetCanvasGroupAlpha(float value);

    void OnCreate() override { SetCanvasGroupAlpha(0); }

private:
    void Announce(const Ability&);
    void Explain(const std::string& ability);
    Routine ShowBanner();
    Tween ScaleBanner(float scale);
    void FadeBanner(float opacity);

    Ref<LevelProgressView> levelProgress;
    Ref<FadeGroup> activateAbilityInfoPanel;
    Ref<Image> activateAbilityImage;
    Ref<Text> activateAbilityName, activateAbilityDesc;
    float height = 0, heightOfName = 0;  // of the banner, with and without the description

public:
    FIELDS(ActiveAbilityExecutor, levelProgress, activateAbilityInfoPanel, activateAbilityImage, activateAbilityName,
           activateAbilityDesc, height, heightOfName)
};
