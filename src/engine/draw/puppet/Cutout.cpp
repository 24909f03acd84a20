#include "engine/draw/puppet/Cutout.h"

#include "engine/EngineLocal.h"
#include "engine/draw/Cache.h"
#include "engine/draw/raster/Dots.h"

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

/// Removes the transparent part around the piece, which is most of the print: the box of a piece is often that of the
/// whole puppet. One transparent pixel stays on each side, so that the edge of the piece remains soft.
static void Trim(Cutout::Print& print) {
    const Dots all{print.dots.data(), print.size, print.size.x};
    glm::ivec2 first = print.size, end{0};
    for (int y = 0; y < all.size.y; ++y)
        for (int x = 0; x < all.size.x; ++x)
            if (all.Row(y)[x]) first = glm::min(first, {x, y}), end = glm::max(end, {x + 1, y + 1});
    first = glm::clamp(first - 1, glm::ivec2(0), print.size - 2);
    end = glm::clamp(end + 1, first + 2, print.size);

    const Dots filled = all.Part(first, end - first);
    std::vector<std::uint32_t> dots;
    dots.reserve(std::size_t(filled.size.x * filled.size.y));
    for (int y = 0; y < filled.size.y; ++y) dots.insert(dots.end(), filled.Row(y), filled.Row(y) + filled.size.x);
    const glm::vec2 dot = print.box.size / glm::vec2(print.size);
    print.box = {print.box.at + glm::vec2(first) * dot, glm::vec2(filled.size) * dot};
    print.size = filled.size;
    print.dots = std::move(dots);
}

std::shared_ptr<const Cutout::Print> Cutout::For(float pixels) {
    auto& kept = EngineLocal<Prints>().kept;
    std::erase_if(prints, [](auto& print) { return print.expired(); });
    for (auto& known : prints)
        if (auto print = known.lock(); print->density >= pixels * leastFine && print->density <= pixels * mostFine) {
            kept.Find(print.get());  // it stays, since it is in use
            return print;
        }
    auto print = std::make_shared<Print>();
    print->density = pixels * finer;
    print->box = drawing->Box();
    print->size = glm::clamp(glm::ivec2(glm::ceil(print->box.size * print->density)), 2, 2048);
    print->dots = drawing->Dots(print->size);
    for (auto& dot : print->dots) dot = TimesItsOpacity(dot);
    Trim(*print);
    prints.push_back(print);
    return kept.Add(print.get(), print, print->dots.size() * sizeof(Dot));
}

void Cutout::AgePrints() {
    EngineLocal<Prints>().kept.Age();
}
