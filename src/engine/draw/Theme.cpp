/*
 * Sorts the entries of a YAML map into two tables, numbers into measures and "#" texts into
 * colours, and answers lookups by name from them. Only the constructor fills the tables, so a
 * theme stays as it was loaded.
 */
#include "engine/draw/Theme.h"

#include <fmt/format.h>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/data/Document.h"
#include "engine/world/Assets.h"

static const char* const file = "theme.yaml";

Theme::Theme(const Assets& assets) {
    if (!assets.HasFile(file)) return;  // tests whose content has no theme are drawn in black and white
    const Value content = ParseYaml(assets.Text(file), file);
    // The try is inside the loop, so a bad entry is logged with its line and skipped while the
    // rest still load.
    for (auto& [name, value] : content.AsMap()) try {
            if (value.IsNumber())
                measures[name] = float(value.AsNumber());
            else if (value.AsText().starts_with('#'))
                colours[name] = ReadColour(value.AsText());
            else
                throw Error("a colour is written as \"#rrggbb\"");
        } catch (const std::exception& error) {
            Log::Error(fmt::format("{}:{}: {}: {}", file, value.line, name, error.what()));
        }
    // Needs the finished table. A name that is absent keeps its default from the header.
    for (auto [name, colour] : {std::pair("ink", &ink), {"light", &light}, {"shade", &shade}})
        if (auto found = colours.find(name); found != colours.end()) *colour = found->second;
}

Colour Theme::operator[](std::string_view name) const {
    auto found = colours.find(name);
    if (found == colours.end()) throw Error(fmt::format("the theme has no colour \"{}\"", name));
    return found->second;
}

std::optional<float> Theme::Measure(std::string_view name) const {
    auto found = measures.find(name);
    return found == measures.end() ? std::nullopt : std::optional(found->second);
}
