#pragma once

#include <array>
#include <optional>

#include "engine/data/Forms.h"
#include "engine/draw/Rect.h"
#include "engine/world/Object.h"

/// Two points of the parent, from 0 to 1 across and up, to which a rectangle's corners are attached. Written as a word,
/// or as [left, bottom, right, top]. The words: Center, Top, TopLeft … for one point; WideTop, Wide, WideBottom for the
/// whole width; TallLeft, Tall, TallRight for the whole height; Fill for all of the parent.
struct Anchors {
    glm::vec2 min{0.5f}, max{0.5f};
};
template <>
struct Describe<Anchors> {
    static Type Make();
};

/// Where a piece of the interface lies on its parent, in canvas units. Moving and turning its object works too.
///
///     Rectangle: {anchor: Top, size: [600, 120], offset: [0, -40]}     # its upper edge 40 below the parent's
///     Rectangle: {anchor: Fill}                                        # all of the parent
///     Rectangle: {anchor: Fill, size: [-40, -40]}                      # 20 inside it on every side
///     Rectangle: {anchor: WideBottom, size: [0, 200]}                  # as wide as the parent, 200 high
///     Rectangle: {size: [600, 0]}                                      # in a layout: as high as its content
class Rectangle : public Component {
public:
    /// The rectangle of an object, or nullptr.
    static Rectangle* Of(const Object*);
    /// The rectangle of an object, which gets one if it has none.
    static Rectangle& On(Object&);

    glm::vec2 Size() const;
    void SetSize(glm::vec2);
    void SetLength(int axis, float);  ///< the width (0) or the height (1) alone
    /// How much larger it is than the space between its anchors: the size itself when they are one point.
    glm::vec2 SizeDelta() const { return size; }
    void SetSizeDelta(glm::vec2);

    /// The way from the anchors to the pivot.
    glm::vec2 Position() const;
    void SetPosition(glm::vec2);

    glm::vec2 AnchorMin() const { return anchor.min; }
    glm::vec2 AnchorMax() const { return anchor.max; }
    void SetAnchors(glm::vec2 min, glm::vec2 max);
    /// The point around which it turns and grows, and by which it is placed. By default, the anchor, or the middle
    /// between two.
    glm::vec2 Pivot() const;
    void SetPivot(glm::vec2);

    /// The way from the lower anchor to its lower left corner, and from the upper anchor to its upper right one.
    glm::vec2 OffsetMin() const { return Position() - size * Pivot(); }
    glm::vec2 OffsetMax() const { return Position() + size * (1.f - Pivot()); }
    void SetOffsets(glm::vec2 min, glm::vec2 max);

    /// The rectangle in its own units, with the pivot at 0, 0.
    Rect Box() const;
    /// Its corners in pixels, from the lower left of the screen: lower left, upper left, upper right, lower right.
    std::array<glm::vec2, 4> WorldCorners() const;
    /// A point of the screen in the rectangle's own units, from its pivot.
    glm::vec2 FromScreen(glm::vec2 pixels) const;
    glm::vec2 ToScreen(glm::vec2 point) const;

    /// An animation on top of its real place: it only changes where the rectangle is drawn, not where it can be
    /// touched.
    struct Motion {
        glm::vec2 move{0}, scale{1};
        float turn = 0;  ///< degrees, counter-clockwise
        float opacity = 1;
        bool operator==(const Motion&) const = default;
    } motion;

    // For layouts.
    /// Places it along one axis, from the parent's left or upper edge.
    void Place(int axis, float start, float length);
    /// The size that content or code has set, whatever layouts made of it. Where it is 0, layouts ask the content.
    glm::vec2 NaturalSize() const { return natural; }
    /// Has the layout that it is part of arranged again before the next picture.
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
