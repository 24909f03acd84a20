#pragma once

#include "core/Runtime.h"
#include "core/events/EventService.h"

/// The channels of the battle, for those who speak on many of them.
inline auto& BattleEvents() {
    return Runtime::EventService().Battle;
}
