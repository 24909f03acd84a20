#pragma once

#include "engine/world/Component.h"

/// A dead hero neither moves nor attacks, and has no bars over him.
class PlayerDieController : public Component {
public:
    void OnCreate() override;
    FIELDS(PlayerDieController)
};

/// One who is revived has it all back.
class PlayerResurrectController : public Component {
public:
    void OnCreate() override;
    FIELDS(PlayerResurrectController)
};
