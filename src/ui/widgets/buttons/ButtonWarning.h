/*
 * Switches price texts between two colours and shows a plate behind the first of them while the
 * warning is on. Setting the same state again repaints everything, so texts that were recoloured
 * elsewhere get their colour back.
 */
#pragma once

#include <vector>

#include "engine/ui/graphics/Text.h"
#include "ui/widgets/buttons/PricePlate.h"

/// Turns a price red when the player can't pay it.
class ButtonWarning : public Component {
public:
    bool IsWarning() const { return isWarning; }
    void SetIsWarning(bool warns) {
        isWarning = warns;
        for (auto& text : textElements) text->colour = isWarning ? warningColor : normalColor;
        if (!plate) return;
        // Without a text there is nothing to stand behind, so the plate is hidden even during a
        // warning.
        if (isWarning && !textElements.empty())
            plate->ShowBehind(textElements.front()->Owner());
        else
            plate->Owner().SetActive(false);
    }

private:
    std::vector<Ref<Text>> textElements;
    Ref<PricePlate> plate;
    Colour warningColor, normalColor;
    bool isWarning = false;

public:
    FIELDS(ButtonWarning, textElements, plate, warningColor, normalColor, isWarning)
    CALLS(SetIsWarning)
};
