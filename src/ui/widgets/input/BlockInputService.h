#pragma once

#include <vector>

#include "engine/base/Disposable.h"
#include "engine/world/Ref.h"

class UIMarker;

/// Lets the player touch only a few marked parts of the interface. There is one block at a time: a new one replaces the
/// previous one, and disposing the handle of any block ends the current one.
struct BlockInputService {
    /// Without markers nothing can be touched. A `safe` block lets everything through while all its markers are covered
    /// or gone.
    static Handle BlockInput(bool safe, std::vector<Ref<UIMarker>> allowedMarkers = {});
    /// `full` also makes safe blocks the default again.
    static void UnblockInput(bool full);
    static void SetSafeBlock(bool);
};
