#pragma once

#include <optional>
#include "engine/world/Object.h"

class BoxCollider;

/// A camera that follows the hero along the arena, but doesn't leave the section where he fights.
class ArenaCamera : public Component {
public:
    Ref<BoxCollider> m_BoundingVolume;
    Ref<Object> follow;
    /// If set, the camera shows this object instead of the hero, a little above the centre of the screen.
    Ref<Object> visit;

    /// Zooms until the screen is `width` units wide. The first call takes effect at once, later ones smoothly.
    void Fit(float width);
    /// Half the height of a view that is `width` units wide.
    static float GetOrthographicSizeByWidth(float width);
    void OnLateFrame() override;

private:
    // For a square screen, the camera's z is at least the section's start plus `minZ`, and at most its end minus
    // `maxZ`. It looks down ahead of itself, so what it shows has a higher z.
    float minZ = -25, maxZ = 50;
    float offsetZ = 10;  // how far the camera stays behind the hero, for a square screen
    std::optional<glm::vec3> m_PreviousPosition;
    bool firstCamSetupDone = false;

public:
    FIELDS(ArenaCamera, minZ, maxZ, offsetZ)
};
