#pragma once

#include <chrono>

#include "ui/screens/rewards/VisualizeClaimHelper.h"

class Button;
struct RewardElementBalanceData;

// Functions shared by the popups in which the player claims rewards.

/// Replaces the cards in `spawned` by new ones, one for each item of these rewards.
void SpawnPreviews(SpawnedRewards& spawned, const std::vector<RewardElementBalanceData>&, const RewardPreviews&,
                   Object& container);
void DestroyPreviews(SpawnedRewards&);
/// Arranges the cards of a `RewardTray`: the fewer they are, the larger.
void FillTray(Object& cards, std::size_t count);

/// Formats a time like "07:05:09". Whole days are left out.
std::string FormatCountdown(std::int64_t milliseconds);
/// Formats a time like "30:05:07". Hours aren't turned into days.
std::string FormatElapsed(std::chrono::milliseconds);

/// Sets whether a button can be pressed. If not, it turns grey, by its `EffectGroup`.
void SetPressable(Button&, bool);
/// Closes the popup to which the component belongs.
void ClosePopupOf(const Component&);
