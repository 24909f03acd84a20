#pragma once

#include "engine/data/Type.h"

/// The result of claiming or collecting a reward. The first value of each `Reason` means no failure.
template <class Reason>
struct RewardResult {
    bool Success;
    Reason FailReason;

    RewardResult(bool success) : Success(success), FailReason() {}
    RewardResult(Reason reason) : Success(reason == Reason()), FailReason(reason) {}
};

enum class ClaimRewardFailReason { noReason, conditionNotSatisfied, alreadyClaimed, unhandledException };
enum class CollectRewardFailReason { noReason, noInternetOrInconsistentTime, noTime, unhandledException };
NAMES(ClaimRewardFailReason, noReason, conditionNotSatisfied, alreadyClaimed, unhandledException)
NAMES(CollectRewardFailReason, noReason, noInternetOrInconsistentTime, noTime, unhandledException)
using ClaimRewardResult = RewardResult<ClaimRewardFailReason>;
using CollectRewardResult = RewardResult<CollectRewardFailReason>;
