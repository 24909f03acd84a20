/*
 * Shows a text, given directly or as a term that is translated again when the language changes.
 * Both ways lead through Show() to Change(), which reads the tags, discards the fitted lines and
 * asks for a new layout. Fit() breaks the text for an area and keeps `lines` and `scale` until the
 * area or the text changes. Drawing and the caret depend on these two, so both call Fit() before
 * they compute a position.
 */
#include "engine/ui/graphics/Text.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/draw/Icon.h"
#include "engine/draw/Screen.h"
#include "engine/draw/fonts/Font.h"
#include "engine/text/Terms.h"
#include "engine/ui/Rectangle.h"

void Text::OnCreate() {
    Translate();
    // Translate() does nothing without a key, and Show() ignores a text that stays the same, so
    // the text is read here in any case.
    Change();
}

void Text::SetValue(std::string wanted) {
    // Without a key, Translate() returns at once, so a change of language can't replace this text.
    term = {};
    Show(std::move(wanted));
}

void Text::SetTerm(std::string key, std::vector<std::string> values) {
    if (key.empty()) return SetValue("");
    term.key = std::move(key);
    // The values get the names "0", "1" and so on. They are stored before translating, so the text
    // is shown once with all of them.
    for (std::size_t i = 0; i < values.size(); ++i) parameters[std::to_string(i)] = std::move(values[i]);
    Translate();
}

void Text::SetParameter(const std::string& name, std::string value) {
    parameters[name] = std::move(value);
    Translate();
}

void Text::Translate() {
    if (term.key.empty()) return;
    // The first text with a key subscribes, and later calls find the flag set, so there is a
    // single subscription.
    if (!std::exchange(followsLanguage, true))
        disposables += Engine::Terms().languageChanged.Subscribe([this] { Translate(); });
    std::string words = Engine::Terms().FindOrSame(term.key);
    for (auto& [name, value] : parameters) words = FillIn(std::move(words), name, value);
    Show(std::move(words));
}

void Text::Show(std::string wanted) {
    if (text == wanted) return;
    text = std::move(wanted);
    Change();
}

void Text::SetTags(bool wanted) {
    if (std::exchange(tags, wanted) != wanted) Change();
}

void Text::SetFontSize(float wanted) {
    if (size == wanted) return;
    size = wanted;
    Change();
}

void Text::Change() {
    rich = RichText(text, tags);
    // This differs from the area of the last Fit(), so the old lines aren't returned again.
    fittedTo = glm::vec2(-1);
    Rectangle::On(Owner()).MarkLayout();
}

std::string Text::Plain() const {
    return RichText(text, tags).Plain();
}

// ---- measuring

Text::Lines Text::Break(float part, float width) const {
    Lines broken{rich.Break(size, part, wrap && width > 0 ? width : 1e9f)};  // without a width, the text isn't wrapped
    for (auto& line : broken.all) broken.size = {std::max(broken.size.x, line.width), broken.size.y + line.height};
    return broken;
}

glm::vec2 Text::Measure(float width) const {
    glm::vec2 around(margins.Sum(0), margins.Sum(1));
    return Break(1, width - around.x).size + around;
}

SizeHint Text::SizeHintFor(int axis) {
    auto height = [this] {
        glm::vec2 size = Rectangle::On(Owner()).Size();
        // The height depends on the current width, so the width has to be laid out first. With a
        // minSize, the height is measured for letters of full size: Fit() would shrink them to the
        // present height, and the text could never ask for more.
        return minSize > 0 ? Measure(size.x).y : Fit(Room({{0, 0}, size})).size.y + margins.Sum(1);
    };
    float length = std::ceil(axis ? height() : Measure().x);
    return {axis ? length : 0, length, 0};
}

bool Text::CutsWord(const Lines& lines) {
    return std::ranges::any_of(lines.all, &RichText::Line::cutsWord);
}

/// Breaks the text into lines for this area, with letters as large as possible. Letters shrink before a word is cut.
const Text::Lines& Text::Fit(glm::vec2 room) {
    if (minSize <= 0) room.y = 0;  // without a minSize, the lines don't depend on the height
    if (std::exchange(fittedTo, room) == room) return lines;
    // Half a unit of tolerance keeps rounding from shrinking the letters.
    auto fits = [&] { return lines.size.x <= room.x + 0.5f && lines.size.y <= room.y + 0.5f && !CutsWord(lines); };
    lines = Break(scale = 1, room.x);
    if (minSize > 0 && minSize < size && !fits()) {
        // The search halves the range of scales six times. With a size of 40 and a minSize of 20,
        // it goes from 0.5 to 1, and 0.5 / 64 remains, which is about 0.3 units of letter size.
        float low = minSize / size, high = 1;
        for (int step = 0; step < 6; ++step) {
            lines = Break(scale = (low + high) / 2, room.x);
            (fits() ? low : high) = scale;
        }
        // The last attempt may have been one that didn't fit, so the text is broken again with the
        // lower limit. That is the smallest scale if nothing did fit.
        lines = Break(scale = low, room.x);
    }
    if (balanced && lines.all.size() > 1) Balance(room.x);
    return lines;
}

