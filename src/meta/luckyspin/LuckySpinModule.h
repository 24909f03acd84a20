#pragma once

#include <functional>
#include <glm/vec3.hpp>
#include <vector>

#include "engine/base/Disposable.h"
#include "engine/world/Ref.h"
#include "settings/balance/LuckySpinBalanceData.h"

struct BalanceData;
class GiveRewardHelper;
class LuckySpinWorldModel;
struct PlayerState;

struct LuckySpinRollData {
    int winnerNumber = 0;  ///< index of the winning position
    RewardElementBalanceData winnerReward;
};

/// The lucky spin during a battle: drops the pickup, stops the game while the wheel is shown, draws its prizes and
/// grants the winning one.
class LuckySpinModule {
public:
    using Callback = std::function<void()>;
    static constexpr std::size_t positions = 8;

    LuckySpinModule(const BalanceData&, const PlayerState&, GiveRewardHelper&);
    ~LuckySpinModule();

    void LuckySpinDrop(glm::vec3 position);
    /// Opens the wheel. When it has closed, or couldn't open, the callback is called; it must call `then` after its own
    /// animation.
    void OnLuckySpinCollidePlayer(std::function<void(Callback then)> onRouletteOverCallback);

    /// The sequence for the present section; nullptr when the mode has none.
    const LuckySpinSequenceBalanceData* CurrentSequence() const;
    /// Whether the wheel has a reward for each of its positions.
    bool HasWheel(bool forAdv) const;
    /// Draws a reward for each position, anew at each call. Throws when there is no such wheel.
    std::vector<RewardElementBalanceData> GetRewards(bool forAdv) const;
    /// Draws the winner among the rewards on the wheel. It is granted and saved before the wheel turns.
    LuckySpinRollData PlayRoll(const std::vector<RewardElementBalanceData>& allRewards, bool isAdvTry);
    void FinalizeRoll(const RewardElementBalanceData& winnerReward, bool isAdvTry);

private:
    void Prewarm();
    const std::vector<LuckySpinSequenceElementBalanceData>& Wheel(bool forAdv) const;

    const BalanceData& balanceData;
    const PlayerState& playerState;
    GiveRewardHelper& giveRewardHelper;
    Ref<LuckySpinWorldModel> cachedSpawnedAngel;
    Disposables disposables;
};
