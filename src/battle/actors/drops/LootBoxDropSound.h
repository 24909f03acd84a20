#pragma once

#include "core/Runtime.h"
#include "engine/world/Object.h"
#include "sound/SoundsManager.h"

/// Plays the sound of the chest that jumps on the world map. The animation repeats, and calls this each time, but the
/// sound is heard only the first time after the chest has appeared.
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
