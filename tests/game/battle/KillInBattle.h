#pragma once

#include <string>

/// Kills or closes the game `times` times at a random moment of a battle, which is then resumed and won. Returns a text
/// that describes which of its gear and receipts the player lacks or has twice. If everything is right, it is empty.
std::string KillInBattle(int times);
