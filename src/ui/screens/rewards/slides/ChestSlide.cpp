/*
 * Leads the chest from its entry to the first reward. `Build` must come first, as it stores the id
 * and the container that `AnimateIn` uses to create the chest, and `AnimateIn` sets the animator
 * that opening needs. The slide finishes at the animation's first-reward event or at a second tap.
 */
#include "ui/screens/rewards/slides/ChestSlide.h"

#include "core/Runtime.h"
#include "core/device/Haptic.h"
#include "engine/base/Error.h"
#include "state/currencies/UnconventionalResourcesSettings.h"
#include "ui/screens/menu/widgets/LootBoxAnimationEvents.h"

bool ChestSlide::Build(const std::string& id, Object& container) {
    lootBoxId = id;
    lootBoxContainer = &container;
    return Runtime::UnconventionalResources().ContainsLootBox(id);
}

const LootBoxView& ChestSlide::View() const {
    auto& boxes = Runtime::UnconventionalResources();
    // `Build` keeps an unknown id and just returns false, so a caller that goes on regardless ends
    // up here.
    if (!boxes.ContainsLootBox(lootBoxId)) throw Error("No lootbox found: " + lootBoxId);
    return *boxes.ByName(lootBoxId).view;
}

Sequence ChestSlide::AnimateIn() {
    auto& chest = View().prefOpenAnimated->Copy(lootBoxContainer.Get());
    lootBoxContainer->SetActive(true);
    animator = chest.FindInChildren<Timeline>();
    // Holds the timeline until the sequence below starts it.
    animator->Pause();
    disposables +=
        chest.FindInChildren<LootBoxAnimationEvents>()->OnFirstReward.Subscribe([this] { OnFinish.Raise(0); });
    return activeSequence = Sequence(*this).Call([this] { animator->Play(); });
}

Sequence ChestSlide::AnimateOpen() {
    // Completes the entry first, so that its `Play` has been called before the trigger arrives.
    activeSequence.Complete();
    return activeSequence = Sequence(*this).Call([this] {
        animator->Trigger("Open");
        Haptic::Hap(HapticTypes::LightImpact);
    });
}

void ChestSlide::HandleOverlayClick() {
    // `exchange` returns the old value, so the first tap opens the chest and a later one ends the
    // slide.
    if (!std::exchange(isOpened, true)) return void(AnimateOpen());
    activeSequence.Kill();
    OnFinish.Raise(0);
}
