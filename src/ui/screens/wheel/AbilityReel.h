#pragma once

#include "engine/ui/Visual.h"
#include "engine/world/Template.h"

class Ability;

/// One reel of the AbilityWheel: a strip of ability icons that repeats, so that it can spin any distance.
class AbilityReel : public Component {
public:
    void Fill(const std::vector<std::shared_ptr<Ability>>& pool, const Template& slotItemFab);
    void Clear();
    /// The position that shows the ability in the middle of the reel.
    float GetSlotItemOffset(const std::string& abilityId) const;
    /// Sets how far the reel has turned, counted in items. As the number rises, the items move down.
    void SetPosition(float);
    void SetBlur(float amount);  ///< `amount` is from 0 to 1

private:
    Ref<Object> strip;

public:
    FIELDS(AbilityReel, strip)
};
