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
    int winnerNumber = 0;  ///< the position on the wheel
    RewardElementBalanceData winnerReward;
};

/// Luck in the middle of a fight: lets the pickup fall, stops the game for the wheel, draws its prizes and pays them.
class LuckySpinModule {
public:
    using Callback = std::function<void()>;
    static constexpr std::size_t positions = 8;

    LuckySpinModule(const BalanceData&, const PlayerState&, GiveRewardHelper&);
    ~LuckySpinModule();

    void LuckySpinDrop(glm::vec3 position);
    /// Opens the wheel. When it has closed, or couldn't open, the callback gets what is to be done after its own part.
    void OnLuckySpinCollidePlayer(std::function<void(Callback then)> onRouletteOverCallback);
    static void SetTimeStop(bool stop);

    /// For the section that is being played; nullptr when the mode has none.
    const LuckySpinSequenceBalanceData* CurrentSequence() const;
    /// Whether that wheel has something for each of its positions.
    bool HasWheel(bool forAdv) const;
    /// One for each position, drawn anew at each call. Throws when there is no such wheel.
    std::vector<RewardElementBalanceData> GetRewards(bool forAdv) const;
    /// Draws the winner among the rewards that the wheel shows. It is paid and saved before the wheel turns.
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
