#pragma once

#include "engine/data/Type.h"

/// How something is paid: by watching an ad, with real money, coins or gems, or not at all.
enum class Currency { Adv, Fiat, Soft, Hard, Free };
NAMES(Currency, Adv, Fiat, Soft, Hard, Free)
