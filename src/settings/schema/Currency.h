#pragma once

#include "engine/data/Type.h"

/// What a price is paid in: an ad, real money, coins, gems, or nothing.
enum class Currency { Adv, Fiat, Soft, Hard, Free };
NAMES(Currency, Adv, Fiat, Soft, Hard, Free)
