/*
 * Draws an ability's icon as locked or active and animates the change between the two. Build()
 * sets the whole state at once, so an icon can be reused for another ability.
 */
#include "ui/screens/heroes/abilities/HeroTabSkillIcon.h"

#include "abilities/AbilityTexts.h"
#include "ui/hud/abilities/AbilityLook.h"
#include "ui/widgets/WidgetMoves.h"
#include "ui/widgets/popovers/PopoverController.h"

void HeroTabSkillIcon::Build(const AbilityDataItem& item, bool activated) {
    // Killed, not completed: an unlocking animation of the previous ability must not go on
    // changing the new one.
    activeSequence.Kill();
    abilityData = item;
    icon->icon = IconOf(*item.ability);
    PaintGround(*ground, *item.ability);
    group->opacity = activated ? 1 : 0.4f;
    lockIcon->SetActive(!activated);
    // AnimateIn() leaves the lock at half its size, so a reused icon needs this reset.
    lockIcon->SetLocalScale(glm::vec3(1));
    if (rank) rank->SetValue(std::to_string(item.rating));
    auto* popover = Owner().Find<PopoverController>();
    if (!popover) return;
    popover->header = GetAbilityTitle(item.abilityName);
    popover->text = GetAbilityDescription(item.abilityName);
    popover->UpdateTexts();
}

Sequence HeroTabSkillIcon::AnimateIn() {
    activeSequence.Complete();
    // The lock goes first, and then the icon brightens within 0.3 seconds.
    return activeSequence = Sequence(*this)
                                .Call([this] {
                                    lockIcon->SetActive(false);
                                    lockIcon->SetLocalScale(glm::vec3(0.5f));
                                })
                                .Append(OpacityTo(*group, 1, 0.3f));
}
