#pragma once

#include <vector>

#include "engine/base/Disposable.h"
#include "engine/world/Ref.h"

class UIMarker;

/// Confines the player's finger to a few marked things. There is one block at a time: a new one replaces the old, and
/// the handle of any ends it.
struct BlockInputService {
    /// Without markers nothing can be touched. A safe block gives way while its markers are covered or gone.
    static Handle BlockInput(bool safe, std::vector<Ref<UIMarker>> allowedMarkers = {});
    /// `full`: the next block is safe again, unless it says otherwise.
    static void UnblockInput(bool full);
    static void SetSafeBlock(bool);
};
