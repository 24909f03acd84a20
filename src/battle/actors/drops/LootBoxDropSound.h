#pragma once

#include "core/Runtime.h"
#include "engine/world/Object.h"
#include "sound/SoundsManager.h"

/// A chest that lands on the map is heard once, however often it bounces.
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
