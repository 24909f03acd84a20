/*
 * Turns a text with tags into spans of one style each, and these into lines of measured pieces.
 * The constructor reads the tags with a stack of open styles, and ReadTag() changes that stack or
 * adds spans of its own. Break() can then be called repeatedly with other sizes and widths: it
 * cuts the spans into words with TakeWord() and hands them to a LineBreaker, which collects them
 * in its current line until the next one doesn't fit.
 */
#include "engine/ui/graphics/RichText.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/base/Number.h"
#include "engine/base/NumberIn.h"
#include "engine/base/Utf8.h"
#include "engine/draw/Icon.h"
#include "engine/draw/fonts/Font.h"
#include "engine/system/GameInfo.h"
#include "engine/text/WriteNumbers.h"

/// Finds an icon by its name, or by the number that its file gives for texts.
static const Icon* IconCalled(std::string_view name) {
    auto& assets = Engine::Assets();
    auto number = NumberIn<float>(name);
    // A name that can be read as a number isn't looked up as a name. For numbers, icons are loaded
    // one after the other until one matches.
    if (!number) return assets.Find<Icon>(name).get();
    for (auto& known : assets.NamesOf("Icon"))
        if (auto icon = assets.Load<Icon>(known); icon->Number() == ToInt(*number)) return icon.get();
    return nullptr;
}

RichText::RichText(std::string_view text, bool tags) : writesNumbers(tags) {
    // The first entry is the normal style. It is never removed, so back() is always valid.
    std::vector<Style> open{{}};
    while (!text.empty()) {
        auto start = tags ? text.find('<') : std::string_view::npos;
        auto end = start == std::string_view::npos ? start : text.find('>', start);
        if (end == std::string_view::npos) break;
        // The text before the tag has to be added first, since ReadTag() may add spans itself.
        Add(text.substr(0, start), open.back());
        auto tag = text.substr(start + 1, end - start - 1);
        if (ReadTag(tag, open)) {
            text.remove_prefix(end + 1);
        } else {
            // Only the bracket is taken as text, and the search goes on right behind it. In "a < b
            // <br>", the first attempt reads " b <br" and fails, but the second one finds the line
            // break.
            Add("<", open.back());
            text.remove_prefix(start + 1);
        }
    }
    Add(text, open.back());
}

void RichText::Add(std::string_view text, const Style& style) {
    if (!text.empty()) spans.push_back({std::string(text), style});
}

bool RichText::ReadTag(std::string_view tag, std::vector<Style>& open) {
    if (tag == "b" || tag == "/b") return true;
    if (tag == "/color" || tag == "/size") {
        // A closing tag ends the style that was opened last, whether that was a colour or a size.
        // Surplus closing tags are dropped.
        if (open.size() > 1) open.pop_back();
        return true;
    }
    if (tag == "br") return Add("\n", open.back()), true;
    if (tag == "game") return Add(Engine::Game().name, open.back()), true;
    // The new style starts as a copy of the current one, so a colour inside a size keeps that
    // size.
    Style style = open.back();
    auto is = tag.find('=');
    auto name = tag.substr(0, is), value = is == std::string_view::npos ? std::string_view() : tag.substr(is + 1);
    if (name == "color") {
        try {
            style.colour = ReadColour(value);
        } catch (const Error&) {
            return false;
        }
    } else if (name == "size") {
        bool isPart = value.ends_with('%');
        auto number = NumberIn<float>(isPart ? value.substr(0, value.size() - 1) : value);
        if (!number) return false;
        (isPart ? style.part : style.size) = isPart ? *number / 100 : *number;
    } else if (name == "sprite") {
        style.icon = IconCalled(value);
        // The space is a placeholder, since Add() ignores empty texts. The style isn't put on the
        // stack, because an icon has no closing tag.
        if (style.icon) Add(" ", style);
        return style.icon;
    } else {
        return false;
    }
    open.push_back(style);
    return true;
}

std::string RichText::Plain() const {
    std::string plain;
    for (auto& span : spans)
        if (!span.style.icon) plain += span.text;
    return plain;
}

/// Whether a character belongs to a script without spaces between words. Lines may end after each of these characters.
static bool IsWrittenWithoutSpaces(char32_t c) {
    return (c >= 0x2e80 && c < 0xac00) || (c >= 0xf900 && c < 0xfb00) || (c >= 0x20000 && c < 0x40000);
}

