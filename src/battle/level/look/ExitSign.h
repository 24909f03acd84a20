#pragma once

#include "engine/draw/Icon.h"
#include "engine/draw/arena/ArenaDrawer.h"

/// Once a section is clean, arrows on its floor run towards the exit, until the hero has gone through.
class ExitSign : public ArenaDrawer {
public:
    bool IsShown() const { return exit.has_value(); }

    void OnCreate() override;
    void Draw(Batch&, DrawLayer) override;

protected:
    std::vector<DrawLayer> Layers() const override { return {DrawLayer::Shadows}; }

private:
    std::shared_ptr<Icon> arrow, light;
    float width = 2;  // of an arrow, in units
    std::optional<glm::vec3> exit;
    double since = 0;

public:
    FIELDS(ExitSign, arrow, light, width)
};
