#pragma once

#include "engine/ui/Visual.h"

/// A part of the interface that covers the whole screen. By default it is 1,080 units wide. Its origin is in the
/// middle. A canvas inside another one only sets the `order` of its objects.
class Canvas : public Visual {
public:
    static constexpr glm::vec2 reference{1080, 1920};

    /// A canvas with a higher order is drawn on top; if it is equal, the one that was opened last. Inside another
    /// canvas, 0 means the order of that one.
    int order = 0;
    float match = 0;  ///< 0: the canvas is always 1,080 units wide; 1: always 1,920 units high

    /// Returns how many pixels of the screen a canvas unit has.
    float ScaleFactor() const;
    /// False if this canvas is inside another one.
    bool IsRoot() const;
    /// The frame in which the canvas was opened.
    std::int64_t OpenedIn() const { return openedIn; }
    /// Adapts the canvas to the screen. Call this after changing `match`.
    void Fit();

    void Enter(DrawState&) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

    FIELDS(Canvas, order, match)

private:
    std::int64_t openedIn = 0;
};
