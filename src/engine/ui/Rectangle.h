#pragma once

#include <array>
#include <optional>

#include "engine/data/Forms.h"
#include "engine/draw/Rect.h"
#include "engine/world/Object.h"

/// Two points of the parent, from 0 to 1 across and up, that a rectangle's corners hold on to. Written as a word, or as
/// [left, bottom, right, top]. The words: Center, Top, TopLeft … for one point; WideTop, Wide, WideBottom for the whole
/// width; TallLeft, Tall, TallRight for the whole height; Fill for all of the parent.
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
    /// The same; it is added when the object has none.
    static Rectangle& On(Object&);

    glm::vec2 Size() const;
    void SetSize(glm::vec2);
    void SetLength(int axis, float);  ///< the width (0) or the height (1) alone
    /// How much larger it is than the space between its anchors: the size itself when they are one point.
    glm::vec2 SizeDelta() const { return size; }
    void SetSizeDelta(glm::vec2);

    /// From the anchors to the pivot.
    glm::vec2 Position() const;
    void SetPosition(glm::vec2);

    glm::vec2 AnchorMin() const { return anchor.min; }
    glm::vec2 AnchorMax() const { return anchor.max; }
    void SetAnchors(glm::vec2 min, glm::vec2 max);
    /// The point that it turns, grows and is placed by. Unless told: the anchor, or the middle between two.
    glm::vec2 Pivot() const;
    void SetPivot(glm::vec2);

    /// Its lower left corner from the lower anchor, its upper right one from the upper anchor.
    glm::vec2 OffsetMin() const { return Position() - size * Pivot(); }
    glm::vec2 OffsetMax() const { return Position() + size * (1.f - Pivot()); }
    void SetOffsets(glm::vec2 min, glm::vec2 max);

    /// Around its pivot, in its own units.
    Rect Box() const;
    /// On the screen, in pixels from the lower left: lower left, upper left, upper right, lower right.
    std::array<glm::vec2, 4> WorldCorners() const;
    /// A point of the screen in its own units, from its pivot.
    glm::vec2 FromScreen(glm::vec2 pixels) const;
    glm::vec2 ToScreen(glm::vec2 point) const;

    /// Where the eye sees it while it moves, on top of its real place: what a finger meets stays still.
    struct Motion {
        glm::vec2 move{0}, scale{1};
        float turn = 0;  ///< degrees, against the clock
        float opacity = 1;
        bool operator==(const Motion&) const = default;
    } motion;

    // For layouts.
    /// Places it along one axis, from the parent's left or upper edge.
    void Place(int axis, float start, float length);
    /// The size that it was given, whatever layouts made of it. Where it is 0, layouts ask the content.
    glm::vec2 NaturalSize() const { return natural; }
    /// The layout that it takes part in is arranged again before the next picture.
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
