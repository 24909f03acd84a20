/*
 * Binds a context to a copy of an ability, leaving the original unchanged.
 */
#include "settings/catalogue/Ability.h"

#include "abilities/AbilityContext.h"

std::shared_ptr<Ability> Ability::WithInContext(const AbilityContext& attached) const {
    auto copy = Copy();
    copy->context = std::make_shared<const AbilityContext>(attached);
    return copy;
}
