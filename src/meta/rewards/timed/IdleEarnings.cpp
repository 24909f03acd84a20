/*
 * Calculates what the player earns while away and draws it as a list of reward elements.
 * GenerateReward() works out the total for the whole time, subtracts what an earlier roll already
 * holds and adds just the difference, so a roll can be continued without drawing its content
 * again. The rates per hour come from the same path, applied to a fresh roll of ten hours.
 */
#include "meta/rewards/timed/IdleEarnings.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "core/Runtime.h"
#include "engine/base/Letters.h"
#include "engine/base/Number.h"
#include "meta/rewards/RollRewardHelper.h"
#include "settings/schema/GameSettings.h"
#include "state/records/PlayerState.h"

using Rolled = RewardElementBalanceData;

// The decay depends on the completed hours and applies to the whole amount, not just to the latest
// hour. With rate 10 and `down` 0.5, 2.5 hours give 25 * 0.25 = 6.25, rounded up to 7, but 3 hours
// give 30 * 0.125 = 3.75, rounded up to 4. The total can thus shrink as time passes.
int IdleEarnings::CalculateRewardElement(float rate, float down, double hours) {
    float decay = std::pow(down, float(std::floor(hours)));
    return ToInt(std::ceil(double(rate) * hours * double(decay)));
}

IdleRewardRangeSettings IdleEarnings::CurrentSettings() {
    // A copy, so that sorting doesn't reorder the settings themselves.
    auto rows = Runtime::GameSettings().data.idleRewards.IdleRewardRanges;
    if (rows.empty()) return {};
    std::ranges::stable_sort(rows, {}, &IdleRewardRangeSettings::world);
    int world = WrappingSum(Runtime::PlayerState().level->last_world, 1);
    auto found = std::ranges::find(rows, world, &IdleRewardRangeSettings::world);
    // A world without a row gets the row of the highest world. With rows for 1, 2 and 5, world 3
    // uses the row of 5. Among rows for the same world, the first in the settings wins.
    return found == rows.end() ? rows.back() : *found;
}

// `forTime` is the full time that the roll covers, not the time since the last call. If 30 coins
// are earned by then and the roll holds 20, 10 are added.
IdleEarnings::Roll IdleEarnings::GenerateReward(Span forTime, std::optional<Roll> alreadyRolled) {
    Roll roll = std::move(alreadyRolled).value_or(Roll());
    auto rates = CurrentSettings();
    auto earned = [&](float rate) {
        double hours = std::chrono::duration<double, std::ratio<3600>>(forTime).count();
        return CalculateRewardElement(rate, Runtime::GameSettings().data.idleDownCoefficient, hours);
    };
    AddSoft(roll, SoftDelta(roll, earned(rates.coinsRate)));
    AddKeys(roll, KeysDelta(roll, earned(rates.keysRate)));
    AddScrolls(roll, ScrollsDelta(roll, earned(rates.scrollsRate)));
    AddPieces(roll, PiecesDelta(roll, earned(rates.tokensRate)));
    return roll;
}

// ---- Amounts in a roll

static int ReceiptsIn(const Rolled& element) {
    return element.scrolls ? element.scrolls->scrollsCount : 0;
}

/// Calculates in double and ignores negative numbers, because a saved roll can contain any numbers.
static int SumOf(const IdleEarnings::Roll& roll, auto count) {
    double sum = 0;
    for (auto& element : roll) sum += std::max(0, std::invoke(count, element));
    return ToInt(sum);
}

