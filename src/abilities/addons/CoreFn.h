#pragma once

#include <string>

#include "engine/world/Component.h"

/// Base class of add-ons, which are additional effects of an ability on its owner. While the ability runs, the add-on's
/// object is a child of the owner's object.
class CoreFn : public Component {
public:
    std::string abilityId;
    FIELDS(CoreFn)
};
