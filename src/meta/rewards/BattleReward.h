#pragma once

#include <optional>
#include <vector>

#include "engine/base/Disposable.h"

struct BattleRewardData;
class GearDrop;
class GearReceiptDrop;
struct LevelCompleteData;
struct SectionRewardInfo;

/// The reward of a battle from its end until the player collects it. It is saved at once, so if the game is killed
/// meanwhile, the next start grants it.
namespace BattleReward {
/// `sections` are those that have given keys in this battle for the first time.
BattleRewardData From(const LevelCompleteData&, const std::vector<SectionRewardInfo>& sections);
void Keep(BattleRewardData);
/// Adds a drop of the last section to the reward that was kept, until the hero has it or the handle is disposed.
Handle KeepUntilTaken(GearDrop&);
Handle KeepUntilTaken(GearReceiptDrop&);
/// To be called when the player has watched the ad that doubles coins and keys.
void DoubleKept();
/// To be called when the hero is revived, since the battle then goes on.
void ForgetKept();

/// Gives the reward to the player, and forgets the one that was kept.
void Grant(const BattleRewardData&);
/// Grants the reward that was kept when the game was killed, and returns the result that the menu can show. If there
/// is none, returns nothing.
std::optional<LevelCompleteData> GrantKept();
}  // namespace BattleReward
