#pragma once

#include <string>

#include "engine/ui/Rectangle.h"
#include "engine/ui/Visual.h"
#include "engine/ui/graphics/Text.h"

/// A line of words that rises, stays to be read, and goes. It keeps nobody from playing on.
class GlobalMessagePopup : public Component {
public:
    void Show(const std::string& text, float duration);

private:
    void AnimateClose();

    Ref<FadeGroup> group;
    Ref<Rectangle> groupRect;
    Ref<Text> mainText;
    float d1 = 0.3f, d2 = 0.3f;  // seconds to come and to go

public:
    FIELDS(GlobalMessagePopup, group, groupRect, mainText, d1, d2)
};
