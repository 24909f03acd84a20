/*
 * Writes the engine's screen to a PNG file, loads it back and keeps it as 24-bit RGB, so that
 * colours can be looked up by pixel.
 */
#pragma once

#include <SDL_image.h>

#include "engine/Engine.h"
#include "engine/draw/Colour.h"
#include "engine/draw/Screen.h"
#include "support/Folder.h"

/// A screenshot, whose pixels a test can read.
class Shot {
public:
    Shot() {
        Folder folder;
        auto file = folder.path / "shot.png";
        Engine::Screen().SavePicture(file);
        auto* loaded = IMG_Load(file.c_str());
        picture.reset(SDL_ConvertSurfaceFormat(loaded, SDL_PIXELFORMAT_RGB24, 0), SDL_FreeSurface);
        SDL_FreeSurface(loaded);
    }
    Colour At(glm::vec2 pixel) const {
        // Rows are `pitch` bytes apart, which can be more than three times the width. Fractions of
        // a pixel are cut off, and the pixel must lie inside the picture.
        auto* bytes = static_cast<unsigned char*>(picture->pixels) + int(pixel.y) * picture->pitch + int(pixel.x) * 3;
        return {float(bytes[0]) / 255, float(bytes[1]) / 255, float(bytes[2]) / 255};
    }

private:
    std::shared_ptr<SDL_Surface> picture;
};
