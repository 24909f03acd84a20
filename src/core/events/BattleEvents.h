#pragma once

#include "core/Runtime.h"
#include "core/events/EventService.h"

/// Short for the battle's channels.
inline auto& BattleEvents() {
    return Runtime::EventService().Battle;
}
