#pragma once

#include <optional>
#include "engine/world/Object.h"

class BoxCollider;

/// Follows the hero along the arena, inside the section where he fights.
class ArenaCamera : public Component {
public:
    Ref<BoxCollider> m_BoundingVolume;
    Ref<Object> follow;
    Ref<Object> visit;  ///< while set, the camera shows this object instead, a little above the middle

    /// Zooms so that the screen is this many units wide. The first call takes effect at once.
    void Fit(float width);
    /// Half the height of a view of this width.
    static float GetOrthographicSizeByWidth(float width);
    void OnLateFrame() override;

private:
    float minZ = -25, maxZ = 50;  // how far it goes beyond the ends of the section, for a square screen
    float offsetZ = 10;           // how far behind the hero it stays, for a square screen
    float m_Damping = 0.5f;       // seconds until it has caught up
    std::optional<glm::vec3> m_PreviousPosition;
    bool firstCamSetupDone = false;

public:
    FIELDS(ArenaCamera, minZ, maxZ, offsetZ, m_Damping)
};
