#pragma once

#include "engine/ui/Visual.h"

/// The root of a part of the interface. It covers the screen and is 1,080 units wide, with its middle at zero.
class Canvas : public Visual {
public:
    static constexpr glm::vec2 reference{1080, 1920};

    int order =
        0;  ///< higher ones lie on top; among equals, the one opened later. Inside another canvas, 0 keeps its order
    float match = 0;  ///< 0: always as wide as the reference, 1: always as high

    /// Pixels of the screen for each unit.
    float ScaleFactor() const;
    /// Whether it isn't inside another canvas.
    bool IsRoot() const;
    /// Fits it to the screen again, after `match` was changed.
    void Fit();

    void Enter(Surroundings&) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

    FIELDS(Canvas, order, match)
};
