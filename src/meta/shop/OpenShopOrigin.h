#pragma once

#include "engine/data/Type.h"

/// From where the player has opened the shop. Analytics reports contain the names of these values.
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
