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
    void LookBehind();
    void LookAhead(float place, float end);
    float FarthestBackForBoss() const;
    float FarthestBackForEnemies() const;
    float AboveThumb(float z, const class ArenaView&) const;
    float FarthestAheadForThumb(float start, float end) const;

    // For a square screen, the camera's z is at least the section's start plus `minZ`, and at most its end minus
    // `maxZ`. It looks down ahead of itself, so what it shows has a higher z.
    float minZ = -25, maxZ = 50;
    float offsetZ = 10;      // how far the camera stays behind the hero, for a square screen
    float m_Damping = 0.5f;  // seconds until the camera has caught up with the hero
    float maxBehind = 7;     // how much farther back the camera goes at most, to show enemies behind the hero
    float thumb = 0.34f;     // how far up the thumb covers the screen, as a part of the screen's width
    float behind = 0;        // how much farther back it is now
    float ahead = 0;         // how much farther ahead it is now, to show enemies below the bars at the top
    std::optional<glm::vec3> m_PreviousPosition;
    bool firstCamSetupDone = false;

public:
    FIELDS(ArenaCamera, minZ, maxZ, offsetZ, m_Damping, maxBehind, thumb)
};
