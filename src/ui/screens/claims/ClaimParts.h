#pragma once

#include <chrono>

#include "ui/screens/rewards/VisualizeClaimHelper.h"

class Button;
struct RewardElementBalanceData;

// Functions for the popups in which something is claimed.

/// Replaces the cards in `spawned` by new ones, one for each item of these rewards.
void SpawnPreviews(SpawnedRewards& spawned, const std::vector<RewardElementBalanceData>&, const RewardPreviews&,
                   Object& container);
void DestroyPreviews(SpawnedRewards&);
/// Arranges the cards of a `RewardTray`: the fewer they are, the larger.
void FillTray(Object& cards, std::size_t count);

/// "07:05:09". Whole days are left out.
std::string FormatCountdown(std::int64_t milliseconds);
/// "30:05:07". Hours go on above 24.
std::string FormatElapsed(std::chrono::milliseconds);

/// Sets whether a button can be pressed. If not, it turns grey, by its `EffectGroup`.
void SetPressable(Button&, bool);
/// Closes the popup that this is a part of.
void ClosePopupOf(const Component&);
