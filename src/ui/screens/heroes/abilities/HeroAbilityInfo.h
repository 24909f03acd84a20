#pragma once

#include "engine/world/Template.h"
#include "ui/screens/heroes/abilities/HeroTabSkillIcon.h"

/// The abilities that a hero gets by rank, side by side.
class AbilityStrip : public Component {
public:
    int abilityIndexToOpen = -1;  ///< the index of the ability that RevealWaitingAbility() will reveal; -1: none

    void Build(const std::string& hero);
    /// The index of the first ability that this rank unlocks for the shown hero, or -1.
    int IndexOfRating(int rating) const;
    void RevealWaitingAbility();

    void OnCreate() override;

    /// The hero's abilities. They are looked up once and then cached.
    static const std::vector<AbilityDataItem>& SyncAbilityData(const std::string& hero);

private:
    Ref<Object> abilityContainer;
    std::shared_ptr<Template> fabAbilityIcon, fabAbilityEffectController;
    std::vector<Ref<HeroTabSkillIcon>> views;
    std::string openedHero;

public:
    FIELDS(AbilityStrip, abilityContainer, fabAbilityIcon, fabAbilityEffectController)
};

/// The abilities of the previewed hero, in the tab with the list of heroes. It updates itself when another hero is
/// previewed or gets a new rank.
class HeroAbilityInfo : public AbilityStrip {
public:
    void AnimateAbilityOpen(const std::string& hero, int rank);

    void OnCreate() override;

    FIELDS_WITH_BASE(HeroAbilityInfo, AbilityStrip)
};
