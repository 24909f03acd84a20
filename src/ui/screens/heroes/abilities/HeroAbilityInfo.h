#pragma once

#include "engine/world/Template.h"
#include "ui/screens/heroes/abilities/HeroTabSkillIcon.h"

/// The abilities that a hero gains by rank, side by side.
class AbilityStrip : public Component {
public:
    int abilityIndexToOpen = -1;  ///< the one that waits to be revealed

    void Build(const std::string& hero);
    /// Of the first one that this rank unlocks for the hero on show, or -1.
    int IndexOfRating(int rating) const;
    void RevealWaitingAbility();

    void OnCreate() override;

    /// Found once for each hero, and kept.
    static const std::vector<AbilityDataItem>& SyncAbilityData(const std::string& hero);

private:
    Ref<Object> abilityContainer;
    std::shared_ptr<Template> fabAbilityIcon, fabAbilityEffectController;
    std::vector<Ref<HeroTabSkillIcon>> views;
    std::string openedHero;

public:
    FIELDS(AbilityStrip, abilityContainer, fabAbilityIcon, fabAbilityEffectController)
};

/// The strip of the list, which follows the previewed hero and his rank by itself.
class HeroAbilityInfo : public AbilityStrip {
public:
    void AnimateAbilityOpen(const std::string& hero, int rank);

    void OnCreate() override;

    FIELDS_WITH_BASE(HeroAbilityInfo, AbilityStrip)
};