// Even a time of zero earns 1, so an empty roll always receives some soft currency. The other
// kinds can stay at 0.
int IdleEarnings::SoftDelta(const Roll& roll, int baseCount) {
    return std::max(baseCount, 1) - SumOf(roll, &Rolled::softCount);
}
int IdleEarnings::KeysDelta(const Roll& roll, int baseCount) {
    return std::max(baseCount, 0) - SumOf(roll, &Rolled::keysCount);
}
// The cap applies to the whole roll, not to one call. The result is negative if the roll holds
// more than was earned.
int IdleEarnings::ScrollsDelta(const Roll& roll, int baseCount) {
    return std::clamp(baseCount, 0, RollRewardHelper::mostAtOnce) - SumOf(roll, ReceiptsIn);
}
int IdleEarnings::PiecesDelta(const Roll& roll, int baseCount) {
    return std::clamp(baseCount, 0, RollRewardHelper::mostAtOnce) - SumOf(roll, &Rolled::piecesCount);
}

// ---- Adding amounts

static void AddAmount(IdleEarnings::Roll& roll, int Rolled::*count, int delta) {
    // Changes only the first element that holds this kind. If it holds 5, a delta of -8 leaves 0,
    // not -3. Without such an element, a negative delta has nothing to reduce and adds no element.
    auto held = std::ranges::find_if(roll, [&](auto& element) { return element.*count > 0; });
    if (held != roll.end())
        (*held).*count = std::max(0, (*held).*count + delta);
    else if (delta > 0)
        roll.emplace_back().*count = delta;
}

void IdleEarnings::AddSoft(Roll& roll, int delta) {
    AddAmount(roll, &Rolled::softCount, delta);
}
void IdleEarnings::AddKeys(Roll& roll, int delta) {
    AddAmount(roll, &Rolled::keysCount, delta);
}

void IdleEarnings::AddScrolls(Roll& roll, int delta) {
    for (auto& drawn : RollRewardHelper::RollScrolls(delta)) {
        // Merges by type, so that repeated calls raise a count instead of lengthening the roll.
        // ReceiptsIn() comes first because it is 0 for an element without scrolls, which must not
        // be dereferenced.
        auto held = std::ranges::find_if(roll, [&](auto& element) {
            return ReceiptsIn(element) > 0 && element.scrolls->scrollsType == drawn.scrolls->scrollsType;
        });
        if (held == roll.end())
            roll.push_back(drawn);
        else
            held->scrolls->scrollsCount += drawn.scrolls->scrollsCount;
    }
}

void IdleEarnings::AddPieces(Roll& roll, int delta) {
    for (auto& drawn : RollRewardHelper::RollParts(delta)) {
        auto held = std::ranges::find_if(roll, [&](auto& element) {
            return element.piecesCount > 0 && EqualsIgnoringCase(element.piecesTarget, drawn.piecesTarget);
        });
        if (held == roll.end())
            roll.push_back(drawn);
        else
            held->piecesCount += drawn.piecesCount;
    }
}

// ---- Rewards per hour

static float MeanPerHour(auto count) {
    // Ten hours include the decay of ten hours. With rate 10 and a coefficient of 0.9, the roll
    // holds 35 and the mean is 3.5, not 10.
    return float(SumOf(IdleEarnings::GenerateReward(std::chrono::hours(10), {}), count)) / 10;
}

static IdleEarnings::Rate RateOf(float perHour, float worthTelling) {
    return {perHour >= 1 ? std::to_string(ToInt(perHour)) : fmt::format("{:.1f}", perHour), perHour > worthTelling};
}

IdleEarnings::Rate IdleEarnings::SoftRatePerHour() {
    return {std::to_string(ToInt(MeanPerHour(&Rolled::softCount))), true};
}
IdleEarnings::Rate IdleEarnings::KeysRatePerHour() {
    return RateOf(MeanPerHour(&Rolled::keysCount), 0.1f);
}
IdleEarnings::Rate IdleEarnings::ScrollsRatePerHour() {
    return RateOf(MeanPerHour(ReceiptsIn), 0.1f);
}
// The smallest mean above zero is one piece in ten hours, 0.1. The limit of 0.09 lets it count as
// worth telling, while the limit of 0.1 for keys and scrolls excludes it, since the comparison is
// strict.
IdleEarnings::Rate IdleEarnings::TokensRatePerHour() {
    return RateOf(MeanPerHour(&Rolled::piecesCount), 0.09f);
}
