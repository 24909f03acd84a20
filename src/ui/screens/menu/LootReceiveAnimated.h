#pragma once

#include <utility>
#include <vector>

#include "engine/ui/Rectangle.h"
#include "state/currencies/ResourceType.h"
#include "ui/widgets/counters/IAnimatedCounter.h"

/// Shows what the player has just received: icons pop out of a place and fly to the counters, which count them. If one
/// of its routines is ended early, the counters still show the right numbers, and touches are no longer blocked.
class LootReceiveAnimated : public Component {
public:
    using Resources = std::vector<std::pair<ResourceType, int>>;

    /// Shows one resource after another. Without a container the icons fly on the menu's canvas.
    Routine AnimateReceiveResources(Resources, Ref<Rectangle> spawn, Ref<Object> container);
    static Routine AnimateReceive(ResourceType, int baseValue, int count, Ref<IAnimatedCounter> slot,
                                  Ref<Rectangle> spawn, Ref<Object> container);
    Ref<IAnimatedCounter> GetSlotByType(ResourceType) const;
    void StopAnimation();
    static void StopAllResourceLoops();
    /// For testing: lets 100 coins and 50 keys fly, though the player doesn't get them.
    void Test();

    void OnDisable() override { StopAllResourceLoops(); }
    void OnDestroy() override { StopAllResourceLoops(); }

private:
    class Arrival;

    Ref<IAnimatedCounter> keysReceiver, energyReceiver, coinsReceiver, gemsReceiver, magicPartsReceiver, enemyReceiver;
    Ref<Object> globalCoverUp;  // an invisible cover that blocks touches while icons fly
    int arrivals = 0;
    // Where the icons of Test() appear, and the object on which they fly. If empty, they appear at the hero of the old
    // map, and fly on the menu's canvas.
    Ref<Rectangle> debugTarget;
    Ref<Object> debugContainer;

public:
    FIELDS(LootReceiveAnimated, keysReceiver, energyReceiver, coinsReceiver, gemsReceiver, magicPartsReceiver,
           enemyReceiver, globalCoverUp, debugTarget, debugContainer)
};
