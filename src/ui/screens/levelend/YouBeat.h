#pragma once

#include "engine/ui/graphics/Text.h"
#include "engine/world/Object.h"
#include "ui/widgets/motion/SmoothAppearenceElement.h"

struct YouBeatCalculator {
    /// How much of all levels the player has done, as a percentage from 1 to 99. `chapter` is the number of the level,
    /// from 1, and `stage` that of the section.
    static int CurrentBeatPercent(int chapter, int stage);
};

/// Shows the player's progress through all worlds, as a percentage.
class YouBeat : public Component {
public:
    /// Calls back when the widget has appeared, while its number is still counting up.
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
