#pragma once

#include "engine/world/Object.h"

class Combat;
struct NextGenEnchantmentEventData;

/// A row of icons over a fighter, one for each active enchantment that has an icon.
class EnchantmentBar : public Component {
public:
    void AddAbility(const NextGenEnchantmentEventData&);
    void RemoveAbility(const NextGenEnchantmentEventData&);
    void ReAlign();
    void OnCreate() override;

private:
    struct Effect {
        std::string id;
        Ref<Object> sign;
    };
    static inline int counter = 0;
    Ref<Combat> self;
    std::vector<Effect> effects;

public:
    FIELDS(EnchantmentBar)
};
