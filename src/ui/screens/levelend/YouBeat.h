#pragma once

#include "engine/ui/graphics/Text.h"
#include "engine/world/Object.h"
#include "ui/widgets/motion/SmoothAppearenceElement.h"

struct YouBeatCalculator {
    /// From 1 to 99, the further the player came.
    static int CurrentBeatPercent(int chapter, int stage);
};

/// Shows how much of the way through the worlds the player has done, as a percentage.
class YouBeat : public Component {
public:
    /// Calls back when it has appeared; the figure goes on counting.
    void Show(int chapter, int stage, std::function<void()> callback);
    /// Shows a text instead of the percentage.
    void ShowWords(const std::string& term, std::function<void()> callback);
    void Dispose();

private:
    Ref<::SmoothAppearenceElement> SmoothAppearenceElement;
    Ref<Text> YouBeatLabel;
    Term youBeatLocalizeKey{"levelend.youbeat"};

public:
    FIELDS(YouBeat, SmoothAppearenceElement, YouBeatLabel, youBeatLocalizeKey)
};
