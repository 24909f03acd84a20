#pragma once

#include <vector>

#include "engine/ui/Text.h"

/// Turns a price red that can't be paid.
class ButtonWarning : public Component {
public:
    bool IsWarning() const { return isWarning; }
    void SetIsWarning(bool warns) {
        isWarning = warns;
        for (auto& text : textElements) text->colour = isWarning ? warningColor : normalColor;
    }

private:
    std::vector<Ref<Text>> textElements;
    Colour warningColor, normalColor;
    bool isWarning = false;

public:
    FIELDS(ButtonWarning, textElements, warningColor, normalColor, isWarning)
    CALLS(SetIsWarning)
};
