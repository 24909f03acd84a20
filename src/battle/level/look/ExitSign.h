#pragma once

#include "engine/draw/Icon.h"
#include "engine/draw/arena/ArenaDrawer.h"

/// Arrows on the floor that move towards the exit, from the death of the section's last enemy until the hero has left.
class ExitSign : public ArenaDrawer {
public:
    bool IsShown() const { return exit.has_value(); }

    void OnCreate() override;
    void Draw(Batch&, DrawLayer) override;

protected:
    std::vector<DrawLayer> Layers() const override { return {DrawLayer::Shadows}; }

private:
    std::shared_ptr<Icon> arrow, light;
    float width = 2;  // width of an arrow, in units
    std::optional<glm::vec3> exit;
    double since = 0;

public:
    FIELDS(ExitSign, arrow, light, width)
};
