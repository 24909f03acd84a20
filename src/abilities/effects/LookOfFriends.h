#pragma once

#include "engine/world/Component.h"
#include "engine/world/Template.h"

/// Belongs to the template of an enemy's shot, and says what is shown instead while he fights for the hero.
class ShotOfFriends : public Component {
public:
    std::shared_ptr<Template> model;

    FIELDS(ShotOfFriends, model)
};
