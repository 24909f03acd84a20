#pragma once

#include <glm/glm.hpp>
#include <vector>

#include "engine/data/Forms.h"
#include "engine/draw/Rect.h"
#include "engine/world/Component.h"

/// The camera of the arena. It looks down at 45°, without perspective: on the screen, x points to the right, and both z
/// and height point up. The camera's object is in the middle of the screen; raising the object moves the view ahead
/// along z.
class ArenaView : public Component {
public:
    /// The camera that was enabled last, or nullptr if there is none.
    static ArenaView* Current() { return open.empty() ? nullptr : open.back(); }

    float size = 12;     ///< half the height of the visible area, in units
    glm::vec2 shake{0};  ///< how far the picture is shifted to the right and up, in units

    /// Converts a point of the arena to a position on the screen: 0 to 1 from left to right and from bottom to top,
    /// like Input::Pointer.
    glm::vec2 ToScreen(glm::vec3 point) const;

    /// Converts a point of the arena to pixels from the upper left corner of the screen, for drawing.
    glm::vec2 ToPixels(glm::vec3 point) const;
    float PixelsPerUnit() const;
    /// Whether any part of this rectangle of pixels is on the screen.
    bool Sees(const Rect& pixels) const;
    /// How many pixels a unit has in pictures that are painted now. While the camera is zooming, this stays the same,
    /// and the pictures are stretched.
    float Detail() const { return detail; }

    void OnEnable() override;
    void OnDisable() override;
    void OnLateFrame() override;

private:
    glm::vec2 Seen(glm::vec3 point) const;
    static std::vector<ArenaView*> open;
    float detail = 0, lastSize = 0;

public:
    FIELDS(ArenaView, size)
};

/// How long a unit of height or depth appears on the screen, in units, since the camera looks down at 45°.
constexpr float slant = 0.70710678f;
