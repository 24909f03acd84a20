#include "engine/draw/fonts/Font.h"

#include <SDL_ttf.h>
#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <map>

#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/base/Utf8.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Theme.h"
#include "engine/world/Assets.h"

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

/// Sizes are in quarters of a pixel. Widths are measured at one size, so large that rounding doesn't matter, and then
/// scaled.
static const int quarters = 4, measured = 128 * quarters;

static int SizeOf(float pixels) {
    return std::clamp(int(std::lround(pixels * quarters)), 3 * quarters, 400 * quarters);
}
static int OutlineOf(const TextLook& look, float detail) {
    return look.outline > 0 ? std::max(int(std::lround(look.outline * detail)), 1) : 0;
}

/// One picture with the characters of numbers. Numbers change all the time, so they are drawn from these characters
/// instead of having a picture each. A character is added when it is first needed, since most sizes only need a few.
struct Digits {
    static constexpr std::string_view signs = "0123456789 +-.,:/%!";
    struct Sign {
        Rect fill, rim;  // areas of the picture `sheet`
        float advance = 0;
        bool isWritten = false;
    };
    std::shared_ptr<Picture> sheet;
    std::vector<std::pair<Surface, SDL_Rect>> added;  // drawn characters that the sheet lacks, and their areas on it
    glm::ivec2 extent{1};
    Sign all[signs.size()];

    const Sign& operator[](char sign) const { return all[signs.find(sign)]; }
    /// Adds a drawn character. Returns its area on the next sheet.
    Rect Put(Surface drawn) {
        if (!drawn) return {};
        SDL_Rect to{extent.x, 0, drawn->w, drawn->h};
        extent = {to.x + to.w + 2, std::max(extent.y, to.h + 1)};
        SDL_SetSurfaceBlendMode(drawn.get(), SDL_BLENDMODE_NONE);
        added.emplace_back(std::move(drawn), to);
        return {{to.x, to.y}, {to.w, to.h}};
    }
    void MakeSheet() {
        Surface made(SDL_CreateRGBSurfaceWithFormat(0, extent.x, extent.y, 32, SDL_PIXELFORMAT_ARGB8888),
                     SDL_FreeSurface);
        SDL_FillRect(made.get(), nullptr, 0x00ffffff);
        if (sheet) {
            auto dots = sheet->Read();
            const int width = int(sheet->Size().x), height = int(sheet->Size().y);
            Surface old(
                SDL_CreateRGBSurfaceWithFormatFrom(dots.data(), width, height, 32, width * 4, SDL_PIXELFORMAT_ARGB8888),
                SDL_FreeSurface);
            SDL_SetSurfaceBlendMode(old.get(), SDL_BLENDMODE_NONE);
            SDL_BlitSurface(old.get(), nullptr, made.get(), nullptr);
        }
        for (auto& [drawn, to] : added) SDL_BlitSurface(drawn.get(), nullptr, made.get(), &to);
        added.clear();
        sheet = Picture::FromSurface(*made);
    }
    static bool Cover(std::string_view run) { return run.find_first_not_of(signs) == std::string_view::npos; }
};

Font::Font() {
    Engine::Screen().changed.Subscribe([this] {
        labels.Clear();
        digits.Clear();
    });
}
Font::~Font() {
    faces.clear();
    if (files) TTF_Quit();
}

void Font::Settle() {
    labels.Settle(Engine::Screen().BytesOfScreens(2));
}

void Font::Age() {
    labels.Age();
    digits.Age();
}

/// Reads a font file into memory once. Otherwise, each new letter would need dozens of system calls.
static SDL_RWops* BytesOfFont(const std::string& file) {
    static std::map<std::string, std::string> read;
    auto& bytes = read[file];
    if (bytes.empty()) bytes = ReadTextFile(file);
    return SDL_RWFromConstMem(bytes.data(), int(bytes.size()));
}

/// Converts a size to the resolution at which a font of size 1 has it, since SDL_ttf only accepts whole numbers as
/// sizes.
static unsigned DotsPerInch(int size) {
    return unsigned(size * 72 / quarters);
}

Font::Faces& Font::Open(const std::string& file) {
    if (auto known = faces.find(file); known != faces.end()) return known->second;
    auto open = [&] {
        auto* opened = TTF_OpenFontDPIRW(BytesOfFont(file), true, 1, DotsPerInch(measured), DotsPerInch(measured));
        if (!opened) throw Error(fmt::format("The font {} can't be read: {}", file, TTF_GetError()));
        TTF_SetFontHinting(opened, TTF_HINTING_LIGHT_SUBPIXEL);
        return Face(opened, TTF_CloseFont);
    };
    return faces[file] = {open(), open()};
}

_TTF_Font& Font::DrawingFace(const std::string& file, int size, int outline) {
    auto* face = Open(file).drawing.get();
    TTF_SetFontSizeDPI(face, 1, DotsPerInch(size), DotsPerInch(size));
    TTF_SetFontOutline(face, outline);
    return *face;
}

const std::string& Font::FileFor(std::string_view run) {
    if (!files) {
        if (TTF_Init()) throw Error(fmt::format("Texts can't be shown: {}", TTF_GetError()));
        files.emplace();
    }
    auto& main = files->Main();
    if (std::ranges::all_of(run, [](char c) { return static_cast<unsigned char>(c) < 0x80; })) return main;
    auto face = Open(main).measuring;
    while (!run.empty())
        if (char32_t character = TakeCharacter(run); !TTF_GlyphIsProvided32(face.get(), character))
            return files->With(character);
    return main;
}

