#pragma once

#include "engine/text/Term.h"
#include "engine/ui/Visual.h"
#include "engine/ui/graphics/RichText.h"
#include "engine/ui/layout/Align.h"
#include "engine/ui/layout/LayoutElement.h"
#include "engine/ui/layout/Margins.h"

/// Words on a canvas; RichText tells which marks they may hold.
///
///     Text: {text: "You won <color=sun>120</color> <sprite=Coin>", size: 48, align: Left, minSize: 28}
///     Text: {term: stage.best, parameters: {0: "7"}, shadow: ink}   # follows the language; a term holds over a text
class Text : public Graphic, public ILayoutElement {
public:
    const std::string& Value() const { return text; }
    /// Shows exactly this text instead of a term.
    void SetValue(std::string);
    /// Shows the term's text in the player's language, now and after each change of that, with values for "{0}", "{1}"
    /// …
    void SetTerm(std::string term, std::vector<std::string> values = {});
    const std::string& TermKey() const { return term.key; }
    /// Sets the value for a name in the term's text: "{TIME}".
    void SetParameter(const std::string& name, std::string value);
    /// Without its marks: what the player reads.
    std::string Plain() const;
    float FontSize() const { return size; }
    void SetFontSize(float);
    void SetMargins(Margins to) {
        margins = to;
        Change();
    }

    std::optional<Colour> shadow;  ///< the colour of a copy of the letters, drawn below them
    float shadowDrop = 5;
    std::optional<Colour> strike;  ///< the colour of a line through the text: for a former price

    /// How much room the text takes when its lines are no wider than this.
    glm::vec2 Measure(float width = 1e9f) const;
    /// Where the next letter would stand, from the rectangle's upper left corner, y down.
    Rect Caret();

    SizeHint SizeHintFor(int axis) override;
    void Draw(Batch&, const Rect& box, float opacity) override;
    void OnCreate() override;

private:
    struct Lines {
        std::vector<RichText::Line> all;
        glm::vec2 size{0};
    };
    Lines Break(float scale, float width) const;
    const Lines& Fit(glm::vec2 room);
    void Show(std::string);
    void Translate();
    void Change();
    void DrawLines(Batch&, glm::vec2 corner, float opacity, std::optional<Colour> all) const;
    void DrawStrike(Batch&, const Rect& line, float opacity) const;
    glm::vec2 CornerIn(const Rect& box) const;
    glm::vec2 Room(const Rect& box) const { return box.size - glm::vec2(margins.Sum(0), margins.Sum(1)); }

    std::string text;
    Term term;
    OrderedMap<std::string, std::string> parameters;
    bool followsLanguage = false;
    float size = 40, minSize = 0;  // with a minSize, letters shrink as far as that, so that all of the text fits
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
    FIELDS_WITH_BASE(Text, Graphic, text, term, parameters, shadow, shadowDrop, strike, size, minSize, align, wrap,
                     tags, outline, outlineColour, margins)
};
