/*
 * Stores one text, size and colour and passes each on to both labels. OnStart applies the stored
 * values, so those read from the scene reach the labels too.
 */
#pragma once

#include "engine/ui/graphics/Text.h"

/// Two texts on top of each other that always show the same.
class DoubleText : public Component {
public:
    void SetText(std::string next) {
        text = std::move(next);
        for (auto& one : {text1, text2}) one->SetValue(text);
    }
    void SetFontSize(int next) {
        fontSize = next;
        for (auto& one : {text1, text2}) one->SetFontSize(float(fontSize));
    }
    void SetColor(Colour next) { text1->colour = text2->colour = color = next; }

    // Values set before the start aren't lost, because the setters keep them in the same fields.
    void OnStart() override {
        SetFontSize(fontSize);
        SetText(text);
        SetColor(color);
    }

private:
    int fontSize = 30;
    std::string text;
    Colour color;
    Ref<Text> text1, text2;

public:
    FIELDS(DoubleText, fontSize, text, color, text1, text2)
};
