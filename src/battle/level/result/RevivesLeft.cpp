/*
 * Sets the revive limits from the balance, and takes every revive off two of them: its own kind
 * and the shared sum.
 */
#include "battle/level/result/RevivesLeft.h"

#include "settings/balance/BalanceData.h"

RevivesLeft::RevivesLeft(const EconomyMiscBalanceData& balanceData) : balanceData(balanceData) {
    Reset();
}

void RevivesLeft::Reset() {
    left = {balanceData.gemRevivePerSessionCount, balanceData.adRevivePerSessionCount,
            balanceData.sumRevivePerSessionCount};
    adRevivesCounter = gemRevivesCounter = 0;
}

void RevivesLeft::Count(int& leftOfKind, int& used) {
    --leftOfKind;
    --left.sumRevivesLeft;
    ++used;
    // Raised last, so that listeners already read the new counts.
    OnRevive.Raise();
}
