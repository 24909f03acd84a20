#pragma once

#include "core/device/Haptic.h"
#include "engine/flow/Sequence.h"
#include "state/currencies/ResourceType.h"
#include "ui/screens/rewards/previews/BaseRewardPreview.h"

class CommonRewardModel;
class LootReceiveAnimated;

struct SpawnedReward {
    std::shared_ptr<IRewardData> reward;
    Ref<BaseRewardPreview> preview;
};
using SpawnedRewards = std::vector<SpawnedReward>;

/// Animates a claim on a screen whose cards already show the rewards, which are granted elsewhere. The animations run
/// on `context`. Icons fly as children of `container`; without a `lootReceive` nothing flies.
class VisualizeClaimHelper {
public:
    using Callback = std::function<void()>;

    static void ShakeAndEmitResources(const SpawnedRewards&, const CommonRewardModel&, LootReceiveAnimated* lootReceive,
                                      Object* container, Component& context, Callback);
    /// Calls `ShakeAway`, then `ExplodeRewards`.
    static void AnimateCollect(const CommonRewardModel&, const SpawnedRewards&, LootReceiveAnimated* lootReceive,
                               Object* container, Component& context, Callback);
    /// The cards shake, grow and vanish, while coins, gems, energy and keys fly to their counters. Without cards `then`
    /// is called at once.
    static void ShakeAway(const SpawnedRewards&, LootReceiveAnimated* lootReceive, Object* container,
                          Component& context, Callback then);
    static void EmitResources(const SpawnedRewards&, LootReceiveAnimated* lootReceive, Object* container,
                              Component& context);
    /// Calls `RevealChest` after a moment of game time, so not before all popups that stop the game's clock are closed.
    static void ExplodeRewards(Callback, const CommonRewardModel&);
    /// Shows the contents of the bundle's chest, if it has one, and then calls the callback.
    static void RevealChest(const CommonRewardModel&, Callback);

    static void HapticLimitedFrequency(HapticTypes);
    static void HapticBzz() { HapticLimitedFrequency(HapticTypes::MediumImpact); }
    static ResourceType RewardTypeToResourceType(RewardType);
};
