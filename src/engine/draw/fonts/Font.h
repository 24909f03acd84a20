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

/// How a run of text looks. Sizes are in the units that the batch draws in.
struct TextLook {
    float size = 18;
    Colour colour;
    float outline = 0;                    ///< how wide the rim around the letters is; 0: none
    std::optional<Colour> outlineColour;  ///< ink when it isn't given
    float opacity = 1;
};

/// Draws text in the game's font, in any size. For scripts that it lacks, a font of the device is used.
class Font {
public:
    Font();
    ~Font();

    /// Width and height of a run on one line. Every run of a size has the same height.
    glm::vec2 Measure(std::string_view run, float size);
    /// From the top of the line to its baseline.
    float Ascent(float size);
    /// `at` is the upper left corner of the measured size; an outline reaches beyond it.
    void Draw(Batch&, std::string_view run, glm::vec2 at, const TextLook&);

    std::size_t LabelBytes() const { return labels.Weight(); }
    /// To be called after each frame, and for each new scene: see `Cache`.
    void Settle();
    void Age();

private:
    using Face = std::shared_ptr<_TTF_Font>;
    using LabelKey = std::tuple<std::string, int, int, unsigned, unsigned>;  // text, size, outline, colours
    /// A font file, opened only twice: for measuring and for drawing. Opening it takes longer than drawing a label.
    struct Faces {
        Face measuring, drawing;
    };
    Faces& Open(const std::string& file);
    /// The font in this size and outline, valid until the next call.
    _TTF_Font& DrawingFace(const std::string& file, int size, int outline = 0);
    const std::string& FileFor(std::string_view run);
    const Digits& DigitsFor(std::string_view run, int size, int outline);
    std::shared_ptr<Picture> Label(std::string_view run, int size, int outline, Colour fill, Colour rim);
    void DrawDigits(Batch&, std::string_view run, glm::vec2 at, const TextLook&, Colour rim);
    void DrawLabel(Batch&, std::string_view run, glm::vec2 at, const TextLook&, Colour rim);

    std::optional<FontFiles> files;  // looked for at the first text
    std::map<std::string, Faces> faces;
    Cache<LabelKey, std::shared_ptr<Picture>> labels{16 << 20};  // bytes
    Cache<std::pair<int, int>, std::shared_ptr<Digits>> digits{48};
};
