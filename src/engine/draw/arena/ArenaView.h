#pragma once

#include <glm/glm.hpp>
#include <vector>

#include "engine/data/Forms.h"
#include "engine/draw/Rect.h"
#include "engine/world/Component.h"

/// The arena's camera. It looks from 45° above and without perspective: x runs across the screen, z and height both run
/// up it. The place of its object is in the middle; the higher that is, the further ahead it looks.
class ArenaView : public Component {
public:
    /// The camera that was enabled last; nullptr when no arena is open.
    static ArenaView* Current() { return open.empty() ? nullptr : open.back(); }

    float size = 12;     ///< half the height of the picture, in units
    glm::vec2 shake{0};  ///< moves the picture, in units, across and up

    /// The place on the screen, from 0 to 1 across and up it, like Input::Pointer.
    glm::vec2 ToScreen(glm::vec3 point) const;
    /// The point at this height in the arena that is seen at a place on the screen.
    glm::vec3 ToGround(glm::vec2 onScreen, float height = 0) const;

    /// For drawing: pixels from the upper left corner of the screen.
    glm::vec2 ToPixels(glm::vec3 point) const;
    float PixelsPerUnit() const;
    /// Whether anything in these pixels can be seen.
    bool Sees(const Rect& pixels) const;
    /// Pictures are made for this many pixels in a unit. It stays as it is while the view is zooming.
    float Detail() const { return detail; }

    void OnEnable() override;
    void OnDisable() override;
    void OnLateFrame() override;

private:
    glm::vec2 Seen(glm::vec3 point) const;
    static std::vector<ArenaView*> open;
    float detail = 0, lastSize = 0;

public:
    FIELDS(ArenaView, size, shake)
};

/// A unit of height or depth covers this much of a unit up the screen.
constexpr float slant = 0.70710678f;
