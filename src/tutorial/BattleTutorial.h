#pragma once

#include "engine/ui/Visual.h"
#include "engine/world/Object.h"
#include "ui/widgets/popovers/Popover.h"

struct SectionData;

/// The three hints of the very first battle, one in each section: run, shoot, pick up. They don't stop the game.
class BattleTutorial : public Component {
public:
    void OnCreate() override;

private:
    void OnBeforeSectionChanged(const SectionData&);
    Routine WalkingHint();
    Routine HittingHint();
    Routine AbilityHint(Ref<Object> pickup);

    Ref<FadeGroup> dragToRun, releaseToHit;
    Ref<Object> abilityHint;
    Ref<Popover> abilityHintController;
    bool hasOnboardingSections = false;

public:
    FIELDS(BattleTutorial, dragToRun, releaseToHit, abilityHint, abilityHintController)
};
