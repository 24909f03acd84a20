#pragma once

#include "engine/data/Type.h"

/// What led the player into the shop. Analytics reports use the names of these values.
enum class OpenShopOrigin {
    unknown,
    main_menu,
    energy_counter,
    coins_counter,
    gems_counter,
    hero_upgrade,
    revive,
    idle_reward,
    not_enough_energy,
    hero_run
};
NAMES(OpenShopOrigin, unknown, main_menu, energy_counter, coins_counter, gems_counter, hero_upgrade, revive,
      idle_reward, not_enough_energy, hero_run)
