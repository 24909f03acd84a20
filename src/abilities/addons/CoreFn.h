#pragma once

#include <string>

#include "engine/world/Component.h"

/// What an ability does to its owner beside its block: it hangs below him for as long as the run lasts.
class CoreFn : public Component {
public:
    std::string abilityId;
    FIELDS(CoreFn)
};
