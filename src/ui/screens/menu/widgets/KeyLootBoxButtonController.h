#pragma once

#include "engine/animation/Animator.h"
#include "state/currencies/UnconventionalResourcesSettings.h"
#include "ui/widgets/counters/ProgressBar.h"

/// The chest that keys open: how many are still missing, and a chest that jumps when none is.
class KeyLootBoxButtonController : public Component {
public:
    void HandleOpenKeysLootBox();

    void OnEnable() override { Refresh(); }
    void OnStart() override;

private:
    void Refresh();
    void SetupKeysLootBox();
    void SetupLootBoxIcon();

    Ref<ProgressBar> lootBoxForKeysProgression;
    Ref<Animator> lootBoxAnimator;  // beside the chest's picture
    Ref<Object> badge;
    LootBox keysLootBox;

public:
    FIELDS(KeyLootBoxButtonController, lootBoxForKeysProgression, lootBoxAnimator, badge)
    CALLS(HandleOpenKeysLootBox)
};
