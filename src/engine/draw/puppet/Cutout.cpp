#include "engine/draw/puppet/Cutout.h"

#include "engine/EngineLocal.h"
#include "engine/draw/Cache.h"

/// Pixels of a print for each pixel of the screen. A new print gets `finer` of them. An existing print is reused if it
/// has between `leastFine` and `mostFine`.
static const float finer = 1.8f, leastFine = 1.2f, mostFine = 3.4f;

/// The prints of all cutouts.
struct Prints {
    Cache<const Cutout::Print*, std::shared_ptr<const Cutout::Print>> kept{32 << 20, 2};
};

static std::uint32_t TimesItsOpacity(std::uint32_t dot) {
    std::uint32_t opacity = dot >> 24, times = opacity + (opacity >> 7);
    return opacity << 24 | ((dot & 0xff00ff) * times >> 8 & 0xff00ff) | ((dot & 0xff00) * times >> 8 & 0xff00);
}

static Rect FilledPart(const Cutout::Print& print) {
    glm::ivec2 first = print.size, end{0};
    for (int y = 0; y < print.size.y; ++y)
        for (int x = 0; x < print.size.x; ++x)
            if (print.dots[std::size_t(y * print.size.x + x)])
                first = glm::min(first, {x, y}), end = glm::max(end, {x + 1, y + 1});
    return {first, glm::max(end - first, 0)};
}

std::shared_ptr<const Cutout::Print> Cutout::For(float pixels) {
    auto& kept = EngineLocal<Prints>().kept;
    std::erase_if(prints, [](auto& print) { return print.expired(); });
    for (auto& known : prints)
        if (auto print = known.lock(); print->density >= pixels * leastFine && print->density <= pixels * mostFine) {
            kept.Find(print.get());  // marks it as used
            return print;
        }
    auto print = std::make_shared<Print>();
    print->density = pixels * finer;
    print->box = drawing->Box();
    print->size = glm::clamp(glm::ivec2(glm::ceil(print->box.size * print->density)), 2, 2048);
    print->dots = drawing->Dots(print->size);
    for (auto& dot : print->dots) dot = TimesItsOpacity(dot);
    print->filled = FilledPart(*print);
    prints.push_back(print);
    return kept.Add(print.get(), print, print->dots.size() * sizeof(std::uint32_t));
}

void Cutout::AgePrints() {
    EngineLocal<Prints>().kept.Age();
}
