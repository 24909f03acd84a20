/*
 * Reads an SVG document into a Drawing. SvgReader goes down the tree of tags and hands each child
 * a copy of the style of its parent, which the child's own attributes then change. Each shape
 * becomes a path with its transform, fill, stroke and pen, while equal inks and pens are shared.
 * Gradients are collected on the way, so they must come before the shapes and gradients that refer
 * to them. The maps and styles hold views into the text of the XML document, which therefore has
 * to outlive the reader.
 */
#include <algorithm>
#include <glm/gtc/constants.hpp>
#include <map>
#include <pugixml.hpp>

#include "engine/base/NumberIn.h"
#include "engine/draw/vector/Drawing.h"
#include "engine/draw/vector/Numbers.h"

namespace {

using Tag = pugi::xml_node;

// A missing attribute gives `otherwise`, but one without a number throws. "50%" becomes 0.5; other
// units are ignored, so "12px" is 12.
float NumberOf(const Tag& tag, const char* name, float otherwise = 0) {
    auto attribute = tag.attribute(name);
    if (!attribute) return otherwise;
    Numbers numbers{attribute.value()};
    float number = numbers.Take();
    return numbers.Peek() == '%' ? number / 100 : number;
}

glm::vec2 PointOf(const Tag& tag, const char* x, const char* y) {
    return {NumberOf(tag, x), NumberOf(tag, y)};
}

std::vector<float> AllNumbers(Numbers& numbers) {
    std::vector<float> all;
    while (numbers.HasNumber()) all.push_back(numbers.Take());
    return all;
}

glm::vec4 SvgColour(std::string_view text, float opacity) {
    const bool isShort = text.size() == 4;
    auto number =
        text.starts_with('#') && (isShort || text.size() == 7) ? NumberIn<unsigned>(text.substr(1), 16) : std::nullopt;
    if (!number) throw Error(fmt::format("\"{}\" is no colour: write \"#rgb\" or \"#rrggbb\"", text));
    const unsigned bits = isShort ? 4 : 8, most = (1u << bits) - 1;
    // In "#f80", `bits` is 4 and `most` is 15: part(2) is 15 / 15 = 1, part(1) is 8 / 15 = 0.533
    // and part(0) is 0.
    auto part = [&](unsigned place) { return float(*number >> place * bits & most) / float(most); };
    return {part(2), part(1), part(0), std::clamp(opacity, 0.f, 1.f)};
}

glm::mat3x2 OneTransform(std::string_view name, std::vector<float> given) {
    // The count is needed after the resize, which fills up with zeros: scale(2) must scale both
    // axes by 2, not y by 0.
    const std::size_t count = given.size();
    given.resize(6);
    const float a = given[0], b = given[1], angle = glm::radians(a);
    if (name == "matrix") return {a, b, given[2], given[3], given[4], given[5]};
    if (name == "translate") return {1, 0, 0, 1, a, b};
    if (name == "scale") return {a, 0, 0, count > 1 ? b : a, 0, 0};
    if (name == "skewX") return {1, 0, std::tan(angle), 1, 0, 0};
    if (name == "skewY") return {1, std::tan(angle), 0, 1, 0, 0};
    if (name != "rotate") throw Error(fmt::format("there is no transform \"{}\"", name));
    const glm::mat2 turn(std::cos(angle), std::sin(angle), -std::sin(angle), std::cos(angle));
    const glm::vec2 around(b, given[2]);
    // The offset keeps `around` in its place. For rotate(90 1 0), the turn moves 1, 0 to 0, 1, and
    // the offset 1, -1 brings it back.
    return {turn[0], turn[1], around - turn * around};
}

/// Applies the attribute `transform`, for example "translate(3 4) rotate(20)".
glm::mat3x2 Transformed(glm::mat3x2 place, std::string_view text) {
    // The last transform in the text is applied to a point first: "translate(3 4) scale(2)" takes
    // 1, 1 to 2, 2 and then to 5, 6. The loop header removes the closing bracket, which the check
    // at the end of the body has made sure of.
    for (Numbers numbers{text}; numbers.Peek(); numbers.rest.remove_prefix(1)) {
        auto name = numbers.rest.substr(0, numbers.rest.find('('));
        // Without an opening bracket, the name reaches to the end of the text and there is nothing
        // more to remove.
        numbers.rest.remove_prefix(std::min(name.size() + 1, numbers.rest.size()));
        place = After(place, OneTransform(name, AllNumbers(numbers)));
        if (numbers.Peek() != ')') throw Error(fmt::format("a bracket is missing in \"{}\"", text));
    }
    return place;
}

Path OvalPath(glm::vec2 centre, glm::vec2 radii) {
    Path path;
    // An empty path draws nothing. This is also what a circle without a radius gets, because
    // missing numbers are 0.
    if (radii.x <= 0 || radii.y <= 0) return path;
    path.MoveTo(centre + glm::vec2(radii.x, 0));
    path.Arc(centre, {radii.x, 0, 0, radii.y}, 0, glm::two_pi<float>());
    path.Close();
    return path;
}

Path RectPath(const Tag& tag) {
    Path path;
    const glm::vec2 at = PointOf(tag, "x", "y"), size = PointOf(tag, "width", "height");
    if (size.x <= 0 || size.y <= 0) return path;
    // If just one radius is given, it counts for both directions. A rectangle of 10 by 4 with
    // rx="3" gets the radii 3 and 2, as they are limited to half of the size.
    const glm::vec2 given(NumberOf(tag, "rx", NumberOf(tag, "ry")), NumberOf(tag, "ry", NumberOf(tag, "rx")));
    const glm::vec2 radii = glm::clamp(given, glm::vec2(0), size / 2.f), from = at + radii, to = at + size - radii;
    // The corners in the order of growing angles, with y pointing down: bottom right, bottom left,
    // top left, top right. Each outward direction leads from a centre to the point where its arc
    // begins, so that the line before it ends exactly there.
    const glm::vec2 centres[]{to, {from.x, to.y}, from, {to.x, from.y}}, outwards[]{{1, 0}, {0, 1}, {-1, 0}, {0, -1}};
    path.MoveTo({at.x + size.x, from.y});
    for (int i = 0; i < 4; ++i) {
        path.LineTo(centres[i] + outwards[i] * radii);
        path.Arc(centres[i], {radii.x, 0, 0, radii.y}, float(i) * glm::half_pi<float>(), glm::half_pi<float>());
    }
    path.Close();
    return path;
}

Path PathOf(const Tag& tag) {
    const std::string_view name = tag.name();
    auto text = [&](const char* attribute) { return tag.attribute(attribute).value(); };
    if (name == "path") return Path::Read(text("d"));
    if (name == "circle") return OvalPath(PointOf(tag, "cx", "cy"), PointOf(tag, "r", "r"));
    if (name == "ellipse") return OvalPath(PointOf(tag, "cx", "cy"), PointOf(tag, "rx", "ry"));
    if (name == "rect") return RectPath(tag);
    // PathReader treats further points after an M as lines, so a list of points needs just the
    // letters around it.
    if (name == "polygon") return Path::Read(fmt::format("M{}Z", text("points")));
    if (name == "polyline") return Path::Read(fmt::format("M{}", text("points")));
    if (name != "line") throw Error(fmt::format("<{}> can't be drawn", name));
    Path line;
    line.MoveTo(PointOf(tag, "x1", "y1"));
    line.LineTo(PointOf(tag, "x2", "y2"));
    return line;
}

/// The style that a tag passes on to the tags inside it.
struct SvgStyle {
    glm::mat3x2 place{1, 0, 0, 1, 0, 0};
    // Views, not copies: they point into the XML document or to these literals.
    std::string_view fill = "#000", stroke = "none";
    float opacity = 1, fillOpacity = 1, strokeOpacity = 1;
    Filler::Rule rule = Filler::Rule::NonZero;
    Pen pen;

