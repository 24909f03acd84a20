#pragma once

#include "engine/draw/models/Model.h"
#include "engine/world/Component.h"

/// Shows that a boss has begun the second half of his fight. Its object is a child of the boss, and inactive until
/// then.
class RageLook : public Component {
public:
    /// Gives the boss another model, and shows this object until he dies.
    void Begin();
    bool HasBegun() const { return hasBegun; }

    void OnCreate() override;

private:
    std::shared_ptr<Model> model, hardModel;  // hardModel: in the hard mode, where a HardLook has changed him already
    bool hasBegun = false;

public:
    FIELDS(RageLook, model, hardModel)
};
