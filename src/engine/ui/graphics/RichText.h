#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/Colour.h"

class Icon;

/// A text with tags, and how it is broken into lines. The tags are <color=#ff0000> or <color=NAME>, <size=40>,
/// <size=80%>, <sprite=0> or <sprite=ICON>, <br>, <game> for the name of the game, and <b>, which changes nothing,
/// since all letters are bold. Unknown tags are shown as text.
class RichText {
public:
    RichText() = default;
    /// Without `tags`, the text is shown exactly as given: tags aren't replaced, nor are numbers changed by
    /// WriteNumbers. So names and account numbers appear as they are.
    RichText(std::string_view text, bool tags);

    /// The style of a part of the text.
    struct Style {
        std::optional<Colour> colour;
        float size = 0, part = 1;  ///< a fixed size, or else a part of the text's normal size
        const Icon* icon = nullptr;
        bool operator==(const Style&) const = default;
        float In(float textSize, float scale) const { return (size > 0 ? size : textSize * part) * scale; }
    };
    struct Piece {
        std::string text;
        Style style;
        float width;
    };
    struct Line {
        std::vector<Piece> pieces;
        float width = 0, height = 0, ascent = 0;
        bool cutsWord = false;  ///< the line ends inside a word, since the word is longer than a line
    };
    /// Breaks the text into lines that aren't wider than `width`. All sizes are multiplied by `scale`.
    std::vector<Line> Break(float size, float scale, float width) const;
    /// Returns the text without its tags.
    std::string Plain() const;

private:
    struct Span {
        std::string text;
        Style style;
    };
    bool ReadTag(std::string_view tag, std::vector<Style>& open);
    void Add(std::string_view text, const Style&);
    std::vector<Span> spans;
    bool writesNumbers = true;
};
