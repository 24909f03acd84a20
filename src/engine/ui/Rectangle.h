#pragma once

#include <array>
#include <optional>

#include "engine/data/Forms.h"
#include "engine/draw/Rect.h"
#include "engine/world/Object.h"

/// Two points of the parent, from 0 to 1 to the right and up, to which two corners of a rectangle are attached. Written
/// as [left, bottom, right, top], or as a word: Center, Top, TopLeft and so on for a single point; WideTop, Wide,
/// WideBottom for the whole width; TallLeft, Tall, TallRight for the whole height; Fill for the whole parent.
struct Anchors {
    glm::vec2 min{0.5f}, max{0.5f};
};
template <>
struct Describe<Anchors> {
    static Type Make();
};

/// The position and size of a widget relative to its parent, in canvas units. Its object can also be moved and rotated
/// directly.
///
///     Rectangle: {anchor: Top, size: [600, 120], offset: [0, -40]}     # its upper edge 40 below the parent's
///     Rectangle: {anchor: Fill}                                        # all of the parent
///     Rectangle: {anchor: Fill, size: [-40, -40]}                      # 20 inside it on every side
///     Rectangle: {anchor: WideBottom, size: [0, 200]}                  # as wide as the parent, 200 high
///     Rectangle: {size: [600, 0]}                                      # in a layout: as high as its content
class Rectangle : public Component {
public:
    /// Returns the Rectangle of an object, or nullptr.
    static Rectangle* Of(const Object*);
    /// Returns the Rectangle of an object, and adds one if there is none.
    static Rectangle& On(Object&);

    glm::vec2 Size() const;
    void SetSize(glm::vec2);
    void SetLength(int axis, float);  ///< sets only the width (axis 0) or the height (axis 1)
    /// The size minus the distance between the two anchors. If these are the same point, it is the size itself.
    glm::vec2 SizeDelta() const { return size; }
    void SetSizeDelta(glm::vec2);

    /// The vector from the anchors to the pivot.
    glm::vec2 Position() const;
    void SetPosition(glm::vec2);

    glm::vec2 AnchorMin() const { return anchor.min; }
    glm::vec2 AnchorMax() const { return anchor.max; }
    void SetAnchors(glm::vec2 min, glm::vec2 max);
    /// The point of the rectangle that Position() refers to, and around which it is rotated and scaled. By default, it
    /// corresponds to the anchor, or to the middle between two anchors.
    glm::vec2 Pivot() const;
    void SetPivot(glm::vec2);

    /// The vectors from the lower anchor to the lower left corner, and from the upper anchor to the upper right corner.
    glm::vec2 OffsetMin() const { return Position() - size * Pivot(); }
    glm::vec2 OffsetMax() const { return Position() + size * (1.f - Pivot()); }
    void SetOffsets(glm::vec2 min, glm::vec2 max);

    /// The rectangle in its own units. The pivot is at 0, 0.
    Rect Box() const;
    /// The corners in pixels from the lower left corner of the screen: lower left, upper left, upper right, lower
    /// right.
    std::array<glm::vec2, 4> WorldCorners() const;
    /// Converts a point of the screen to the rectangle's own units, relative to its pivot.
    glm::vec2 FromScreen(glm::vec2 pixels) const;
    glm::vec2 ToScreen(glm::vec2 point) const;

    /// How an animation moves, stretches, rotates and fades what is drawn. The rectangle can still be touched at its
    /// normal position.
    struct Motion {
        glm::vec2 move{0}, scale{1};
        float turn = 0;  ///< rotation in degrees, counter-clockwise
        float opacity = 1;
        bool operator==(const Motion&) const = default;
    } motion;

    // The next functions are only for layouts
    /// Sets the position and size along one axis, measured from the left or upper edge of the parent.
    void Place(int axis, float start, float length);
    /// The size that a scene or code has set, even if a layout has changed it since. If it is 0, layouts use the size
    /// that the object's text or children need.
    glm::vec2 NaturalSize() const { return natural; }
    /// Call this when something has changed that layouts depend on. The layout that contains this rectangle is then
    /// arranged again before the next frame is drawn.
    void MarkLayout();

    void OnCreate() override;
    void OnEnable() override { MarkLayout(); }
    void OnDisable() override;
    void OnParentChange(bool stays) override;

private:
    friend class Layouts;
    Rectangle* ParentRectangle() const { return Of(Owner().Parent()); }
    glm::vec2 AnchorPoint() const;
    void Settle();
    void Arrange();
    void Change();

    Anchors anchor;
    std::optional<glm::vec2> pivot;
    glm::vec2 size{0}, offset{0};

    glm::vec2 natural{0}, placed{0};
    Rect seen;
    bool stands = false, marked = false;
    Ref<Rectangle> above;

public:
    FIELDS(Rectangle, anchor, pivot, size, offset)
};
