#pragma once

#include <SDL.h>

#include <glm/glm.hpp>

/// Draws a part of a texture that is turned or slanted, at once. Without a graphics card SDL takes the nearest dot for
/// such a one, and its outlines come out as stairs; this mixes the four around each place.
///
/// `toPixels` leads from the part, 0 to 1 across and down, to the screen. Parts of one texture meet without a seam.
void DrawSmoothlyTurned(SDL_Texture&, const SDL_Rect& part, const glm::mat3x2& toPixels, SDL_Color tint);
