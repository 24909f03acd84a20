#pragma once

#include "engine/ui/Align.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/Margins.h"
#include "engine/ui/RichText.h"
#include "engine/ui/Visual.h"

/// Words on a canvas; RichText tells which marks they may hold.
///
///     Text: {text: "You won <color=sun>120</color> <sprite=Coin>", size: 48, align: Left, minSize: 28}
class Text : public Graphic, public ILayoutElement {
public:
    const std::string& Value() const { return text; }
    void SetValue(std::string);
    /// Without its marks: what the player reads.
    std::string Plain() const;
    float FontSize() const { return size; }
    void SetFontSize(float);

    /// How much room the text takes when its lines are no wider than this.
    glm::vec2 Measure(float width = 1e9f) const;
    /// Where the next letter would stand, from the rectangle's upper left corner, y down.
    Rect Caret();

    Wish WishFor(int axis) override;
    void Draw(Batch&, const Rect& box, float opacity) override;
    void OnCreate() override;

private:
    struct Lines {
        std::vector<RichText::Line> all;
        glm::vec2 size{0};
    };
    Lines Break(float scale, float width) const;
    const Lines& Fit(glm::vec2 room);
    void Change();
    glm::vec2 CornerIn(const Rect& box) const;
    glm::vec2 Room(const Rect& box) const { return box.size - glm::vec2(margins.Sum(0), margins.Sum(1)); }

    std::string text;
    float size = 40, minSize = 0;  // smaller letters down to minSize, when there is one, so that all of it fits
    Align align = Align::Center;
    bool wrap = true, tags = true;
    float outline = 5;
    std::optional<Colour> outlineColour;
    Margins margins;

    RichText rich;
    Lines lines;
    glm::vec2 fittedTo{-1};
    float scale = 1;

public:
    FIELDS_WITH_BASE(Text, Graphic, text, size, minSize, align, wrap, tags, outline, outlineColour, margins)
};
