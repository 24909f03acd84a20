#pragma once

#include "engine/data/Type.h"

/// What a fighter is made of: how hits on it look and sound.
enum class Matter { NotSet, Flesh, Ghost, Metal, Rock, Wood };
NAMES(Matter, NotSet, Flesh, Ghost, Metal, Rock, Wood)
