#pragma once

#include "engine/draw/models/Model.h"
#include "engine/world/Component.h"

/// In the hard mode, gives the enemy above it another model, and shows this object with its children until the enemy
/// dies. In other modes this object is switched off.
class HardLook : public Component {
public:
    void OnCreate() override;

private:
    std::shared_ptr<Model> model;

public:
    FIELDS(HardLook, model)
};
