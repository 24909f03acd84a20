#pragma once

#include "engine/flow/Sequence.h"
#include "engine/ui/graphics/Image.h"

class Ability;

struct AbilityDataItem {
    std::shared_ptr<Ability> ability;
    int rating = 0;           ///< the rank that unlocks it
    std::string abilityName;  ///< as the hero's balance names it
};

/// One of a hero's abilities: bright, or dim and locked.
class HeroTabSkillIcon : public Component {
public:
    Ref<FadeGroup> group;

    void Build(const AbilityDataItem&, bool activated);
    const AbilityDataItem& AbilityData() const { return abilityData; }
    /// The lock goes.
    Sequence AnimateIn();

private:
    Ref<Object> lockIcon;
    Ref<Image> icon, ground;
    AbilityDataItem abilityData;
    Sequence activeSequence;

public:
    FIELDS(HeroTabSkillIcon, lockIcon, icon, ground, group)
};