    // Gets all attributes of a tag, also those that are no style, such as `id` or `cx`, and
    // ignores them. Each known one replaces the inherited value, except for `transform` and
    // `opacity`, which build on it.
    void Set(std::string_view name, std::string_view value) {
        Numbers numbers{value};
        if (name == "transform") place = Transformed(place, value);
        if (name == "fill") fill = value;
        if (name == "stroke") stroke = value;
        // A shape with opacity 0.5 in a group with 0.5 ends up with 0.25. The product goes into
        // the ink of each shape.
        if (name == "opacity") opacity *= numbers.Take();
        if (name == "fill-opacity") fillOpacity = numbers.Take();
        if (name == "stroke-opacity") strokeOpacity = numbers.Take();
        if (name == "fill-rule") rule = value == "evenodd" ? Filler::Rule::EvenOdd : Filler::Rule::NonZero;
        if (name == "stroke-width") pen.width = numbers.Take();
        if (name == "stroke-linejoin")
            pen.join = value == "round" ? Pen::Join::Round : value == "bevel" ? Pen::Join::Bevel : Pen::Join::Miter;
        if (name == "stroke-linecap")
            pen.cap = value == "round" ? Pen::Cap::Round : value == "square" ? Pen::Cap::Square : Pen::Cap::Butt;
        if (name == "stroke-dasharray") {
            // "none" has no numbers and leaves the list empty, which means a solid line.
            pen.dashes = AllNumbers(numbers);
            for (float& dash : pen.dashes) dash = std::abs(dash);
        }
        // These would change the picture, so they are refused instead of being ignored.
        if (name == "style" || name == "clip-path" || name == "mask" || name == "filter")
            throw Error(fmt::format("{}=\"{}\" can't be drawn", name, value));
    }
};

class SvgReader {
public:
    Drawing drawing;

