#pragma once

#include "engine/base/Signal.h"
#include "state/records/BattleStateData.h"

struct EconomyMiscBalanceData;

/// How many times the hero can still be revived in this attempt.
class RevivesLeft {
public:
    explicit RevivesLeft(const EconomyMiscBalanceData&);
    void Reset();

    int AdRevivesLeft() const { return std::min(left.adRevivesLeft, left.sumRevivesLeft); }
    int GemRevivesLeft() const { return std::min(left.gemRevivesLeft, left.sumRevivesLeft); }
    /// The number of revives since the battle was started or resumed.
    int AdRevivesCounter() const { return adRevivesCounter; }
    int GemRevivesCounter() const { return gemRevivesCounter; }
    int DeadCount() const { return adRevivesCounter + gemRevivesCounter; }

    void OnAdvRevive() { Count(left.adRevivesLeft, adRevivesCounter); }
    void OnGemRevive() { Count(left.gemRevivesLeft, gemRevivesCounter); }  ///< also called for the free revive
    Signal<> OnRevive;                                                     ///< raised after each revive

    const RevivesLeftData& Serialize() const { return left; }
    void Deserialize(const RevivesLeftData& saved) { left = saved; }

private:
    void Count(int& leftOfKind, int& used);

    const EconomyMiscBalanceData& balanceData;
    RevivesLeftData left;
    int adRevivesCounter = 0, gemRevivesCounter = 0;
};
