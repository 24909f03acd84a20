#pragma once

#include "engine/ui/graphics/Text.h"
#include "engine/world/Object.h"
#include "ui/widgets/motion/SmoothAppearenceElement.h"

struct YouBeatCalculator {
    /// How many of all sections, those of hard mode included, the player has ever won, as a percentage from 1 to 100.
    /// He has just won the first `stage` sections of a level of the current mode; `chapter` is its number, from 1.
    static int CurrentBeatPercent(int chapter, int stage);
};

/// Shows the player's progress through all worlds, as a percentage.
class YouBeat : public Component {
public:
    /// `stage` is the number of sections won. Calls back when the widget has appeared, while its number is still
    /// counting up.
    void Show(int chapter, int stage, std::function<void()> callback);
    /// Shows a text instead of the percentage.
    void ShowWords(const std::string& term, std::function<void()> callback);
    void Dispose();

private:
    Ref<::SmoothAppearenceElement> SmoothAppearenceElement;
    Ref<Text> YouBeatLabel;
    Term youBeatLocalizeKey{"levelend.youbeat"}, lateKey{"levelend.youbeat.late"};

public:
    FIELDS(YouBeat, SmoothAppearenceElement, YouBeatLabel, youBeatLocalizeKey, lateKey)
};
