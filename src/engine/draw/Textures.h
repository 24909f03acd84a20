#pragma once

#include <SDL.h>

#include "engine/draw/raster/Dots.h"

inline bool DrawsInSoftware(SDL_Renderer& renderer) {
    SDL_RendererInfo info;
    return SDL_GetRendererInfo(&renderer, &info) == 0 && (info.flags & SDL_RENDERER_SOFTWARE);
}

/// Returns the pixels of a texture. Only for the software renderer, where locking a streaming texture gives the address
/// of its memory.
inline Dots DotsOf(SDL_Texture& texture) {
    void* first = nullptr;
    int pitch = 0;
    glm::ivec2 size{0};
    SDL_QueryTexture(&texture, nullptr, nullptr, &size.x, &size.y);
    SDL_LockTexture(&texture, nullptr, &first, &pitch);
    SDL_UnlockTexture(&texture);
    return {static_cast<Dot*>(first), size, pitch / int(sizeof(Dot))};
}

inline bool Covers(SDL_Texture& texture) {
    SDL_BlendMode blending;
    return SDL_GetTextureBlendMode(&texture, &blending) == 0 && blending == SDL_BLENDMODE_NONE;
}
