#include "battle/level/result/RevivesLeft.h"

#include "settings/balance/BalanceData.h"

RevivesLeft::RevivesLeft(const EconomyMiscBalanceData& balanceData) : balanceData(balanceData) {
    Reset();
}

void RevivesLeft::Reset() {
    left = {balanceData.gemRevivePerSessionCount, balanceData.adRevivePerSessionCount,
            balanceData.sumRevivePerSessionCount};
    deadCount = 0;
}

void RevivesLeft::OnGemRevive() {
    --left.gemRevivesLeft;
    --left.sumRevivesLeft;
    ++deadCount;
    OnRevive.Raise();
}
