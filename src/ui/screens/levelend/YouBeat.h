#pragma once

#include "engine/ui/Text.h"
#include "engine/world/Object.h"
#include "ui/widgets/motion/SmoothAppearenceElement.h"

struct YouBeatCalculator {
    /// From 1 to 99, the further the player came.
    static int CurrentBeatPercent(int chapter, int stage);
};

/// How many of all players didn't come that far.
class YouBeat : public Component {
public:
    /// Ends when it has appeared; the figure goes on counting.
    Routine Show(int chapter, int stage);
    void OnCreate() override { SmoothAppearenceElement->Hide(); }

private:
    Ref<::SmoothAppearenceElement> SmoothAppearenceElement;
    Ref<Text> YouBeatLabel;

public:
    FIELDS(YouBeat, SmoothAppearenceElement, YouBeatLabel)
};
