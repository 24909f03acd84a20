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

/// Shows a claim on a screen whose cards hold the rewards already. It grants nothing. The flights run on `context`,
/// below `container`; without a `lootReceive` nothing flies.
class VisualizeClaimHelper {
public:
    using Callback = std::function<void()>;

    static void ShakeAndEmitResources(const SpawnedRewards&, const CommonRewardModel&, LootReceiveAnimated* lootReceive,
                                      Object* container, Component& context, Callback);
    /// `ShakeAway`, then `ExplodeRewards`.
    static void AnimateCollect(const CommonRewardModel&, const SpawnedRewards&, LootReceiveAnimated* lootReceive,
                               Object* container, Component& context, Callback);
    /// The cards shake, swell and vanish, while what can be counted flies to its counter. Without cards `then` follows
    /// at once.
    static void ShakeAway(const SpawnedRewards&, LootReceiveAnimated* lootReceive, Object* container,
                          Component& context, Callback then);
    static void EmitResources(const SpawnedRewards&, LootReceiveAnimated* lootReceive, Object* container,
                              Component& context);
    /// `RevealChest`, after a moment of game time: a popup that has stopped the clock must start it first.
    static void ExplodeRewards(Callback, const CommonRewardModel&);
    /// Shows what the bundle's chest held, if it has one, and then calls back.
    static void RevealChest(const CommonRewardModel&, Callback);

    static void HapticLimitedFrequency(HapticTypes);
    static void HapticBzz() { HapticLimitedFrequency(HapticTypes::MediumImpact); }
    static ResourceType RewardTypeToResourceType(RewardType);
};
