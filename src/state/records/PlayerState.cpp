#include "state/records/PlayerState.h"

#include "engine/data/Data.h"

TYPE_OF_THIS_SOURCE(PlayerState)
