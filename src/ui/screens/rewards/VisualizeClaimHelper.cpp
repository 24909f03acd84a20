/*
 * Plays the claim of rewards whose cards are already on the screen. Control passes along a chain
 * of callbacks: the cards shake and vanish while icons fly off, then comes a haptic signal and a
 * short wait, and at last the bundle's chest opens or the caller's callback runs. The later steps
 * run after the caller has returned, so the bundle and the callback travel along as copies.
 */
#include "ui/screens/rewards/VisualizeClaimHelper.h"

#include "core/Runtime.h"
#include "core/time/Scheduler.h"
#include "engine/base/Time.h"
#include "engine/flow/Moves.h"
#include "meta/rewards/RewardItems.h"
#include "meta/rewards/boxes/LootBoxOpener.h"
#include "sound/SoundsManager.h"
#include "state/currencies/CommonRewardModel.h"
#include "ui/screens/menu/LootReceiveAnimated.h"

void VisualizeClaimHelper::ShakeAndEmitResources(const SpawnedRewards& spawned, const CommonRewardModel& bundle,
                                                 LootReceiveAnimated* lootReceive, Object* container,
                                                 Component& context, Callback callback) {
    AnimateCollect(bundle, spawned, lootReceive, container, context, std::move(callback));
}

void VisualizeClaimHelper::AnimateCollect(const CommonRewardModel& bundle, const SpawnedRewards& spawned,
                                          LootReceiveAnimated* lootReceive, Object* container, Component& context,
                                          Callback callback) {
    ShakeAway(spawned, lootReceive, container, context, [callback, bundle] { ExplodeRewards(callback, bundle); });
}

void VisualizeClaimHelper::ShakeAway(const SpawnedRewards& spawned, LootReceiveAnimated* lootReceive, Object* container,
                                     Component& context, Callback then) {
    // The scaling fills the shake exactly: 0.5 s up to 1.1 and then 0.2 s down to 0 make up its
    // 0.7 s.
    constexpr float shakeDuration = 0.7f, str = 5, scaleUPDuration = 0.5f, scaleDownDuration = 0.2f;
    std::vector<Object*> targets;
    for (auto& [reward, preview] : spawned) {
        // The sound plays for a reward without a card too, since the check for `preview` comes
        // after it.
        Runtime::SoundsManager().UI.PlayResourceStageReward(reward->Type());
        if (preview) targets.push_back(&preview->Owner());
    }
    // `then` must hold a function, because calling an empty `std::function` throws. Skipping
    // `EmitResources` loses nothing here, as it passes over rewards without a card.
    if (targets.empty()) return then();

    Sequence seq(context);
    // The cards all start at time 0, so the sequence takes 0.7 s however many there are. The first
    // one gets its own shake setting and easing.
    for (auto* target : targets) {
        bool isFirst = target == targets.front();
        auto shake = ShakePosition(*target, {str, str, 0}, shakeDuration, isFirst ? 100 : 80);
        if (isFirst) shake.Ease(Ease::InCirc);
        seq.Insert(0, shake)
            .Insert(0, ShakeRotation(*target, {0, 0, str}, shakeDuration, 80))
            .Insert(0, ScaleTo(*target, 1.1f, scaleUPDuration))
            .Insert(scaleUPDuration, ScaleTo(*target, 0, scaleDownDuration).Ease(Ease::InCirc));
    }
    seq.Ease(Ease::InCirc).OnUpdate(HapticBzz).OnComplete(std::move(then));
    // Called right after the sequence is set up, so the icons take off from the cards before these
    // have shrunk to nothing.
    EmitResources(spawned, lootReceive, container, context);
}

void VisualizeClaimHelper::EmitResources(const SpawnedRewards& spawned, LootReceiveAnimated* lootReceive,
                                         Object* container, Component& context) {
    for (auto& [reward, preview] : spawned) {
        auto* simple = dynamic_cast<SimpleResourceRewardData*>(reward.get());
        // Rewards of other classes have no counter to fly to, so they just shake and vanish.
        if (!simple || !preview || !lootReceive) continue;
        context.Run(lootReceive->AnimateReceiveResources({{RewardTypeToResourceType(simple->Type()), simple->Value}},
                                                         Rectangle::Of(&preview->Owner()), container));
    }
}

void VisualizeClaimHelper::ExplodeRewards(Callback callback, const CommonRewardModel& bundle) {
    Haptic::Hap(HapticTypes::Success);
    // The scheduler gets no component to tie this call to, and both parameters may be gone in 0.3
    // s, so the lambda owns copies of them.
    Scheduler::AfterGameTime([callback, bundle] { RevealChest(bundle, callback); }, 0.3f);
}

void VisualizeClaimHelper::RevealChest(const CommonRewardModel& bundle, Callback callback) {
    // With a chest the callback is handed on to the opener; without one it runs at once, and here
    // it may be empty.
    if (bundle.hasChest())
        LootBoxOpener::Instance().OpenWithoutPriceWithActions(bundle.LootboxModel, bundle.LootBoxActions(),
                                                              std::move(callback), ChestOrigin::stage_reward, false);
    else if (callback)
        callback();
}

// Thins out calls that come with each frame, as from the `OnUpdate` in `ShakeAway`. At 60 frames
// per second a frame takes about 0.017 s, so one call is dropped and the next, after 0.033 s,
// passes the limit of 0.03 s. The limit is shared by all types of haptics.
void VisualizeClaimHelper::HapticLimitedFrequency(HapticTypes type) {
    struct ClaimHaptics {
        double lastHapTime = 0;
    };
    constexpr double s_minDelay = 0.03;
    // Only `lastHapTime` is a reference, so that writing to it updates the stored value; `now` is
    // a plain double.
    double &lastHapTime = EngineLocal<ClaimHaptics>().lastHapTime, now = Engine::Time().Real();
    if (!Haptic::HapticSupported() || now - lastHapTime <= s_minDelay) return;
    // Set just when a signal goes out. If dropped calls moved it too, a steady stream of calls
    // would silence itself.
    lastHapTime = now;
    Haptic::Hap(type);
}

ResourceType VisualizeClaimHelper::RewardTypeToResourceType(RewardType type) {
    switch (type) {
        case RewardType::Gems:
            return ResourceType::Gem;
        case RewardType::Energy:
            return ResourceType::Energy;
        case RewardType::Coins:
            return ResourceType::Coin;
        default:
            // Any type without a case counts as a key, so a new simple resource needs its own case
            // to fly as the right icon.
            return ResourceType::Key;
    }
}