glm::vec2 Font::Measure(std::string_view run, float size) {
    int width = 0;
    TTF_SizeUTF8(Open(FileFor(run)).measuring.get(), std::string(run).c_str(), &width, nullptr);
    int height = TTF_FontHeight(Open(FileFor("")).measuring.get());
    return glm::vec2(width, height) * size * float(quarters) / float(measured);
}

float Font::Ascent(float size) {
    return float(TTF_FontAscent(Open(FileFor("")).measuring.get())) * size * quarters / measured;
}

static SDL_Color ToSdl(Colour colour) {
    auto byte = [](float part) { return Uint8(std::clamp(part, 0.f, 1.f) * 255 + 0.5f); };
    return {byte(colour.r), byte(colour.g), byte(colour.b), byte(colour.a)};
}
static unsigned KeyOf(Colour colour) {
    auto c = ToSdl(colour);
    return unsigned(c.r) << 24 | unsigned(c.g) << 16 | unsigned(c.b) << 8 | c.a;
}

static Surface Render(_TTF_Font& face, const std::string& text, Colour colour) {
    return {TTF_RenderUTF8_Blended(&face, text.c_str(), ToSdl(colour)), SDL_FreeSurface};
}

const Digits& Font::DigitsFor(std::string_view run, int size, int outline) {
    auto* known = digits.Find({size, outline});
    Digits& kept = known ? **known : *digits.Add({size, outline}, std::make_shared<Digits>());
    for (char c : run) {
        if (kept[c].isWritten) continue;
        auto& file = FileFor("");
        int advance = 0;
        TTF_GlyphMetrics32(Open(file).measuring.get(), Uint32(c), nullptr, nullptr, nullptr, nullptr, &advance);
        kept.all[Digits::signs.find(c)] = {
            kept.Put(Render(DrawingFace(file, size), {c}, {})),
            outline ? kept.Put(Render(DrawingFace(file, size, outline), {c}, {})) : Rect(),
            float(advance) * float(size) / float(measured), true};
    }
    if (!kept.sheet || !kept.added.empty()) kept.MakeSheet();
    return kept;
}

/// Returns a picture of a text with its outline. Both are in the same picture, so that the text can fade as a whole.
std::shared_ptr<Picture> Font::Label(std::string_view run, int size, int outline, Colour fill, Colour rim) {
    LabelKey key{run, size, outline, KeyOf(fill), outline ? KeyOf(rim) : 0};
    if (auto* known = labels.Find(key)) return *known;
    auto& file = FileFor(run);
    std::string text(run);
    auto letters = Render(DrawingFace(file, size), text, fill);
    if (letters && outline) {
        auto whole = Render(DrawingFace(file, size, outline), text, rim);
        SDL_Rect to{outline, outline, 0, 0};
        if (whole) SDL_BlitSurface(letters.get(), nullptr, whole.get(), &to);
        letters = std::move(whole);
    }
    auto picture = letters ? Picture::FromSurface(*letters) : nullptr;  // nullptr if no character has a width
    return labels.Add(key, picture, picture ? picture->Bytes() : 1);
}

/// Returns how many pixels a unit has in the picture of a text. When a text grows, this changes in only two steps.
/// Otherwise, an animation of its size would need a new picture in each frame.
static float DetailOf(const Batch& batch) {
    float stretched = glm::length(batch.Transform()[0]) / batch.detail;
    return batch.detail * (stretched < 1.25f ? 1.f : stretched < 1.75f ? 1.5f : 2.f);
}

void Font::Draw(Batch& batch, std::string_view run, glm::vec2 at, const TextLook& look) {
    if (run.empty() || look.opacity <= 0) return;
    Colour rim = look.outlineColour.value_or(Engine::Theme().ink);
    Digits::Cover(run) ? DrawDigits(batch, run, at, look, rim) : DrawLabel(batch, run, at, look, rim);
}

void Font::DrawLabel(Batch& batch, std::string_view run, glm::vec2 at, const TextLook& look, Colour rim) {
    float detail = DetailOf(batch);
    int outline = OutlineOf(look, detail);
    auto label = Label(run, SizeOf(look.size * detail), outline, look.colour, rim);
    if (!label) return;
    glm::vec2 size = label->Size() / detail;
    float middle = Measure(run, look.size).x / 2;
    batch.Image(label, {{at.x + middle - size.x / 2, at.y - float(outline) / detail}, size}, {1, 1, 1, look.opacity});
}

void Font::DrawDigits(Batch& batch, std::string_view run, glm::vec2 at, const TextLook& look, Colour rim) {
    float detail = DetailOf(batch);
    int outline = OutlineOf(look, detail);
    auto& signs = DigitsFor(run, SizeOf(look.size * detail), outline);
    auto put = [&](Rect Digits::Sign::*image, float margin, Colour colour) {
        glm::vec2 pen = at - margin / detail;
        for (char c : run) {
            auto& part = signs[c].*image;
            batch.Image(signs.sheet, {pen, part.size / detail}, Fade(colour, look.opacity), part);
            pen.x += signs[c].advance / detail;
        }
    };
    if (outline) put(&Digits::Sign::rim, float(outline), rim);
    put(&Digits::Sign::fill, 0, look.colour);
}
