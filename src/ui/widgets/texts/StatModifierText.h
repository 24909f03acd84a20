#pragma once

#include <string>

#include "engine/ui/graphics/Text.h"

/// For example "+8.4%".
std::string StatText(double amount, bool isPercent);

/// A line of a gear's stats, with the gain of the next level in brackets: "+12% (+3%) attack". After an upgrade the
/// gain moves into the value, which counts up.
class StatModifierText : public Component {
public:
    /// `index` is the line's place in the list: later lines change later, in game time.
    void SetValues(float curr, float next, const std::string& desc, bool isPercent, bool canUpgrade, int index);
    /// Fades in a line that is new in the list.
    void AnimateStatAdd();
    /// Reset() shows a sample of a line, and AnimateStatChange() changes it, to try the timings.
    void Reset();
    void AnimateStatChange() { Run(Change(10, {20, 20, false, true}, 0)); }

    void OnDisable() override;

private:
    struct Values {
        float curr = 0, next = 0;
        bool isPercent = false, canUpgrade = false;
    };
    void Show(const Values&);
    void ShowNext(const Values&);
    Routine Change(float from, Values, int index);
    Routine ShowNextValueAgain(float x);
    void SetArranged(bool);

    Ref<Text> value, nextLevelValue, description;
    float nextValueMove = 0.5f, nextValueAlpha = 0.5f, nextValueScale = 0.6f, waitForChange = 0.2f, valueScale = 1,
          valueCounter = 1, nextValueUpdateFade = 0.3f, nextValueUpdateScale = 0.3f;
    Values given;
    int changes = 0;  // the number of Change() routines that are running

public:
    FIELDS(StatModifierText, value, nextLevelValue, description, nextValueMove, nextValueAlpha, nextValueScale,
           waitForChange, valueScale, valueCounter, nextValueUpdateFade, nextValueUpdateScale)
    CALLS(AnimateStatAdd, Reset, AnimateStatChange)
};
