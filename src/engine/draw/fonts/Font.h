#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <tuple>

#include "engine/draw/Batch.h"
#include "engine/draw/Cache.h"
#include "engine/draw/fonts/FontFiles.h"

struct Digits;
struct _TTF_Font;

/// The size and colours of a text. Sizes are in the units of the batch that draws it.
struct TextLook {
    float size = 18;
    Colour colour;
    float outline = 0;                    ///< width of the border around the letters; 0: none
    std::optional<Colour> outlineColour;  ///< the colour `ink` of the theme if not set
    float opacity = 1;
};

/// Draws text in the game's font, in any size. Characters that this font lacks are taken from a font of the device.
class Font {
public:
    Font();
    ~Font();

    /// Returns the width and height of a single line. All lines of one size have the same height.
    glm::vec2 Measure(std::string_view run, float size);
    /// Returns the distance from the top of a line to its baseline.
    float Ascent(float size);
    /// Draws a line. `at` is the upper left corner of the area that Measure() returns; an outline extends beyond it.
    void Draw(Batch&, std::string_view run, glm::vec2 at, const TextLook&);

    std::size_t LabelBytes() const { return labels.Weight(); }
    /// Call this after each frame, and Age() for each new scene: see `Cache`.
    void Settle();
    void Age();

private:
    using Face = std::shared_ptr<_TTF_Font>;
    using LabelKey = std::tuple<std::string, int, int, unsigned, unsigned>;  // text, size, outline, both colours
    /// A font file, opened twice, for measuring and for drawing. It stays open, since opening takes longer than drawing
    /// a text.
    struct Faces {
        Face measuring, drawing;
    };
    Faces& Open(const std::string& file);
    /// Returns the font in this size and with this outline. It is valid until the next call.
    _TTF_Font& DrawingFace(const std::string& file, int size, int outline = 0);
    const std::string& FileFor(std::string_view run);
    const Digits& DigitsFor(std::string_view run, int size, int outline);
    std::shared_ptr<Picture> Label(std::string_view run, int size, int outline, Colour fill, Colour rim);
    void DrawDigits(Batch&, std::string_view run, glm::vec2 at, const TextLook&, Colour rim);
    void DrawLabel(Batch&, std::string_view run, glm::vec2 at, const TextLook&, Colour rim);

    std::optional<FontFiles> files;  // created when the first text is drawn
    std::map<std::string, Faces> faces;
    Cache<LabelKey, std::shared_ptr<Picture>> labels{16 << 20};  // 16 MB; beyond that, the oldest labels are removed
    Cache<std::pair<int, int>, std::shared_ptr<Digits>> digits{48};
};
