#pragma once

#include "engine/animation/Animator.h"
#include "state/currencies/UnconventionalResourcesSettings.h"
#include "ui/widgets/counters/ProgressBar.h"

/// The button for the chest that is opened with keys. It shows how many keys the player has of those needed; the chest
/// jumps when they are enough.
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
    Ref<Animator> lootBoxAnimator;  // the chest's animator, on the same object as its Image
    Ref<Object> badge;
    LootBox keysLootBox;

public:
    FIELDS(KeyLootBoxButtonController, lootBoxForKeysProgression, lootBoxAnimator, badge)
    CALLS(HandleOpenKeysLootBox)
};
