#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/Colour.h"

class Icon;

/// A text with marks in it, and how it breaks into lines. It knows <color=#ff0000> or a colour's name, <b>, <size=40>,
/// <size=80%>, <sprite=0> or an icon's name, <br>, and <game> for the game's own name; others it shows as they stand.
class RichText {
public:
    RichText() = default;
    RichText(std::string_view text, bool tags);

    /// How a run of letters looks.
    struct Style {
        std::optional<Colour> colour;
        bool bold = false;
        float size = 0, part = 1;  ///< a size of its own, or a part of the text's size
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
        bool cutsWord = false;  ///< the line ends inside a word that is too long for any line
    };
    /// Breaks the text into lines. All sizes are multiplied by `scale`.
    std::vector<Line> Break(float size, float scale, float width) const;
    /// The text without its marks.
    std::string Plain() const;

private:
    struct Span {
        std::string text;
        Style style;
    };
    bool ReadTag(std::string_view tag, std::vector<Style>& open);
    void Add(std::string_view text, const Style&);
    std::vector<Span> spans;
};
