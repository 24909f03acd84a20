/*
 * Defines here what TYPE_IN_SOURCE(PlayerState) in the header leaves to a source.
 */
#include "state/records/PlayerState.h"

TYPE_OF_THIS_SOURCE(PlayerState)