    // `style` is a copy, so changes by this tag reach the tags inside it but not the ones after
    // it. Text and comments between the tags are skipped by their node type.
    void Read(const Tag& tag, SvgStyle style) {
        const std::string_view name = tag.name();
        if (tag.type() != pugi::node_element || name == "title" || name == "desc") return;
        if (name.ends_with("Gradient")) return void(gradients[tag.attribute("id").value()] = GradientOf(tag));
        for (auto& attribute : tag.attributes()) style.Set(attribute.name(), attribute.value());
        if (name == "svg" || name == "g" || name == "defs") {
            const auto first = std::ssize(drawing.shapes);
            for (auto& child : tag) Read(child, style);
            // Shapes are appended in reading order, so all those of a group are in one range, from
            // `first` up to the size after its children. Only groups directly inside an <svg> tag
            // are noted.
            if (auto id = tag.attribute("id"); id && tag.parent().name() == std::string_view("svg"))
                drawing.groups.push_back(
                    {id.value(), tag.attribute("data-box").value(), first, std::ssize(drawing.shapes)});
            return;
        }
        Path path = PathOf(tag);
        path.Finish();
        auto fill = SharedInk(style.fill, style.opacity * style.fillOpacity),
             stroke = SharedInk(style.stroke, style.opacity * style.strokeOpacity);
        // For "none" the ink is null, and then no pen is stored either.
        auto pen = stroke ? SharedPen(style.pen) : nullptr;
        drawing.shapes.push_back({std::move(path), style.place, fill, stroke, pen, style.rule});
    }

private:
    struct Gradient {
        Ink ink;
        bool isInOwnUnits;
    };

    const Gradient& Called(std::string_view id) const {
        auto found = gradients.find(id);
        if (found == gradients.end()) throw Error(fmt::format("the gradient \"{}\" isn't defined before its use", id));
        return found->second;
    }

    Gradient GradientOf(const Tag& tag) const {
        Ink ink;
        for (auto& stop : tag.children("stop"))
            ink.stops.push_back({NumberOf(stop, "offset"), SvgColour(stop.attribute("stop-color").as_string("#000"),
                                                                     NumberOf(stop, "stop-opacity", 1))});
        // Brush needs rising positions. Stops with equal positions keep their order, because it
        // decides which colour comes before a sharp edge and which after it.
        std::ranges::stable_sort(ink.stops, {}, &Ink::Stop::at);
        if (std::string_view other = tag.attribute("xlink:href").value(); ink.stops.empty() && !other.empty())
            ink.stops = Called(other.substr(1)).ink.stops;

        ink.radial = tag.name() == std::string_view("radialGradient");
        const glm::vec2 start = ink.radial ? PointOf(tag, "cx", "cy") : PointOf(tag, "x1", "y1");
        const glm::vec2 way = ink.radial ? glm::vec2(NumberOf(tag, "r"), 0) : PointOf(tag, "x2", "y2") - start;
        // The columns take 0, 0 to `start` and 1, 0 to `start + way`; the second axis is equally
        // long and at a right angle, so rings stay round. From x1="10" to x2="30", the position
        // 0.5 lies at 20. The `gradientTransform` is applied after that.
        ink.place =
            After(Transformed(ink.place, tag.attribute("gradientTransform").value()), {way, {-way.y, way.x}, start});
        return {ink, tag.attribute("gradientUnits").value() == std::string_view("userSpaceOnUse")};
    }

    Ink InkOf(std::string_view text, float opacity) const {
        if (text == "none") return {};
        if (!text.starts_with("url(#")) return {{{0, SvgColour(text, opacity)}}};
        // "url(#" has 5 characters and the bracket at the end is one more, so "url(#a)" leaves 7 -
        // 6 = 1 for the name. The gradient is copied here, so the opacity below doesn't change the
        // stored one.
        auto [ink, isInOwnUnits] = Called(text.substr(5, text.size() - 6));
        if (!isInOwnUnits) throw Error(fmt::format("{} needs gradientUnits=\"userSpaceOnUse\"", text));
        for (auto& stop : ink.stops) stop.colour.w *= std::clamp(opacity, 0.f, 1.f);
        return ink;
    }

    // Remembers the result for each pair of text and opacity. Without stops the entry stays null,
    // so "none" is worked out just once too.
    std::shared_ptr<const Ink> SharedInk(std::string_view text, float opacity) {
        auto [place, isNew] = inks.try_emplace({text, opacity});
        if (isNew)
            if (auto ink = InkOf(text, opacity); !ink.stops.empty())
                place->second = std::make_shared<Ink>(std::move(ink));
        return place->second;
    }
    std::shared_ptr<const Pen> SharedPen(const Pen& pen) {
        // Pens can be compared only for equality, hence a list and not a map.
        auto known = std::ranges::find_if(pens, [&](auto& other) { return *other == pen; });
        return known != pens.end() ? *known : pens.emplace_back(std::make_shared<Pen>(pen));
    }

    std::map<std::string_view, Gradient> gradients;
    std::map<std::pair<std::string_view, float>, std::shared_ptr<const Ink>> inks;
    std::vector<std::shared_ptr<const Pen>> pens;
};

}  // namespace

// Expects the <svg> element itself. The document node around it isn't an element, so Read would
// return at once and the drawing would be empty.
Drawing Drawing::FromSvg(const pugi::xml_node& svg) {
    SvgReader reader;
    reader.Read(svg, {});
    reader.drawing.shapes.shrink_to_fit();
    return std::move(reader.drawing);
}
