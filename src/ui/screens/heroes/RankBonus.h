#pragma once

class PlayerSettingsSync;

/// How much stronger the hero's attack always is through the abilities of his ranks, in percent. The number that the
/// menus show for his attack doesn't contain it.
int AttackBonusOfRanks(const PlayerSettingsSync&);
