#pragma once

#include <optional>
#include <string>

#include "core/time/Standstill.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/Visual.h"
#include "engine/ui/graphics/Text.h"

/// A line of text that rises, stays for a while, and fades. It takes no touches, but stops the game's clock.
class GlobalMessagePopup : public Component {
public:
    void Show(const std::string& text, float duration);

private:
    void AnimateClose();

    Ref<FadeGroup> group;
    Ref<Rectangle> groupRect;
    Ref<Text> mainText;
    std::optional<Standstill> standstill;
    float d1 = 0.3f, d2 = 0.3f;  // seconds in which the text fades in, and in which it fades out

public:
    FIELDS(GlobalMessagePopup, group, groupRect, mainText, d1, d2)
};