/// Removes the next part from a text and returns it: a word, the spaces between two words, or a line break.
static std::string_view TakeWord(std::string_view& text) {
    // The text must not be empty. If K is a character of a script without spaces, "abKK c" is
    // taken as "ab", "K", "K", " " and "c". Each line break is taken singly, so that two of them
    // leave an empty line.
    auto all = text;
    auto kind = [](char c) { return c == '\n' ? 2 : c == ' '; };
    int first = kind(all[0]);
    for (bool begins = true; !text.empty() && kind(text[0]) == first; begins = false) {
        auto rest = text;
        bool alone = IsWrittenWithoutSpaces(TakeCharacter(rest));
        if (alone && !begins) break;
        text = rest;
        if (alone || first == 2) break;
    }
    return all.substr(0, all.size() - text.size());
}

/// Distributes words to lines.
class LineBreaker {
public:
    // The small addition keeps rounding from wrapping a text whose width was measured exactly.
    LineBreaker(float size, float scale, float width) : size(size), scale(scale), width(width + 0.01f) {}

    void Add(std::string_view word, const RichText::Style& style) {
        if (word == "\n") {
            // An empty line has no pieces, so it gets its height from the style of the line break.
            Open(style);
            return End();
        }
        float wide = Measure(word, style);
        bool isSpace = word[0] == ' ' && !style.icon;
        // Spaces never start a new line. They may reach beyond the width, and End() removes them
        // if nothing follows, so a wrapped line begins with a word. An icon's placeholder is also
        // a space, but it counts as a word.
        if (!isSpace && current.width + wide > width && !current.pieces.empty()) End();
        // The current line is empty at this point, since a word wider than a line has just ended
        // any line with content. The marks set here let Text choose smaller letters instead.
        while (!isSpace && !style.icon && wide > width) {  // the word is longer than a whole line
            auto part = Fitting(word, style);
            if (part.size() == word.size()) break;
            Put(part, style);
            current.cutsWord = true;
            End();
            word.remove_prefix(part.size());
            wide = Measure(word, style);
        }
        Put(word, style);
    }

    std::vector<RichText::Line> Finish() {
        // A line break has already ended its line, so "a\n" gives one line, and an empty text
        // gives none.
        if (!current.pieces.empty()) End();
        return std::move(lines);
    }

private:
    float Measure(std::string_view text, const RichText::Style& style) const {
        float letters = style.In(size, scale);
        return style.icon ? letters * 1.15f : Engine::Font().Measure(text, letters).x;
    }

    std::string_view Fitting(std::string_view word, const RichText::Style& style) const {
        auto rest = word;
        // Whole characters are taken rather than bytes, so a cut never splits a character.
        TakeCharacter(rest);  // takes at least one character, even if the line is too narrow for it
        while (!rest.empty()) {
            auto next = rest;
            TakeCharacter(next);
            if (Measure(word.substr(0, word.size() - next.size()), style) > width) break;
            rest = next;
        }
        return word.substr(0, word.size() - rest.size());
    }

    /// Makes the current line high enough for letters of this style.
    void Open(const RichText::Style& style) {
        float letters = style.In(size, scale);
        current.height = std::max(current.height, Engine::Font().Measure("", letters).y);
        current.ascent = std::max(current.ascent, Engine::Font().Ascent(letters));
    }

    void Put(std::string_view text, const RichText::Style& style) {
        Open(style);
        // Each icon gets its own piece. An icon's width doesn't depend on its text, so two equal
        // icons in one piece would take the room of one.
        if (current.pieces.empty() || current.pieces.back().style != style || style.icon)
            current.pieces.push_back({"", style, 0});
        auto& piece = current.pieces.back();
        piece.text += text;
        current.width -= piece.width;
        // The joined text is measured again as a whole, so that the width is what the font gives
        // for the entire run and not a sum of parts.
        piece.width = Measure(piece.text, style);
        current.width += piece.width;
    }

    void End() {
        if (!current.pieces.empty() && !current.pieces.back().style.icon) {  // removes spaces at the end of the line
            auto& last = current.pieces.back();
            // If there are nothing but spaces, the search returns npos, and adding 1 gives 0, so
            // the whole text is erased.
            last.text.erase(last.text.find_last_not_of(' ') + 1);
            current.width -= last.width;
            last.width = Measure(last.text, last.style);
            current.width += last.width;
        }
        lines.push_back(std::exchange(current, {}));
    }

    float size, scale, width;
    RichText::Line current;
    std::vector<RichText::Line> lines;
};

std::vector<RichText::Line> RichText::Break(float size, float scale, float width) const {
    LineBreaker breaker(size, scale, width);
    for (auto& span : spans)
        for (std::string_view rest = span.text; !rest.empty();) {
            auto word = TakeWord(rest);
            // Numbers are rewritten before measuring, so the widths belong to the text that is
            // drawn. The spans, and so Plain(), keep the original.
            breaker.Add(writesNumbers ? WriteNumbers(word) : std::string(word), span.style);
        }
    return breaker.Finish();
}
