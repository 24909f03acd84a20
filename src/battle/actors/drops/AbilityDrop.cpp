/*
 * Lets the hero take an ability from the floor. A touch leads to Execute(), which asks the
 * battle's ActiveAbilityExecutor whether the ability fits, then starts the pickup and hands the
 * ability over. A drop that can be taken only on a clean section just remembers who touched it,
 * until BeforeAutoPickup() opens it. `nextGenAbility` can be null, and such a drop gives nothing.
 */
#include "battle/actors/drops/AbilityDrop.h"

#include <algorithm>

#include "abilities/AbilityNextGen.h"
#include "battle/actors/drops/AbilityDropAnimation.h"
#include "battle/actors/drops/AbilityPickedUpEventData.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/map/CurrentMap.h"
#include "core/events/BattleEvents.h"
#include "engine/physics/Collider.h"
#include "engine/text/Terms.h"
#include "ui/hud/abilities/ActiveAbilityExecutor.h"

void AbilityDrop::SetupView() {
    if (!nextGenAbility) return;  // the ability is missing in the content, which was logged
    // Sprite and scale must be set before Setup(), which loads the icon and applies the scale.
    // Without a special drop icon the ability's usual one is shown.
    Anim().iconSprite = nextGenAbility->iconDrop.empty() ? nextGenAbility->icon : nextGenAbility->iconDrop;
    Anim().iconScale = nextGenAbility->iconDropScale;
    Anim().Setup(nextGenAbility);
}

void AbilityDrop::Drop(glm::vec3 position) {
    FloorDrop::Drop(position);
    BeforeDrop();
}

void AbilityDrop::BeforeDrop() {
    if (nextGenAbility && nextGenAbility->pickableOnlyOnSectionClean) isPickable = false;
}

void AbilityDrop::OnTouch(Object& hero) {
    if (isPickable)
        Execute();
    else
        playerCollider = hero.Find<Collider>();
}

void AbilityDrop::Execute() {
    auto executor = Runtime::OnBattle().ActiveAbilityExecutor;
    if (!nextGenAbility || !executor) return;
    if (!executor->CanPickup(*nextGenAbility)) {
        auto words = Engine::Terms().FindOrSame("battle.nofreeslot");
        // The hero has no room: a text is published and the drop is left as it was, so a later
        // touch can try again.
        return BattleEvents().CustomHitText.Publish({*CurrentMap().Player(), words, CustomHitTextStyle::LikeText});
    }
    // Captures `this` and reads `nextGenAbility` only when it runs, so the drop must live and keep
    // its ability until then.
    auto giveAbility = [this, executor] {
        if (executor) executor->Pickup(nextGenAbility);
        onPickup.Raise();
    };
    DisableAndStartPickup(giveAbility, [this] { ReportPickup(*nextGenAbility); });
}

/// The ability wheel itself isn't reported, only the ability that the player chooses on it.
void AbilityDrop::ReportPickup(const Ability& ability) {
    if (ability.type != AbilityType::AbilityChoice) BattleEvents().AbilityPickedUp.Publish({&ability, this});
}

// ---- Drops after the section's last enemy has died

bool AbilityDrop::IsAbilityCanBeAutoPickUp(const Ability& ability) {
    // This flag is tested first and so wins over `canBeActiveAbility` below.
    if (ability.autoPickupOnSectionClean) return true;
    // Some abilities for the slots are executed as soon as the hero takes them. Where no enemy is left, that would
    // waste them.
    if (ability.canBeActiveAbility) return false;
    if (ability.type == AbilityType::Enchantment || ability.type == AbilityType::BulletAddition) return true;
    auto* several = dynamic_cast<const AbilityNextGen*>(&ability);
    // Asks the same question of each part. A bundle of an Enchantment and a BulletAddition passes,
    // but one missing part, or one for the slots without the flag above, holds back the whole
    // bundle.
    return several && ability.type == AbilityType::MultiAbilityExecution &&
           std::ranges::all_of(several->multiAbilityExecution.executeAbilities,
                               [](auto& part) { return part.ability && IsAbilityCanBeAutoPickUp(*part.ability); });
}

bool AbilityDrop::ShouldBePickedOnSectionClean() const {
    return !isManuallyPicked && nextGenAbility && IsAbilityCanBeAutoPickUp(*nextGenAbility);
}

void AbilityDrop::BeforeAutoPickup() {
    if (!nextGenAbility || !nextGenAbility->pickableOnlyOnSectionClean) return;
    isPickable = true;
    // The earlier touch only stored the collider, so the overlap is tested now. If the hero has
    // walked off, the drop waits for another touch, which then takes it.
    if (playerCollider && playerCollider->Bounds().Intersects(Owner().Find<Collider>()->Bounds())) Execute();
}
