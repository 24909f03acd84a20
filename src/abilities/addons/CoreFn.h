#pragma once

#include <string>

#include "engine/world/Component.h"

/// Base class of add-ons: further effects of an ability on its owner. The add-on's object is a child of the owner's for
/// as long as the ability runs.
class CoreFn : public Component {
public:
    std::string abilityId;
    FIELDS(CoreFn)
};
