#pragma once

#include "engine/data/Value.h"

/// Who the player is right now, in the texts that go with every event.
Value::Map GetUserPropertiesEvents();
