#pragma once

#include <chrono>
#include <optional>
#include <string>
#include <vector>

#include "settings/balance/RewardElementBalanceData.h"
#include "settings/schema/IdleRewardSettings.h"

/// Calculates the reward for a time of absence, at the rates of the world that the player has reached.
class IdleEarnings {
public:
    using Span = std::chrono::milliseconds;
    using Roll = std::vector<RewardElementBalanceData>;
    struct Rate {
        std::string text;
        bool visible;
    };

    /// Updates a roll to that time. Coins and keys can also decrease; random receipts and parts are kept.
    static Roll GenerateReward(Span forTime, std::optional<Roll> alreadyRolled);
    /// Each full hour reduces the whole amount by the factor `down`.
    static int CalculateRewardElement(float rate, float down, double hours);
    static IdleRewardRangeSettings CurrentSettings();

    // The average over ten hours.
    static Rate SoftRatePerHour();
    static Rate KeysRatePerHour();
    static Rate ScrollsRatePerHour();
    static Rate TokensRatePerHour();

    // What must be added to the roll to reach `baseCount`.
    static int SoftDelta(const Roll&, int baseCount);  ///< at least one coin
    static int KeysDelta(const Roll&, int baseCount);
    static int ScrollsDelta(const Roll&, int baseCount);
    static int PiecesDelta(const Roll&, int baseCount);

    static void AddSoft(Roll&, int delta);
    static void AddKeys(Roll&, int delta);
    static void AddScrolls(Roll&, int delta);
    static void AddPieces(Roll&, int delta);
};
