#pragma once

#include <chrono>

#include "ui/screens/rewards/VisualizeClaimHelper.h"

class Button;
struct RewardElementBalanceData;

// What the popups have in common in which something is claimed.

/// Replaces the cards of `spawned` by one for each item of these rewards.
void SpawnPreviews(SpawnedRewards& spawned, const std::vector<RewardElementBalanceData>&, const RewardPreviews&,
                   Object& container);
void DestroyPreviews(SpawnedRewards&);
/// The fewer cards lie in a `RewardTray`, the larger they are.
void FillTray(Object& cards, std::size_t count);

/// "07:05:09". Whole days are left out.
std::string FormatCountdown(std::int64_t milliseconds);
/// "30:05:07"
std::string FormatElapsed(std::chrono::milliseconds);

/// A button that can't be pressed turns grey, by its `EffectGroup`.
void SetPressable(Button&, bool);
/// Closes the popup that this is a part of.
void ClosePopupOf(const Component&);
