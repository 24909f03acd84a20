#pragma once

#include "engine/base/Signal.h"
#include "state/records/BattleStateData.h"

struct EconomyMiscBalanceData;

/// How often the hero may still be brought back in this attempt.
class RevivesLeft {
public:
    explicit RevivesLeft(const EconomyMiscBalanceData&);
    void Reset();

    int AdRevivesLeft() const { return std::min(left.adRevivesLeft, left.sumRevivesLeft); }
    int GemRevivesLeft() const { return std::min(left.gemRevivesLeft, left.sumRevivesLeft); }
    /// How many were used since the battle was opened.
    int AdRevivesCounter() const { return adRevivesCounter; }
    int GemRevivesCounter() const { return gemRevivesCounter; }
    int DeadCount() const { return adRevivesCounter + gemRevivesCounter; }

    void OnAdvRevive() { Count(left.adRevivesLeft, adRevivesCounter); }
    void OnGemRevive() { Count(left.gemRevivesLeft, gemRevivesCounter); }  ///< the free one counts as one for gems
    Signal<> OnRevive;                                                     ///< raised after a revive was counted

    const RevivesLeftData& Serialize() const { return left; }
    void Deserialize(const RevivesLeftData& saved) { left = saved; }

private:
    void Count(int& leftOfKind, int& used);

    const EconomyMiscBalanceData& balanceData;
    RevivesLeftData left;
    int adRevivesCounter = 0, gemRevivesCounter = 0;
};
