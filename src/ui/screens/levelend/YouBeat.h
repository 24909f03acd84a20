#pragma once

#include "engine/ui/graphics/Text.h"
#include "engine/world/Object.h"
#include "ui/widgets/motion/SmoothAppearenceElement.h"

struct YouBeatCalculator {
    /// From 1 to 99, the farther the player came in the current mode. `chapter` is the number of the level, from 1.
    static int CurrentBeatPercent(int chapter, int stage);
};

/// Shows how far the player has come in the current mode, as a percentage.
class YouBeat : public Component {
public:
    /// Calls back when the widget has appeared, while its number is still counting up.
    void Show(int chapter, int stage, std::function<void()> callback);
    void Dispose();

private:
    Ref<::SmoothAppearenceElement> SmoothAppearenceElement;
    Ref<Text> YouBeatLabel;
    Term youBeatLocalizeKey{"levelend.youbeat"};

public:
    FIELDS(YouBeat, SmoothAppearenceElement, YouBeatLabel, youBeatLocalizeKey)
};
