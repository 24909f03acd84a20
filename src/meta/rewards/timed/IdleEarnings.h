#pragma once

#include <chrono>
#include <optional>
#include <string>
#include <vector>

#include "settings/balance/RewardElementBalanceData.h"
#include "settings/schema/IdleRewardSettings.h"

/// What some time away is worth, at the rates of the world that the player has reached.
class IdleEarnings {
public:
    using Span = std::chrono::milliseconds;
    using Roll = std::vector<RewardElementBalanceData>;
    struct Rate {
        std::string text;
        bool visible;
    };

    /// Brings a roll up to that time. Coins and keys follow it also downwards; what was drawn by chance stays.
    static Roll GenerateReward(Span forTime, std::optional<Roll> alreadyRolled);
    /// Each full hour takes its toll of the whole amount.
    static int CalculateRewardElement(float rate, float down, double hours);
    static IdleRewardRangeSettings CurrentSettings();

    // The mean of ten hours.
    static Rate SoftRatePerHour();
    static Rate KeysRatePerHour();
    static Rate ScrollsRatePerHour();
    static Rate TokensRatePerHour();

    // What a roll lacks of so many.
    static int SoftDelta(const Roll&, int baseCount);  ///< one coin is always due
    static int KeysDelta(const Roll&, int baseCount);
    static int ScrollsDelta(const Roll&, int baseCount);
    static int PiecesDelta(const Roll&, int baseCount);

    static void AddSoft(Roll&, int delta);
    static void AddKeys(Roll&, int delta);
    static void AddScrolls(Roll&, int delta);
    static void AddPieces(Roll&, int delta);
};
