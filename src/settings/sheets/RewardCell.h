#pragma once

#include <string_view>

#include "settings/balance/RewardElementBalanceData.h"
#include "settings/schema/Settings.h"

/// Reads cells like "Coins-100", "ada-5", "chest:Gold", "r;Ring;3" or "Sword:Epic". Heroes and boxes are looked up in
/// `current`.
RewardElementBalanceData ParseRewardElement(std::string_view cell, const Settings& current);
