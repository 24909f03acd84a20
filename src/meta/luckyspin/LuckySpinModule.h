#pragma once

#include <functional>
#include <glm/vec3.hpp>
#include <optional>
#include <vector>

#include "core/time/Standstill.h"
#include "engine/base/Disposable.h"
#include "engine/world/Ref.h"
#include "settings/balance/LuckySpinBalanceData.h"

struct BalanceData;
class GiveRewardHelper;
class LuckySpinWorldModel;

struct LuckySpinRollData {
    int winnerNumber = 0;  ///< index of the position where the wheel stops
    RewardElementBalanceData winnerReward;
};

/// The lucky spin during a battle. Drops the pickup that starts it, shows the wheel while the game is paused, draws the
/// prizes and grants the one that was won.
class LuckySpinModule {
public:
    using Callback = std::function<void()>;
    static constexpr std::size_t positions = 8;

    LuckySpinModule(const BalanceData&, GiveRewardHelper&);
    ~LuckySpinModule();

    void LuckySpinDrop(glm::vec3 position);
    /// Opens the wheel. `onRouletteOverCallback` is called when the wheel has closed or couldn't open. After its own
    /// animation, it must call `then`, which hides the pickup.
    void OnLuckySpinCollidePlayer(std::function<void(Callback then)> onRouletteOverCallback);
    /// Stops the game's clock, or lets it go on if no popup stops it, too.
    void SetTimeStop(bool stop);

    /// The settings for the current section, or nullptr if the game mode has none.
    const LuckySpinSequenceBalanceData* CurrentSequence() const;
    /// Whether each position of the wheel has rewards.
    bool HasWheel(bool forAdv) const;
    /// Draws a random reward for each position. Each call can return others. Throws when the wheel is incomplete.
    std::vector<RewardElementBalanceData> GetRewards(bool forAdv) const;
    /// Chooses the winning reward among those on the wheel. It is granted and saved before the wheel turns.
    LuckySpinRollData PlayRoll(const std::vector<RewardElementBalanceData>& allRewards, bool isAdvTry);
    void FinalizeRoll(const RewardElementBalanceData& winnerReward, bool isAdvTry);

private:
    void Prewarm();
    const std::vector<LuckySpinSequenceElementBalanceData>& Wheel(bool forAdv) const;

    const BalanceData& balanceData;
    GiveRewardHelper& giveRewardHelper;
    Ref<LuckySpinWorldModel> cachedSpawnedAngel;
    std::optional<Standstill> standstill;
    Disposables disposables;
};
