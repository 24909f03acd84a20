#pragma once

#include "engine/flow/Sequence.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

class Ability;

struct AbilityDataItem {
    std::shared_ptr<Ability> ability;
    int rating = 0;           ///< the hero's rank that unlocks the ability
    std::string abilityName;  ///< the ability's name in the hero's balance data
};

/// The icon of one of a hero's abilities: bright, or dim with a lock.
class HeroTabSkillIcon : public Component {
public:
    Ref<FadeGroup> group;

    void Build(const AbilityDataItem&, bool activated);
    const AbilityDataItem& AbilityData() const { return abilityData; }
    /// Removes the lock and brightens the icon.
    Sequence AnimateIn();

private:
    Ref<Object> lockIcon;
    Ref<Text> rank;  // beside the lock: the rank that opens it
    Ref<Image> icon, ground;
    AbilityDataItem abilityData;
    Sequence activeSequence;

public:
    FIELDS(HeroTabSkillIcon, lockIcon, rank, icon, ground, group)
};
