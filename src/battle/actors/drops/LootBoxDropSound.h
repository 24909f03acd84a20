#pragma once

#include "core/Runtime.h"
#include "engine/world/Object.h"
#include "sound/SoundsManager.h"

/// Plays the sound of a chest that lands on the map only once, however often the chest bounces.
class LootBoxDropSound : public Component {
public:
    void PlayDropSound() {
        if (Owner().IsActive() && !std::exchange(played, true))
            Runtime::SoundsManager().UI.PlayLootBoxSound(LootBoxSoundItem::ChestJumpMap);
    }
    void OnDisable() override { played = false; }

    FIELDS(LootBoxDropSound)
    CALLS(PlayDropSound)

private:
    bool played = false;
};
