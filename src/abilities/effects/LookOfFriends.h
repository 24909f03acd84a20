#pragma once

#include "abilities/AbilityExecution.h"
#include "engine/world/Template.h"

/// Belongs to the template of an enemy's shot, of its sparks or of a mark on the ground. It says what is shown instead
/// while the enemy fights for the hero, so that the player doesn't dodge his friends.
class LookOfFriends : public Component {
public:
    std::shared_ptr<Template> model;

    FIELDS(LookOfFriends, model)
};

/// What is shown for an attacker of that side: `wanted` or, if he fights for the hero, its LookOfFriends.
const std::shared_ptr<Template>& LookFor(const BattleSide&, const std::shared_ptr<Template>& wanted);
const std::shared_ptr<Template>& LookFor(const AbilityExecution&, const std::shared_ptr<Template>& wanted);

/// Shows what LookFor() returns for `mark`, as large as `mark` itself. The caller must destroy it.
Object& ShowMark(const BattleSide&, const std::shared_ptr<Template>& mark, glm::vec3 place);
