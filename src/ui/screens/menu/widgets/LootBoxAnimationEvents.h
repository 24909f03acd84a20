#pragma once

#include "engine/world/Object.h"
#include "sound/SoundsManager.h"

/// Plays the sounds of a chest. It is on the object of the chest's animator, whose clips call it:
///
///     events: [{at: 0.4, call: OnOpen}]
class LootBoxAnimationEvents : public Component {
public:
    Signal<> OnFirstReward;  ///< raised when the lid opens

    void OnStartFall() { Play(LootBoxSoundItem::ChestFall); }
    void OnLoopJump() { Play(LootBoxSoundItem::ChestJump); }
    void OnOpen() {
        OnFirstReward.Raise();
        Play(LootBoxSoundItem::ChestOpen);
    }

    FIELDS(LootBoxAnimationEvents)
    CALLS(OnStartFall, OnLoopJump, OnOpen)

private:
    static void Play(LootBoxSoundItem sound) {
        if (auto* sounds = SoundsManager::Find()) sounds->UI.PlayLootBoxSound(sound);
    }
};
