#pragma once

#include "engine/ui/Visual.h"
#include "engine/world/Template.h"

class Ability;

/// A strip of abilities behind a window. It repeats, so it can be spun as far as one likes.
class AbilityReel : public Component {
public:
    void Fill(const std::vector<std::shared_ptr<Ability>>& pool, const Template& slotItemFab);
    void Clear();
    /// The position at which that ability stands in the middle of the window.
    float GetSlotItemOffset(const std::string& abilityId) const;
    /// Counted in items: as it rises, they run down.
    void SetPosition(float);
    void SetBlur(float amount);  ///< 0 to 1

private:
    Ref<Object> strip;
    float pitch = 216, blur = 46;  // canvas units

public:
    FIELDS(AbilityReel, strip, pitch, blur)
};
