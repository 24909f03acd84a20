#pragma once

#include "engine/draw/models/Model.h"
#include "engine/world/Component.h"

/// In the hard mode, gives the enemy that contains this object another model, and shows this object until the enemy
/// dies. In other modes this object is inactive.
class HardLook : public Component {
public:
    void OnCreate() override;

private:
    std::shared_ptr<Model> model;

public:
    FIELDS(HardLook, model)
};
