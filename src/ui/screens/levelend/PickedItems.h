#pragma once

#include "engine/ui/Text.h"
#include "engine/world/Object.h"

/// What a battle has yielded, one tile after the other.
class PickedItems : public Component {
public:
    Routine Show(int coins, int keys);

private:
    Routine ShowTile(Object& tile, int count);
    Ref<Object> coinsTile, keysTile;  // switched off until they come

public:
    FIELDS(PickedItems, coinsTile, keysTile)
};
