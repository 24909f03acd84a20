#pragma once

#include "abilities/AbilityExecution.h"
#include "engine/world/Template.h"

/// Belongs to the template of an enemy's shot, of its sparks or of a mark on the ground. It says what is shown instead,
/// in the size of that template, while the enemy fights for the hero: the player must not dodge his friends.
class LookOfFriends : public Component {
public:
    std::shared_ptr<Template> model;

    FIELDS(LookOfFriends, model)
};

/// What is shown for an attacker of that side: `wanted` or, if he fights for the hero, its LookOfFriends.
const std::shared_ptr<Template>& LookFor(const BattleSide&, const std::shared_ptr<Template>& wanted);
const std::shared_ptr<Template>& LookFor(const AbilityExecution&, const std::shared_ptr<Template>& wanted);

/// Shows a mark of that side's attacker, which the caller must destroy.
Object& ShowMark(const BattleSide&, const std::shared_ptr<Template>& mark, glm::vec3 place);