/// Breaks the text for the smallest width at which it needs no more lines than now.
void Text::Balance(float width) {
    // For three lines in a width of 300, the search runs between 100 and 300 and first tries 200.
    // `lines` is replaced only by a result that is accepted, so it stays valid if all attempts are
    // too narrow.
    float low = width / float(lines.all.size()), high = width;
    for (int step = 0; step < 6; ++step) {
        const float middle = (low + high) / 2;
        Lines narrower = Break(scale, middle);
        const bool isTooNarrow = narrower.all.size() > lines.all.size() || CutsWord(narrower);
        (isTooNarrow ? low : high) = middle;
        if (!isTooNarrow) lines = std::move(narrower);
    }
}

// ---- drawing

glm::vec2 Text::CornerIn(const Rect& box) const {
    glm::vec2 part = PartOf(align), free = Room(box) - lines.size;
    // The alignment counts upwards but lines are placed downwards, hence 1 - part.y. A centred
    // text 40 high in a room of 100 starts 30 below the margin. If the text is larger than the
    // room, `free` is negative and the text sticks out.
    return box.at + glm::vec2(margins.left + free.x * part.x, margins.top + free.y * (1 - part.y));
}

void Text::Draw(Batch& batch, const Rect& box, float opacity) {
    Fit(Room(box));
    if (shadow) DrawLines(batch, CornerIn(box) + glm::vec2(0, shadowDrop * scale), opacity * shadow->a, shadow);
    DrawLines(batch, CornerIn(box), opacity, {});
}

void Text::DrawStrike(Batch& batch, const Rect& line, float opacity) const {
    // The strike rises from left to right. For letters of 40 it is 1.2 thick, its middle is 2.4
    // below the centre of the line, and its ends are 6 below and above that.
    float thick = size * scale * 0.03f, middle = line.Centre().y + thick * 2, rise = thick * 5;
    batch.Shape(Hull({line.at.x, middle + rise}, thick, {line.End().x, middle - rise}, thick, batch.detail),
                Fade(*strike, opacity * colour.a));
}

/// Returns the visible part of a long text, as distances from its upper edge. For a short text, returns everything.
static std::pair<float, float> HeightsOnScreen(const Rectangle& rectangle, std::size_t lineCount) {
    if (lineCount < 40) return {-1e9f, 1e9f};
    float top = rectangle.Box().End().y;
    // Canvas heights count upwards, while the results count downwards from the upper edge, so the
    // top of the screen gives the smaller value.
    return {top - rectangle.FromScreen(Engine::Screen().Size()).y, top - rectangle.FromScreen({0, 0}).y};
}

/// Draws all lines. If `all` is set, everything is drawn in this colour, for the shadow.
void Text::DrawLines(Batch& batch, glm::vec2 corner, float opacity, std::optional<Colour> all) const {
    float top = corner.y;
    auto [from, to] = HeightsOnScreen(Rectangle::On(Owner()), lines.all.size());
    for (auto& line : lines.all) {
        glm::vec2 pen{corner.x + (lines.size.x - line.width) * PartOf(align).x, top};
        Rect whole{pen, {line.width, line.height}};
        top += line.height;
        // `top` has already moved to the next line, so skipped lines still take up their height.
        if (top < from || pen.y > to) continue;
        for (auto& [run, style, width] : line.pieces) {
            float letters = style.In(size, scale);
            Colour shown = all.value_or(style.colour.value_or(colour));
            // The opacity of `colour` applies to the whole text, and a run with its own colour
            // multiplies its own opacity with it. Since this is passed on separately, the colour
            // given to the font is made opaque again below.
            float alpha = opacity * colour.a * (style.colour ? shown.a : 1);
            // Smaller letters are moved down so that all runs of a line stand on the same
            // baseline.
            float down = line.ascent - Engine::Font().Ascent(letters);
            if (style.icon && !all)
                style.icon->Draw(batch, {pen, {width, line.height}}, {1, 1, 1, alpha});
            else if (!style.icon)
                Engine::Font().Draw(batch, run, pen + glm::vec2(0, down),
                                    {.size = letters,
                                     .colour = Fade(shown, 1 / std::max(shown.a, 1e-3f)),
                                     .outline = outline * scale,
                                     .outlineColour = all,
                                     .opacity = alpha});
            pen.x += width;
        }
        if (strike && !all) DrawStrike(batch, whole, opacity);
    }
}

Rect Text::Caret() {
    Rect box{{0, 0}, Rectangle::On(Owner()).Size()};
    auto& all = Fit(Room(box)).all;
    glm::vec2 corner = CornerIn(box);
    float high = Engine::Font().Measure("", size * scale).y;
    // Without lines, the corner is the aligned point itself. The caret hangs below it at the top,
    // stands on it at the bottom, and is centred on it in the middle.
    if (all.empty()) return {{corner.x, corner.y - high * (1 - PartOf(align).y)}, {0, high}};
    float end = (lines.size.x - all.back().width) * PartOf(align).x + all.back().width;
    return {corner + glm::vec2(end, lines.size.y - high), {0, high}};
}
