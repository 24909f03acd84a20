#pragma once

#include "engine/data/Type.h"

/// What a fighter is made of. It decides how a hit looks and sounds.
enum class Matter { NotSet, Flesh, Ghost, Metal, Rock, Wood };
NAMES(Matter, NotSet, Flesh, Ghost, Metal, Rock, Wood)
