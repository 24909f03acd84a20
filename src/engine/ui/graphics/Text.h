#pragma once

#include "engine/text/Term.h"
#include "engine/ui/Visual.h"
#include "engine/ui/graphics/RichText.h"
#include "engine/ui/layout/Align.h"
#include "engine/ui/layout/LayoutElement.h"
#include "engine/ui/layout/Margins.h"

/// Text on a canvas. It can contain the tags of RichText.
///
///     Text: {text: "You won <color=sun>120</color> <sprite=Coin>", size: 48, align: Left, minSize: 28}
///     Text: {term: stage.best, parameters: {0: "7"}, shadow: ink}   # replaces `text`, and follows the language
class Text : public Graphic, public ILayoutElement {
public:
    const std::string& Value() const { return text; }
    /// Shows this text instead of a term.
    void SetValue(std::string);
    /// Shows the text of a term, and changes it when the player changes the language. The values replace "{0}", "{1}"
    /// and so on.
    void SetTerm(std::string term, std::vector<std::string> values = {});
    const std::string& TermKey() const { return term.key; }
    /// Sets the value that replaces a name in the term's text, such as "{TIME}".
    void SetParameter(const std::string& name, std::string value);
    /// Returns the text without its tags, as the player sees it.
    std::string Plain() const;
    /// Without tags, the text is shown exactly as given; see RichText.
    void SetTags(bool);
    float FontSize() const { return size; }
    void SetFontSize(float);
    void SetMargins(Margins to) {
        margins = to;
        Change();
    }

    std::optional<Colour> shadow;  ///< if set, a copy of the letters is drawn in this colour behind and below them
    float shadowDrop = 5;
    std::optional<Colour> strike;  ///< if set, the text is crossed out in this colour, for example an old price

    /// Returns the size that the text needs if its lines may be at most this wide.
    glm::vec2 Measure(float width = 1e9f) const;
    /// Returns the position where the next letter would be, measured from the rectangle's upper left corner, y down.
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
    static bool CutsWord(const Lines&);
    const Lines& Fit(glm::vec2 room);
    void Balance(float width);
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
    float size = 40, minSize = 0;  // if minSize is set, letters shrink down to it until the whole text fits
    Align align = Align::Center;
    bool wrap = true, tags = true;
    bool balanced = false;  // makes all lines about equally long, so that the last isn't a single short word
    float outline = 5;
    Margins margins;

    RichText rich;
    Lines lines;
    glm::vec2 fittedTo{-1};
    float scale = 1;

public:
    FIELDS_WITH_BASE(Text, Graphic, text, term, parameters, shadow, shadowDrop, strike, size, minSize, align, wrap,
                     tags, balanced, outline, margins)
};
