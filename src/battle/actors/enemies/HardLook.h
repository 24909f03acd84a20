#pragma once

#include "engine/draw/models/Model.h"
#include "engine/world/Component.h"

/// In a hard world the enemy above it looks like this instead, and what lies on and below this object is seen until it
/// dies. Elsewhere there is none of it.
class HardLook : public Component {
public:
    void OnCreate() override;

private:
    std::shared_ptr<Model> model;

public:
    FIELDS(HardLook, model)
};
