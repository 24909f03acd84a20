#pragma once

#include "abilities/Ability.h"
#include "engine/flow/Routine.h"

struct AbilityExecution;

/// An ability as content describes it: its `type` names the block that says what it does, and only that one is written.
class AbilityNextGen : public Ability {
public:
    std::function<void()> Execute(const AbilityContext&, IAbilityEnvironment&, IAbilityEnemy& owner) const override;
    void Modify(Ability& target) const override;
    std::shared_ptr<Ability> Copy() const override { return std::make_shared<AbilityNextGen>(*this); }

    FIELDS_WITH_BASE(AbilityNextGen, Ability)

private:
    static Routine Run(AbilityExecution);
    static Routine RunBlock(AbilityExecution);
};
