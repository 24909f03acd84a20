#pragma once

#include <chrono>
#include <optional>
#include <string>
#include <vector>

#include "settings/balance/RewardElementBalanceData.h"
#include "settings/schema/IdleRewardSettings.h"

/// Calculates the reward for the time that the player was away. The rates depend on the world that he has reached.
class IdleEarnings {
public:
    using Span = std::chrono::milliseconds;
    using Roll = std::vector<RewardElementBalanceData>;
    struct Rate {
        std::string text;
        bool visible;
    };

    /// Updates a roll for a longer or shorter time. Coins and keys can also decrease. Receipts and parts that were
    /// already chosen at random stay.
    static Roll GenerateReward(Span forTime, std::optional<Roll> alreadyRolled);
    /// Each full hour multiplies the whole amount by `down`, which makes it smaller.
    static int CalculateRewardElement(float rate, float down, double hours);
    static IdleRewardRangeSettings CurrentSettings();

    // What the player earns per hour, as the average of ten hours of absence.
    static Rate SoftRatePerHour();
    static Rate KeysRatePerHour();
    static Rate ScrollsRatePerHour();
    static Rate TokensRatePerHour();

    /// These functions return `baseCount` minus the amount in the roll. In SoftDelta(), a
    /// `baseCount` below 1 counts as 1.
    static int SoftDelta(const Roll&, int baseCount);
    static int KeysDelta(const Roll&, int baseCount);
    static int ScrollsDelta(const Roll&, int baseCount);
    static int PiecesDelta(const Roll&, int baseCount);

    static void AddSoft(Roll&, int delta);
    static void AddKeys(Roll&, int delta);
    static void AddScrolls(Roll&, int delta);
    static void AddPieces(Roll&, int delta);
};
