#include "engine/draw/Picture.h"

#include <SDL.h>
#include <fmt/format.h>

#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Screen.h"

Picture::Picture(std::shared_ptr<SDL_Renderer> renderer, SDL_Texture* texture)
    : renderer(std::move(renderer)), texture(texture) {
    if (!texture) throw Error(fmt::format("no room for another picture: {}", SDL_GetError()));
    int width = 0, height = 0;
    SDL_QueryTexture(texture, nullptr, nullptr, &width, &height);
    size = {width, height};
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
}

Picture::~Picture() {
    SDL_DestroyTexture(texture);
}

void Picture::Cover() {
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_NONE);
}

std::shared_ptr<Picture> Picture::FromSurface(SDL_Surface& surface) {
    auto renderer = Engine::Screen().Renderer();
    auto* texture = SDL_CreateTextureFromSurface(renderer.get(), &surface);
    return std::shared_ptr<Picture>(new Picture(std::move(renderer), texture));
}

std::shared_ptr<Picture> Picture::Target(glm::ivec2 size, const std::function<void(SDL_Renderer&)>& draw) {
    auto renderer = Engine::Screen().Renderer();
    auto* texture =
        SDL_CreateTexture(renderer.get(), SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_TARGET, size.x, size.y);
    std::shared_ptr<Picture> picture(new Picture(renderer, texture));
    auto* before = SDL_GetRenderTarget(renderer.get());
    SDL_SetRenderTarget(renderer.get(), texture);
    draw(*renderer);
    SDL_SetRenderTarget(renderer.get(), before);
    return picture;
}

std::shared_ptr<Picture> Picture::Paint(glm::ivec2 size, Colour ground, const std::function<void(Batch&)>& paint) {
    int fine = size.x * size.y <= 1 << 16 ? 2 : 1;  // a background would take too long, and has few edges
    auto picture = Target(size * fine, [&](SDL_Renderer& renderer) {
        Batch batch(renderer);
        batch.SetTransform({fine, 0, 0, fine, 0, 0});
        batch.Clear(ground);
        paint(batch);
        batch.Flush();
    });
    if (fine == 1) return picture;
    return Target(size, [&](SDL_Renderer& renderer) {
        SDL_SetTextureBlendMode(picture->texture, SDL_BLENDMODE_NONE);
        SDL_RenderCopy(&renderer, picture->texture, nullptr, nullptr);
    });
}
