/*
 * Lists the origins and claim types that reports can name. Each enum is followed by a NAMES line
 * with the same values; StatModule turns a ChestOrigin or IdleClaimType into text with NameOf(),
 * so a renamed value changes the reported text.
 */
#pragma once

#include "engine/data/Type.h"

// Where a reward comes from. Analytics reports contain the names of these values.

enum class CurrencyEarnedSources {
    lvl_complete,
    lvl_complete_x2,
    daily_reward,
    lucky_spin,
    achievement,
    stage_reward,
    idle_reward,
    hero_run
};
NAMES(CurrencyEarnedSources, lvl_complete, lvl_complete_x2, daily_reward, lucky_spin, achievement, stage_reward,
      idle_reward, hero_run)

enum class ChestOrigin { unknown, shop, game_event, leaderboard, main_menu, stage_reward, daily_reward };
NAMES(ChestOrigin, unknown, shop, game_event, leaderboard, main_menu, stage_reward, daily_reward)

enum class IdleClaimType { free, for_ad, for_gems };
NAMES(IdleClaimType, free, for_ad, for_gems)

enum class LuckySpinType { free, for_ad };
NAMES(LuckySpinType, free, for_ad)
