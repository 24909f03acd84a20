/*
 * Breaks marked-up text into lines, fits them into a rectangle and draws them run by run. Changes
 * to the words or the letter size go through Change, which parses the marks again and asks for a
 * new layout. WishFor and Measure work out sizes at full letter size, while Draw and Caret call
 * Fit, which stores the lines and the scale for the room they have. CornerIn and the drawing loop
 * read those stored lines, so Fit has to run before them.
 */
#include "engine/ui/Text.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/draw/Font.h"
#include "engine/ui/Icon.h"
#include "engine/ui/Rectangle.h"

void Text::OnCreate() {
    Change();
}

void Text::SetValue(std::string wanted) {
    if (text == wanted) return;
    text = std::move(wanted);
    Change();
}

void Text::SetFontSize(float wanted) {
    if (size == wanted) return;
    size = wanted;
    Change();
}

void Text::Change() {
    rich = RichText(text, tags);
    // Forgets the last room, so that the next Fit breaks the new text even if the rectangle has
    // kept its size.
    fittedTo = glm::vec2(-1);
    Rectangle::On(Owner()).MarkLayout();
}

std::string Text::Plain() const {
    return RichText(text, tags).Plain();
}

// ---- measuring

Text::Lines Text::Break(float part, float width) const {
    Lines broken{rich.Break(size, part, wrap && width > 0 ? width : 1e9f)};  // without room it just stands there
    for (auto& line : broken.all) broken.size = {std::max(broken.size.x, line.width), broken.size.y + line.height};
    return broken;
}

glm::vec2 Text::Measure(float width) const {
    glm::vec2 around(margins.Sum(0), margins.Sum(1));
    return Break(1, width - around.x).size + around;
}

Wish Text::WishFor(int axis) {
    // The height follows from the width the rectangle has at this moment, so the width must be
    // settled before axis 1 is asked for.
    float length = std::ceil(axis ? Measure(Rectangle::On(Owner()).Size().x).y : Measure().x);
    return {axis ? length : 0, length, 0};
}

/// The lines for this room, in letters as large as it allows.
const Text::Lines& Text::Fit(glm::vec2 room) {
    if (std::exchange(fittedTo, room) == room) return lines;
    auto fits = [&] { return lines.size.x <= room.x + 0.5f && lines.size.y <= room.y + 0.5f; };
    lines = Break(scale = 1, room.x);
    if (minSize <= 0 || minSize >= size || fits()) return lines;
    // Halves the range of scales six times. A size of 48 with a minSize of 28 starts at 0.583 to 1
    // and ends with a range of about 0.0065. `low` is then the largest scale that was found to
    // fit, or still the minimum, which is used even if the text is too large for the room.
    float low = minSize / size, high = 1;
    for (int step = 0; step < 6; ++step) {
        lines = Break(scale = (low + high) / 2, room.x);
        (fits() ? low : high) = scale;
    }
    return lines = Break(scale = low, room.x);
}

// ---- drawing

glm::vec2 Text::CornerIn(const Rect& box) const {
    glm::vec2 part = PartOf(align), free = Room(box) - lines.size;
    return box.at + glm::vec2(margins.left + free.x * part.x, margins.top + free.y * (1 - part.y));
}

void Text::Draw(Batch& batch, const Rect& box, float opacity) {
    Fit(Room(box));
    glm::vec2 corner = CornerIn(box);
    float top = corner.y;
    for (auto& line : lines.all) {
        glm::vec2 pen{corner.x + (lines.size.x - line.width) * PartOf(align).x, top};
        for (auto& [run, style, width] : line.pieces) {
            float letters = style.In(size, scale);
            Colour shown = style.colour.value_or(colour);
            // The alpha of the text applies to every run, and a run with its own colour multiplies
            // it by that colour's alpha: 0.5 and 0.5 give 0.25.
            float alpha = opacity * colour.a * (style.colour ? shown.a : 1);
            // Lowers smaller letters so that all runs of a line stand on the same baseline.
            float down = line.ascent - Engine::Font().Ascent(letters);
            if (style.icon)
                style.icon->Draw(batch, {pen, {width, line.height}}, {1, 1, 1, alpha});
            else
                Engine::Font().Draw(batch, run, pen + glm::vec2(0, down),
                                    {.size = letters,
                                     .colour = Fade(shown, 1 / std::max(shown.a, 1e-3f)),
                                     .outline = outline * scale,
                                     .outlineColour = outlineColour,
                                     .opacity = alpha});
            pen.x += width;
        }
        top += line.height;
    }
}

Rect Text::Caret() {
    Rect box{{0, 0}, Rectangle::On(Owner()).Size()};
    auto& all = Fit(Room(box)).all;
    glm::vec2 corner = CornerIn(box);
    float high = Engine::Font().Measure("", size * scale).y;
    // Without lines the block has no height, so the corner lies at the alignment point itself, and
    // the caret is shifted up by its share of the height.
    if (all.empty()) return {{corner.x, corner.y - high * (1 - PartOf(align).y)}, {0, high}};
    float end = (lines.size.x - all.back().width) * PartOf(align).x + all.back().width;
    return {corner + glm::vec2(end, lines.size.y - high), {0, high}};
}
