#pragma once

#include <glm/glm.hpp>

#include "engine/world/Component.h"

/// Shows on the ground where a boss is about to strike: its pictures appear, and flash ever faster until
/// `seconds` are over. The simulated player of scripts keeps off it, too.
class WarnedGround : public Component {
public:
    /// How far somebody at that place would have to go until he stands beside all marked ground, `margin` away from it;
    /// 0: nothing will strike there.
    static float DepthAt(glm::vec3 place, float margin = 0);

    void OnEnable() override;
    void OnFrame() override;
    void OnDisable() override;

private:
    void Show();

    glm::vec2 size{1};  // width and length of the ground
    float seconds = 1;
    float age = 0;

public:
    FIELDS(WarnedGround, size, seconds)
};
