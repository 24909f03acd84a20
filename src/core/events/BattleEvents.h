/*
 * Gives code that publishes or subscribes a shorter way to the battle channels.
 */
#pragma once

#include "core/Runtime.h"
#include "core/events/EventService.h"

/// Short for `Runtime::EventService().Battle`.
inline auto& BattleEvents() {
    return Runtime::EventService().Battle;
}
