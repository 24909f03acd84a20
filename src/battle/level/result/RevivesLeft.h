#pragma once

#include "engine/base/Signal.h"
#include "state/records/BattleStateData.h"

struct EconomyMiscBalanceData;

/// How often the hero may still be brought back in this attempt.
class RevivesLeft {
public:
    explicit RevivesLeft(const EconomyMiscBalanceData&);
    void Reset();

    int GemRevivesLeft() const { return std::min(left.gemRevivesLeft, left.sumRevivesLeft); }
    int DeadCount() const { return deadCount; }  ///< revives used
    void OnGemRevive();                          ///< the free one counts as one
    Signal<> OnRevive;                           ///< counted

    const RevivesLeftData& Serialize() const { return left; }
    void Deserialize(const RevivesLeftData& saved) { left = saved; }

private:
    const EconomyMiscBalanceData& balanceData;
    RevivesLeftData left;
    int deadCount = 0;
};
